#include "enemies/Enemy_progress_hp.h"

#include "battle/hud/Battle_hud_bossHp.h"
#include "battle/pools/poolManager.h"
#include "enemies/Enemy.h"

namespace orvanthal {

const EnemyBar::Kind Enemy_progress_hp::kind{"progress_hp", poolManager::Get_progressHp,
                                             "effect/progress/bar", "pos_hp"};

void Enemy_progress_hp::Init(Enemy& owner) {
    Begin(owner);
    fill = 1;
    marks = {};
    hasNews = false;
}

void Enemy_progress_hp::SetUI_bar(float newFill) {
    if (enemy->stats->has_boss()) Battle_hud_bossHp::SetUI_progress(enemy->unique_id, newFill);
    fill = newFill;
    Set(marks.progress, fill < 1);
}

void Enemy_progress_hp::Show_buffSlow(bool isOn) { Set(marks.slow, isOn); }

void Enemy_progress_hp::Show_buffStun(bool isOn, std::string_view type) {
    Set(marks.ice, isOn && type == "ice");
    Set(marks.stun, isOn && type != "ice");
}

void Enemy_progress_hp::Show_cloaking(bool isOn) { Set(marks.cloaking, isOn); }

void Enemy_progress_hp::Show_nearbySeeker(bool isOn) { Set(marks.nearbySeeker, isOn); }

void Enemy_progress_hp::Set(bool& mark, bool isOn) {
    if (mark == isOn) return;
    mark = isOn;
    hasNews = marks != Marks{};
    if (obj) Show_marks();
}

void Enemy_progress_hp::Show_marks() {
    engine::Node& effect = obj->Get("effect");
    effect.Get("progress").SetActive(marks.progress);
    effect.Get("slow").SetActive(marks.slow);
    effect.Get("stun").SetActive(marks.stun);
    effect.Get("ice").SetActive(marks.ice);
    effect.Get("cloaking").SetActive(marks.cloaking && !marks.nearbySeeker);
    effect.Get("nearbySeeker").SetActive(marks.nearbySeeker);
}

}  // namespace orvanthal
