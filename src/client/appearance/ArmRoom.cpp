#include "client/appearance/ArmRoom.h"

#include "base/engine/SceneObject.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

DESCRIBE(ArmRoom, Component) {}

void ArmRoom::Created() {
    waist = Object().FindDeepChild("Spine1");
    for (Arm& arm : arms) {
        const std::string side = arm.side > 0 ? "Right" : "Left";
        arm.upper = Object().FindDeepChild(side + "Arm");
        arm.lower = Object().FindDeepChild(side + "ForeArm");
        arm.hand = Object().FindDeepChild(side + "Hand");
    }
}

// The degrees by which the arm must be lifted to the side.
float ArmRoom::Lift(const Arm& arm) const {
    constexpr float armRadius = 0.055F;
    constexpr float reach = 0.36F; // how far above and below the waist arms are kept away
    const float width = 0.14F + wider + armRadius;
    const float depth = 0.1F + wider + armRadius;
    const Vector3 shoulder = waist->ToLocal(arm.upper->Position());
    const Vector3 elbow = waist->ToLocal(arm.lower->Position());
    const Vector3 wrist = waist->ToLocal(arm.hand->Position());
    const Vector3 fist = wrist + (wrist - elbow) * 0.3F;
    float most = 0;
    for (const Vector3 at : {elbow, (elbow + wrist) * 0.5F, wrist, fist}) {
        const float out = at.x * arm.side;
        const float far = at.z / depth;
        const float missing = width * std::sqrt(std::max(0.F, 1 - far * far)) - out;
        const float below = shoulder.y - at.y;
        if (missing <= 0 || below <= 0.1F) continue;
        // Arms in front of the body aren't moved. Both limits are gradual, so that no arm jumps.
        const float isBeside = std::clamp(5 * out / width - 2.5F, 0.F, 1.F);
        const float isLow = std::clamp((reach - std::abs(at.y)) * 10, 0.F, 1.F);
        most = std::max(most, std::atan2(missing, below) * 180 / Pi * isBeside * isLow);
    }
    return most;
}

void ArmRoom::LateFrame() {
    const Vector3 ahead = waist->Rotation() * Vector3(0, 0, 1);
    for (const Arm& arm : arms)
        if (const float lift = Lift(arm); lift > 0)
            arm.upper->SetRotation(Quaternion::FromAxis(ahead, lift * arm.side) * arm.upper->Rotation());
}

}
