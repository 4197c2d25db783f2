#pragma once

#include "base/core/Enumeration.h"
#include "client/fighters/FighterInfo.h"
#include "shared/enums/SkinTypes.h"

namespace tolvex {

ENUMERATION(WeightClass, std::int32_t, FlyWeight = 1, BantamWeight = 2, FeatherWeight = 3, LightWeight = 4,
            WelterWeight = 5, MiddleWeight = 6, LightHeavyWeight = 7, HeavyWeight = 8);

// How somebody looks who tries things out for those who make the game, and is no player's fighter.
struct FighterAppearanceContainer {
    SkinTypes skin = SkinTypes::American;
    WeightClass CurrentWeightClass = WeightClass::LightWeight;
    bool isMale = true;

    // In kilograms.
    static float WeightOf(WeightClass weightClass);
    FighterPointer MakeFighter() const;
};

}
