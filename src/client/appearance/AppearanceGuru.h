#pragma once

#include "client/appearance/AppearanceData.h"

namespace tolvex {

// Looks for people whom the server does not know: members of the gym, spectators, dummies, and the first idea for a new
// fighter.
namespace AppearanceGuru {

constexpr std::int32_t memberAssetID = 489; // a plain black shirt

struct Range {
    float lowest = 0;
    float highest = 0;
};
// The limits of the lightest and the heaviest class.
Range WeightRange(bool isMale);
// The asset that stands for no hair.
std::int32_t BaldHead();

std::uint8_t GetRandomAge();
std::uint8_t GetRandomHeight();
float GetRandomWeight(bool isMale);
std::int32_t GetRandomHairID(bool isMale);
// Nothing for one in ten.
std::optional<std::int32_t> GetRandomBeardID();

// What is not told is drawn.
struct Wanted {
    bool addBlackShirt = false;
    std::optional<bool> isMale;
    std::optional<SkinTypes> skin;
    std::optional<float> weight;
    // Worn instead of hair, beard and shirt.
    std::optional<std::map<AssetEntryType, std::int32_t>> keepingAsset;
};
AppearanceData GetRandomAppearance(const Wanted& wanted = {});
AppearanceData GetRandomAppearanceForWeightClass(std::uint8_t weightClass);
// Somebody else in plain clothes, but as tall and heavy, so that their moves meet.
AppearanceData GetSparringPartner(const AppearanceData& fighter);

// The belt of the lower one is shown.
std::int16_t GetFightCategoryPriorityValue(FightCategory category);

}

// The colours that one can choose from for hair and beards.
namespace HairColors {

std::size_t GetAmount();
// The last one for places beyond it.
Color GetColor(std::size_t index);
Color GetRandomColor();

}

}
