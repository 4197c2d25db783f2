/*
 * Shows the children as a row of cards around a fractional position, where 1.5 lies halfway
 * between the second and third card. Drags change this position directly, while CenterOn sets a
 * target that LateFrame approaches. PlaceCards then derives the place, size and alpha of each card
 * from its distance to the position.
 */
#include "base/ui/Carousel.h"

#include "base/engine/World.h"
#include "base/ui/TouchArea.h"

#include <algorithm>
#include <cmath>

namespace tolvex::ui {

DESCRIBE(Carousel, Widget) {
    FIELDS(middle, beside, last, gap);
}

void Carousel::Created() {
    Widget::Created();
    Object().GetOrAddComponent<TouchArea>();
}

int Carousel::Count() const {
    return static_cast<int>(Object().Children().size());
}

void Carousel::CenterOn(int index, bool atOnce) {
    // Without children the index becomes 0, but no event is raised.
    centered = std::clamp(index, 0, std::max(Count() - 1, 0));
    if (atOnce) position = static_cast<float>(centered);
    if (Count() > 0) onCenter.RaiseEach(centered);
}

void Carousel::LateFrame() {
    if (!dragging && centered >= 0) {
        // At 60 frames per second, each frame covers about 18 percent of the remaining way; the
        // limit of 1 below prevents overshooting after a long frame.
        constexpr float speed = 11;
        const float way = static_cast<float>(centered) - position;
        position = std::abs(way) < 0.002F
                       ? static_cast<float>(centered)
                       : position + way * std::min(World::Current().GetTime().RealDelta() * speed, 1.F);
    }
    PlaceCards();
}

void Carousel::PlaceCards() {
    const Vector3 center = LocalCenter();
    const float step = (middle.x + beside.x) / 2 + gap;
    const float nextStep = (beside.x + last.x) / 2 + gap;
    int index = 0;
    for (SceneObject* child : Object().Children()) {
        // A child without a widget still takes up an index.
        const float place = static_cast<float>(index++) - position;
        auto* const card = child->GetComponent<Widget>();
        if (!card) continue;
        const float distance = std::abs(place);
        const float near = std::min(distance, 1.F);
        const float far = std::clamp(distance - 1, 0.F, 1.F);
        const Vector2 size = Lerp(Lerp(middle, beside, near), last, far);
        // With the default sizes, the first neighbour is 479 from the centre and the second 813,
        // as 334 is added for each further card.
        const float shift = std::copysign(near * step + std::max(distance - 1, 0.F) * nextStep, place);
        card->SetRect({center.x + shift - size.x / 2, center.y - size.y / 2, size.x, size.y});
        card->SetAlpha(1 - 0.2F * near - 0.35F * far);
    }
}

bool Carousel::WantsDrag(Vector2 moved) const {
    return Count() > 1 && std::abs(moved.x) >= std::abs(moved.y);
}

void Carousel::OnDragTaken() {
    dragging = true;
    // Listeners get -1, but the old index stays, since OnDragLeft counts from it.
    onCenter.RaiseEach(-1);
}

void Carousel::OnDragMoved(Vector2 delta) {
    const float step = (middle.x + beside.x) / 2 + gap;
    // Allows pulling 0.4 of a card beyond either end.
    position = std::clamp(position - delta.x / step, -0.4F, static_cast<float>(Count()) - 0.6F);
}

// A short drag is enough to reach the next card.
void Carousel::OnDragLeft() {
    dragging = false;
    constexpr float enough = 0.2F;
    const float way = position - static_cast<float>(centered);
    // A way of 0.1 gives 0 cards, 0.25 gives 1 and 1.3 gives 2.
    const int passed = static_cast<int>(std::abs(way) + 1 - enough);
    CenterOn(centered + (way < 0 ? -passed : passed));
}

bool Carousel::OnScroll(Vector2 steps) {
    const float way = steps.x != 0 ? -steps.x : steps.y;
    if (way == 0 || Count() == 0) return false;
    CenterOn(centered + (way < 0 ? 1 : -1));
    return true;
}

}
