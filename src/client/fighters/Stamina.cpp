/*
 * Calculates stamina from an older value, the time since then and the player's bonuses. StaminaNow
 * does this through the table row of the level, StaminaPerMinute derives the rate from it, and
 * RestedAt divides the missing amount by that rate.
 */
#include "client/fighters/Stamina.h"

#include "base/core/CustomDate.h"
#include "client/device/assets/AssetEntry.h"
#include "client/fighters/FighterHooks.h"
#include "client/player/UserCohort.h"
#include "client/player/UserController.h"
#include "client/player/UserUnlocks.h"
#include "shared/data/Storage.h"
#include "shared/tables/StaminaLevelCapGSI.h"

namespace tolvex {

namespace {

// Collected anew for each calculation, so changed bonuses count at once. Without an ad perk the
// multiplier is a neutral 1. Without user data, events count as locked and the unlocks aren't
// read.
StaminaBonuses BonusesOfPlayer() {
    const PerkLevels perks = CurrentManagerPerkLevels();
    return {.VipMaxStamina = VipRewardValue(VipRewardType::StaminaMax),
            .VipRegeneration = VipRewardValue(VipRewardType::StaminaRegen),
            .PerkMaxStamina = ManagerPerksHelper::GetPerkLevelModifier(perks, ManagerPerks::perk_coaching_experience),
            .PerkRecovery = ManagerPerksHelper::GetPerkLevelModifier(perks, ManagerPerks::perk_coaching_experience2),
            .AdPerk = AdPerkMultiplier(AdPerkRewardType::StaminaGeneration).value_or(1),
            .AreEventsUnlocked =
                UserController::HasUserData() && UserController::UserUnlocks().IsUnlocked(Unlocks::GameEvents)};
}

}

double StaminaNow(std::uint8_t level, double last, DateTime since) {
    const auto row = Storage::GetGrid<StaminaLevelCapGSI>()->Get(level);
    return row ? row->GetStaminaValue(last, since, BonusesOfPlayer(), UserController::UserCohort().OfServer()) : last;
}

double StaminaPerMinute(std::uint8_t level) {
    // Starting from zero one minute ago, the resulting stamina is the gain of that minute.
    return StaminaNow(level, 0, CustomDate::ServerNow() - TimeSpan::FromMinutes(1));
}

std::optional<DateTime> RestedAt(const FighterInfo& fighter) {
    const double missing = fighter.StaminaMaxCap() - fighter.GetCurrentStamina();
    const double perMinute = StaminaPerMinute(fighter.Level());
    // This also keeps a zero rate out of the division below.
    if (missing <= 0 || perMinute <= 0) return std::nullopt;
    // If 30 points are missing at 0.5 per minute, this is 60 minutes from now.
    return CustomDate::ServerNow() + TimeSpan::FromMinutes(missing / perMinute);
}

}
