#pragma once

#include "shared/enums/FightCategory.h"

#include <cstdint>
#include <map>
#include <vector>

namespace tolvex {

// A fighter can move from one of the manager's weight classes with the most fighters to one with the fewest. Men and
// women are counted separately.
namespace WeightClassHelper {

using Amounts = std::map<std::uint8_t, std::int32_t>; // number of fighters, by weight class

bool IsMostPopulated(const Amounts& amounts, std::uint8_t weightClass);
bool IsLeastPopulated(const Amounts& amounts, std::uint8_t weightClass);
// The classes of either gender with the fewest fighters. Only these can get new ones.
std::vector<std::uint8_t> OpenToRecruits(const Amounts& amounts);
// All other classes of the same gender.
std::vector<std::uint8_t> OthersOf(std::uint8_t weightClass);
// Only friendly fights take place between weight classes. Either fighter may have moved since their last fight.
constexpr bool MayMeet(std::uint8_t first, std::uint8_t second, FightCategory category) {
    return first == second || category == FightCategory::QuickFightFriendly;
}

}

}
