/*
 * Fills the statistics screen between rounds and after a fight. The viewing mode is the shared
 * state: Init picks it, the toggle switches it, and the texts, points and lines are read from the
 * round or the whole fight accordingly. A change of mode therefore has to be followed by
 * ShowTexts, which also refreshes the points, and by ShowLines. After a lost or drawn fight,
 * TogglePrePopups remembers both fighters and requests more data; SetupTrainerTips continues when
 * that arrives and reveals the tips button.
 */
#include "client/fights/views/FightArenaBreakdown.h"

#include "base/core/Format.h"
#include "base/ui/Ink.h"
#include "base/ui/Markup.h"
#include "client/fights/FightScreens.h"
#include "client/fights/views/FightResultNavigationsPanel.h"
#include "client/fights/views/TrainerTipsPopup.h"
#include "client/fights/widgets/BreakdownStatItem.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/Service.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/gym/Gym.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/DisplayTexts.h"
#include "client/screens/DialogueData.h"
#include "client/screens/IDialogueService.h"
#include "client/screens/PopupSystem.h"
#include "client/startup/DeepLinkShare.h"
#include "texts/Fighters.h"
#include "texts/Fights.h"
#include "texts/Tips.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(FightArenaBreakdown, VekScreen) {
    FIELDS(roundTimeLabel, viewModeLabel, viewModeButton, redFighterName, blueFighterName, leftPoints, pointsTitle,
           rightPoints, roundGrid, statTemplate, fightResultNavigationsPanel, trainerTips, tipsRedDot,
           ShareFightButton);
    HANDLERS(OnShareDeepLink, OnToggleViewMode, ShowAvailableTrainerTips);
}

namespace {

// The link opens the fight in its fighters' history. A fight that was opened by a link has no category.
bool IsShownInHistory(FightCategory category) {
    using enum FightCategory;
    constexpr std::array kinds{None,       QuickFightUnranked, QuickFightRanked, FightClub, OfficialTournament,
                               TeamVsTeam, PrivateTournament};
    return std::ranges::count(kinds, category) > 0;
}

}

void FightArenaBreakdown::Init() {
    VekScreen::Init();
    const Fight& fight = *Subject();
    redFighterName->SetText(ui::Markup::Escape(fight.Left().FullName()));
    blueFighterName->SetText(ui::Markup::Escape(fight.Right().FullName()));
    // The mode has to be settled before ShowTexts and ShowLines below, since both read it. A fight
    // of several rounds that is over keeps the default, LastRound.
    const bool isBetweenRounds = !fight.IsLastRound();
    if (isBetweenRounds) {
        currentBreakdownViewingMode = BreakdownViewingMode::BetweenRounds;
        fightResultNavigationsPanel->InitWithRoundEndSetup({this, &FightArenaBreakdown::Proceed});
    } else {
        // Only the view of the whole fight marks the winner, so a fight of one round begins with it.
        if (fight.Data().FightRounds.size() == 1) currentBreakdownViewingMode = BreakdownViewingMode::FightSummary;
        fightResultNavigationsPanel->InitWithMatchEndSetup({this, &FightArenaBreakdown::Proceed});
    }
    roundTimeLabel->Object().SetActive(!isBetweenRounds);
    ShowTexts();
    // With a single round, the round and the whole fight would show the same numbers, so there is
    // nothing to switch to.
    viewModeButton->SetActive(!isBetweenRounds && fight.Data().FightRounds.size() > 1);
    ShareFightButton->SetActive(!isBetweenRounds && IsShownInHistory(fight.Wrapper()->FightCategory));
    ShowLines();
    if (!isBetweenRounds) TogglePrePopups();
}

void FightArenaBreakdown::ReturnTo() {
    VekScreen::ReturnTo();
    // BetweenRounds doubles as the sign that the fight goes on, here and in Proceed. The toggle
    // could overwrite it, but its button is hidden in that mode.
    if (currentBreakdownViewingMode != BreakdownViewingMode::BetweenRounds) TogglePrePopups();
}

// Stops the trainer's text when the player continues.
void FightArenaBreakdown::Hidden() {
    // The flag is cleared before hiding, and a dialogue is hidden only if this screen opened it.
    // The introduction is marked as seen in the confirmation callback alone.
    if (std::exchange(isTrainerTalking, false)) Service::Get<IDialogueService>().Hide();
    VekScreen::Hidden();
}

void FightArenaBreakdown::OnToggleViewMode() {
    using enum BreakdownViewingMode;
    // Any mode but FightSummary leads to FightSummary, so the first press after a fight of several
    // rounds goes from the last round to the whole fight.
    currentBreakdownViewingMode = currentBreakdownViewingMode == FightSummary ? LastRound : FightSummary;
    ShowTexts();
    ShowLines();
}

void FightArenaBreakdown::ShowTexts() {
    // Rounds are counted from zero in the data and from one on the screen.
    const std::int32_t round = Subject()->Round().currentRound + 1;
    const std::int32_t rounds = Subject()->MaxRounds();
    const bool isSummary = currentBreakdownViewingMode == BreakdownViewingMode::FightSummary;
    const std::string ofFight = Screens_Breakdown::FightSummary;
    // The sum covers all fought rounds in both views. With a limit of 180 seconds, rounds of 183
    // and 95 seconds count as 180 + 95 = 275, which is 4 minutes and 35 seconds.
    std::int32_t seconds = 0;
    for (const FightRounds& fought : Subject()->Data().FightRounds) // the last move may end after the bell
        seconds += std::min(fought.FightLengthSeconds, Subject()->GetMaxRoundDuration());
    const std::string time = Util::IntToMMSS(static_cast<float>(seconds));
    roundTimeLabel->SetText(isSummary ? Format(Culture::Current(), "{0} · {1}", time,
                                               Screens_Breakdown::RoundCounterFormatting(round, rounds))
                                      : time);
    viewModeLabel->SetText(isSummary ? ofFight : Game_Fight::round(round, rounds));
    // The label above names the current view, while the button names the one it leads to. Inactive
    // objects are included because Init calls this before it decides whether the button is
    // visible.
    viewModeButton->GetComponentInChildren<ui::Label>(Inactive::Include)
        ->SetText(isSummary ? Screens_Breakdown::RoundStatistics(round) : ofFight);
    pointsTitle->SetText(isSummary ? Screens_MoveList::Points : Screens_Breakdown::PointsInRound);
    ShowPoints();
}

BreakdownScore FightArenaBreakdown::ScoreOf(const ParticipantData& side) const {
    if (currentBreakdownViewingMode == BreakdownViewingMode::FightSummary) return side.GetMatchBreakdown();
    // The index is the zero-based round. `at` throws if the side has no breakdown for that round.
    return side.RoundsBreakdown.at(static_cast<std::size_t>(Subject()->Round().currentRound));
}

// Stops the previous view, which would mix its numbers into this one.
void FightArenaBreakdown::ShowLines() {
    population.Stop();
    population = StartRoutine(PopulateRound());
}

// Shows the lines one by one and reuses them for the next view.
Routine FightArenaBreakdown::PopulateRound() {
    // Both scores are held by value, so they stay the same across the pauses below even if the
    // mode changes meanwhile.
    const BreakdownScore left = ScoreOf(Subject()->Left());
    const BreakdownScore right = ScoreOf(Subject()->Right());
    for (const std::uint8_t group : BreakdownScore::ShowGroupIds) {
        // Lines are found by their group and not by position. If the previous run was stopped
        // after three lines, this one refills those three and creates the rest.
        const auto known = std::ranges::find(statItems, group, [](const auto& item) { return item->MoveGroupID(); });
        const bool isNew = known == statItems.end();
        const Ref<BreakdownStatItem> item = isNew ? statTemplate.Make(roundGrid.Get()) : known->Get();
        if (isNew) {
            item->Init(group);
            statItems.push_back(item);
        }
        item->Show(left.Of(group), right.Of(group));
        // Only new lines are staggered. Once all of them exist, switching the view updates them in
        // one go, without a pause.
        if (isNew) co_await RealSeconds(0.06);
    }
}

std::int32_t FightArenaBreakdown::PointsOf(bool red) const {
    const FightData& fight = Subject()->Data();
    const bool isSummary = currentBreakdownViewingMode == BreakdownViewingMode::FightSummary;
    std::int32_t points = 0;
    for (std::size_t i = 0; i < fight.FightRounds.size(); ++i) {
        // The view of one round skips the others; the summary adds up all of them.
        if (!isSummary && static_cast<std::int32_t>(i) != Subject()->Round().currentRound) continue;
        // Only steps by the asked side count, and only from Crit upwards, so this depends on the
        // order of the outcomes in the enumeration.
        for (const FightStep& step : fight.FightRounds[i].FightSteps)
            if (step.IsRedStep() == red && step.MoveOutcome >= MoveOutcomeEnum::Crit) points += step.MoveGRSI->Points;
    }
    return points;
}

// If both have the same points, the judges decide.
void FightArenaBreakdown::ShowPoints() {
    const FightData& fight = Subject()->Data();
    const bool leftIsRed = Subject()->Wrapper()->IsLeftRed();
    std::int32_t red = PointsOf(true), blue = PointsOf(false);
    const bool isVerdict = currentBreakdownViewingMode == BreakdownViewingMode::FightSummary && fight.IsPointsWin();
    // Breaks a tie on the display only: at 24 to 24 with red as the winner, the screen shows 25 to
    // 24. A single round, or a fight not won on points, keeps equal numbers.
    if (isVerdict && red == blue) ++(fight.IsRedWinner() ? red : blue);
    // Points are counted by corner but shown by side, and the left fighter may be in either
    // corner.
    const std::int32_t left = leftIsRed ? red : blue, right = leftIsRed ? blue : red;
    const auto show = [&](ui::Label& label, std::int32_t own, std::int32_t other) {
        label.SetText(GlobalizationServiceFormatter::NumberToString(own));
        // Only a verdict fades a number, the lower of the two. Elsewhere both stay fully visible.
        label.SetAlpha(isVerdict && own < other ? 0.55F : 1);
    };
    show(*leftPoints, left, right);
    show(*rightPoints, right, left);
}

void FightArenaBreakdown::TogglePrePopups() {
    using enum FightCategory;
    constexpr std::array improving{Campaign,         ManagerJourneyCustomFights, FightClub,
                                   QuickFightRanked, OfficialTournament,         PrivateTournament};
    constexpr std::array explained{Campaign, QuickFightRanked, ManagerJourneyCustomFights};
    constexpr std::uint8_t young = 9;
    const FightWrapper& fight = *Subject()->Wrapper();
    const FighterPointer own = fight.GetAnyOwnedFighter();
    const auto winner = fight.GetWinnerID();
    // The null check comes first because the last condition reads the fighter's ID. An empty
    // winner equals no ID, so a draw passes and goes on to the tips.
    if (!own || fight.IsReplay || IsOnboardingRunning() || winner == own->ID()) return;
    ownedFighter = Gym::Current()->GetFighter(own->ID());
    // Compares the pointer that came from the fight, not `ownedFighter`, which was fetched from
    // the gym.
    opponentFighter = own == fight.LeftFighter ? fight.RightFighter : fight.LeftFighter;
    const bool lost = winner.has_value(); // otherwise it was a draw
    // Level 9 still gets the popup, level 10 doesn't. A draw never does.
    if (lost && std::ranges::count(improving, fight.FightCategory) > 0 && ownedFighter->Level() <= young)
        PopupSystem::Instance().Show(Popups::FightLossImprovmentPopup, ownedFighter);
    // Tips follow draws as well as defeats, at any level. They need additional data of the
    // fighter, so the work continues in SetupTrainerTips once it has loaded.
    if (std::ranges::count(explained, fight.FightCategory) > 0)
        GymFighters::LoadSingleAdditionalDTO(ownedFighter, {this, &FightArenaBreakdown::SetupTrainerTips});
}

void FightArenaBreakdown::SetupTrainerTips() {
    constexpr const char* introduced = "IsFirstTimeToSeeTrainerTips";
    if (!Object().ActiveInHierarchy()) return; // the player has already left
    const Fight& fight = *Subject();
    // The tips are chosen from the opponent's numbers over the whole fight, whichever view is
    // open, so the opponent has to be matched to their side first.
    const ParticipantData& other = opponentFighter == fight.Wrapper()->LeftFighter ? fight.Left() : fight.Right();
    tips = TrainerTipsHelper::GetActivatedTrainerTips(*ownedFighter, *opponentFighter, fight.Wrapper()->FightCategory,
                                                      other.GetMatchBreakdown());
    if (tips.empty()) return;
    if (UserPlayerPrefs::GetBool(introduced)) return ShowTipsButton();
    // Runs when the player confirms the trainer's text. Clearing the flag keeps Hidden from
    // closing a dialogue that is already done, and storing the preference makes later fights go
    // straight to the button.
    const auto said = [this] {
        isTrainerTalking = false;
        UserPlayerPrefs::SetBool(introduced, true);
        ShowTipsButton();
    };
    isTrainerTalking = true;
    Service::Get<IDialogueService>().Show({.text = Tips_TrainerTipPopup::FirstTimeActivate,
                                           .position = DialogueData::GetPosition(DialoguePosition::Center),
                                           .avatar = DialogueAvatar::Trainer,
                                           .blockOtherActions = true,
                                           .isConfirmBtnActive = true,
                                           .canHideOnTap = false},
                                          {this, said});
}

void FightArenaBreakdown::ShowTipsButton() {
    trainerTips->SetActive(true);
    // The dot stays while at least one tip is unseen. This method is also the callback of the tips
    // popup, so the dot is worked out again after the player has read some.
    tipsRedDot->SetActive(!std::ranges::all_of(tips, &TrainerTipsHelper::HasSeen));
}

void FightArenaBreakdown::ShowAvailableTrainerTips() {
    const TrainerTips shown{.tips = tips, .fighter = ownedFighter, .opponentId = opponentFighter->ID()};
    PopupSystem::Instance().Show(Popups::TrainerTipsPopup, shown, {this, &FightArenaBreakdown::ShowTipsButton});
}

void FightArenaBreakdown::OnShareDeepLink() {
    DeepLinkShare::ShareFightHistory(Subject()->Data().ID);
}

void FightArenaBreakdown::Proceed() {
    Fight& fight = *Subject();
    if (currentBreakdownViewingMode == BreakdownViewingMode::BetweenRounds)
        fight.NextRound();
    else
        fight.ProceedScreenFlow();
}

}
