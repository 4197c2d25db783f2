/*
 * Offers stamina for credits, a drink or a video, and animates the bar after a refill. Refresh
 * draws the current subject and follows its stamina, while Shown and Hidden add and remove the
 * listeners for videos and bonuses. Each offer prepares its callback with Refilled, which
 * remembers the stamina from before the request and later starts Fill. While Fill runs,
 * HandleStamina leaves the bar alone, so that they don't both write to it.
 */
#include "client/fighters/views/RefillStaminaPopup.h"

#include "base/core/Numbers.h"
#include "base/ui/Markup.h"
#include "client/fighters/FighterHooks.h"
#include "client/fighters/FighterOrder.h"
#include "client/fighters/IFighterService.h"
#include "client/fighters/widgets/StaminaBar.h"
#include "client/foundation/PopupHooks.h"
#include "client/foundation/Service.h"
#include "client/gym/Gym.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/link/Ask.h"
#include "client/partners/IAdvertisingService.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserUnlocks.h"
#include "shared/data/Storage.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Items.h"
#include "shared/messages/Operations.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/tables/InventoryItemGSI.h"
#include "shared/tables/StaminaPurchaseCostGSI.h"
#include "texts/Common.h"
#include "texts/Training.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

constexpr VideoAd Placement = VideoAd::GetStamina_TrainingPopup;
constexpr auto drink = static_cast<std::int16_t>(CurrencyType::Stamina);

std::string NumberText(std::int64_t value) {
    return GlobalizationServiceFormatter::NumberToString(value);
}

std::int32_t WithEventBonus(std::int32_t amount) {
    return FighterSkillHelper::GetStaminaRefill(amount, UserController::UserUnlocks().IsUnlocked(Unlocks::GameEvents));
}

std::int32_t PurchasesLeft() {
    // Each row of the cost table stands for one purchase a day. With 5 rows and 2 purchases made,
    // 3 are left; a count above 5 still gives 0.
    const auto all = static_cast<std::int32_t>(Storage::GetGrid<StaminaPurchaseCostGSI>()->Values().Size());
    return std::max(all - UserController::UserBonuses().DailyStaminaPurchases, 0);
}

}

DESCRIBE(RefillStaminaPopup, PopupPanel) {
    FIELDS(offers, fighters, change, face, fighterName, staminaBar, stamina, gained, creditAmount, creditsLeft, price,
           buy, itemAmount, itemsLeft, adAmount, adsLeft, watch, eventBonus);
    HANDLERS(ChangePressed, OnCreditTap, OnAdTap, OnItemTap);
}

void RefillStaminaPopup::Refresh() {
    offers->SetActive(true);
    change->SetActive(Subject().mayChangeFighter);
    fighters->Object().SetActive(false);
    face->Show(Fighter()->GetAppearanceData());
    fighterName->SetText(ui::Markup::Escape(Fighter()->GetFullName()));
    // An animation that is still running would overwrite the stamina shown below and make
    // HandleStamina ignore changes.
    filling.Stop();
    gained->Object().SetActive(false);
    ShowStamina(Fighter()->Stamina());
    ShowOffers();
    Follow(Fighter());
}

// Stamina keeps growing while the popup is open.
void RefillStaminaPopup::Follow(const FighterPointer& fighter) {
    auto* const service = Service::TryGet<IFighterService>();
    const Delegate<> changed(this, &RefillStaminaPopup::HandleStamina);
    // Dropping the earlier subscription first keeps repeated refreshes from adding up, and a
    // change of fighter from leaving the old one followed.
    if (followed && service) service->UnsubscribeToFighterStaminaChanges(followed, changed);
    followed = fighter;
    if (followed && service) service->SubscribeToFighterStaminaChanges(followed, changed);
}

void RefillStaminaPopup::HandleStamina() {
    // Nothing is lost by skipping this during the animation, since Fill reads the current stamina
    // at each step.
    if (!filling.IsRunning()) ShowStamina(Fighter()->Stamina());
}

void RefillStaminaPopup::ChangePressed() {
    // Visible offers mean that this press opens the list; otherwise it closes the list and brings
    // the offers back.
    const bool isChoosing = offers->ActiveSelf();
    offers->SetActive(!isChoosing);
    fighters->Object().SetActive(isChoosing);
    if (!isChoosing) return;
    const Delegate<ui::ListRow&> select(this, &RefillStaminaPopup::OnManualSelect);
    // Removing the handler before adding it keeps one subscription, however often the list is
    // opened.
    fighters->OnPressed -= select;
    fighters->OnPressed += select;
    std::vector<FighterSelectElementData> entries;
    for (const FighterPointer& fighter :
         FighterOrder::Sorted(Gym::Current()->OwnedFighters(), FighterSelectSorting::ByResourcesAscending))
        entries.push_back({fighter, FighterSelectMode::OpponentSelectionSelf});
    fighters->Clear();
    fighters->Show(std::move(entries));
}

void RefillStaminaPopup::OnManualSelect(ui::ListRow& row) {
    // The new subject still lets the player change the fighter. Refresh then closes the list and
    // follows the new choice.
    SetSubject(StaminaRefill{fighters->EntryAt<FighterSelectElementData>(row.Index()).Fighter, true});
    Refresh();
}

// The next purchase of the day, or the last one if none is left.
RowPointer<StaminaPurchaseCostGRSI> RefillStaminaPopup::Offer() {
    const auto costs = Storage::GetGrid<StaminaPurchaseCostGSI>();
    const auto count = static_cast<std::int32_t>(costs->Values().Size());
    // Rows are looked up by purchase number, counted from 1. After 2 purchases this is row 3;
    // after all 5 of 5 it stays at row 5 instead of asking for a sixth.
    return costs->Get(
        static_cast<std::uint8_t>(std::min(UserController::UserBonuses().DailyStaminaPurchases + 1, count)));
}

void RefillStaminaPopup::ShowOffers() {
    if (const auto offer = Offer()) {
        creditAmount->SetText("+" + NumberText(WithEventBonus(offer->Stamina)));
        price->SetText(NumberText(offer->Credits));
    }
    creditsLeft->SetText(Screens_StaminaRefillPopup::LeftToday(NumberText(PurchasesLeft())));
    buy->SetInteractable(PurchasesLeft() > 0);
    // The argument has no effect: ShowVideos asks the service itself and takes a flag only to fit
    // the availability event.
    ShowVideos(true);
    if (const auto item = Storage::GetGrid<InventoryItemGSI>()->Get(drink))
        itemAmount->SetText("+" + NumberText(WithEventBonus(Numbers::ToInt32(item->Value))));
    constexpr std::int32_t whole = 100;
    // Sending 100 through the bonus rule turns the result into a percentage. If it returns 120,
    // the bonus is 20 and the label gets 0.2 to format; at 0 the label is hidden.
    const std::int32_t bonus = WithEventBonus(whole) - whole;
    eventBonus->Object().SetActive(bonus > 0);
    eventBonus->SetText(
        Screens_StaminaRefillPopup::EventBonus(GlobalizationServiceFormatter::PercentToString(bonus / 100.F)));
    itemsLeft->SetText(
        Game_Common::AvailableColonValue(NumberText(UserController::UserEconomy().StaminaItems().Count)));
}

// A video gives as much stamina as a drink, plus the VIP bonus. Events don't increase it.
void RefillStaminaPopup::ShowVideos(bool) {
    const auto* const ads = Service::TryGet<IAdvertisingService>();
    // Without an advertising service, the offer stays visible but shows 0 views left and can't be
    // pressed.
    const bool isAvailable = ads && ads->IsVideoAdsAvailable(Placement);
    const auto item = Storage::GetGrid<InventoryItemGSI>()->Get(drink);
    const auto bonus = static_cast<std::int32_t>(VipRewardValue(VipRewardType::AdBonus));
    adAmount->SetText("+" + NumberText((item ? Numbers::ToInt32(item->Value) : 0) + bonus));
    adsLeft->SetText(
        Screens_StaminaRefillPopup::LeftToday(NumberText(isAvailable ? ads->DailyViewsRemaining(Placement) : 0)));
    watch->SetInteractable(isAvailable);
}

void RefillStaminaPopup::Shown() {
    if (auto* const ads = Service::TryGet<IAdvertisingService>())
        ads->OnVideoAdAvailabilityStateChanged += {this, &RefillStaminaPopup::ShowVideos};
    UserBonuses::OnUpdated() += {this, &RefillStaminaPopup::ShowOffers};
}

void RefillStaminaPopup::Hidden() {
    // Ends the stamina subscription, which Refresh starts again for the next subject.
    Follow(nullptr);
    if (auto* const ads = Service::TryGet<IAdvertisingService>())
        ads->OnVideoAdAvailabilityStateChanged -= {this, &RefillStaminaPopup::ShowVideos};
    UserBonuses::OnUpdated() -= {this, &RefillStaminaPopup::ShowOffers};
}

void RefillStaminaPopup::OnAdTap() {
    // Refilled is called before the video starts, so it captures the stamina from before the
    // reward. A video that is broken off changes nothing here.
    const auto watched = [refilled = Refilled()](bool toTheEnd) {
        if (toTheEnd) refilled();
    };
    Service::Get<IAdvertisingService>().ShowVideoAd(Placement, {this, watched}, {.fighterId = Fighter()->ID()});
}

void RefillStaminaPopup::ShowStamina(double value) {
    StaminaBar::Show(*staminaBar, *stamina, value, Fighter()->StaminaMaxCap());
}

void RefillStaminaPopup::OnCreditTap() {
    const auto offer = Offer();
    // Offer still returns the last row when the day's purchases are used up, so the number left
    // must be checked separately.
    if (!offer || PurchasesLeft() == 0) return;
    const ItemIdCounts cost{{CurrencyType::Credits, offer->Credits}};
    if (!UserController::UserEconomy().CanBuyCheckWithPopupSuggestingShopScreen(cost)) return;
    // The count comes from the response instead of being raised here, so the next price and the
    // purchases left follow what was answered.
    const auto counted = [](const BuyStaminaResponse& response) {
        UserController::UserBonuses().DailyStaminaPurchases = response.PurchaseCount;
    };
    BuyStaminaRequest request;
    request.FighterId = Fighter()->ID();
    Ask(Operations::BuyStaminaOp, request, {.answered = {this, counted}, .settled = Refilled()});
}

void RefillStaminaPopup::OnItemTap() {
    if (UserController::UserEconomy().StaminaItems().Count > 0) {
        UseItemsRequest request;
        request.ItemId = drink;
        request.Count = 1;
        request.Target = Fighter()->ID();
        Ask(Operations::UseItemsOp, request, {.settled = Refilled()});
        return;
    }
    // Without a drink in stock, the same button leads to the shop.
    OpenShopBundleScreens(ShopEntrance::Front);
}

Delegate<> RefillStaminaPopup::Refilled() {
    // The stamina is copied when Refilled is called, not when the callback runs. Callers must
    // therefore ask for the callback before the refill can take effect.
    return {this, [this, before = Fighter()->Stamina()] {
                if (!Object().ActiveInHierarchy()) return; // the player has closed the popup
                ShowOffers();
                // Two running animations would write different values to the same bar.
                filling.Stop();
                filling = StartRoutine(Fill(before));
            }};
}

Routine RefillStaminaPopup::Fill(std::int32_t from) {
    constexpr int steps = 30;
    for (int step = 0; step <= steps; ++step) {
        const double part = static_cast<double>(step) / steps;
        // Read anew at each step, so stamina that arrives during the animation moves its target.
        // If nothing was gained, the label stays hidden and the bar stands still.
        const std::int32_t more = Fighter()->Stamina() - from;
        gained->Object().SetActive(more > 0);
        gained->SetText(Game_Common::UnitIncrease(NumberText(more)));
        // Starts and ends slowly. From 40 to 60, step 6 of 30 shows about 42, step 15 shows 50 and
        // step 30 exactly 60.
        ShowStamina(from + more * part * part * (3 - 2 * part));
        co_await Seconds(0.03);
    }
}

}
