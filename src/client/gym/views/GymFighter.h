#pragma once

#include "base/engine/animation/Animator.h"
#include "client/fighters/FighterInfo.h"

namespace tolvex {

// Fighters as one sees them in the gym, with few triangles.
class GymFighter {
public:
    enum class Place : char { Strolling, AtMachine, Sparring };
    static Animator* Make(AppearanceData look, Place place, SceneObject* parent);
    static bool IsWoman(const FighterInfo& fighter);
    // Draws a speed or a time between two bounds, so that no two are in step.
    static float Between(Vector2 bounds);

    // Attaches the prop for an animator state, such as a bottle or rope, in sync with the fighter; null if there is
    // none.
    static SceneObject* Hold(SceneObject& fighter, const std::string& state, bool isWoman);
    // Machines and props have separate animations for women, whose hand positions differ.
    static std::string MotionOfThing(const std::string& state, bool isWoman) {
        return isWoman ? state + "_Woman" : state;
    }
};

}
