/*
 * Flips the music and effects switches in userData; music also follows at once, starting the
 * selected type or stopping.
 */
#include "account/settings/Setting_sound.h"

#include "app/sound/Sound.h"
#include "player/store/userData.h"

namespace orvanthal {

void Setting_sound::Toggle_bgm() {
    userData::Set_isBgm(!userData::isBgm());
    if (userData::isBgm()) {
        Sound::PlayBgm(Sound::selectedBgmType);
    } else {
        Sound::Stop();
    }
}

void Setting_sound::Toggle_sfx() { userData::Set_isSfx(!userData::isSfx()); }

}  // namespace orvanthal
