#pragma once

#include <queue>
#include <string>

#include "platform/scene/Node.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// The little battle that goes on behind the lobby: the player's life tower shoots the enemies of the next
// stage. It stands in the world under a camera of its own (the template scene/cam_lifetower), and only
// borrows the battle's looks: it has no physics and no sound, and its chance comes from Whim.
class Lobby_field final : public engine::Component {
public:
    void Resume();
    void Pause();  // hides it; everything goes on later where it stood
    void Set_lifetower(int uniqueId_lifetower);

    // A template of the battle as a mere picture, in one of the scene's containers, at a place of the world.
    static engine::Node& Make_model(const std::string& template_, engine::Node& parent,
                                    engine::Vec2 position);
    static engine::Node& trScene();

    void start() override;
    void update() override;

private:
    void Make_enemy_init();
    void Make_enemy_default();
    void Make_enemy(engine::Vec2 pos_spawn);
    engine::Task<> Make_enemy_queue();
    void Make_enemy_immediate(engine::Vec2 pos_spawn);

    float cool = 0;   // seconds from the last enemy to the next
    float timer = 0;  // seconds since the last
    bool isPlay = false;
    engine::Ref<engine::Node> lifetower;
    std::queue<engine::Vec2> makeEnemyQueue;
    bool isMakingEnemy = false;

public:
    // --- Nothing in the game calls these. ---
    void End();  // hides and empties it
};

}  // namespace orvanthal
