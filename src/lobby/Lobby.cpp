#include "lobby/Lobby.h"

#include "app/Waiting.h"
#include "app/states.h"

namespace orvanthal {

void Lobby::Begin() { states::isPlay = true; }

engine::Task<> Lobby::Begin_restart() {
    states::isPlay = true;
    Waiting::Hide();
    co_return;
}

}  // namespace orvanthal
