#include "shared/tables/AdPerksGSI.h"

namespace tolvex {

DESCRIBE(AdPerkGRSI) {
    d.Member(0, "LocKey", &AdPerkGRSI::LocKey)
        .Member(1, "PerkLevels", &AdPerkGRSI::PerkLevels)
        .Member(2, "PerkModifiers", &AdPerkGRSI::PerkModifiers)
        .Member(3, "Type", &AdPerkGRSI::Type);
}
GRID(AdPerksGSI);

int AdPerkGRSI::TotalAdsToMax() const {
    return std::accumulate(PerkLevels.begin(), PerkLevels.end(), 0);
}

int AdPerkGRSI::GetLevel(int watchedAds) const {
    int level = 0;
    for (const std::int32_t needed : PerkLevels) {
        if (watchedAds < needed) break;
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
