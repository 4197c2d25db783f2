/*
 * Finds interface objects and presses them by their place on the screen, as a player would. Lit
 * gathers what the game currently highlights, PlaceOf turns an object into a window position, and
 * Tap simulates a touch there. Lit and Tap share PlaceOf, so the point tested for cover is the
 * point that gets pressed.
 */
#include "client/devtools/views/Driver.h"

#include "base/engine/World.h"
#include "base/ui/Area.h"
#include "base/ui/Button.h"
#include "base/ui/ListRow.h"
#include "base/ui/Pointers.h"
#include "base/ui/Slider.h"
#include "base/ui/UICamera.h"
#include "base/ui/VekInput.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/views/TutorialHighlight.h"
#include "client/widgets/OnboardingTapHighlight.h"

namespace tolvex {

SceneObject* Driver::Find(const std::string& name) {
    // Only objects with a ui::Area are searched, and if several share the name the first one found
    // wins.
    for (const ui::Area* area : World::Current().FindComponents<ui::Area>())
        if (area->Object().Name() == name) return &area->Object();
    return nullptr;
}

Vector2 Driver::PlaceOf(const SceneObject& object) {
    const auto* const area = object.GetComponent<ui::Area>();
    // An object's position needn't be its middle, so the centre of the area is preferred where
    // there is one.
    const Vector3 place = area ? object.ToWorld(area->LocalCenter()) : object.Position();
    return ui::UICamera::For(object.GetLayer())->WorldToScreen(place).XY();
}

std::vector<SceneObject*> Driver::Lit() {
    World& world = World::Current();
    std::vector<SceneObject*> lit;
    for (const TutorialHighlight* frame : world.FindComponents<TutorialHighlight>()) {
        SceneObject* const framed = frame->Object().Parent();
        const auto* const button = framed->GetComponent<ui::Button>();
        // A frame around a disabled button is no request to press it. A framed object without any
        // button still counts.
        if (!framed->GetComponent<ui::Area>() || (button && !button->Interactable())) continue;
        if (framed->GetComponent<ui::Slider>()) continue; // sliders are optional
        // The topmost object at the centre may be a child of the framed one, such as its icon, so
        // the search climbs through the parents. If something else covers the centre, the climb
        // never meets the framed object and it is left out.
        for (const SceneObject* object = ui::Pointers::Get().ObjectAt(PlaceOf(*framed)); object;
             object = object->Parent())
            if (object == framed) lit.push_back(framed);
    }
    // While a popup is open, only framed objects count; list rows and rings are skipped.
    if (PopupSystem::Instance().IsShowingPopup()) return lit;
    for (const ui::ListRow* row : world.FindComponents<ui::ListRow>()) { // rows draw their own frame
        const SceneObject* const frame = row->Object().Find("next");
        if (frame && frame->ActiveSelf()) lit.push_back(&row->Object());
    }
    for (const OnboardingTapHighlight* ring : world.FindComponents<OnboardingTapHighlight>())
        if (ring->IsInReach()) lit.push_back(&ring->Object());
    return lit;
}

void Driver::Tap(const SceneObject& object) {
    ui::VekInput::SimulateTouch(PlaceOf(object), 0, 0.1F, 0);
}

}
