#pragma once

#include "base/core/Enumeration.h"
#include "client/fighters/FighterInfo.h"
#include "shared/enums/SkinTypes.h"

namespace tolvex {

ENUMERATION(WeightClass, std::int32_t, FlyWeight = 1, BantamWeight = 2, FeatherWeight = 3, LightWeight = 4,
            WelterWeight = 5, MiddleWeight = 6, LightHeavyWeight = 7, HeavyWeight = 8);

// The appearance of a test fighter in developer scenes, who belongs to no player.
struct FighterAppearanceContainer {
    SkinTypes skin = SkinTypes::American;
    WeightClass CurrentWeightClass = WeightClass::LightWeight;
    bool isMale = true;

    // In kilograms.
    static float WeightOf(WeightClass weightClass);
    FighterPointer MakeFighter() const;
};

}
