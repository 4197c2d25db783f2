/*
 * Makes a fighter with a random look from a chosen sex, skin and weight class.
 */
#include "client/devtools/scenes/FighterAppearanceContainer.h"

#include "client/appearance/AppearanceGuru.h"
#include "shared/enums/GenderType.h"

#include <array>

namespace tolvex {

float FighterAppearanceContainer::WeightOf(WeightClass weightClass) {
    constexpr std::array kilograms{60.F, 65.F, 69.F, 76.F, 83.F, 92.F, 119.F, 140.F};
    // The classes count from 1 and the array from 0: LightWeight is 4, so index 3 gives 76 kg.
    // at() throws for a value outside 1 to 8; even 0 is caught, because the subtraction wraps to a
    // huge index.
    return kilograms.at(static_cast<std::size_t>(weightClass) - 1);
}

FighterPointer FighterAppearanceContainer::MakeFighter() const {
    // Age, height, weight and assets below all come from this one look, so the fighter's data
    // agree with each other. Another call draws a new look.
    const AppearanceData look =
        AppearanceGuru::GetRandomAppearance({.isMale = isMale, .skin = skin, .weight = WeightOf(CurrentWeightClass)});
    const auto gender = isMale ? GenderType::Male : GenderType::Female;
    return std::make_shared<FighterInfo>(
        std::make_shared<FighterSimpleDTO>(FighterSimpleDTO{.Info = std::make_shared<FighterInfoDTO>(FighterInfoDTO{
                                                                .Age = look.Age,
                                                                .Height = look.Height,
                                                                .Weight = look.Weight,
                                                                .Gender = static_cast<std::uint8_t>(gender),
                                                                .SkinType = static_cast<std::uint8_t>(skin),
                                                                .AssetIds = look.GetAssetIds(),
                                                                .AssetColors = look.GetColoredAssets(),
                                                            })}));
}

}
