// What the engine adds to the libraries' own work in a full battle at three times the speed.

#include <box2d/box2d.h>

#include <cstdio>
#include <stdexcept>

#include "bench/Crowd.h"
#include "platform/loop/Loop.h"
#include "platform/navigation/WalkMesh.h"
#include "platform/time/Clock.h"

namespace {

using namespace bench;

// The same battle with nothing but the libraries: Detour walks every enemy along its way, Box2D's bodies
// follow, and every tower asks for the bodies in its range.
class BareBattle {
public:
    BareBattle(const std::vector<Vec2>& towers, const std::vector<Vec2>& enemies)
        : world({0, 0}), towers(towers), mesh(ground) {
        for (int row = 0; row < mesh.Rows(); ++row) {
            for (int column = 0; column < mesh.Columns(); ++column) BuildTile(column, row);
        }
        // Links the tiles with each other, so all of them have to be built first.
        mesh.Connect();
        for (const Vec2 place : towers) AddBody(b2_staticBody, place, {4});
        for (const Vec2 place : cellPlaces()) AddBody(b2_staticBody, place, {8});
        for (const Vec2 place : enemies) {
            // The ways come from the engine's path search, but here in the constructor, outside
            // the measured time. Layer 1 is the one LookForTargets searches for; 2 adds a second
            // circle, as the enemy template has.
            walkers.push_back({mesh.GetPolygon(mesh.Nearest(place, 1)->polygon).id, place,
                               Navigation::FindPath(place, base).corners,
                               AddBody(b2_dynamicBody, place, {1, 2})});
        }
    }

    void Step() {
        for (Walker& walker : walkers) Walk(walker);
        world.Step(Clock::fixedStep, 8, 3);
    }

    void LookForTargets() {
        for (const Vec2 place : towers) {
            struct Query final : b2QueryCallback {
                bool ReportFixture(b2Fixture* fixture) override {
                    // QueryAABB reports fixtures of every layer, whatever their filter says, so
                    // the layer is checked here. Returning true goes on with the search; false
                    // would end it.
                    if (fixture->GetFilterData().categoryBits != 1) return true;
                    const b2Transform& at = fixture->GetBody()->GetTransform();
                    // The query only compares boxes, so it can report a circle near a corner that
                    // doesn't touch the range.
                    if (b2TestOverlap(&range, 0, fixture->GetShape(), 0, here, at)) {
                        nearest = b2Min(nearest, b2DistanceSquared(here.p, at.p));
                    }
                    return true;
                }
                b2CircleShape range;
                b2Transform here;
                float nearest = 1e9f;
            } query;
            query.range.m_radius = towerRange * scale;
            query.here.Set({place.x * scale, place.y * scale}, 0);
            b2AABB box;
            query.range.ComputeAABB(&box, query.here, 0);
            world.QueryAABB(&query, box);
            nearest += query.nearest;
        }
    }
    float nearest = 0;

private:
    // Sixteen units make a metre, since Box2D is tuned for moving bodies of 0.1 to 10 metres: an
    // enemy's radius of 4 becomes 0.25, a tower's range of 40 becomes 2.5.
    static constexpr float scale = 1.0f / 16;

    struct Walker {
        dtPolyRef polygon;
        Vec2 position;
        std::vector<Vec2> corners;
        b2Body* body;
        size_t nextCorner = 1;
    };

    void Walk(Walker& walker) {
        if (walker.nextCorner == walker.corners.size()) return;
        const Vec2 corner = walker.corners[walker.nextCorner];
        const Vec2 wanted = MoveTowards(walker.position, corner, enemySpeed * Clock::fixedStep);
        // The exact comparison relies on MoveTowards giving the corner itself once it is within
        // reach. What is left of the step isn't carried over to the next corner.
        if (wanted == corner) ++walker.nextCorner;
        // Detour's ground lies in x and z with y as the height, so the battle's y goes third.
        const float from[3] = {walker.position.x, 0, walker.position.y};
        const float to[3] = {wanted.x, 0, wanted.y};
        float reached[3];
        dtPolyRef visited[16];
        int count = 0;
        mesh.Query().moveAlongSurface(walker.polygon, from, to, &filter, reached, visited, &count, 16);
        // The last polygon visited is where the walker now stands, and the next call has to start
        // from it.
        if (count > 0) walker.polygon = visited[count - 1];
        walker.position = {reached[0], reached[2]};
        walker.body->SetTransform({reached[0] * scale, reached[2] * scale}, 0);
    }

    static Squares MakeGround() { return {{-100, -150}, 200, 300, std::vector<uint8_t>(200 * 300, 1)}; }
    void BuildTile(int column, int row) {
        Squares tile = mesh.TileSquares(column, row);
        // Half a side each way: the tower at (-95, -95) becomes a hole from (-100, -100) to (-90,
        // -90).
        const Vec2 x{towerSize / 2, 0};
        const Vec2 y{0, towerSize / 2};
        for (const Vec2 p : towers)
            tile.Paint(std::vector{p - x - y, p + x - y, p + x + y, p - x + y}, Squares::hole);
        mesh.BuildTile(column, row, tile);
    }
    b2Body* AddBody(b2BodyType type, Vec2 place, std::vector<uint16> layers) {
        b2BodyDef def;
        def.type = type;
        def.fixedRotation = true;
        def.position.Set(place.x * scale, place.y * scale);
        b2Body* body = world.CreateBody(&def);
        for (const uint16 layer : layers) {
            b2CircleShape shape;
            shape.m_radius = enemyRadius * scale;
            b2FixtureDef fixture;
            fixture.shape = &shape;
            fixture.isSensor = true;
            fixture.filter.categoryBits = layer;
            // With an empty mask no pair of fixtures passes Box2D's filter, so queries find the
            // bodies but the world makes no contacts between them.
            fixture.filter.maskBits = 0;
            body->CreateFixture(&fixture);
        }
        return body;
    }

    b2World world;
    std::vector<Vec2> towers;
    // Declared before mesh, because members are constructed in this order and mesh is built from
    // it.
    Squares ground = MakeGround();
    WalkMesh mesh;
    dtQueryFilter filter;
    std::vector<Walker> walkers;
};

}  // namespace

int main() {
    buildBattle();
    for (const Agent* agent : Scene::Get("enemies").FindAllBelow<Agent>()) {
        // An enemy without a complete way would cost the engine less, and the ratio would come out
        // too low.
        if (!agent->GetPath().IsComplete()) throw std::logic_error("an enemy stands still");
    }
    BareBattle bare(towerPlaces(), enemyPlaces());
    constexpr int speed = 3;
    Clock::SetScale(speed);

    constexpr int frames = 600;
    double engineTime = 0;
    double bareTime = 0;
    float unsimulated = 0;
    for (int i = 0; i < frames; ++i) {
        // The clock's scale lets one engine step cover three frames of battle time; the bare side
        // takes three turns for the same.
        engineTime += workOf([] { Loop::Step(frame); });
        bareTime += workOf([&] {
            for (int step = 0; step < speed; ++step) {
                // Time that doesn't fill a fixed step is kept for the next turn: if the step were
                // 0.02 s, the first 1/60 s would run none and the second turn one, leaving about
                // 0.013 s.
                for (unsimulated += frame; unsimulated >= Clock::fixedStep; unsimulated -= Clock::fixedStep)
                    bare.Step();
                bare.LookForTargets();
            }
        });
    }
    std::printf("crowd_step_to_bare_libraries %.2f 1.5\n", engineTime / bareTime);
}
