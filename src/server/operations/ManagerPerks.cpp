/*
 * Reads the manager's perks as a map from perk to level, and uses a level to raise the cash in a
 * reward.
 */
#include "server/operations/ManagerPerks.h"

namespace tolvex::server {

DESCRIBE(ManagerPerksState) {
    d.Field("Perks", &ManagerPerksState::Perks);
}

PerkLevels Perks::LevelsOf(Player& player) {
    PerkLevels levels;
    for (const ManagerPerkDTO& perk : player.Get<ManagerPerksState>().Perks)
        levels[static_cast<ManagerPerks>(perk.PerkId)] = perk.LevelId;
    return levels;
}

ItemIdCounts Perks::WithMoreCash(Player& player, ManagerPerks perk, const ItemIdCounts& reward) {
    // The 1 below stands for the reward itself: with a modifier of 0.2, 1000 cash becomes 1200.
    const float more = ManagerPerksHelper::GetPerkLevelModifier(LevelsOf(player), perk);
    return ItemIdCountArrayExt::MultiplyBy(reward, 1 + more, CurrencyType::Cash);
}

}
