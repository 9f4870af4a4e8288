#include "battle/fx/Fx_miss.h"

#include "app/sound/Sound.h"
#include "app/tool/tool.h"
#include "battle/fx/SelfHider.h"
#include "battle/pools/Pool.h"
#include "data/json.h"
#include "platform/ui/Text.h"

namespace orvanthal {

void Fx_miss::start() {
    Sound::Playsfx("miss");
    engine::Node& bubble = *Pool::getObj("fx", "tSpeech");
    bubble.SetWorldPosition(tool::JitterPos(GetNode().Get("pos_damageNum").WorldPosition(), 0.1f));
    bubble.SetActive(true);
    tool::SetLabel(bubble.Get<engine::Text>("t"), json::strUI(text::miss));
    bubble.Add<SelfHider>().Init(0.75f);
    Destroy();
}

}  // namespace orvanthal
