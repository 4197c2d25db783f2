/*
 * Drives the reward icon from its fill display to its end. ShowFill sets glow, pulse and particles
 * from the fill level; both success methods show what was collected and go through End, which
 * blocks taps and later destroys the object. PartOnIcon works apart from these and only reads the
 * icon's area.
 */
#include "client/gym/views/CollectIcon.h"

#include "base/core/RandomGenerator.h"
#include "base/ui/Button.h"
#include "base/ui/UICamera.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "texts/Common.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

DESCRIBE(CollectIcon, Component) {
    FIELDS(pace, showNode, icon, glow, pulse, bobbing, cash, sparks, howMuch, collectedDisplay, ending);
    HANDLERS(ListenToClick);
}

void CollectIcon::Started() {
    bobbing->duration = Lerp(pace.x, pace.y, static_cast<float>(CustomRandom::Random().NextDouble()));
}

// At a fill of 0.5, a rare icon gets a glow alpha of 0.575, a pulse to 1.05, a cash rate of 2 and
// a sparks rate of 0.875.
void CollectIcon::ShowFill(float fill, bool isRare) {
    constexpr float dullest = 0.15F;
    glow->SetAlpha(Lerp(dullest, 1, fill));
    pulse->to = Vector3(1, 1, 1) * (fill > 0.98F ? 1.2F : fill > 0.49F ? 1.05F : 1.F);
    pulse->SetEnabled(true);
    cash->rate = fill >= 0.98F ? 5 : fill >= 0.49F ? 2 : 0;
    sparks->rate = isRare ? Lerp(0.25F, 1.5F, fill) : 0;
}

void CollectIcon::PlaySuccessCollectEffects(std::int32_t collectedCount) {
    if (collectedCount > 0)
        howMuch->SetText(ScriptLocalization::Game_Common::UnitIncrease(
            GlobalizationServiceFormatter::NumberToString(collectedCount)));
    End();
}

void CollectIcon::PlaySuccessCollectEffects(const ItemIdCounts& collected) {
    collectedDisplay->Object().SetActive(true);
    collectedDisplay->Init(collected);
    End();
}

// Clips in the icon's local space, where its area is an upright rectangle, and applies the
// resulting fractions to the original points, so the result stays in the caller's coordinates.
std::optional<CollectIcon::Way> CollectIcon::PartOnIcon(Way way) const {
    const ui::UICamera* const camera = ui::UICamera::For(Object().GetLayer());
    const auto begin = camera ? camera->ToLocal(way.from, *showNode) : std::nullopt;
    const auto end = camera ? camera->ToLocal(way.to, *showNode) : std::nullopt;
    if (!begin || !end) return std::nullopt;
    // The fraction of the way at which the pointer enters the icon, and the one at which it leaves.
    float enters = 0;
    float leaves = 1;
    // Narrows the range for one axis. On a way from -100 to 100 over an area from -50 to 50, the
    // pointer enters at 0.25 and leaves at 0.75.
    const auto cut = [&](float start, float distance, float low, float high) {
        if (std::abs(distance) < 1e-3F) {
            // With almost no movement on this axis there is nothing to divide by. Outside the
            // area, -1 makes the range empty; inside, the axis sets no limit.
            if (start < low || start > high) leaves = -1;
            return;
        }
        // Sorted, because a pointer moving backwards meets the high edge first.
        const auto [first, last] = std::minmax({(low - start) / distance, (high - start) / distance});
        enters = std::max(enters, first);
        leaves = std::min(leaves, last);
    };
    const Rect area = showNode->GetComponent<ui::Area>()->LocalRect();
    cut(begin->x, end->x - begin->x, area.x, area.Right());
    cut(begin->y, end->y - begin->y, area.y, area.Top());
    if (enters > leaves) return std::nullopt;
    return Way{Lerp(way.from, way.to, enters), Lerp(way.from, way.to, leaves)};
}

void CollectIcon::End() {
    // Taps would otherwise still be reported during the final animation.
    showNode->GetComponent<ui::Button>()->SetInteractable(false);
    ending->TweenAllForward();
    CallLater({this, [this] { Object().Destroy(); }}, EndLasts);
}

}
