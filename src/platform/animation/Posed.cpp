/*
 * Applies the wanted pose to a node as a difference from how the node stands by itself. Show
 * compares wanted with shown and touches only what differs. Where someone else has changed the
 * place, turn or scale since the last call, their value first becomes the new base. Without a node
 * nothing happens.
 */
#include "platform/animation/Posed.h"

#include "platform/ui/Fade.h"
#include "platform/ui/Image.h"

namespace engine {

void Posed::Show() {
    if (!node) return;
    // The same pose again, where others have changed the node meanwhile.
    const bool isMoved = shown.shift != Vec2{} && Place() != leftPlace;
    const bool isTurned = shown.turn != 0 && node->Rotation() != leftTurn;
    const bool isScaled = shown.scale != Vec2{1, 1} && node->Scale() != leftScale;
    if (isMoved || wanted.shift != shown.shift) ShowPlace(wanted.shift);
    if (isTurned || wanted.turn != shown.turn) ShowTurn(wanted.turn);
    if (isScaled || wanted.scale != shown.scale) ShowScale(wanted.scale);
    if (wanted.color != shown.color) ShowColor(wanted.color);
    if (wanted.fill && wanted.fill != shown.fill) node->Get<Image>().SetFill(*wanted.fill);
    const bool switches = wanted.isActive && wanted.isActive != shown.isActive;
    shown = wanted;
    if (switches) node->SetActive(*shown.isActive);  // last: it may end the animation
}

Vec2 Posed::Place() const { return node->HasFrame() ? node->AnchoredPosition() : node->Position(); }

void Posed::ShowPlace(Vec2 shift) {
    const Vec2 place = Place();
    if (shown.shift == Vec2{} || place != leftPlace) ownPlace = place;
    // Place may be the anchored position while the setter takes the plain one, so only the
    // difference is added. Own place 10 with shift 3 leaves 13; if others then set 20, the next
    // Show gives 23.
    node->SetPosition(node->Position() + ownPlace + shift - place);
    leftPlace = Place();
}

void Posed::ShowTurn(float turn) {
    if (shown.turn == 0 || node->Rotation() != leftTurn) ownTurn = node->Rotation();
    leftTurn = ownTurn + turn;
    node->SetRotation(leftTurn);
}

void Posed::ShowScale(Vec2 scale) {
    if (shown.scale == Vec2{1, 1} || node->Scale() != leftScale) ownScale = node->Scale();
    // The own scale is remembered, not divided out again, so the node can return from a scale of
    // 0.
    leftScale = ownScale * scale;
    node->SetScale(leftScale);
}

void Posed::ShowColor(Color color) {
    if (!fade) fade = node->GetOrAdd<Fade>();
    fade->SetColor(color);
}

}  // namespace engine
