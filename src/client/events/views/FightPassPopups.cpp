/*
 * Fills the popups of the fight pass and the rows of its objectives list. They look up the ongoing
 * season each time instead of keeping it, so they must handle a season that is gone. The
 * objectives popup can reload its data before it shows them, and does so again when the tasks
 * reset. The other two present the offer in their Subject and hand the chosen product to its
 * onBuy, which does the actual purchase.
 */
#include "client/events/views/FightPassPopups.h"

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Picture.h"
#include "base/ui/ProgressBar.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/link/OperationErrorHandler.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/BundleContentDisplay.h"
#include "client/widgets/RealtimeTimer.h"
#include "texts/Common.h"
#include "texts/Events.h"

#include <algorithm>
#include <array>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(FightPassObjectiveElement, ui::ListRow) {
    FIELDS(objectiveName, scoreValueLabel, progressLabel, progressBar, progress, maxedOutIndicator, lockedFeatureLabel);
}
DESCRIBE(FightPassObjectivesPopup, PopupPanel) {
    FIELDS(seasonInfoLabel, weeklyResetTimer, objectives);
}
DESCRIBE(FightPassPromotionPopup, PopupPanel) {
    FIELDS(seasonCounterLabel, eliteFightPassDisplay, bannerGraphic);
}
DESCRIBE(FightPassSummaryPopup, PopupPanel) {
    FIELDS(seasonCounterLabel, elitePassInfo, bannerGraphic, rewards);
}

namespace {

std::string NumberText(std::int32_t number) {
    return GlobalizationServiceFormatter::NumberToString(number);
}

GameEventController::Pointer Season() {
    return GameEventController::Instance().GetOngoingGameEventData(GameEventType::SeasonalFightPass);
}

std::int32_t SeasonNumber() {
    return GameEventController::Instance().GetCurrentCycleForEventType(GameEventType::SeasonalFightPass);
}

// Waits until the server's clock has also passed the change.
constexpr double slack = 10;

}

// Objectives

void FightPassObjectiveElement::Fill(const GameEventTaskData& data) {
    // A maximum of 0 is treated as 1 to avoid a division by zero. With 3 of 4 done this is 0.75; 4
    // of 4 gives 1 and counts as done, and so does anything above.
    const float done =
        static_cast<float>(data.AmountCompletedThisPeriod) / static_cast<float>(std::max(data.MaxAmountForPeriod, 1));
    const bool isDone = done >= 1;
    objectiveName->SetText(data.ObjectiveName);
    // The cast drops fractions, so 2.5 points appear as 2.
    scoreValueLabel->SetText("+" + NumberText(static_cast<std::int32_t>(data.PointsValue)));
    for (const auto& label : {objectiveName, scoreValueLabel})
        label->SetAlpha(isDone ? 0.5F : 1);
    progressBar->SetValue(done);
    progressLabel->SetText(
        Game_Common::Unit1OutOfUnit2(NumberText(data.AmountCompletedThisPeriod), NumberText(data.MaxAmountForPeriod)));
    maxedOutIndicator->SetActive(isDone);
    progress->SetActive(data.TaskTypeIsUnlocked());
    lockedFeatureLabel->Object().SetActive(!data.TaskTypeIsUnlocked());
    lockedFeatureLabel->SetText(data.LockedByFeatureString);
}

void FightPassObjectivesPopup::Refresh() {
    const auto season = Season();
    // The popup opens with the data at hand unless the season has marked its tasks as outdated.
    if (season) LoadWithEvent(season->IsTaskDataDirty);
}

void FightPassObjectivesPopup::LoadWithEvent(bool forceReload) {
    const auto season = Season();
    if (!season) return Hide();
    if (!forceReload) return ShowObjectives();
    // Empties the list so that outdated progress isn't visible while the request runs.
    objectives->Clear();
    const auto loaded = [this](bool worked) {
        if (worked) return ShowObjectives();
        // The player may have closed the popup during the request, and then an error message would
        // come out of nowhere.
        if (!IsActive()) return;
        Hide();
        OperationErrorHandler::SimpleMessageShowPopup(CustomErrorCode::GetGameEventStatusFailed);
    };
    GameEventController::Instance().UpdateGameEvent(season->InstanceID(), {this, loaded});
}

void FightPassObjectivesPopup::ShowObjectives() {
    const auto season = Season();
    if (!season) return Hide();
    // Bought points have their own button on the season's screen, so they aren't listed as an
    // objective.
    static constexpr std::array invisibleTaskTypes{GameEventTaskType::BuyPoints};
    objectives->Show(season->GetEventTasks(invisibleTaskTypes));
    seasonInfoLabel->SetText(Screens_SeasonalFightPass::SeasonWeekFormatting(
        NumberText(SeasonNumber()), NumberText(season->GetCurrentTaskCycleForDuration()),
        NumberText(season->GetMaxAmountOfTaskCyclesForDuration())));
    // A reset at 12:00:00 is counted down to 12:00:10. Then the tasks are reloaded whether or not
    // they are marked as outdated, and ShowObjectives starts the countdown to the following reset.
    if (const auto reset = season->GetNextTaskReset())
        weeklyResetTimer->StartupNewCountdown(*reset + TimeSpan::FromSeconds(slack),
                                              Screens_SeasonalFightPass::TaskResetDisclaimer,
                                              {{0, {this, [this] { LoadWithEvent(true); }}}});
}

// Pass

void FightPassPromotionPopup::Refresh() {
    seasonCounterLabel->SetText(Screens_SeasonalFightPass::NewSeason(NumberText(SeasonNumber())));
    if (const auto season = Season()) season->LoadEventPoster({bannerGraphic, &ui::Picture::SetTexture});
    // Without a product the display is hidden and Init is skipped, so it is never given null here.
    eliteFightPassDisplay->Object().SetActive(Subject().iap != nullptr);
    if (Subject().iap) eliteFightPassDisplay->Init(Subject().iap, Subject().onBuy);
}

void FightPassSummaryPopup::Refresh() {
    seasonCounterLabel->SetText(Screens_SeasonalFightPass::SeasonFormatting(NumberText(SeasonNumber())));
    elitePassInfo->Init(Subject().iap, {this, &FightPassSummaryPopup::Buy});
    const auto season = Season();
    // Without a season the offer remains, but the banner and the rewards aren't filled.
    if (!season) return;
    season->LoadSecondaryTexture({bannerGraphic, &ui::Picture::SetTexture});
    std::vector<std::int32_t> assets;
    // Joins the premium assets of all milestones into one list; the other premium rewards come
    // already added up from the season.
    for (const auto& [requirement, milestone] : season->RewardProgression().RewardCollection())
        std::ranges::copy(milestone.premium->AssetIDs, std::back_inserter(assets));
    rewards->ShowReward(std::move(assets), season->GetSummedUpPremiumRewards());
}

void FightPassSummaryPopup::Buy(const IAPPointer& iap) {
    // Copied before the popup hides, so that the purchase doesn't depend on what becomes of
    // Subject afterwards.
    const auto buy = Subject().onBuy;
    Hide();
    buy(iap);
}

}
