/*
 * Turns a total of watched videos into a perk level and the bonus of that level.
 */
#include "shared/tables/AdPerksGSI.h"

namespace tolvex {

DESCRIBE(AdPerkGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, PerkLevels);
    MEMBER(2, PerkModifiers);
    MEMBER(3, Type);
}
GRID(AdPerksGSI);

int AdPerkGRSI::TotalAdsToMax() const {
    return std::accumulate(PerkLevels.begin(), PerkLevels.end(), 0);
}

int AdPerkGRSI::GetLevel(int watchedAds) const {
    int level = 0;
    for (const std::int32_t needed : PerkLevels) {
        if (watchedAds < needed) break;
        // Each level uses up its own videos: with steps of 2 and 3, 4 videos reach level 1 and
        // leave 2, too few for level 2.
        watchedAds -= needed;
        ++level;
    }
    return level;
}

double AdPerkGRSI::GetModifier(int watchedAds) const {
    const auto level = static_cast<std::size_t>(GetLevel(watchedAds));
    return level > 0 && level <= PerkModifiers.size() ? PerkModifiers[level - 1] : 0;
}

}
