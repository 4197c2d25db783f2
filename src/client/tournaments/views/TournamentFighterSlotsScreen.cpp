/*
 * Runs the screen with the player's two tournament slots, from signing up a fighter to watching
 * fights and claiming rewards. Load fetches the entries, ShowEntries spreads them over the slots
 * and ShowDay sets the countdown, whose end loads them again. Joining passes through a chain of
 * checks and popups before the request is sent. Joining and claiming share one lock, spamlock, so
 * a second tap does nothing while a request is pending; both outcomes of a request must release
 * it.
 */
#include "client/tournaments/views/TournamentFighterSlotsScreen.h"

#include "base/ui/Label.h"
#include "client/events/GameEventController.h"
#include "client/fighters/FighterChoice.h"
#include "client/fighters/PopupHelper.h"
#include "client/fights/FightManager.h"
#include "client/fights/Screens.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/link/EventsConnected.h"
#include "client/partners/VekAnalytics.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/player/UserUnlocks.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/tournaments/Screens.h"
#include "client/tournaments/TournamentRecords.h"
#include "client/tournaments/views/JoinTournamentPopup.h"
#include "client/tournaments/views/TournamentClaimFX.h"
#include "client/training/FighterStatus.h"
#include "client/widgets/RealtimeTimer.h"
#include "shared/enums/TournamentDay.h"
#include "texts/Common.h"
#include "texts/Popups.h"
#include "texts/Tournaments.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;
using TournamentController::OfficialTournaments;

DESCRIBE(TournamentFighterSlotsScreen, VekScreen) {
    FIELDS(firstSlot, secondSlot, dayNameLabel, whatIsNextEventLabel, ticketsLabel, nextEventTimer, tacticsInfoLabel,
           slots);
}

namespace {

// A fighter needs the minimum level and must not already be in an official tournament. The
// selection list is filtered with this.
bool MayEnter(const FighterPointer& fighter) {
    return fighter->Level() >= OfficialTournaments::MinFightersLevelToJoin() &&
           !fighter->IsSpecificallyInOfficialTournament();
}

bool IsIn(const OfficialTournaments::Entry& entry) {
    return entry.second && TournamentTeamDTOExt::IsParticipating(*entry.second);
}

std::string GetTimerSubString(TournamentTimerTarget target) {
    using namespace Screens_OfficialTournaments_SlotsScreen_TimerSubstring;
    switch (target) {
    case TournamentTimerTarget::UnfilledSlots:
        return UnfilledSlots;
    case TournamentTimerTarget::RewardsToClaim:
        return RewardsToClaim;
    case TournamentTimerTarget::TournamentOver:
        return TournamentOver;
    default:
        return NextFight;
    }
}

// Rewards to claim and a finished tournament both fall to the default and count down to the next
// week.
DateTime TimeOf(TournamentTimerTarget target) {
    switch (target) {
    case TournamentTimerTarget::UnfilledSlots:
        return OfficialTournaments::GetTimeOfNextStage();
    case TournamentTimerTarget::NextFight:
        return OfficialTournaments::GetTimeOfNextFight();
    default:
        return OfficialTournaments::GetTimeOfNextWeek();
    }
}

}

// Display

void TournamentFighterSlotsScreen::RefreshScreen() {
    VekScreen::RefreshScreen();
    // A lock left over from an earlier visit would block joining and claiming.
    spamlock = false;
    ChangeCrossPanelTitle(Screens_Tournaments::OfficialTournament);
    GameEventController& events = GameEventController::Instance();
    if (const auto event = events.GetGameEventData(GameEventType::OfficialTournament)) events.MarkAsSeen(*event);
    for (TournamentFighterSlot* slot : {firstSlot.Get(), secondSlot.Get()}) {
        slot->onSelectFighter = {this, &TournamentFighterSlotsScreen::OnSelectFighter};
        slot->onViewBrackets = {this, &TournamentFighterSlotsScreen::OnViewBrackets};
        slot->onClaim = {this, &TournamentFighterSlotsScreen::OnClaim};
        slot->onWatch = {this, &TournamentFighterSlotsScreen::OnWatch};
    }
    // Removes the subscriptions from an earlier refresh before adding them again; otherwise a
    // repeated refresh could leave the handlers registered twice.
    Hidden();
    OfficialTournaments& controller = OfficialTournaments::Instance();
    controller.OnStageChanged += {this, &TournamentFighterSlotsScreen::OnTournamentStageChanged};
    controller.OnTeamUpdated += {this, &TournamentFighterSlotsScreen::HandleTeam};
    OnEventsConnected() += {this, &TournamentFighterSlotsScreen::Load};
    Load();
}

void TournamentFighterSlotsScreen::Hidden() {
    OfficialTournaments& controller = OfficialTournaments::Instance();
    controller.OnStageChanged -= {this, &TournamentFighterSlotsScreen::OnTournamentStageChanged};
    controller.OnTeamUpdated -= {this, &TournamentFighterSlotsScreen::HandleTeam};
    OnEventsConnected() -= {this, &TournamentFighterSlotsScreen::Load};
}

void TournamentFighterSlotsScreen::Load() {
    // The cover is used only while the slots are still hidden; later loads refresh in place. The
    // lambda holds it, so it lasts at least as long as the pending callback.
    const auto show = [this, cover = slots->ActiveSelf() ? nullptr : CoverScreen()](const auto& entries, bool success) {
        ShowEntries(entries, success);
    };
    OfficialTournaments::Instance().GetTournamentTeams({this, show});
}

void TournamentFighterSlotsScreen::ShowEntries(const std::vector<Entry>& entries, bool success) {
    if (!success) { // the screen can't show anything without the entries
        // After a failed first load there is nothing to show, so the screen closes. If the slots
        // are already visible, their earlier content stays.
        if (!slots->ActiveSelf()) OnBack();
        return;
    }
    slots->SetActive(true);
    std::vector<Entry> relevant;
    // Entries without a team are dropped, so the code below can read the team without a check.
    // With one entry left, the first slot gets it and the second is shown as free.
    std::ranges::copy_if(entries, std::back_inserter(relevant),
                         [](const Entry& entry) { return entry.second != nullptr; });
    firstSlot->Show(relevant.empty() ? Entry() : relevant[0]);
    secondSlot->Show(relevant.size() < 2 ? Entry() : relevant[1]);
    ticketsLabel->SetText(Game_Common::Unit1OutOfUnit2(OfficialTournaments::UserCurrentTicketsAmount(),
                                                       OfficialTournaments::MaxTicketsAmount()));
    ShowDay(relevant);
}

void TournamentFighterSlotsScreen::ShowDay(const std::vector<Entry>& relevant) {
    using namespace Screens_OfficialTournaments_SlotsScreen;
    const std::int32_t minLevel = OfficialTournaments::MinFightersLevelToJoin();
    const bool isUnlocked = UserController::UserUnlocks().IsUnlocked(Unlocks::Tournaments);
    const bool isStrongEnough = Gym::Current()->HighestFighterLevel() >= minLevel;
    const bool isOpen = isUnlocked && isStrongEnough;
    tacticsInfoLabel->SetActive(isOpen);
    if (isOpen) {
        const TournamentTimerTarget target = TargetOf(relevant);
        dayNameLabel->SetText(Util::GetLocalizedOfficialTournamentDayString(
            static_cast<TournamentDay>(OfficialTournaments::GetCurrentOngoingStage())));
        whatIsNextEventLabel->SetText(GetTimerSubString(target));
        // The time and the text above come from the same target, so they describe the same event.
        // The callback at 0 loads the entries again, which picks the next target.
        nextEventTimer->StartupNewCountdown(TimeOf(target), {}, {{0, {this, &TournamentFighterSlotsScreen::Load}}});
        return;
    }
    dayNameLabel->SetText("");
    nextEventTimer->ClearAndHide();
    const int chapter = ManagerJourneyController::GetChapterNumberToUnlock(Unlocks::Tournaments).value_or(0);
    // The screen is not open here, so if the feature is unlocked, the level must be what is
    // missing. Without a known chapter the text stays empty; otherwise it names the chapter, and
    // the level too if that is also too low.
    whatIsNextEventLabel->SetText(isUnlocked       ? NeedHigherLevel(minLevel)
                                  : chapter == 0   ? std::string()
                                  : isStrongEnough ? NeedToClaimChapter(chapter)
                                                   : NeedHigherLevelAndToClaimChapter(minLevel, chapter));
}

// At stage 0 a free slot comes first: one entry gives UnfilledSlots, two give NextFight. In later
// stages, one fighter still taking part is enough for NextFight, even if the other has rewards
// waiting. With nobody left in, available rewards decide between RewardsToClaim and
// TournamentOver.
TournamentTimerTarget TournamentFighterSlotsScreen::TargetOf(const std::vector<Entry>& relevant) {
    using enum TournamentTimerTarget;
    const std::int32_t stage = OfficialTournaments::GetCurrentOngoingStage();
    if (stage == 0) return relevant.size() < 2 ? UnfilledSlots : NextFight;
    if (stage <= OfficialTournaments::MaxStagesAmount && std::ranges::any_of(relevant, IsIn)) return NextFight;
    const auto waits = [](const Entry& entry) { return entry.second->RewardsAvailable; };
    return std::ranges::any_of(relevant, waits) ? RewardsToClaim : TournamentOver;
}

// Joining

void TournamentFighterSlotsScreen::OnSelectFighter() {
    // Passed on as a callback rather than a finished list, so the fighters are taken from the gym
    // whenever it is called.
    const auto eligible = [] {
        auto fighters = Gym::Current()->OwnedFighters();
        std::erase_if(fighters, [](const FighterPointer& fighter) { return !MayEnter(fighter); });
        return fighters;
    };
    // Also closes questions, so that nobody pays for the end of a training in vain.
    const auto close = [this] {
        PopupSystem::Instance().HideAll({.loginTypeStays = true});
        ScreensManager::Instance().ReturnToScreentype(ScreenType(), Screens::Main);
    };
    ScreensManager::Instance().Open(Screens::Fight_Quick_FighterSelect,
                                    FighterChoice{.title = Screens_OfficialTournaments_SlotsScreen::SelectFighter,
                                                  .fighters = {this, eligible},
                                                  .onChosen = {this, &TournamentFighterSlotsScreen::OnFighterSelected},
                                                  .ignoresActivity = true,
                                                  .whenEmpty = Screens_OfficialTournaments::NoEligableFighters(
                                                      OfficialTournaments::MinFightersLevelToJoin()),
                                                  .warnsOfPoints = true,
                                                  .until = OfficialTournaments::GetTimeOfNextStage(),
                                                  .onTimeUp = {this, close}});
}

void TournamentFighterSlotsScreen::OnFighterSelected(const FighterPointer& fighter) {
    // Unassigned skill points stop the sign-up here; the player has to select the fighter again
    // afterwards.
    if (fighter->HasUnassignedSkillpoints())
        return PopupHelper::ShowUnassignedSkillpointsPopup(fighter, FightCategory::OfficialTournament);
    // The player may have looked at the result of the training until the sign-up ended.
    const auto freed = [this, fighter](bool isFree) {
        // Starts over from the top, so the skill points are checked again before the entrance
        // popup. Sign-up may have closed while the player was answering, hence the second check
        // that joining is open.
        if (isFree && OfficialTournaments::IsTournamentsOpenToJoin()) OnFighterSelected(fighter);
    };
    if (!FighterIsFreeCheck(fighter, FighterAction::JoinTournament, {this, freed})) return;
    // The popup gets the next step as a callback, so nothing is sent until it calls
    // WarnOfTeamEvent.
    PopupSystem::Instance().Show(Popups::JoinTournamentPopup,
                                 TournamentEntrance{fighter, {this, [this, fighter] { WarnOfTeamEvent(fighter); }}});
}

// In the team event, only a limited number of tournaments counts for each level of the fighter. Warns the player when
// the limit is reached.
void TournamentFighterSlotsScreen::WarnOfTeamEvent(const FighterPointer& fighter) {
    const Delegate<> join(this, [this, fighter] { Join(fighter); });
    const std::int32_t left = fighter->TeamTournamentEntriesLeft();
    constexpr auto warned = "FighterLevelWhenSeeingWarningEntryLimitTeamOTPopup_";
    // Any one of these conditions makes the limit irrelevant and joins at once. With 2 entries
    // left there is no warning; with 1 or fewer, a fighter in a team and below the maximum level
    // gets past this check while the event is running.
    if (!fighter->IsInATeam() || fighter->IsMaxLevelByRealLevel() || left > 1 ||
        !GameEventController::Instance().IsGameEventOngoing(GameEventType::TeamOfficialTournament))
        return join();
    if (left <= 0)
        return PopupSystem::Instance().ShowConfigurableMessagePopup(
            {.Text = Screens_Popup::FighterReachedMaxedEntryForTeamTournament,
             .OnConfirmCallback = join,
             .ForceShowCancelButton = true,
             .OnConfirmText = Screens_OfficialTournaments::Join});
    if (!UserPlayerPrefs::GetString(warned).empty()) return join();
    UserPlayerPrefs::SetString(warned, std::to_string(fighter->ID()) + std::to_string(fighter->Level()));
    PopupSystem::Instance().ShowMessagePopup(Screens_Popup::FighterAlmostReachedMaxedEntryForTeamTournament, join);
}

void TournamentFighterSlotsScreen::Join(const FighterPointer& fighter) {
    // Sets the lock and reads its old value in one step, so a second call returns before it sends
    // another request.
    if (std::exchange(spamlock, true)) return;
    // Both reply handlers capture the cover to keep it alive while the request is pending. The
    // callback given to the cover releases the lock as well, in addition to the two replies.
    const auto cover = PopupSystem::Instance().CoverWithLoading({}, {this, [this] { spamlock = false; }});
    const auto joined = [this, cover](const TournamentDTO&) {
        spamlock = false;
        // The player may have left the screen in the meantime.
        if (ScreensManager::Instance().CurrentScreenTypeIs(Screens::Fight_Quick_FighterSelect))
            ScreensManager::Instance().ReturnToScreentype(ScreenType(), Screens::Main);
    };
    const auto refused = [this, cover](std::int16_t code) {
        spamlock = false;
        OperationErrorHandler::SimpleMessageShowPopup(code);
    };
    OfficialTournaments::Instance().JoinTournament(fighter->ID(), {this, joined}, {this, refused});
}

// Entries

void TournamentFighterSlotsScreen::OnViewBrackets(const Entry& entry) {
    ScreensManager::Instance().Open(Screens::Fight_Tournament_TournamentBracketsScreen, entry.second->Tournament->Id);
}

void TournamentFighterSlotsScreen::OnClaim(const Entry& entry) {
    if (std::exchange(spamlock, true)) return;
    // Computed before the request, since the level and the room for skill points are read from the
    // fighter as it is now. The popup later shows these figures.
    const TournamentClaim claim = TournamentClaim::Of(entry.first, *entry.second);
    // The claim and the placement are captured by value: the entry is a reference to the one
    // stored in the slot, which a reload can replace before the reply arrives.
    const auto claimed = [this, claim, placement = entry.second->TournamentPlacement] {
        spamlock = false;
        NotificationManager::Instance().DownloadRedDotData(RedDotType::OfficialTournamentRewards);
        // The reward changes the fighter, so its additional data is marked as outdated before the
        // popup opens.
        claim.fighter->MarkFighterAdditionalOutdated();
        VekAnalytics::SendTournamentRewardCollect(placement);
        PopupSystem::Instance().Show(Popups::TournamentClaimFX, claim, {this, &TournamentFighterSlotsScreen::Load});
    };
    const auto refused = [this](std::int16_t code) {
        spamlock = false;
        OperationErrorHandler::SimpleMessageShowPopup(code);
    };
    OfficialTournaments::Instance().ClaimReward(entry.second->Tournament->Id, {this, claimed}, {this, refused});
}

void TournamentFighterSlotsScreen::OnWatch(const Entry& entry) {
    const std::int64_t fighter = entry.first->ID();
    const auto watch = [fighter](const TournamentBracketsCache* brackets) {
        const BracketPointer live = brackets ? brackets->LiveUserBracket() : nullptr;
        // A running fight wins over a replay. Without brackets, live is already null and is passed
        // through, which leads to the message below instead of reading a null pointer.
        const BracketPointer bracket = live || !brackets ? live : brackets->ReplayUserBracket();
        if (!bracket) return PopupSystem::Instance().ShowMessagePopup(Screens_Popup::FailedToFindTournamentFight);
        // The last argument asks for a replay and is true exactly when no live bracket was found.
        FightManager::Instance().ViewBracket(bracket->BracketId, fighter, FightCategory::OfficialTournament, !live);
    };
    OfficialTournaments::Instance().GetBrackets(entry.second->Tournament->Id, {this, watch});
}

}
