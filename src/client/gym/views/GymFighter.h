#pragma once

#include "base/engine/animation/Animator.h"
#include "client/fighters/FighterInfo.h"

namespace tolvex {

// The player's fighters as one sees them in the gym, with few triangles.
class GymFighter {
public:
    enum class Place : bool { Strolling, AtMachine };
    static Animator* Make(const FighterInfo& fighter, Place place, SceneObject* parent);
    static bool IsWoman(const FighterInfo& fighter);
};

}
