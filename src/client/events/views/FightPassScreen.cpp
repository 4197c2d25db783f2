/*
 * Runs the season's screen: the reward track, the offer of the pass and the sale of points. Init
 * subscribes to the events and the store, then shows the ongoing season or polls for the next one.
 * Init, event updates and the polling loop all hand a season to UpdateEventBasedInfo, which
 * compares it with currentlyViewedEventInstance to tell a new season from a refresh. When the
 * season's countdown ends, the screen returns to polling. Purchases of points are guarded by
 * buyPointsSpamlock, from the press of the button until the reload has finished.
 */
#include "client/events/views/FightPassScreen.h"

#include "base/core/CustomDate.h"
#include "base/ui/Label.h"
#include "base/ui/Picture.h"
#include "client/appearance/Screens.h"
#include "client/events/Screens.h"
#include "client/events/views/FightPassPopups.h"
#include "client/events/views/RewardProgressionDisplay.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/PopupSystem.h"
#include "client/shop/IAPController.h"
#include "client/shop/widgets/EliteFightPassDisplay.h"
#include "client/widgets/InteractableDisabler.h"
#include "client/widgets/RealtimeTimer.h"
#include "client/widgets/SingleCurrencyDisplay.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Shop.h"
#include "shared/rules/ConfigHelper.h"
#include "texts/Common.h"
#include "texts/Events.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(FightPassScreen, VekScreen) {
    FIELDS(progressionDisplay, season, seasonReloadingIndicator, seasonCounterLabel, seasonInfoTimer, seasonBanner,
           eliteLight, eliteFightPassDisplay, buyPointsParent, buyPointsDisabler, buyPointsResetTimer,
           pointsGainedFromPurchaseLabel, buyPointsCostDisplay);
    HANDLERS(OnObjectives, OnBuyPoints);
}

namespace {

GameEventController& Events() {
    return GameEventController::Instance();
}

GameEventController::Pointer Ongoing() {
    return Events().GetOngoingGameEventData(GameEventType::SeasonalFightPass);
}

// Both the displayed price and the check before the purchase come from here, so they follow the
// same setting.
ItemIdCount PriceOfPoints() {
    return {CurrencyType::Credits, ConfigHelper::GetInt(ConfigTypes::buy_fight_pass_points_cost)};
}

}

void FightPassScreen::Init() {
    VekScreen::Init();
    Events().OnGameEventsUpdated += {this, &FightPassScreen::OnEventUpdated};
    IAPController::Get().OnStoreReady += {this, &FightPassScreen::RefreshIAPAvailability};
    // The track needs its handlers before UpdateEventBasedInfo fills it below.
    progressionDisplay->Init({this, &FightPassScreen::OnClaimReward}, {this, &FightPassScreen::OnPreviewAsset});
    RefreshIAPAvailability();
    if (const auto current = Ongoing())
        UpdateEventBasedInfo(current);
    else
        IndicateThatSeasonIsChanging();
}

void FightPassScreen::ReturnTo() {
    VekScreen::ReturnTo();
    UpdateBuyPointsButton();
}

void FightPassScreen::RefreshScreen() {
    ChangeCrossPanelTitle({}, Balance::IsShown);
}

// Season

void FightPassScreen::IndicateThatSeasonIsChanging() {
    season->SetActive(false);
    seasonReloadingIndicator->SetActive(true);
    // The handle is kept so that UpdateEventBasedInfo can stop the loop when an event update
    // brings the season first.
    waiting = StartRoutine(NewSeasonDetectionLoop());
}

// Reloads the events until the new season is available.
Routine FightPassScreen::NewSeasonDetectionLoop() {
    constexpr float pause = 3;
    while (!Ongoing()) {
        co_await Seconds(pause);
        // Checks again after the pause, because the season may have arrived in the meantime and
        // the request would be wasted.
        if (!Ongoing()) Events().GetCurrentGameEvents({}, true);
    }
    UpdateEventBasedInfo(Ongoing());
}

void FightPassScreen::OnEventUpdated(const GameEventController::Events&) {
    // Between seasons an update changes nothing here, and the loop goes on waiting.
    if (const auto current = Ongoing()) UpdateEventBasedInfo(current);
}

void FightPassScreen::UpdateEventBasedInfo(const GameEventController::Pointer& current) {
    waiting.Stop();
    season->SetActive(true);
    seasonReloadingIndicator->SetActive(false);
    // The old season is kept for a moment, because its subscription must be removed below.
    const auto before = std::exchange(currentlyViewedEventInstance, current);
    // This compares the objects, not their IDs. If the same season arrives as a new object it
    // counts as another one, so the subscription moves to the object that is now in use.
    const bool isOther = !before || before != current;
    eliteLight->SetActive(current->IsPremiumVersionUnlocked());
    progressionDisplay->RefreshProgression(current->RewardProgression(), isOther);
    UpdateBuyPointsButton();
    // The rest is done once per object. Repeating it on every update would add further
    // subscriptions, load the poster again and restart the countdown.
    if (!isOther) return;
    if (before) before->OnPremiumStatusChanged -= {this, &FightPassScreen::UpdatePremiumBasedUI};
    current->OnPremiumStatusChanged += {this, &FightPassScreen::UpdatePremiumBasedUI};
    current->LoadEventPoster({this, &FightPassScreen::BannerTextureLoaded});
    ShowNewSeason(*current);
}

void FightPassScreen::ShowNewSeason(GameEventData& current) {
    const std::int32_t number = Events().GetCurrentCycleForEventType(GameEventType::SeasonalFightPass);
    seasonCounterLabel->SetText(
        Screens_SeasonalFightPass::SeasonFormatting(GlobalizationServiceFormatter::NumberToString(number)));
    seasonInfoTimer->StartupNewCountdown(current.EndDate(), Screens_SeasonalFightPass::SeasonEndsIn,
                                         {{0, {this, &FightPassScreen::IndicateThatSeasonIsChanging}}});
    const auto offer = [this](const IAPPointer& iap) { ShowSummaryPopup(iap, PurchaseLocation::Popup); };
    // The promotion is for players who neither own the pass nor have seen this season.
    if (GameEventController::IsThisUnseenFightPassSeason(current.InstanceID()) && !current.IsPremiumVersionUnlocked())
        PopupSystem::Instance().Show(Popups::FightPassPromotionPopup,
                                     FightPassOffer{EliteFightPassDisplay::FindProduct(), {this, offer}});
    // Must follow the check above, or the season would already count as seen and the promotion
    // would not appear. Owners of the pass are marked too.
    GameEventController::SetSeenFightPassSeason(current.InstanceID());
}

void FightPassScreen::UpdatePremiumBasedUI(GameEventData& current) {
    eliteLight->SetActive(current.IsPremiumVersionUnlocked());
    // The season is the same, so the track is refreshed without being treated as new.
    progressionDisplay->RefreshProgression(current.RewardProgression(), false);
    RefreshIAPAvailability();
}

void FightPassScreen::BannerTextureLoaded(const std::shared_ptr<Texture>& poster) {
    seasonBanner->SetTexture(poster);
}

// Pass

void FightPassScreen::RefreshIAPAvailability() {
    const IAPPointer pass = EliteFightPassDisplay::FindProduct();
    // The display still holds the previous product here, so the comparison has to come before
    // Init. If the product has changed, an open summary would offer the old one, and it is closed.
    if (pass != eliteFightPassDisplay->IapData()) PopupSystem::Instance().HidePopup<FightPassSummaryPopup>();
    eliteFightPassDisplay->Object().SetActive(pass != nullptr);
    const auto offer = [this](const IAPPointer& iap) { ShowSummaryPopup(iap, PurchaseLocation::FeatureScreen); };
    if (pass) eliteFightPassDisplay->Init(pass, {this, offer});
}

void FightPassScreen::ShowSummaryPopup(const IAPPointer& iap, PurchaseLocation from) {
    // The summary can be reached from the promotion, which would otherwise stay open along with
    // it.
    PopupSystem::Instance().HidePopup<FightPassPromotionPopup>();
    // The place where the player started is captured here, so a purchase that began in the
    // promotion is reported differently from one that began on this screen.
    const auto buy = [from](const IAPPointer& chosen) {
        IAPController::Get().BuyProduct(chosen, from, ReferrerPurchasePlacement::SeasonalFightPass);
    };
    PopupSystem::Instance().Show(Popups::FightPassSummaryPopup, FightPassOffer{iap, {this, buy}});
}

// Points

void FightPassScreen::UpdateBuyPointsButton() {
    const auto current = Ongoing();
    // The task exists only if there is a season, so the test of the task below also covers the
    // season.
    const auto task = current ? current->GetEventTask(GameEventTaskType::BuyPoints) : std::nullopt;
    // With rewards at 100 and 200 points, a score of 150 still has 200 ahead. A score of exactly
    // 200 has nothing ahead, and the button disappears.
    const auto isAhead = [&](const auto& milestone) { return milestone.first > current->Score(); };
    const bool isForSale = task && std::ranges::any_of(current->RewardProgression().RewardCollection(), isAhead);
    buyPointsParent->SetActive(isForSale); // after the last reward, more points would bring nothing
    if (!isForSale) return;
    // With 3 purchases allowed and 1 made, 2 are left. The result never falls below 0, even if
    // more were made than the limit allows.
    const std::int32_t left = std::max(task->MaxAmountForPeriod - task->AmountCompletedThisPeriod, 0);
    const auto number = [](double value) {
        return GlobalizationServiceFormatter::NumberToString(static_cast<std::int32_t>(value));
    };
    buyPointsDisabler->SetInteractionEnabled(left > 0);
    // The timer calls this with the remaining time. It shows that time only when no purchases are
    // left; the values are captured as copies because the call comes after this method has
    // returned.
    const auto tell = [left, number](const std::string& time) -> std::string {
        return left > 0 ? Screens_SeasonalFightPass::PointBuysLeftToday(number(left)) : Game_Common::availableIn(time);
    };
    constexpr double untilTheServerHasThem = 10;
    const std::int32_t* const reset = current->WrappedDTO()->TaskResetTimes.Find(task->TaskID);
    // A task without a reset time gets no countdown.
    if (reset)
        buyPointsResetTimer->StartupNewCountdownWithCustomPrefixFormat(
            CustomDate::ToDateTime(*reset) + TimeSpan::FromSeconds(untilTheServerHasThem), {this, tell},
            {{0, {this, &FightPassScreen::ReloadBuyPointsOption}}});
    pointsGainedFromPurchaseLabel->SetText(Screens_SeasonalFightPass::BuyPoints(number(task->PointsValue)));
    buyPointsCostDisplay->Init(PriceOfPoints());
    buyPointsCostDisplay->ValidateAmountAgainstUserCurrencies();
}

void FightPassScreen::OnBuyPoints() {
    // The lock is tested first, so a second press during a purchase doesn't even open the popup
    // about missing currency.
    if (buyPointsSpamlock || !UserController::UserEconomy().CheckIfCanBuyWithPopup(PriceOfPoints())) return;
    buyPointsSpamlock = true;
    // After a success the lock stays until the reload has finished, so the next purchase starts
    // from the new count. After a failure there is nothing to reload, and it is released at once.
    Ask(Operations::BuyFightPassPointsOp, {},
        {.settled = {this, &FightPassScreen::ReloadBuyPointsOption},
         .failed = {this, [this](std::int16_t) { buyPointsSpamlock = false; }}});
}

void FightPassScreen::ReloadBuyPointsOption() {
    const auto current = Ongoing();
    const auto loaded = [this](bool succeeded) {
        buyPointsSpamlock = false;
        if (succeeded) UpdateBuyPointsButton(); // after a failure, the expired timer would retry at once
    };
    // Without a season there is nothing to request. This releases the lock, and
    // UpdateBuyPointsButton then hides the button.
    if (!current) return loaded(true);
    Events().UpdateGameEvent(current->InstanceID(), {this, loaded});
}

void FightPassScreen::OnObjectives() {
    PopupSystem::Instance().Show(Popups::FightPassObjectivesPopup);
}

// Rewards

void FightPassScreen::OnClaimReward(std::int32_t rewardID, bool claimingPremiumReward) {
    const auto current = Ongoing();
    // The display must be told that the claim is over on every path, including the failure below.
    if (!current) return progressionDisplay->CompleteClaim();
    // Captures the season in which the claim was made, so the answer still refers to it if another
    // has begun by then.
    const auto claimed = [this, current](const GameEventController::Claimed&) {
        progressionDisplay->CompleteClaim();
        progressionDisplay->RefreshProgression(current->RewardProgression(), false);
        progressionDisplay->GoOn();
    };
    const auto failed = [this](std::int16_t) { progressionDisplay->CompleteClaim(); };
    Events().ClaimGameEventMilestone(current->InstanceID(), rewardID, claimingPremiumReward, {this, claimed},
                                     {this, failed});
}

void FightPassScreen::OnPreviewAsset(std::int32_t assetID) {
    PopupSystem::Instance().Show(Popups::AssetPreviewPopup, std::vector{assetID});
}

}
