/*
 * Fills a popup that compares the gym the player left with the one entered. Refresh turns both IDs
 * from the subject into a GymOffer, writes old and new values in pairs into the comparison lines,
 * and then decides which unlock notices are visible. ShowVideoRewards treats the two advertising
 * lines separately, because they can be hidden as a whole. No result is kept between calls: each
 * Refresh sets the widgets again from the subject and the tables.
 */
#include "client/gym/views/GymProgressInfo.h"

#include "client/foundation/Service.h"
#include "client/gym/GymOffer.h"
#include "client/gym/GymStashController.h"
#include "client/partners/IAdvertisingService.h"
#include "client/player/UserController.h"
#include "client/player/UserGymData.h"
#include "client/player/UserInfo.h"
#include "client/widgets/CurrencyTypeIconHelper.h"
#include "shared/data/Storage.h"
#include "shared/tables/EquipmentTierGSI.h"
#include "texts/Gym.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

DESCRIBE(GymProgressInfo, PopupPanel) {
    FIELDS(prerender, gymTypeLabel, tier, floorSpace, rosterSize, cashStash, income, cashReward, creditReward,
           equipmentLabel, trainersLabel, resourcesUnlocked, resourcesUnlockedSprites);
}

void GymProgressInfo::Refresh() {
    using namespace ScriptLocalization;
    const GymOffer from(Subject().From);
    const GymOffer to(Subject().To);
    prerender->SetSpriteName("GymPreRenders_" + std::to_string(to.ID()));
    gymTypeLabel->SetText(to.Row()->Name());
    tier->SetText(Game_Item::tier(to.Row()->Tier));
    // Rounding comes before the comparison, so the line receives whole numbers: a yield of 1499.6
    // is passed on as 1500.
    const auto stash = [](const GymOffer& gym) {
        return std::round(GymStashController::CalculateFullGymStashCashYield(gym.ID()));
    };
    floorSpace->SetDifference(Screens_GymProgressInfo::FloorSpace, from.Row()->SpaceLimit, to.Row()->SpaceLimit);
    rosterSize->SetDifference(Screens_GymProgressInfo::RosterSize, from.TierRow()->MaxRoster, to.TierRow()->MaxRoster);
    cashStash->SetDifference(Screens_GymProgressInfo::CashStash, stash(from), stash(to));
    const auto perHour = [](const GymOffer& gym) {
        return std::round(GymStashController::GetGymCashPerHour(gym.ID()));
    };
    income->SetDifference(Screens_GymProgressInfo::Income, perHour(from), perHour(to));
    ShowVideoRewards(from.Row()->Tier, to.Row()->Tier);

    // Compared with the best tier reached so far, not with the gym just left. A player who once
    // had tier 4 and moves from tier 2 to tier 3 opens nothing, since 3 > 4 is false.
    const bool opensTier = to.Row()->Tier > Subject().HighestTierBefore;
    const auto tiers = Storage::GetGrid<EquipmentTierGSI>()->Keys();
    // If the equipment table ends at tier 5, a move to tier 6 shows neither label. The maximum is
    // only taken when a tier opens, and it needs at least one row in the table.
    const bool bringsGoods =
        opensTier && std::ranges::max(tiers) >= to.Row()->Tier && !UserController::User()->IsPurchaseGatingDisabled();
    equipmentLabel->Object().SetActive(bringsGoods);
    equipmentLabel->SetText(Screens_GymProgressInfo::EquipmentTier(to.Row()->Tier));
    trainersLabel->Object().SetActive(bringsGoods);
    trainersLabel->SetText(Screens_GymProgressInfo::TrainerTier(to.Row()->Tier));

    const auto& unlocked = to.TierRow()->GymResourceUnlockedItemId;
    resourcesUnlocked->SetActive(opensTier && !unlocked.empty());
    // With four sprites and two unlocked IDs, the first two sprites get a picture and the last two
    // are switched off.
    for (std::size_t i = 0; i < resourcesUnlockedSprites.size(); ++i) {
        resourcesUnlockedSprites[i]->Object().SetActive(i < unlocked.size());
        if (i < unlocked.size())
            resourcesUnlockedSprites[i]->SetSpriteName(
                CurrencyTypeIconHelper::GetSpriteName(static_cast<CurrencyType>(unlocked[i])));
    }
}

// Video rewards depend on the best gym, which may be another one.
void GymProgressInfo::ShowVideoRewards(int tierBefore, int tier) {
    using namespace ScriptLocalization;
    const auto* const videos = Service::TryGet<IAdvertisingService>();
    // An equal tier still counts, since the new gym may itself be the highest one.
    const bool counts = videos && tier >= UserController::UserGymData()->HighestGymTier();
    // The reward arrives as a pointer to a member function, so cash and credits share one rule: a
    // missing or zero reward for the new tier hides the line.
    const auto show = [&](GymItemUpgradeValueChange& line, const std::string& name, auto reward) {
        const std::int32_t now = counts ? (videos->*reward)(VideoAd::DailyGift, tier).value_or(0) : 0;
        if (now == 0) return line.Hide();
        line.SetDifference(name, (videos->*reward)(VideoAd::DailyGift, tierBefore).value_or(0), now);
    };
    show(*cashReward, Game_Gym::CashRewardFromAdUpTo, &IAdvertisingService::GetCashRewardFromAd);
    show(*creditReward, Game_Gym::CreditRewardFromAdUpTo, &IAdvertisingService::GetCreditRewardFromAd);
}
}
