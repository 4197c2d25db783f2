/*
 * Leaves a hole between four sheets, whose touch areas cover the rest of the screen. Both forms of
 * Show end in Open, which stores the targets and the start time. From then on LateFrame computes
 * the wanted rectangle anew, enlarges it until the shrink time is over, and lays the sheets around
 * it. Hide forgets the targets but keeps the sheets for the next time.
 */
#include "base/ui/HoleHighlight.h"

#include "base/engine/World.h"
#include "base/ui/Panel.h"
#include "base/ui/Sprite.h"
#include "base/ui/TouchArea.h"

#include <algorithm>
#include <cmath>

namespace tolvex::ui {

namespace {

constexpr float Far = 4000; // outside every screen
constexpr float StartSize = 10;

}

DESCRIBE(HoleHighlight, Component) {
    OPTIONAL_FIELDS(frame);
    FIELDS(padding, shrinkTime, isDark);
}

void HoleHighlight::Created() {
    for (Ref<Sprite>& sheet : sheets) {
        sheet = SceneObject::Make("sheet", &Object())->AddComponent<Sprite>();
        sheet->Object().AddComponent<TouchArea>();
        sheet->Object().SetIndexInParent(0);
    }
}

bool HoleHighlight::Show(std::vector<Ref<Area>> around) {
    const auto isInView = [](const Ref<Area>& area) { return area && area->ActiveAndEnabled(); };
    if (around.empty() || !std::ranges::all_of(around, isInView)) return false;
    Open(std::move(around));
    return true;
}

void HoleHighlight::Show(Rect at) {
    place = at;
    Open({});
}

void HoleHighlight::Open(std::vector<Ref<Area>> around) {
    targets = std::move(around);
    shownAt = World::Current().GetTime().RealNow();
    if (auto* panel = GetComponent<Panel>()) panel->SetDepth(Panel::HighestDepth() + 1);
    Object().SetActive(true);
    // Places the hole at once, so that the sheets don't appear at their previous position first.
    LateFrame();
}

void HoleHighlight::Hide() {
    targets.clear();
    Object().SetActive(false);
}

// The rectangle around all targets, in this object's coordinates.
Rect HoleHighlight::Wanted() const {
    std::vector<Vector3> corners;
    for (const Ref<Area>& target : targets)
        if (target) std::ranges::copy(target->WorldCorners(), std::back_inserter(corners));
    // Without targets, or when all of them have vanished, the fixed rectangle counts.
    if (corners.empty()) corners = {{place.x, place.y}, {place.Right(), place.Top()}};
    Vector2 least{1e9F, 1e9F};
    Vector2 most{-1e9F, -1e9F};
    for (const Vector3 corner : corners) {
        const Vector3 local = Object().ToLocal(corner);
        least = {std::min(least.x, local.x), std::min(least.y, local.y)};
        most = {std::max(most.x, local.x), std::max(most.y, local.y)};
    }
    return {least.x - padding, least.y - padding, most.x - least.x + 2 * padding, most.y - least.y + 2 * padding};
}

void HoleHighlight::LateFrame() {
    const auto since = static_cast<float>(World::Current().GetTime().RealNow() - shownAt);
    const float left = 1 - std::clamp(since / std::max(shrinkTime, 0.001F), 0.F, 1.F);
    // Falls from 10 times the final size to 1, quickly at first: after half the time it is 1 + 9 *
    // 0.125 = 2.125.
    const float size = 1 + (StartSize - 1) * std::pow(left, 3.F);
    const Rect end = Wanted();
    const Vector2 half{end.width * size / 2, end.height * size / 2};
    const Vector2 center = end.Center();
    PlaceSheets({center.x - half.x, center.y - half.y, 2 * half.x, 2 * half.y});
}

void HoleHighlight::PlaceSheets(Rect hole) {
    if (!sheets.front()) return; // not created yet
    // The left and right sheets have the full height, the upper and lower ones only the width of
    // the hole. They meet without overlapping, so no place is shaded twice.
    const std::array rects{
        Rect{-Far, -Far, hole.x + Far, 2 * Far}, Rect{hole.Right(), -Far, Far - hole.Right(), 2 * Far},
        Rect{hole.x, hole.Top(), hole.width, Far - hole.Top()}, Rect{hole.x, -Far, hole.width, hole.y + Far}};
    for (std::size_t i = 0; i < sheets.size(); ++i) {
        sheets[i]->SetSpriteName(isDark ? "shade" : "");
        sheets[i]->SetRect(rects[i]);
    }
    // The template may omit the frame.
    if (!frame) return;
    frame->SetRect(hole);
    frame->Object().SetActive(isDark);
}

}
