#pragma once

#include "client/appearance/AppearanceData.h"

namespace tolvex {

// Creates random looks for people unknown to the server: gym members, spectators, dummies, and the initial look of a
// new fighter.
namespace AppearanceGuru {

constexpr std::int32_t memberAssetID = 489; // a plain black shirt

struct Range {
    float lowest = 0;
    float highest = 0;
};
// The limits of the lightest and the heaviest weight class.
Range WeightRange(bool isMale);
// The asset for a shaved head.
std::int32_t BaldHead();

std::uint8_t GetRandomAge();
std::uint8_t GetRandomHeight();
float GetRandomWeight(bool isMale);
std::int32_t GetRandomHairID(bool isMale);
// Returns nothing in one of ten cases.
std::optional<std::int32_t> GetRandomBeardID();

// Missing values are chosen at random.
struct Wanted {
    bool addBlackShirt = false;
    std::optional<bool> isMale;
    std::optional<SkinTypes> skin;
    std::optional<float> weight;
    // Replaces hair, beard and shirt.
    std::optional<std::map<AssetEntryType, std::int32_t>> keepingAsset;
};
AppearanceData GetRandomAppearance(const Wanted& wanted = {});
AppearanceData GetRandomAppearanceForWeightClass(std::uint8_t weightClass);
// Another person in plain clothes, with the same height and weight, so that their moves match.
AppearanceData GetSparringPartner(const AppearanceData& fighter);

// The lowest value has priority: its belt is shown.
std::int16_t GetFightCategoryPriorityValue(FightCategory category);

}

// The available colours for hair and beards.
namespace HairColors {

std::size_t GetAmount();
// An index beyond the end returns the last colour.
Color GetColor(std::size_t index);
Color GetRandomColor();

}

}
