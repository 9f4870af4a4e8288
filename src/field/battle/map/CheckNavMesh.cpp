#include "battle/map/CheckNavMesh.h"

#include "app/tool/tool.h"
#include "platform/navigation/Navigation.h"
#include "platform/physics/Collider.h"
#include "platform/scene/Node.h"

namespace orvanthal {

void CheckNavMesh::update() {
    const auto* collider = GetNode().Find<engine::Collider>();
    if (!collider) return;
    const engine::Rect box = collider->Bounds();
    const engine::Vec2 points[] = {
        box.min, {box.max.x, box.min.y}, box.max, {box.min.x, box.max.y}, box.Center()};
    for (const engine::Vec2 point : points) {
        const auto ground = engine::Navigation::Nearest(point, checkRadius);
        isWalkable = ground && ground->area != "Not Walkable";
        const char* finding = !ground      ? "NavMesh 위에 위치하지 않음: "
                              : isWalkable ? "이 지점은 NavMesh의 이동 가능한 영역 위에 있습니다: "
                                           : "이 지점은 이동 불가능한 영역에 있습니다: ";
        tool::tshow(finding + ("(" + tool::StrF2(point.x) + ", " + tool::StrF2(point.y) + ")"));
    }
}

}  // namespace orvanthal
