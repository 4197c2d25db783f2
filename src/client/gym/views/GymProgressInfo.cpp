#include "client/gym/views/GymProgressInfo.h"

#include "client/gym/GymOffer.h"
#include "client/gym/GymStashController.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "client/widgets/CurrencyTypeIconHelper.h"
#include "shared/data/Storage.h"
#include "shared/tables/EquipmentTierGSI.h"
#include "texts/Gym.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

DESCRIBE(GymProgressInfo) {
    d.Base<PopupPanel>()
        .Field("prerender", &GymProgressInfo::prerender)
        .Field("gymTypeLabel", &GymProgressInfo::gymTypeLabel)
        .Field("tier", &GymProgressInfo::tier)
        .Field("floorSpace", &GymProgressInfo::floorSpace)
        .Field("rosterSize", &GymProgressInfo::rosterSize)
        .Field("cashStash", &GymProgressInfo::cashStash)
        .Field("equipmentLabel", &GymProgressInfo::equipmentLabel)
        .Field("trainersLabel", &GymProgressInfo::trainersLabel)
        .Field("resourcesUnlocked", &GymProgressInfo::resourcesUnlocked)
        .Field("resourcesUnlockedSprites", &GymProgressInfo::resourcesUnlockedSprites);
}

void GymProgressInfo::Refresh() {
    using namespace ScriptLocalization;
    const GymOffer from(Subject().From);
    const GymOffer to(Subject().To);
    prerender->SetSpriteName("GymPreRenders_" + std::to_string(to.ID()));
    gymTypeLabel->SetText(to.Row()->Name());
    tier->SetText(Game_Item::tier(to.Row()->Tier));
    const auto stash = [](const GymOffer& gym) {
        return std::round(GymStashController::CalculateFullGymStashCashYield(gym.ID()));
    };
    floorSpace->Set(Screens_GymProgressInfo::FloorSpace, from.Row()->SpaceLimit, to.Row()->SpaceLimit);
    rosterSize->Set(Screens_GymProgressInfo::RosterSize, from.TierRow()->MaxRoster, to.TierRow()->MaxRoster);
    cashStash->Set(Screens_GymProgressInfo::CashStash, stash(from), stash(to));

    const bool opensTier = to.Row()->Tier > Subject().HighestTierBefore;
    const auto tiers = Storage::GetGrid<EquipmentTierGSI>()->Keys();
    const bool bringsGoods =
        opensTier && std::ranges::max(tiers) >= to.Row()->Tier && !UserController::User()->IsPurchaseGatingDisabled();
    equipmentLabel->Object().SetActive(bringsGoods);
    equipmentLabel->SetText(Screens_GymProgressInfo::EquipmentTier(to.Row()->Tier));
    trainersLabel->Object().SetActive(bringsGoods);
    trainersLabel->SetText(Screens_GymProgressInfo::TrainerTier(to.Row()->Tier));

    const auto& unlocked = to.TierRow()->GymResourceUnlockedItemId;
    resourcesUnlocked->SetActive(opensTier && !unlocked.empty());
    for (std::size_t i = 0; i < resourcesUnlockedSprites.size(); ++i) {
        resourcesUnlockedSprites[i]->Object().SetActive(i < unlocked.size());
        if (i < unlocked.size())
            resourcesUnlockedSprites[i]->SetSpriteName(
                CurrencyTypeIconHelper::GetSpriteName(static_cast<CurrencyType>(unlocked[i])));
    }
}

}
