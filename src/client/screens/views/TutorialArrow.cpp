#include "client/screens/views/TutorialArrow.h"

#include "base/engine/Application.h"
#include "base/ui/Bounds.h"
#include "base/ui/Container.h"
#include "base/ui/UIRoot.h"
#include "base/ui/Widget.h"

namespace tolvex {

DESCRIBE(TutorialArrow) {
    d.Base<Component>().Field("arrowParent", &TutorialArrow::arrowParent).Field("rotator", &TutorialArrow::rotator);
}

// The template's arrow points down.
void TutorialArrow::Attach(ui::Widget& parent, Vector2 part, Vector2 place, ArrowDirections direction,
                           float arrowScale) {
    SceneObject& above = parent.Object();
    Object().SetLayerRecursively(above.GetLayer());
    Object().SetParent(&above);
    Object().SetLocalRotation({});
    Object().SetLocalScale({1, 1, 1});
    // Anchored to a point, the arrow stays out of its target's layout, which may not have its size yet.
    auto* own = GetComponent<ui::Widget>();
    const Rect rect = parent.LocalRect();
    Vector2 way = place - Vector2{rect.x, rect.y} - part * parent.Size();
    const ui::Container* row = parent.AsContainer();
    if (row && row->RunsFromRight()) { // this layout would put the arrow on the other side
        part.x = 1 - part.x;
        way.x = -way.x;
    }
    for (const ui::Side side : {ui::Side::Left, ui::Side::Right})
        own->SetAnchor(side, {&above, part.x, way.x});
    for (const ui::Side side : {ui::Side::Bottom, ui::Side::Top})
        own->SetAnchor(side, {&above, part.y, way.y});

    constexpr std::array turns{0.F, 180.F, 90.F, -90.F};
    const float turn = turns[static_cast<std::size_t>(direction)];
    rotator->SetLocalRotation(rotator->LocalRotation() * Quaternion::FromEuler({0, 0, turn}));
    if (!arrowParent->Children().empty())
        arrowParent->Children().front()->SetLocalScale({arrowScale, arrowScale, arrowScale});
}

void TutorialArrow::AttachToWidget(ui::Widget& parent, bool includeChildren, float offset, ArrowDirections direction,
                                   float arrowScale) {
    const Rect bounds =
        includeChildren ? ui::BoundsOf(parent.Object()).value_or(parent.LocalRect()) : parent.LocalRect();
    Vector2 place = parent.LocalRect().Center();
    if (direction == ArrowDirections::TOP) place.y = bounds.Top() + offset;
    if (direction == ArrowDirections::BOTTOM) place.y = bounds.y - offset;
    if (direction == ArrowDirections::LEFT) place.x = bounds.x - offset;
    if (direction == ArrowDirections::RIGHT) place.x = bounds.Right() + offset;
    constexpr std::array sides{Vector2{0.5F, 1}, Vector2{0.5F, 0}, Vector2{0, 0.5F}, Vector2{1, 0.5F}};
    Attach(parent, sides[static_cast<std::size_t>(direction)], place, direction, arrowScale);
}

void TutorialArrow::AttachToScreenEdge(ui::Widget& parent, float offset, ArrowDirections direction, float arrowScale) {
    Attach(parent, {0.5F, 0.5F}, parent.LocalRect().Center(), direction, arrowScale);
    const ui::UIRoot* root = parent.Root();
    const float safeWidth = Application::Get().safeArea.width * (root ? root->PixelSizeAdjustment() : 1);
    switch (direction) {
    case ArrowDirections::TOP:
    case ArrowDirections::BOTTOM:
        return SetArrowParentPosition({0, parent.Height() / 2 + offset, 0});
    case ArrowDirections::LEFT:
        return SetArrowParentPosition({0, -safeWidth / 4, 0});
    case ArrowDirections::RIGHT:
        return SetArrowParentPosition({0, safeWidth / 8, 0});
    }
}

void TutorialArrow::SetArrowParentPosition(Vector3 position) {
    arrowParent->SetLocalPosition(position);
}

}
