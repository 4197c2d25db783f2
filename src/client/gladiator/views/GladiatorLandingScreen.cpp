/*
 * Runs the gladiator landing page through the phases of a season: registration, recruiting, daily
 * fights and the handing out of rewards. ShowStatus draws everything from what GladiatorController
 * holds at that moment, while UpdateScreen asks for a new status first; the timers call
 * UpdateScreen when they run out. A loaded status can start the closing chain, in which
 * OfferReward leads to ClaimEventRewards, then to RetireAll, and from there back to UpdateScreen.
 * The first-visit tutorial hangs on ShowStatus too, and its highlight is kept in light until
 * FinishTutorial removes it.
 */
#include "client/gladiator/views/GladiatorLandingScreen.h"

#include "base/core/Texts.h"
#include "base/ui/Markup.h"
#include "client/arena/Screens.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/foundation/Constant.h"
#include "client/foundation/Service.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/gladiator/Screens.h"
#include "client/gladiator/views/GladiatorPopups.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/quests/FeaturesTutorialController.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/screens/IDialogueService.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreenElementsHelper.h"
#include "client/screens/ScreensManager.h"
#include "client/widgets/GenericRewardPopup.h"
#include "texts/Common.h"
#include "texts/Currencies.h"
#include "texts/Gladiator.h"
#include "texts/Tutorial.h"

namespace tolvex {

using namespace ScriptLocalization;

// The members light and hasOfferedReward are left out of the fields, because the code below sets
// them while the screen runs.
DESCRIBE(GladiatorLandingScreen, VekScreen) {
    FIELDS(figure, prize, facts, fighterName, rank, wins, losses, eventStatusLabel, registrationStatus, disclaimer,
           timer, fights, remainingFights, resetFightsTimer, userCurrency, leaderboardButton, registrationButton,
           unregistrationButton, recruitBtn, detailsBtn, fightBtn);
    HANDLERS(RegisterOrUnregisterToEvent, RecruitFighter, StartFight, OpenFighterDetails, OnStoreClicked,
             OnHistoryClicked, OnLeaderboardClicked, ShowPrizes);
}

namespace {

constexpr auto feature = Unlocks::Gladiator;
constexpr int lesson = 2; // the only tutorial step on this screen

GladiatorController& Gladiators() {
    return GladiatorController::Instance();
}

std::string Number(std::int64_t value) {
    return GlobalizationServiceFormatter::NumberToString(value);
}

}

void GladiatorLandingScreen::Init() {
    VekScreen::Init();
    // Any later status change redraws the screen, whichever action caused it, so the handlers
    // below do not redraw by themselves.
    Gladiators().OnStatusUpdated += {this, &GladiatorLandingScreen::ShowStatus};
    userCurrency->InitUserCurrencies(std::array{CurrencyType::GladiatorSerum}, {.tapForInfoPopup = true});
}

// Draws the status already held before asking for a new one, so the screen has content while the
// request is under way.
void GladiatorLandingScreen::RefreshScreen() {
    ChangeCrossPanelTitle(FeatureInformation_Gladiator::Name);
    ShowStatus();
    UpdateScreen();
}

void GladiatorLandingScreen::Hidden() {
    // The highlight and its dialogue belong to this screen, so they are removed before it is
    // hidden.
    if (light) FinishTutorial();
    VekScreen::Hidden();
}

// Offers the reward only with a new status: the final place is known when the season is over.
void GladiatorLandingScreen::UpdateScreen() {
    // After a failed load the screen is redrawn from the status already held, and no reward is
    // offered.
    Gladiators().GetGladiatorStatus({this, [this](bool loaded) { loaded ? OfferReward() : ShowStatus(); }});
}

// Uses the first gladiator of the controller's list and points into that list. The methods here
// ask for it again instead of storing the pointer, because a new status may change the list.
const GladiatorFighter* GladiatorLandingScreen::Gladiator() const {
    const auto& all = Gladiators().GladiatorFighters();
    return GladiatorController::IsSeasonOn() && !all.empty() ? &all.front() : nullptr;
}

// Can run many times per visit: on opening, on each status update and after a failed load. It
// therefore sets every part for both cases, with and without a gladiator, and relies on nothing
// left from the previous call.
void GladiatorLandingScreen::ShowStatus() {
    const GladiatorFighter* const gladiator = Gladiator();
    // The player may have collected the reward on another device.
    if (!Gladiators().UserHasRewards()) PopupSystem::Instance().HidePopup<GladiatorEventRewardPopup>();
    figure->Object().SetActive(gladiator != nullptr);
    facts->SetActive(gladiator != nullptr);
    prize->SetActive(!gladiator);
    fights->SetActive(gladiator != nullptr);
    fightBtn->Object().SetActive(gladiator != nullptr);
    detailsBtn->Object().SetActive(gladiator != nullptr);
    // Without a gladiator the name label has another use: it invites registered players to build
    // one during the season, and otherwise shows the name of the feature.
    if (gladiator)
        ShowGladiator(*gladiator);
    else
        fighterName->SetText(GladiatorController::IsSeasonOn() && Gladiators().IsUserRegisteredInGladiatorEvent()
                                 ? Screens_RecruitGladiatorPopup::BuildYourGladiator
                                 : FeatureInformation_Gladiator::Name);
    ShowSeason();
    GladiatorController::MarkSeasonSeen();
    // Stored before the refresh is requested below, so that a notification check that reads this
    // value finds the current reset date.
    UserPlayerPrefs::SetDateTime(Constant::PlayerPref::LastGladiatorsResetFightDate,
                                 GladiatorController::ResetFightsDate());
    NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::NewGladiatorFightsAvailable);
    ShowUnlockTutorial();
}

void GladiatorLandingScreen::ShowGladiator(const GladiatorFighter& gladiator) {
    figure->Show(gladiator.Fighter->GetAppearanceData());
    // Escaped so that characters in a name cannot act as label markup.
    fighterName->SetText(ui::Markup::Escape(gladiator.Fighter->GetFullName()));
    rank->SetText(gladiator.IsUnranked() ? std::string(Screens_GladiatorHistoryScreen::Unranked)
                                         : Number(gladiator.Rank));
    // Draws are unpacked only because the counts come as three values; the screen shows wins and
    // losses.
    const auto [won, drawn, lost] = gladiator.Fighter->fighterSimpleDTO()->GetWDLCount();
    wins->SetText(Number(won));
    losses->SetText(Number(lost));
    // Never negative: with 5 fights a day and 3 fought, 2 are left, while 6 fought would give -1
    // and is shown as 0. At 0 the fight button is disabled.
    const std::int32_t left = std::max(GladiatorController::FightsADay() - gladiator.Fights, 0);
    remainingFights->SetText(Game_Common::Unit1OutOfUnit2(Number(left), Number(GladiatorController::FightsADay())));
    fightBtn->SetInteractable(left > 0);
    const DateTime nextFights = GladiatorController::ResetFightsDate();
    // If the fights would be reset only at or after the next turn of the season, this gladiator
    // gets no more of them, and a countdown would promise fights that never come.
    if (nextFights >= GladiatorController::NextTurn()) return resetFightsTimer->ClearAndHide(); // the last fights
    // At zero the status is loaded again, since the number of fights used comes from the
    // controller and is not reset here.
    resetFightsTimer->StartupNewCountdownWithCustomPrefixFormat(
        nextFights,
        {this,
         [](const std::string& time) { return std::string(Screens_GladiatorLandingScreen::FightsResetIn(time)); }},
        {{0, {this, &GladiatorLandingScreen::UpdateScreen}}});
}

// Players who missed the start have to wait for the next season.
void GladiatorLandingScreen::ShowSeason() {
    const bool isOn = GladiatorController::IsSeasonOn();
    const bool isKnown = Gladiators().KnowsStatus();
    const bool isRegistered = Gladiators().IsUserRegisteredInGladiatorEvent();
    const auto turn = GladiatorController::NextTurn();
    // Registration waits for a known status, because before that "not registered" may only mean
    // "not loaded yet". The button to unregister needs no such check, as it requires a positive
    // answer anyway.
    registrationButton->Object().SetActive(isKnown && turn && !isOn && !isRegistered);
    unregistrationButton->Object().SetActive(turn && !isOn && isRegistered);
    // Recruiting is open to registered players during the season until they have a gladiator;
    // afterwards the fight and details buttons take its place.
    recruitBtn->Object().SetActive(isOn && isRegistered && !Gladiator());
    userCurrency->Object().SetActive(isOn && isRegistered);
    leaderboardButton->SetActive(isOn && isRegistered);
    registrationStatus->Object().SetActive(isKnown && turn && !Gladiator());
    registrationStatus->SetText(isRegistered ? Screens_GladiatorLandingScreen::Registered
                                             : Screens_GladiatorLandingScreen::Unregistered);
    const auto event = GladiatorController::gladiatorData();
    // Without event data the season number falls back to 1.
    if (isOn)
        eventStatusLabel->SetText(
            Screens_GladiatorLandingScreen::EventIsActive(Number(event ? event->SeasonNumber() : 1)));
    else
        eventStatusLabel->SetText(turn ? Screens_GladiatorLandingScreen::EventIsResetting
                                       : Screens_GladiatorLandingScreen::NoSeason);
    // Hidden only for a player with a gladiator in a regular season. The text is chosen in order:
    // the beta notice comes first, then the hint for players who missed registration, then the
    // general description. The hint needs a known status, or it would appear to registered players
    // while their status loads.
    disclaimer->Object().SetActive(!Gladiator() || GladiatorController::IsBetaTestSeason());
    disclaimer->SetText(GladiatorController::IsBetaTestSeason() ? Screens_GladiatorLandingScreen::BetaDisclaimer
                        : isKnown && isOn && !isRegistered      ? Screens_GladiatorLandingScreen::RegisterInNextEvent
                                                                : FeatureInformation_Gladiator::Description);
    // Without a next turn there is nothing to count down to, and a countdown from an earlier call
    // has to go.
    if (!turn) return timer->ClearAndHide();
    // Counts to the turn plus AfterTurn rather than to the turn itself. The reload at zero then
    // picks up the status of the next phase.
    timer->StartupNewCountdown(*turn + GladiatorController::AfterTurn,
                               isOn ? Screens_GladiatorLandingScreen::EventEndIn
                                    : Screens_GladiatorLandingScreen::StartIn,
                               {{0, {this, &GladiatorLandingScreen::UpdateScreen}}});
}

// Actions

void GladiatorLandingScreen::RegisterOrUnregisterToEvent() {
    // Comes first because pressing the button is what the tutorial asks for before a season. It
    // does nothing if the tutorial is already over.
    FinishTutorial();
    // Serves both buttons: the registration at the time of the press decides, not which button was
    // pressed.
    if (Gladiators().IsUserRegisteredInGladiatorEvent())
        Gladiators().UnregisterForGladiatorEvent();
    else
        Gladiators().RegisterForGladiatorEvent();
}

void GladiatorLandingScreen::RecruitFighter() {
    PopupSystem::Instance().Show(Popups::RecruitGladiatorPopup);
}

void GladiatorLandingScreen::StartFight() {
    // Checked again at the press, because the season may have ended since the button was drawn.
    if (Gladiator()) Gladiators().StartFight(Gladiator()->Fighter);
}

void GladiatorLandingScreen::OpenFighterDetails() {
    if (Gladiator()) NavigationBundlesHelper::OpenGladiatorFighterInfo(Gladiator()->Fighter);
}

void GladiatorLandingScreen::OnStoreClicked() {
    ScreensManager::Instance().Open(Screens::Gladiator_GladiatorStoreScreen);
}

void GladiatorLandingScreen::OnHistoryClicked() {
    ScreensManager::Instance().Open(Screens::Gladiator_GladiatorHistoryScreen);
}

void GladiatorLandingScreen::OnLeaderboardClicked() {
    ScreensManager::Instance().Open(Screens::Gladiator_GladiatorLeaderboardScreen);
}

void GladiatorLandingScreen::ShowPrizes() {
    PopupSystem::Instance().Show(Popups::FighterRewardInfo, GameEventType::Gladiator);
}

// End of the season

void GladiatorLandingScreen::OfferReward() {
    // The order matters: the flag is set only when there are rewards. A load without rewards
    // leaves it false, the first load with rewards sets it and goes on, and later loads return
    // here. Without it, the reload at the end of RetireAll could open the popup again.
    if (!Gladiators().UserHasRewards() || std::exchange(hasOfferedReward, true)) return;
    // A beta season skips the reward popup and the claim, and goes straight to the farewell.
    if (GladiatorController::IsBetaTestSeason()) return RetireAll();
    // The popup only calls this delegate when the player claims; the request and the closing of
    // the popup are handled here.
    PopupSystem::Instance().Show(Popups::GladiatorEventRewardPopup,
                                 Delegate<>(this, &GladiatorLandingScreen::ClaimEventRewards));
}

// Shows the rewards, and then the retiring gladiators.
void GladiatorLandingScreen::ClaimEventRewards() {
    // Added up before the request, since the answer may change the list of gladiators. Scores of
    // 120 and 80 give 200 tokens, the same sum that the reward popup shows.
    std::int32_t tokens = 0;
    for (const GladiatorFighter& one : Gladiators().GladiatorFighters())
        tokens += one.Score;
    const auto claimed = [this, tokens](bool worked) {
        // After a failure the reward popup stays open, so the player can try again.
        if (!worked) return;
        PopupSystem& popups = PopupSystem::Instance();
        popups.HidePopup<GladiatorEventRewardPopup>();
        popups.Show(Popups::GenericRewardPopup, ReceivedReward{{{CurrencyType::TokensOfGlory, tokens}}},
                    {this, &GladiatorLandingScreen::RetireAll});
    };
    Gladiators().ClaimGladiatorReward({this, claimed});
}

// Reached from the received rewards or directly after a beta season. When the popup is done, the
// status is loaded again, so the screen moves on to the next season.
void GladiatorLandingScreen::RetireAll() {
    PopupSystem::Instance().Show(Popups::RetiringGladiatorsAnimationPopup, Gladiators().GladiatorFighters(),
                                 {this, &GladiatorLandingScreen::UpdateScreen});
}

// First visit

void GladiatorLandingScreen::ShowUnlockTutorial() {
    using Lessons = FeaturesTutorialController;
    // On a new device, the player may already take part.
    if (Gladiators().IsUserRegisteredInGladiatorEvent()) return FinishTutorial();
    // ShowStatus calls this on each redraw, so an existing highlight means that the lesson is
    // already on screen.
    if (!Lessons::ShouldShowFeatureTutorial(feature) || light) return;
    Lessons::ProceedToStepOnFeature(feature, lesson);
    const bool isOn = GladiatorController::IsSeasonOn();
    // During a season registration is closed, so the lesson points at the time left instead of the
    // registration button.
    ui::Widget* const about = (isOn ? timer->Object() : registrationButton->Object()).GetComponent<ui::Widget>();
    TutorialHighlight* const made = ScreenElementsHelper::GetWidgetHighlight(
        *about, {.highlightColor = isOn ? HighlightColor::Orange : HighlightColor::Blue});
    if (made) light = &made->Object();
    const Delegate<> finish(this, &GladiatorLandingScreen::FinishTutorial);
    // During a season the dialogue has a confirm button, which finishes the tutorial. Before a
    // season it has none and cannot be tapped away: it ends when the player presses the
    // highlighted registration button or leaves the screen.
    Service::Get<IDialogueService>().Show(
        {.text = isOn ? Tutorial_Unlocks_Gladiator::Message_3 : Tutorial_Unlocks_Gladiator::Message_2,
         .position = DialogueData::GetPosition(isOn ? DialoguePosition::BottomRight : DialoguePosition::Center),
         .character = ManagerJourneyController::GetChapterCharacterToUnlock(feature),
         .isConfirmBtnActive = isOn,
         .canHideOnTap = false},
        isOn ? finish : Delegate<>());
}

// Called from several places, some of them without knowing whether a tutorial is running. The
// first check makes further calls harmless and keeps them from hiding a dialogue that belongs to
// something else.
void GladiatorLandingScreen::FinishTutorial() {
    if (!FeaturesTutorialController::ShouldShowFeatureTutorial(feature)) return;
    FeaturesTutorialController::LeaveFeatureTutorial(feature);
    if (light) light->Destroy();
    Service::Get<IDialogueService>().Hide();
}

}
