#include "client/screens/views/TutorialArrow.h"

#include "base/engine/Application.h"
#include "base/ui/Container.h"
#include "base/ui/UIRoot.h"
#include "base/ui/Widget.h"

namespace tolvex {

DESCRIBE(TutorialArrow, Component) {
    FIELDS(arrowParent, rotator);
}

void TutorialArrow::Attach(ui::Widget& parent, Vector2 part, Vector2 distance) {
    SceneObject& above = parent.Object();
    Object().SetLayerRecursively(above.GetLayer());
    Object().SetParent(&above);
    Object().SetLocalRotation({});
    Object().SetLocalScale({1, 1, 1});
    // Anchored to a point, the arrow stays out of its target's layout, which may not have its size yet.
    auto* own = GetComponent<ui::Widget>();
    const ui::Container* row = parent.AsContainer();
    if (row && row->RunsFromRight()) { // this layout would put the arrow on the other side
        part.x = 1 - part.x;
        distance.x = -distance.x;
    }
    for (const ui::Side side : {ui::Side::Left, ui::Side::Right})
        own->SetAnchor(side, {&above, part.x, distance.x});
    for (const ui::Side side : {ui::Side::Bottom, ui::Side::Top})
        own->SetAnchor(side, {&above, part.y, distance.y});

    constexpr float fromDownToLeft = -90; // the template's arrow points down
    rotator->SetLocalRotation(rotator->LocalRotation() * Quaternion::FromEuler({0, 0, fromDownToLeft}));
}

void TutorialArrow::PointAt(ui::Widget& target) {
    Attach(target, {1, 0.5F}, {20, 0});
}

void TutorialArrow::ShowSwipe(ui::Widget& page) {
    Attach(page, {0.5F, 0.5F}, {});
    const ui::UIRoot* root = page.Root();
    const float safeWidth = Application::Get().safeArea.width * (root ? root->PixelSizeAdjustment() : 1);
    arrowParent->SetLocalPosition({safeWidth / 8, 0, 0});
}

}
