/*
 * Compares a gym with the player's own and carries out the purchase and the move. OnBuy checks the
 * lock and MayMove, notes the state of the old gym, and then sends BuyGymOp followed by
 * ChangeGymOp. For an owned gym it skips the purchase and goes straight to MoveIn. A refusal of
 * either request ends in HandleRefused, and a completed move in HandleMoved, which compares the
 * noted state with the new one and opens the main screen with a chain of popups.
 */
#include "client/gym/views/shop/ShopGymItemInfo.h"

#include "base/core/Text.h"
#include "client/foundation/Service.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/gym/Gym.h"
#include "client/gym/GymStashController.h"
#include "client/gym/NewGym.h"
#include "client/gym/Screens.h"
#include "client/gym/views/GymItemUpgradeValueChange.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/partners/IAdvertisingService.h"
#include "client/partners/VekAnalytics.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserGymData.h"
#include "client/recruiting/IRecruitableFighterService.h"
#include "client/screens/GameReviewRequest.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/training/TrainingCollectingFunctions.h"
#include "client/training/Trainings.h"
#include "client/widgets/CurrencyTypeIconHelper.h"
#include "shared/data/Storage.h"
#include "shared/enums/CustomErrorCode.h"
#include "shared/messages/Operations.h"
#include "shared/tables/EquipmentTierGSI.h"
#include "texts/Common.h"
#include "texts/Gym.h"
#include "texts/Popups.h"
#include "texts/Shop.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(ShopGymItemInfo, VekScreen) {
    FIELDS(portrait, itemName, tier, rosterSizeLabel, rosterWord, stashLimitLabel, stashWord, floorSpaceLabel,
           floorWord, hourlyIncomeAmount, incomeWord, adRewardTitle, adRewards, equipmentTierLimitLabel, resources,
           resourcesUnlockedSprites, purchasedLabel, gymPrice, confirmButton);
    HANDLERS(OnBuy);
}

namespace {

// Called before and after the move, so that HandleMoved can tell from the two counts whether items
// were put away.
std::ptrdiff_t CountPlacedItems() {
    return std::ranges::count_if(Gym::Current()->Items(), [](const auto& item) { return item.second->IsOnGym(); });
}

ItemIdCounts RewardsOfDailyVideo(int gymTier) {
    const auto* const advertising = Service::TryGet<IAdvertisingService>();
    if (!advertising) return {};
    ItemIdCounts rewards{
        {CurrencyType::Cash, advertising->GetCashRewardFromAd(VideoAd::DailyGift, gymTier).value_or(0)},
        {CurrencyType::Credits, advertising->GetCreditRewardFromAd(VideoAd::DailyGift, gymTier).value_or(0)}};
    // Rewards of zero are dropped, so an empty result means that there is nothing to show, and
    // RefreshScreen hides the title and the display.
    std::erase_if(rewards, [](const ItemIdCount& reward) { return reward.Count == 0; });
    return rewards;
}

}

void ShopGymItemInfo::RefreshScreen() {
    const GymOffer gym(Subject());
    const auto number = [](double value) { return GlobalizationServiceFormatter::NumberToString(value); };
    ChangeCrossPanelTitle({}, Balance::IsShown);
    // The screen can be refreshed repeatedly, for example after a refusal, but the model needs to
    // be loaded only once.
    if (!portrait->Model()) portrait->ShowGym(Subject());
    itemName->SetText(gym.Row()->Name());
    tier->SetText(Game_Item::tier(gym.Row()->Tier));
    // Below each figure is the change from the player's gym. Between gyms of one tier, only the floor space changes.
    const auto show = [&](ui::Label& figure, ui::Label& word, const std::string& name, double now, double offered) {
        figure.SetText(number(std::round(offered)));
        // Both values are rounded before they are compared, so that the change agrees with the
        // figures on screen. 10.4 now and 11.6 offered are passed as 10 and 12, a difference of 2
        // and not 1.2.
        word.SetText(GymItemUpgradeValueChange::WithDifference(name, std::round(now), std::round(offered)));
    };
    using namespace Screens_GymProgressInfo;
    const GymOffer own(UserController::UserGymData()->CurrentGymId);
    show(*floorSpaceLabel, *floorWord, FloorSpace, own.Row()->SpaceLimit, gym.Row()->SpaceLimit);
    show(*rosterSizeLabel, *rosterWord, RosterSize, own.TierRow()->MaxRoster, gym.TierRow()->MaxRoster);
    show(*stashLimitLabel, *stashWord, CashStash, GymStashController::CalculateFullGymStashCashYield(own.ID()),
         GymStashController::CalculateFullGymStashCashYield(gym.ID()));
    show(*hourlyIncomeAmount, *incomeWord, Income, GymStashController::GetGymCashPerHour(own.ID()),
         GymStashController::GetGymCashPerHour(gym.ID()));
    const ItemIdCounts rewards = RewardsOfDailyVideo(gym.Row()->Tier);
    adRewardTitle->SetActive(!rewards.empty());
    adRewards->Object().SetActive(!rewards.empty());
    adRewards->Init(rewards);
    const auto tiers = Storage::GetGrid<EquipmentTierGSI>()->Keys();
    // A gym above the highest equipment tier shows that tier: with keys 1 to 5, a gym of tier 7
    // shows 5. The table needs at least one row, because an empty range has no maximum.
    equipmentTierLimitLabel->SetText(number(std::min(gym.Row()->Tier, std::ranges::max(tiers))));

    const auto& unlocked = gym.TierRow()->GymResourceUnlockedItemId;
    resources->SetActive(!unlocked.empty());
    // The parent may just have been switched off, so the search has to include inactive objects.
    resources->GetComponentInChildren<ui::Label>(Inactive::Include)
        ->SetText(gym.Row()->Tier > UserController::UserGymData()->HighestGymTier()
                      ? Screens_GymProgressInfo::NewInStash
                      : Screens_Popup_GymStashPopup::Title);
    for (std::size_t i = 0; i < resourcesUnlockedSprites.size(); ++i) {
        resourcesUnlockedSprites[i]->Object().SetActive(i < unlocked.size());
        if (i < unlocked.size())
            resourcesUnlockedSprites[i]->SetSpriteName(
                CurrencyTypeIconHelper::GetSpriteName(static_cast<CurrencyType>(unlocked[i])));
    }

    purchasedLabel->Object().SetActive(gym.IsOwned());
    purchasedLabel->SetText(gym.IsCurrent() ? Game_Gym::active : Game_Gym::owned);
    // A locked gym shows no price here, only the button with its label for locked gyms.
    gymPrice->Object().SetActive(!gym.IsOwned() && !gym.IsLocked());
    gymPrice->Init(gym.Price());
    gymPrice->ValidateAmountAgainstUserCurrencies();
    // Hidden just for the current gym. An owned gym keeps the button, which then starts a move
    // without payment.
    confirmButton->Object().SetActive(!gym.IsCurrent());
    confirmButton->Object()
        .GetComponentInChildren<ui::Label>(Inactive::Include)
        ->SetText(gym.IsOwned()    ? Screens_Shop_Facilities::Switch
                  : gym.IsLocked() ? Screens_Shop_Facilities::Locked
                                   : Screens_Shop_Facilities::Buy);
}

// Moving to a higher tier finishes everything at once. For other moves, nothing may be in progress. Only the server
// knows whether the player has already moved to their best gym: they may have closed the game after they bought it.
bool ShopGymItemInfo::MayMove() const {
    const GymOffer gym(Subject());
    // With a highest tier of 3, a gym of tier 4 gives 1 and passes at once. An owned gym of tier 3
    // gives 0 and passes too, which leaves the decision to the server. A gym of tier 3 that isn't
    // owned, or one of a lower tier, must pass the loop below.
    const int gain = gym.Row()->Tier - UserController::UserGymData()->HighestGymTier();
    if (gain > 0 || (gain == 0 && gym.IsOwned())) return true;
    for (const auto& [id, item] : Gym::Current()->Items()) {
        if (item->GymItemStateIsFree()) continue;
        // The first busy item decides the message. A ready date selects the one about upgrades.
        PopupSystem::Instance().ShowMessagePopup(item->ReadyDate() ? Screens_Popup::gym_cantSwitchBecOfUpgradingItem
                                                                   : Screens_Popup::gym_cantSwitch);
        return false;
    }
    return true;
}

void ShopGymItemInfo::OnBuy() {
    const GymOffer gym(Subject());
    if (gym.IsLocked())
        return PopupSystem::Instance().ShowMessagePopup(std::string(Screens_Shop_Facilities::Needed) + "\n" +
                                                        Text::Join(gym.Requirements(), "\n"));
    // Stands before the payment, so that busy equipment stops the purchase itself and not just the
    // move after it.
    if (!MayMove()) return;
    const UserGymData& gyms = *UserController::UserGymData();
    // Copied, because `gyms` refers to live data and the current gym changes with the move. The
    // three fields below are also set before a request goes out, since HandleMoved needs the old
    // state.
    const std::uint8_t from = gyms.CurrentGymId;
    highestTierBefore = gyms.HighestGymTier();
    trainings = Trainings::All();
    placedBefore = CountPlacedItems();
    if (gym.IsOwned()) return MoveIn(from, false);
    if (!UserController::UserEconomy().CanBuyCheckWithPopupSuggestingShopScreen(gym.Price())) return;
    const auto bought = [this, from](const BuyGymResponse&) {
        // The gym is bought, even if moving in fails.
        UserController::UserGymData()->OwnedGyms.push_back(Subject());
        // Uses the tier noted in OnBuy, as the new gym has already joined the owned ones.
        VekAnalytics::SendBuyGymEvent(*GymOffer(Subject()).Row(), highestTierBefore);
        const GymOffer gym(Subject());
        if (gym.Row()->Tier > highestTierBefore && !gym.TierRow()->GymResourceUnlockedItemId.empty()) {
            UserPlayerPrefs::SetBool("PlayerHasUnlockedNewGymStashResource", true);
            NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::NewGymStashResourceUnlocked);
        }
        // Better gyms attract better recruits.
        Service::Get<IRecruitableFighterService>().ClearClientRecruitableFighters();
        MoveIn(from, true);
    };
    // The move is requested only from the answer to the purchase, never alongside it.
    Ask(Operations::BuyGymOp, {.StorageGymTypeId = Subject()},
        {.answered = {this, bought}, .failed = {this, &ShopGymItemInfo::HandleRefused}, .failure = Failure::IsSilent});
}

void ShopGymItemInfo::MoveIn(std::uint8_t from, bool wasBought) {
    // The failure is silent because HandleRefused chooses the message. The same holds for the
    // purchase.
    Ask(Operations::ChangeGymOp, {.StorageGymTypeId = Subject()},
        {.settled = {this, [this, from, wasBought] { HandleMoved(from, wasBought); }},
         .failed = {this, &ShopGymItemInfo::HandleRefused},
         .failure = Failure::IsSilent});
}

void ShopGymItemInfo::HandleRefused(std::int16_t errorCode) {
    // A refused move can follow a successful purchase. The refresh then shows the gym as owned,
    // and the button offers the switch, so the player can try again without paying twice.
    RefreshScreen();
    // The server can refuse for the same reasons as MayMove, and the player gets the same two
    // messages.
    if (errorCode == static_cast<std::int16_t>(CustomErrorCode::CantChangeGymFinishTraining))
        PopupSystem::Instance().ShowMessagePopup(Screens_Popup::gym_cantSwitch);
    else if (errorCode == static_cast<std::int16_t>(CustomErrorCode::CantChangeGymFinishItemUpgrading))
        PopupSystem::Instance().ShowMessagePopup(Screens_Popup::gym_cantSwitchBecOfUpgradingItem);
    else
        OperationErrorHandler::SimpleMessageShowPopup(errorCode);
}

void ShopGymItemInfo::HandleMoved(std::uint8_t from, bool wasBought) {
    UserController::UserGymData()->SetChosenGym(Subject());
    const NewGym news{.From = from, .To = Subject(), .HighestTierBefore = highestTierBefore};
    GameReviewRequest::PutOnPendingStoreReviewOnGymChange(*GymOffer(from).Row(), *GymOffer(Subject()).Row());
    UserPlayerPrefs::DeleteKey(FurnitureCheckedKey);
    PopupSystem& popups = PopupSystem::Instance(); // this screen is destroyed by then
    // Fewer placed items than before mean that some didn't fit: 12 before and 10 now gives true.
    const bool hasMisfits = CountPlacedItems() < placedBefore;
    // Holds copies and not `this`, hence `ended = trainings`. The success message comes first,
    // then the progress info if the gym was bought, and last the ended trainings and the note
    // about stored items.
    const auto welcome = [&popups, news, wasBought, hasMisfits, ended = trainings](bool) {
        const Delegate<> tellMore(&popups, [&popups, hasMisfits, ended] {
            TrainingCollectingFunctions::ShowEnded(ended);
            if (hasMisfits) popups.ShowMessagePopup(Screens_Design::MisfitsAreStored);
        });
        const Delegate<> showNews(&popups,
                                  [&popups, news, tellMore] { popups.Show(Popups::GymProgressInfo, news, tellMore); });
        popups.ShowMessagePopup(Screens_Popup::gym_changeSucceed(GymOffer(news.To).Row()->Name()),
                                wasBought ? showNews : tellMore);
    };
    // The popups are handed over as a callback, because they belong on the main screen and not on
    // this one.
    ScreensManager::Instance().OpenMainScreen({&popups, welcome});
}

}
