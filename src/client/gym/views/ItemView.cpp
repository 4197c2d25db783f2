/*
 * Turns a model at a speed that a drag can change. ShowTurning resets the motion for a new model,
 * Turn sets the speed from the finger, and LateFrame eases it back and applies the angle before
 * the base class runs.
 */
#include "client/gym/views/ItemView.h"

#include "base/engine/World.h"
#include "base/ui/Pointers.h"
#include "client/widgets/ItemPicture.h"

#include <cmath>

namespace tolvex {

namespace {

constexpr float FirstAngle = 28;
constexpr float UsualSpeed = 16;
constexpr float DegreesAPixel = 0.4F;

}

DESCRIBE(ItemView, ui::StudioView) {
    HANDLERS(Turn);
}

void ItemView::ShowItem(std::int16_t itemId) {
    ShowTurning(ItemPicture::MakeModel(itemId));
}

void ItemView::ShowGym(std::uint8_t gymId) {
    ShowTurning(ItemPicture::MakeGym(gymId));
}

void ItemView::ShowTurning(SceneObject* model) {
    angle = FirstAngle;
    speed = UsualSpeed;
    Show(model);
}

void ItemView::Turn() {
    const ui::Pointer* const finger = ui::Pointers::Get().CurrentTouch();
    const float seconds = World::Current().GetTime().Delta();
    // 5 pixels in 0.02 seconds give -100 degrees per second, or about -2 degrees in that frame.
    if (finger && seconds > 0) speed = -finger->delta.x * DegreesAPixel / seconds;
}

// The speed returns to normal after a drag; the direction stays.
void ItemView::LateFrame() {
    const float seconds = World::Current().GetTime().Delta();
    // The exponent makes the easing independent of the frame rate: after a second, about 5% of the
    // difference is left.
    speed = Lerp(std::copysign(UsualSpeed, speed), speed, std::exp(-3 * seconds));
    angle += speed * seconds;
    if (SceneObject* const model = Model()) ItemPicture::TurnModel(*model, angle);
    StudioView::LateFrame();
}

}
