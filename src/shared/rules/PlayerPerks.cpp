#include "shared/rules/PlayerPerks.h"

#include "shared/data/Storage.h"
#include "shared/tables/VipLevelGSI.h"
#include "shared/tables/VipLevelRewardGSI.h"

#include <map>

namespace tolvex {

namespace {

// By VIP level. Strength is asked for in each frame.
struct VipPerks {
    std::map<std::int32_t, std::map<VipRewardType, double>> values;
};

const std::map<VipRewardType, double>& PerksOfLevel(std::int32_t level) {
    auto& known = Storage::Implementation()->Derived<VipPerks>().values;
    const auto [perks, isNew] = known.try_emplace(level);
    if (isNew)
        for (const auto& reward : Storage::GetGrid<VipLevelRewardGSI>()->GetAllRewards(level))
            perks->second.try_emplace(reward->RewardType, reward->Value);
    return perks->second;
}

}

double PlayerPerks::ValueOf(VipRewardType kind) const {
    const auto& perks = PerksOfLevel(Storage::GetGrid<VipLevelGSI>()->GetVipLevel(VipPoints));
    const auto perk = perks.find(kind);
    return perk == perks.end() ? 0 : perk->second;
}

StaminaBonuses PlayerPerks::ForStamina() const {
    return {.VipMaxStamina = ValueOf(VipRewardType::StaminaMax),
            .VipRegeneration = ValueOf(VipRewardType::StaminaRegen),
            .PerkMaxStamina = ManagerPerksHelper::GetPerkLevelModifier(Manager, ManagerPerks::perk_coaching_experience),
            .PerkRecovery = ManagerPerksHelper::GetPerkLevelModifier(Manager, ManagerPerks::perk_coaching_experience2)};
}

}
