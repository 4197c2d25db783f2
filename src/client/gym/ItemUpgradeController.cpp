/*
 * Starts, speeds up and collects item upgrades through server requests. An upgrade whose time is
 * over stays on its item until it is collected, so CheckIfNoneIsUpgraded and FinishUpgrading both
 * hand over to CollectFinishedUpgrading when no cost remains. That method lets one request run at
 * a time, guarded by a flag kept in the session. The notices at the top are built from the same
 * ready dates.
 */
#include "client/gym/ItemUpgradeController.h"

#include "base/core/CustomDate.h"
#include "base/core/Process.h"
#include "client/foundation/PopupHooks.h"
#include "client/gym/Gym.h"
#include "client/gym/ItemGSIExt.h"
#include "client/gym/Screens.h"
#include "client/link/Ask.h"
#include "client/partners/VekAnalytics.h"
#include "client/partners/push/ComingNotices.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"
#include "texts/Common.h"
#include "texts/Popups.h"

#include <utility>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

// Prevents a double tap from finishing the same upgrade twice.
struct Finishing : Trackable {
    bool isSentOff = false;
};

}

TAKE_PART(ListComingNotices, NoticeOrder::Any, [](std::vector<ComingNotice>& notices) {
    if (!Gym::Current()) return;
    for (const auto& [id, item] : Gym::Current()->Items())
        if (item->ReadyDate())
            notices.push_back({CustomDate::ToDateTime(*item->ReadyDate()), PushMessage::EquipmentUpgradeComplete,
                               "hollowgrip://gymview"});
});

// The first item with a ready date decides the outcome, because each branch below returns. `then`
// runs after a successful collection, but not after a failed one or after the message. Needs a
// current gym.
void ItemUpgradeController::CheckIfNoneIsUpgraded(const Delegate<>& then) {
    for (const auto& [id, other] : Gym::Current()->Items()) {
        if (!other->ReadyDate()) continue;
        const Delegate<bool> collected(other, [then](bool succeeded) {
            if (succeeded) then();
        });
        if (other->GetUpgradeCostDependingOnRemainingTime().Count <= 0)
            return CollectFinishedUpgrading(other->BoughtID(), collected);
        return PopupSystem::Instance().ShowMessagePopup(
            other->IsOnGym() ? Screens_Popup::AnotherItemIsUpgrading
                             : Screens_Popup::AnotherItemIsUpgradingAndTheItemIsInInvertory);
    }
    then();
}

void ItemUpgradeController::UpgradeItem(const GymBoughtItem& item, const Delegate<>& done) {
    const auto row = item.ItemGRSI();
    // Null if the row is missing or no tier follows, and then `done` is called without a message.
    const auto next = row ? Storage::GetGrid<ItemGSI>()->GetNextUpgradeItem(*row) : nullptr;
    if (!next) return done();
    if (!item.CanUpgrade()) {
        MessagePopupConfiguration question;
        question.Text = Screens_Popup::UpgradeGymRequried;
        question.OnConfirmText = Screens_Titles::shop;
        question.OnConfirmCallback = [] { ScreensManager::Instance().Open(Screens::Shop_Gyms); };
        question.ForceShowCancelButton = true;
        PopupSystem::Instance().ShowConfigurableMessagePopup(question);
        return done();
    }
    if (!UserController::UserEconomy().CanBuy(ItemGSIExt::GetItemPrice(*next))) {
        done();
        return OpenShopBundleScreens(ShopEntrance::Front); // as the button says
    }
    // Shared by the handlers below, so that `done` outlives this call. It is called from settled
    // or failed; answered only sends the event.
    const auto end = std::make_shared<Delegate<>>(done);
    Ask(Operations::UpgradeGymItemOp, {.GymItemId = item.BoughtID()},
        {.answered = {end,
                      [id = item.ID()](const UpgradeGymItemResponse&) { VekAnalytics::SendUpgradeGymItemEvent(id); }},
         .settled = {end, [end] { (*end)(); }},
         .failed = {end, [end](std::int16_t) { (*end)(); }}});
}

void ItemUpgradeController::FinishUpgrading(const GymItemPointer& item, const Delegate<bool>& done,
                                            const std::string& question) {
    // The cost depends on the remaining time, so it is worked out anew at each use. If it was 10
    // when the popup opened and is 8 at the confirmation, 8 is checked against what the player
    // has. A count of 0 or less gives an empty list, which means nothing to pay.
    const auto price = [item] {
        const ItemIdCount cost = item->GetUpgradeCostDependingOnRemainingTime();
        return cost.Count > 0 ? ItemIdCounts{cost} : ItemIdCounts();
    };
    if (price().empty()) return CollectFinishedUpgrading(item->BoughtID(), done);
    // Runs on confirmation. If the player can't pay, it returns without calling `done`.
    const auto finish = [item, done, price] {
        if (!UserController::UserEconomy().CanBuyCheckWithPopupSuggestingShopScreen(price())) return;
        // The callback holds the cover only to keep it alive until the result is in.
        const auto cover = PopupSystem::Instance().CoverWithLoading();
        CollectFinishedUpgrading(item->BoughtID(), {item, [cover, done](bool isFree) { done(isFree); }});
    };
    PopupSystem::Instance().ShowConfirmationPopupWithCost(
        question.empty() ? Screens_Popup::FinishUpgradingItem : question, {item, finish}, {}, price);
}

void ItemUpgradeController::CollectFinishedUpgrading(std::int64_t boughtId, const Delegate<bool>& done) {
    Finishing& finishing = Session::Get<Finishing>();
    // Sets the flag and reads its old value in one step; a call during a running request gets
    // false at once.
    if (std::exchange(finishing.isSentOff, true)) return done(false);
    const Delegate<bool> end(&finishing, [&finishing, done](bool succeeded) {
        // Cleared before `done` runs, so that `done` may start another collection.
        finishing.isSentOff = false;
        done(succeeded);
    });
    const auto collected = [end, boughtId] {
        end(true);
        // Looked up again by id, since the item may be gone by the time the server has answered.
        const GymItemPointer item = Gym::Current()->GetBoughtItem(boughtId);
        if (item && item->ReachedMaximumTier() && !item->IsDecoration())
            PopupSystem::Instance().ShowMessagePopup(
                Screens_Popup::EliteEquipmentCongratulationsMessage(item->DisplayName()));
    };
    Ask(Operations::FinishUpgradeGymItemOp, {.GymItemId = boughtId},
        {.settled = {&finishing, collected}, .failed = {&finishing, [end](std::int16_t) { end(false); }}});
}

}
