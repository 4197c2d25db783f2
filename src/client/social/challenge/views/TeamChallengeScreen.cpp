/*
 * Shows the team's bosses as a list and the selected one in large, using the data that
 * UserTeamChallengeData holds. Load asks for that data; on success nothing is drawn in the
 * callback, since Shown has subscribed ShowBosses to OnChallengeUpdated. ShowBosses fills the list
 * and calls Choose, which continues to ShowBoss for the figure and texts and to ShowWays for the
 * buttons. The slot in chosen links these steps, and StartFight and the rewards screen receive it
 * too. Hidden must undo the subscriptions that Shown makes.
 */
#include "client/social/challenge/views/TeamChallengeScreen.h"

#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Markup.h"
#include "client/appearance/FighterFigure.h"
#include "client/events/GameEventController.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserTeam.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/RedDotComponent.h"
#include "client/social/challenge/Screens.h"
#include "client/widgets/ProgressBarTweener.h"
#include "client/widgets/RealtimeTimer.h"
#include "client/widgets/SingleCurrencyDisplay.h"
#include "texts/Social.h"
#include "texts/Teams.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(TeamChallengeScreen, VekScreen) {
    FIELDS(elements, details, currentCreditsCount, bossStand, stageLabel, bossName, descriptionLabel, healthLabel,
           healthBar, mvpMemberName, progressButtonLabel, attemptsLeftLabel, timerWhat, resetTimer, attemptCost,
           priceParent, noMoreAttemptsIndicator, recoveringIndicator, fightButton, fightRedDot, detailsRedDot);
    HANDLERS(StartFight, OpenBossFightDetailsScreen);
}

void TeamChallengeScreen::Init() {
    VekScreen::Init();
    elements->OnPressed += {this, &TeamChallengeScreen::HandleRowPressed};
    // Hidden before Load, because Load covers the screen just while the details are hidden.
    details->SetActive(false);
    Load();
}

// Reloads on return from a fight, because the bosses may have changed.
void TeamChallengeScreen::Shown() {
    VekScreen::Shown();
    UserTeamChallengeData::Instance().OnChallengeFighterUpdated += {this, &TeamChallengeScreen::HandleBoss};
    UserTeamChallengeData::Instance().OnChallengeUpdated += {this, &TeamChallengeScreen::ShowBosses};
    UserController::UserEconomy().SubscribeToCurrencyNotifier(CurrencyType::Credits,
                                                              {this, &TeamChallengeScreen::UpdateCredits});
    // The notifier is subscribed for later changes, so the present amount is shown here directly.
    UpdateCredits();
}

// Removes the subscriptions made in Shown. The economy belongs to the user data, so it is reached
// only while that data exists, which may no longer hold once the player has logged out.
void TeamChallengeScreen::Hidden() {
    VekScreen::Hidden();
    UserTeamChallengeData::Instance().OnChallengeFighterUpdated -= {this, &TeamChallengeScreen::HandleBoss};
    UserTeamChallengeData::Instance().OnChallengeUpdated -= {this, &TeamChallengeScreen::ShowBosses};
    if (UserController::HasUserData())
        UserController::UserEconomy().UnsubscribeToCurrencyNotifier(CurrencyType::Credits,
                                                                    {this, &TeamChallengeScreen::UpdateCredits});
}

// The old value is ignored, because the display is told only which currency to show.
void TeamChallengeScreen::UpdateCredits(std::int64_t) {
    currentCreditsCount->ShowUserCurrency(CurrencyType::Credits);
}

void TeamChallengeScreen::Load() {
    // The callback owns the cover, so the cover lasts as long as the callback is kept. When the
    // details are already visible there is no cover, and the bosses stay in view during a reload.
    const auto loaded = [this, cover = details->ActiveSelf() ? nullptr : CoverScreen()](bool succeeded) {
        HandleLoaded(succeeded);
    };
    UserTeamChallengeData::Instance().GetTeamChallengeProgress({this, loaded});
}

// A failed reload falls back on the data that is already held. Without any data there is nothing
// to show, so the page closes.
void TeamChallengeScreen::HandleLoaded(bool succeeded) {
    if (succeeded) return;
    if (UserTeamChallengeData::Instance().IsDataFilled()) return ShowBosses();
    CallLater({this, &TeamChallengeScreen::Leave}, 0); // the page may still be opening
}

// The player has no bosses, for example after being removed from the team.
void TeamChallengeScreen::Leave() {
    // The message explains the closing to a player who has no team; after a mere loading failure
    // the page goes back without it.
    if (!UserController::UserTeam().IsOnTeam())
        PopupSystem::Instance().ShowMessagePopup(InboxMessages_Title::TeamKickedPlayer);
    OnBack();
}

// The bosses that were shown before stay on the page until the new data arrives.
void TeamChallengeScreen::ReturnTo() {
    VekScreen::ReturnTo();
    Load();
}

void TeamChallengeScreen::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_TeamInfo::TeamChallenge);
}

void TeamChallengeScreen::ShowTime() {
    const bool isOngoing = UserTeamChallengeData::IsOngoing();
    const auto event = GameEventController::Instance().GetOngoingGameEventData(GameEventType::TeamChallenge);
    const auto next = GameEventController::GetGameEventNextInstance(GameEventType::TeamChallenge);
    timerWhat->SetText(isOngoing ? Screens_TeamInfoScreen::ResetsIn : Screens_TeamInfoScreen::StartsIn);
    const auto refresh = [this] { resetTimer->OverrideLabelText(Screens_TeamChallengeScreen::Refreshing); };
    // A running event is counted down to three seconds past its end: with an end at 12:00:00 the
    // target is 12:00:03. The start of the next event gets no such addition. With neither event
    // nor next start, the countdown isn't started.
    const TimeSpan untilServerHasEnded = TimeSpan::FromSeconds(3);
    if (event || next)
        resetTimer->StartupNewCountdown(event ? event->EndDate() + untilServerHasEnded : *next, {},
                                        {{0, {this, refresh}}});
    const std::int32_t left = UserTeamChallengeData::Instance().AttemptsAvailableToday();
    // At most one of the two is visible. With 2 attempts left the label shows, with 0 the
    // indicator does, and outside the event both are hidden.
    noMoreAttemptsIndicator->SetActive(isOngoing && left < 1);
    attemptsLeftLabel->Object().SetActive(isOngoing && left > 0);
    attemptsLeftLabel->SetText(Screens_TeamChallenge::AttemptsLeft(left));
}

void TeamChallengeScreen::ShowBosses() {
    // Checked before anything is drawn, because the data may still hold bosses of a team that the
    // player has left.
    if (!UserController::UserTeam().IsOnTeam()) return Leave();
    ShowTime();
    auto bosses = UserTeamChallengeData::Instance().GetSortedTeamChallengeFightersData();
    details->SetActive(!bosses.empty());
    if (bosses.empty()) return elements->Clear();
    // Selects the first boss that the player can fight, or else the first one that isn't beaten.
    const auto interest = [](const auto& boss) {
        return boss->IsDefeated() ? 0 : UserTeamChallengeData::HasFighterFor(*boss) ? 2 : 1;
    };
    // Slot 0 means that nothing is chosen yet, so a reload keeps the player's selection. On a tie
    // max_element returns the first: interests 0, 1, 2, 2 give the third boss, and if all are
    // beaten the first one is taken. This has to come before the list is moved away below.
    if (chosen == 0) chosen = (*std::ranges::max_element(bosses, {}, interest))->Slot();
    elements->Show(std::move(bosses));
    Choose(chosen);
}

void TeamChallengeScreen::HandleRowPressed(ui::ListRow& row) {
    Choose(elements->EntryAt<TeamChallengeFighterData>(row.Index()).Slot());
}

// Makes a slot the selected one in both the list and the large view. A slot without a boss changes
// nothing.
void TeamChallengeScreen::Choose(std::uint8_t slot) {
    const auto boss = UserTeamChallengeData::Instance().GetTeamChallengeFighterData(slot);
    if (!boss) return;
    // exchange stores the new slot and returns the old one. Going from 3 to 5 gives true, so the
    // bar jumps to the new boss's health; choosing 5 again gives false, and ShowBoss lets the bar
    // glide from where it stands.
    const bool isOther = std::exchange(chosen, slot) != slot;
    elements->Choose(slot);
    if (isOther) healthBar->InstantValue(static_cast<float>(boss->HealthShare()));
    ShowBoss(*boss);
}

// Updates a boss after a member has fought it.
void TeamChallengeScreen::HandleBoss(const TeamChallengeFighterData& boss) {
    // The list is shown anew whichever boss has changed, while the large view is redrawn just for
    // the chosen one.
    elements->Show(UserTeamChallengeData::Instance().GetSortedTeamChallengeFightersData());
    if (boss.Slot() == chosen) ShowBoss(boss);
}

void TeamChallengeScreen::ShowBoss(const TeamChallengeFighterData& boss) {
    constexpr float falls = 0.8F;
    // The figure is looked up among inactive objects too, so it is found even while it is hidden.
    auto* const figure = bossStand->GetComponentInChildren<FighterFigure>(Inactive::Include);
    figure->Show(boss.GetBotAppearance());
    // A figure may have no moves, and then the stance is skipped.
    if (auto* const moves = figure->Moves()) moves->DisplayStanceByDisciplineID(boss.GetBotAppearance().StanceID);
    // A beaten boss is tinted dark grey; white is for one that still stands.
    figure->SetColor(*Color::FromText(boss.IsDefeated() ? "5A5F70" : "FFFFFF"));
    stageLabel->SetText(Screens_TeamChallengeRewards::StageAndDiscipline(boss.Stage(), boss.DisciplineName()));
    // Escaped, so that characters in the name aren't read as markup.
    bossName->SetText(ui::Markup::Escape(boss.FighterInfo()->GetFullName()));
    descriptionLabel->SetText(ui::Markup::Escape(boss.ArchetypeDescription()));
    healthLabel->SetText(boss.IsDefeated() ? Screens_TeamChallengeScreen::Defeated.Text()
                                           : GlobalizationServiceFormatter::PercentToString(boss.HealthShare()));
    healthLabel->SetColor(ui::Ink::Named(boss.IsDefeated() ? "bad" : "text"));
    healthBar->TweenToValue(static_cast<float>(boss.HealthShare()), falls);
    // The first of the ordered members is presented as the one with the most damage. Before anyone
    // has fought, the text is empty.
    const auto members = boss.OrderedMembers();
    mvpMemberName->SetText(
        members.empty() ? "" : Screens_TeamChallengeScreen::MostDamage(ui::Markup::Escape(members.front().MemberName)));
    ShowWays(boss);
}

// Decides what the player can do with this boss. When the attempts have run out, the fight button
// disappears and the indicator from ShowTime gives the reason; a beaten boss or a closed event is
// explained by recoveringIndicator.
void TeamChallengeScreen::ShowWays(const TeamChallengeFighterData& boss) {
    const UserTeamChallengeData& challenge = UserTeamChallengeData::Instance();
    const bool isOngoing = UserTeamChallengeData::IsOngoing();
    const bool mayFight = isOngoing && !boss.IsDefeated() && challenge.AttemptsAvailableToday() > 0;
    const bool hasReward = UserTeamChallengeData::HasRewardToClaim(boss);
    fightButton->SetActive(mayFight);
    // Stricter than the button: the dot also needs a free attempt, a suitable fighter and
    // permission to fight. A paid attempt leaves the button without a dot.
    fightRedDot->RefreshNotificationShowState(mayFight && challenge.IsFightingAllowed() &&
                                              challenge.HasFreeAttemptLeftToday() &&
                                              UserTeamChallengeData::HasFighterFor(boss));
    priceParent->SetActive(mayFight && !challenge.HasFreeAttemptLeftToday());
    attemptCost->Init(challenge.GetFightCost());
    attemptCost->ValidateAmountAgainstUserCurrencies();
    recoveringIndicator->Object().SetActive(boss.IsDefeated() || !isOngoing);
    // Defeat takes precedence, so a beaten boss is still called defeated after the event has
    // closed.
    recoveringIndicator->SetText(boss.IsDefeated() ? Screens_TeamChallengeScreen::Defeated
                                                   : Screens_TeamChallengeScreen::NotOpen);
    progressButtonLabel->SetText(hasReward ? Screens_TeamChallengeScreen::Rewards
                                           : Screens_TeamChallengeScreen::Progress);
    detailsRedDot->SetActive(hasReward);
}

void TeamChallengeScreen::StartFight() {
    UserTeamChallengeData::Instance().IntroduceBoss(chosen);
}

void TeamChallengeScreen::OpenBossFightDetailsScreen() {
    // The slot is passed as the subject of the rewards screen, which is a ScreenOf<std::uint8_t>.
    ScreensManager::Instance().Open(Screens::Teams_TeamChallenge_TeamChallengeRewardsScreen, chosen);
}

}
