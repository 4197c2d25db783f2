#pragma once

#include "base/engine/animation/Animator.h"
#include "client/fighters/FighterInfo.h"

namespace tolvex {

// Low-polygon fighters for the gym.
class GymFighter {
public:
    enum class Place : char { Strolling, AtMachine, Sparring };
    static Animator* Make(AppearanceData look, Place place, SceneObject* parent);
    static bool IsWoman(const FighterInfo& fighter);
    // A random speed or time within these bounds, so that fighters don't move in sync.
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
