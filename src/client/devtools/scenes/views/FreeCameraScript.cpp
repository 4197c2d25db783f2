/*
 * Moves and turns its object from the keyboard and mouse. The angles are kept in fields instead of
 * being read back from the rotation, so Shown must reset them together with the object, or the
 * first mouse movement would jump back to the old view.
 */
#include "client/devtools/scenes/views/FreeCameraScript.h"

#include "base/engine/World.h"
#include "base/ui/VekInput.h"

namespace tolvex {

using ui::VekInput;

DESCRIBE(FreeCameraScript, Component) {
    FIELDS(mySensitivity, myFlySpeed);
}

void FreeCameraScript::Shown() {
    pitch = yaw = 0;
    Object().SetLocalPosition({});
    Object().SetLocalRotation({});
}

void FreeCameraScript::Frame() {
    const float seconds = World::Current().GetTime().Delta();
    const Quaternion turn = Object().LocalRotation();
    // Q wins if both keys are held. Shift does not affect rising, which stays at half of
    // myFlySpeed: 3 m/s by default.
    const float rise = VekInput::GetKey(Key::Q) ? -0.5F : VekInput::GetKey(Key::E) ? 0.5F : 0;
    const float hurry = VekInput::GetKey(Key::Shift) ? 2 : 1;
    const Vector3 way = Vector3(VekInput::GetAxis("Horizontal"), 0, VekInput::GetAxis("Vertical")) * hurry;
    const Vector3 moved = (way + Vector3(0, rise, 0)) * (myFlySpeed * seconds);
    if (moved.Length() > 0) Object().SetLocalPosition(Object().LocalPosition() + turn * moved);
    if (!VekInput::GetMouseButton(1)) return;
    pitch -= VekInput::GetAxis("Mouse Y") * mySensitivity * seconds;
    yaw += VekInput::GetAxis("Mouse X") * mySensitivity * seconds;
    Object().SetLocalRotation(Quaternion::FromEuler({pitch, yaw, 0}));
}

}
