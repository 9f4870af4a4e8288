#include "app/sound/Sound.h"

#include <array>
#include <utility>

#include "app/sound/Sound_pool.h"
#include "app/state/states.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "platform/random/Whim.h"
#include "platform/scene/Node.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

// Sounds that are played by their own name.
constexpr std::array<std::string_view, 27> singles{"alert_special_enemy",
                                                   "arrow_rain",
                                                   "artisan_done",
                                                   "ball_bounce",
                                                   "buffarrow",
                                                   "buffslow",
                                                   "buffstun",
                                                   "click",
                                                   "dialog",
                                                   "draw",
                                                   "hammer_quake",
                                                   "mine_armed",
                                                   "miss",
                                                   "open_box",
                                                   "reward",
                                                   "seeker_lock",
                                                   "shoot_bomb",
                                                   "shoot_bumerang",
                                                   "shoot_dagger",
                                                   "shoot_light",
                                                   "shoot_pistol",
                                                   "shoot_portal",
                                                   "speed2x",
                                                   "toast",
                                                   "tower_die",
                                                   "tower_place",
                                                   "upgrade"};

// Sounds of which one of several is played, by chance or in turn.
struct Family {
    std::string_view key;
    int first;
    int last;
    bool isInTurn = false;
};
constexpr std::array<Family, 7> families{{{"bow_release", 0, 6},
                                          {"hit_dull", 1, 6},
                                          {"hit_impact_ground", 1, 6},
                                          {"shoot_cannon", 1, 3},
                                          {"shoot_get_exp", 0, 6, true},  // rewards in a row climb the scale
                                          {"shoot_shuriken", 8, 12},
                                          {"shoot_swamp", 0, 2}}};

std::string member(const Family& family, int number) {
    return std::string(family.key) + "_" + std::to_string(number);
}

std::string nextOf(const Family& family) {
    static int turn = 0;
    const int number = family.isInTurn ? family.first + turn++ % (family.last - family.first + 1)
                                       : engine::Whim::Whole(family.first, family.last + 1);
    return member(family, number);
}

void load(const std::string& key) {
    if (Sound::clips.Contains(key) || !engine::Audio::Has(key)) return;
    if (engine::ClipRef clip = engine::Audio::Load(key)) Sound::clips.Set(key, std::move(clip));
}

const Family* familyOf(std::string_view type) {
    for (const Family& family : families) {
        if (family.key == type) return &family;
    }
    return nullptr;
}

bool isSingle(std::string_view type) {
    if (type == "shoot_bow") return true;  // bows are silent: there is no such sound
    for (const std::string_view key : singles) {
        if (key == type) return true;
    }
    return false;
}

}  // namespace

void Sound::Pre() {
    for (const std::string_view key : singles) load(std::string(key));
    load("boss_spawn_1");
    for (const Family& family : families) {
        for (int number = family.first; number <= family.last; ++number) load(member(family, number));
    }
}

void Sound::Playsfx(std::string_view type) {
    if (!states::isPlay || !IsDue(type)) return;
    if (type == "boss_spawn") {
        PlayKey("boss_spawn_1");
        PlayKey("alert_special_enemy");
    } else if (const Family* family = familyOf(type)) {
        PlayKey(nextOf(*family));
    } else if (isSingle(type)) {
        PlayKey(std::string(type));
    } else if (type == "openWindow") {
        tool::tshow("$ need fix ");
    } else {
        tool::tshow("@ ERROR : now sound clip ; " + std::string(type));
    }
}

void Sound::PlayKey(const std::string& key) {
    const engine::ClipRef* clip = clips.Find(key);
    PlayNow(clip ? *clip : nullptr);
}

void Sound::Play(const engine::ClipRef& clip) {
    if (!clip) return PlayNow(clip);
    if (!IsDue(clip->Name())) return;
    const Family* family = familyOf(clip->Name());
    family ? PlayKey(nextOf(*family)) : PlayNow(clip);
}

bool Sound::IsDue(std::string_view name) {
    if (!pool) pool = v::trSystem().GetOrAdd<Sound_pool>();
    return pool->CheckSfx(name);
}

void Sound::PlayNow(const engine::ClipRef& clip) {
    if (!clip) {
        tool::tshow("Sound is null");
    } else if (userData::isSfx()) {
        engine::Audio::Play(clip);
    }
}

void Sound::PlayBgm(std::string_view type) {
    selectedBgmType = type;
    if (!userData::isBgm()) return;
    if (type == "normal" || type == "lobby" || type == "prolog") {
        engine::Audio::PlayMusic("bgm_" + std::string(type));
    }
}

void Sound::Stop() { engine::Audio::StopMusic(); }

void Sound::Mute(bool b) { engine::Audio::SetPaused(b); }

}  // namespace orvanthal
