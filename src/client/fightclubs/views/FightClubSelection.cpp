/*
 * Lists the player's fighters on two screens: one for those with a club to watch or a prize to
 * claim, one for those who could join. The base class loads the participants, lets the subclass
 * filter and sort them with GetProcessedData and turn each into a row with EntryFor, and redraws
 * the list on updates while it is followed. Joining is a chain: Choose checks the fighter,
 * WarnOfTeamEvent may show a notice, OpenJoinPopup asks the player, and Join checks the tickets
 * and sends the request. Both subclasses use spamLatch to block a second action while a request is
 * running.
 */
#include "client/fightclubs/views/FightClubSelection.h"

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "client/events/GameEventController.h"
#include "client/fightclubs/Screens.h"
#include "client/fightclubs/views/FightClubVoid.h"
#include "client/fightclubs/views/JoinFightClubPopup.h"
#include "client/fightclubs/views/TicketCount.h"
#include "client/fighters/FighterHelper.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/fighters/PopupHelper.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/link/EventsConnected.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/training/FighterStatus.h"
#include "client/widgets/CurrencyInfoPopup.h"
#include "texts/Popups.h"
#include "texts/Tournaments.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;
using TournamentController::FightClub;

DESCRIBE(FightClubSelectionBase, VekScreen) {
    FIELDS(fighterTable, noContentLabel, ticketsAvailableLabel, standardPeripherals, eventModePeripherals);
}
DESCRIBE(FightClubSelectionWatch, FightClubSelectionBase) {
    HANDLERS(OnJoin, OnEventTickets);
}
DESCRIBE(FightClubSelectionJoin, FightClubSelectionBase) {
    FIELDS(joinCostLabel);
}

// List

bool FightClubSelectionBase::HasEventEnded() const {
    // Regular clubs don't depend on the event, so for them the answer is false. Otherwise the call
    // itself shows the message, so it belongs where the player has just acted.
    if (!IsEventMode() || GameEventController::Instance().IsGameEventOngoing(GameEventType::Fightclub)) return false;
    PopupSystem::Instance().ShowMessagePopup(Screens_popup::FightClubEventEnded);
    return true;
}

void FightClubSelectionBase::Open() {
    VekScreen::Open();
    fighterTable->OnPressed += {this, &FightClubSelectionBase::OnFighterInfoButton};
    ShowFightClubTickets(*ticketsAvailableLabel);
}

void FightClubSelectionBase::OnFighterInfoButton(ui::ListRow& row) {
    NavigationBundlesHelper::Open(
        {.kind = InfoBundleType::ROSTER,
         .fighter = fighterTable->EntryAt<FightClubEntry>(row.Index()).participant->FighterData,
         .category = FightCategory::FightClub});
}

void FightClubSelectionBase::RefreshScreen() {
    VekScreen::RefreshScreen();
    // Frees the latch in case an earlier action left it set; otherwise the buttons of the list
    // would stay blocked.
    spamLatch = false;
    standardPeripherals->SetActive(!IsEventMode()); // these tickets can't be used in the event
    eventModePeripherals->SetActive(IsEventMode());
    // Subscribes before loading, so that an update that arrives during the load isn't missed.
    Follow(true);
    RefreshElements();
}

void FightClubSelectionBase::Hidden() {
    Follow(false);
    VekScreen::Hidden();
}

// Removes the handlers first in either case. RefreshScreen can run more than once before Hidden,
// and without the removal each further run would add the handlers again and redraw the list
// several times per update.
void FightClubSelectionBase::Follow(bool follows) {
    const Delegate<const ParticipantPointer&> updated(this, &FightClubSelectionBase::HandleUpdated);
    const Delegate<const TournamentBracketDTO&> joined(this, &FightClubSelectionBase::HandleBracket);
    const Delegate<> reload(this, &FightClubSelectionBase::RefreshElements);
    FightClub::Instance().OnParticipantUpdated -= updated;
    FightClub::Instance().OnBracketUpdated -= joined;
    OnEventsConnected() -= reload;
    if (!follows) return;
    FightClub::Instance().OnParticipantUpdated += updated;
    FightClub::Instance().OnBracketUpdated += joined;
    OnEventsConnected() += reload;
}

void FightClubSelectionBase::RefreshElements() {
    // Gives the list a loader instead of entries; the list calls Load, which later replaces the
    // content through ShowParticipants or marks the page as failed.
    fighterTable->Show({this, &FightClubSelectionBase::Load});
}

void FightClubSelectionBase::Load(ui::Page page) {
    const auto show = [this, page](bool isKnown) {
        // If the request fails, participants known from before are still shown. The page fails
        // only when there are none at all.
        isKnown || !FightClub::Instance().GetAllParticipants().empty() ? ShowParticipants() : page.Fail();
    };
    FightClub::Instance().CreateClubsAndParticipants({this, show});
}

void FightClubSelectionBase::ShowParticipants() {
    std::vector<FightClubEntry> entries;
    // Always starts from the full set of participants, so a fighter whose status has changed
    // appears in the list or drops out of it without any further bookkeeping.
    for (const ParticipantPointer& participant : GetProcessedData(FightClub::Instance().GetAllParticipants()))
        entries.push_back(EntryFor(participant));
    noContentLabel->Object().SetActive(entries.empty());
    fighterTable->Show(std::move(entries));
}

void FightClubSelectionBase::EnterFightClub(std::optional<std::int64_t> id) {
    const FightClub::ClubPointer club = FightClub::Instance().GetClub(id);
    // An unset id or a club that isn't known gives null; then the player stays where they are.
    if (!club) return;
    auto page = OpeningScreenBundleData::SingleScreenBundleWithoutBackground(Screens::Fight_FightClub_FightClubVoid);
    page.Subject = club;
    ScreensManager::Instance().OpenNewBundleScreens(page);
}

// Fighters in a club

std::vector<FightClubSelectionBase::ParticipantPointer>
FightClubSelectionWatch::GetProcessedData(std::vector<ParticipantPointer> all) const {
    // Keeps fighters who have a club id and whose latest club is of the kind this list shows. In
    // event mode, a fighter whose latest club was a regular one is dropped.
    std::erase_if(all,
                  [&](const auto& one) { return !one->FightClubID || one->LatestFightClubWasEvent != IsEventMode(); });
    // Descending order: the higher participation state comes first, and within the same state the
    // later end of the cooldown. Fighters equal in both keep their order, so rows don't jump on a
    // redraw.
    std::ranges::stable_sort(all, std::greater(), [](const auto& one) {
        return std::pair(one->ParticipationState, one->CooldownFinishedTime().DateTime);
    });
    return all;
}

FightClubEntry FightClubSelectionWatch::EntryFor(const ParticipantPointer& participant) {
    const bool hasPrize = participant->ParticipationState == ParticipantStatus::WaitingForClaim;
    const auto act = [this, participant, hasPrize] {
        // The exchange sets the latch and returns its old value, so a second press during a
        // running claim ends here.
        if (std::exchange(spamLatch, true)) return;
        if (hasPrize) return Claim(participant);
        // Entering a club waits for no answer, so the latch is released at once. A claim keeps it
        // until its callback runs.
        spamLatch = false;
        EnterFightClub(participant->FightClubID);
    };
    return {participant, FightClub::Instance().GetClub(participant->FightClubID), {this, act}};
}

void FightClubSelectionWatch::Claim(const ParticipantPointer& participant) {
    FightClubVoid::ClaimPrize(participant, {this, [this](bool hasClaimed) {
                                                // Released after a failed claim too, so that the
                                                // player can try again. The list is reloaded only
                                                // after a success.
                                                spamLatch = false;
                                                if (hasClaimed) RefreshElements();
                                            }});
}

void FightClubSelectionWatch::RefreshScreen() {
    FightClubSelectionBase::RefreshScreen();
    ChangeCrossPanelTitle(Screens_FightClub::ExistingFightClubs);
}

void FightClubSelectionWatch::OnJoin() {
    if (!HasEventEnded())
        ScreensManager::Instance().Open(Screens::Fight_FightClub_FightClubSelectionJoin, IsEventMode());
}

void FightClubSelectionWatch::OnEventTickets() {
    // Nobody needs a particular ticket here, so the subject is 0 and not a weight class.
    PopupSystem::Instance().Show(Popups::FightClubEventTicketPopup, std::uint8_t{0});
}

// Fighters who can join

std::vector<FightClubSelectionBase::ParticipantPointer>
FightClubSelectionJoin::GetProcessedData(std::vector<ParticipantPointer> all) const {
    std::erase_if(all, [](const auto& one) { return one->IsActive(); });
    // Ascending order, where false comes before true: fighters with a sufficient level lead, then
    // the lower participation state, then the earlier end of the cooldown. Of two otherwise equal
    // fighters, one who recovered an hour ago stands before one who needs five more minutes.
    std::ranges::stable_sort(all, {}, [](const auto& one) {
        return std::tuple(!one->IsHighEnoughLevelToJoin(), one->ParticipationState,
                          one->CooldownFinishedTime().DateTime);
    });
    return all;
}

FightClubEntry FightClubSelectionJoin::EntryFor(const ParticipantPointer& participant) {
    const auto choose = [this, fighter = participant->FighterData] { Choose(fighter); };
    // The club is null because the join row doesn't use it; the last value makes the row show the
    // event ticket.
    return {participant, nullptr, {this, choose}, IsEventMode()};
}

void FightClubSelectionJoin::RefreshScreen() {
    FightClubSelectionBase::RefreshScreen();
    ChangeCrossPanelTitle(Screens_FightClub::JoinFightClub);
    joinCostLabel->SetText(GlobalizationServiceFormatter::NumberToString(FightClub::GetFightClubJoinCost()));
    const auto event = GameEventController::Instance().GetOngoingGameEventData(GameEventType::Fightclub);
    // The timer runs only for the event list, and only if the event is still ongoing; regular
    // clubs have no such end.
    if (IsEventMode() && event) eventEnd.Start(event->EndDate(), {this, &FightClubSelectionJoin::EndChoice});
}

// Also closes questions, so that nobody pays for the end of a training in vain.
void FightClubSelectionJoin::EndChoice() {
    // The timer may run out when this screen is no longer in front; then the popups of other
    // screens must stay untouched.
    if (!ActiveAndEnabled()) return;
    // Has to come before the message, which would otherwise be closed along with the rest.
    PopupSystem::Instance().HideAll({.loginTypeStays = true});
    PopupSystem::Instance().ShowMessagePopup(Screens_popup::FightClubEventEnded);
}

bool FightClubSelectionJoin::HasTicketFor(const FighterInfo& fighter) const {
    return JoinFightClubPopup::TicketsFor(fighter, IsEventMode()) >= FightClub::GetFightClubJoinCost();
}

// Each check either ends the attempt or lets it go on to the next one. The checks that need the
// player's decision open their own popup and return.
void FightClubSelectionJoin::Choose(const FighterPointer& fighter) {
    if (spamLatch || HasEventEnded()) return; // before the player pays for the end of a training
    if (FighterHelper::ShouldAssignSkillpoints(*fighter))
        return PopupHelper::ShowUnassignedSkillpointsPopup(fighter, FightCategory::FightClub);
    // Starts again from the top once the fighter is free, because the event may have ended or the
    // latch may have been set while the player was deciding.
    const auto freed = [this, fighter](bool isFree) {
        if (isFree) Choose(fighter);
    };
    if (!IsRested(fighter)) return;
    // Without a ticket, the player would pay for the end of a training in vain.
    if (HasTicketFor(*fighter) && !FighterIsFreeCheck(fighter, FighterAction::JoinFightClub, {this, freed})) return;
    // A fighter without a ticket gets here even while busy, because the free check is skipped for
    // them. Join then finds that the ticket is missing and says so.
    WarnOfTeamEvent(fighter);
}

// In the team event, only a limited number of clubs counts for each level of the fighter. Warns the player when the
// limit is reached.
void FightClubSelectionJoin::WarnOfTeamEvent(const FighterPointer& fighter) {
    // The next step as a delegate, so that it can run at once or be handed to a notice.
    const Delegate<> open(this, [this, fighter] { OpenJoinPopup(fighter); });
    const std::int32_t left = fighter->FightClubEntriesLeft();
    constexpr auto warned = "FighterLevelWhenSeeingWarningEntryLimitTeamFightClubPopup_";
    // The limit matters only for regular clubs, for a fighter in a team and below the maximum
    // level, during the team event. With 2 or more entries left, the join popup opens directly; 1
    // or fewer goes on to the notices.
    if (IsEventMode() || !fighter->IsInATeam() || fighter->IsMaxLevelByRealLevel() ||
        !GameEventController::Instance().IsGameEventOngoing(GameEventType::TeamFightclub) || left > 1)
        return open();
    // The notice receives the next step as well, so a used-up limit informs the player but doesn't
    // rule out joining.
    if (left <= 0)
        return PopupSystem::Instance().ShowMessagePopup(Screens_Popup::FighterReachedMaxedEntryForFightClub, open);
    if (!UserPlayerPrefs::GetString(warned).empty()) return open();
    UserPlayerPrefs::SetString(warned, std::to_string(fighter->ID()) + std::to_string(fighter->Level()));
    PopupSystem::Instance().ShowMessagePopup(Screens_Popup::FighterAlmostReachedMaxedEntryForFightClub, open);
}

void FightClubSelectionJoin::OpenJoinPopup(const FighterPointer& fighter) {
    PopupSystem::Instance().Show(Popups::JoinFightClubPopup,
                                 FightClubEntrance{fighter, IsEventMode(), {this, [this, fighter] { Join(fighter); }}});
}

void FightClubSelectionJoin::Join(const FighterPointer& fighter) {
    // Checked here because Choose lets fighters without a ticket pass, and the number may have
    // changed while the popup was open. In the event the player is offered tickets to buy;
    // otherwise they are told what is missing.
    if (!HasTicketFor(*fighter)) {
        if (IsEventMode()) return OfferTickets(fighter);
        return CurrencyInfoPopup::ShowMissing(CurrencyType::TournamentTicket, Screens_Popup::NotEnoughFightClubTickets);
    }
    // Set only after the ticket check, whose early returns would otherwise leave the latch closed.
    if (std::exchange(spamLatch, true)) return;
    // Shared by the loading cover and the successful answer: frees the latch and closes the join
    // popup.
    const auto end = [this] {
        spamLatch = false;
        PopupSystem::Instance().HidePopup<JoinFightClubPopup>();
    };
    const auto cover = PopupSystem::Instance().CoverWithLoading({}, {this, end});
    const auto joined = [this, end, cover](std::optional<std::int64_t> club) {
        spamLatch = false;
        // The latch is already free at this point, so the player can confirm again in the popup.
        if (!club) return; // the question stays open
        end();
        if (!IsOpen()) return; // the player may have left the screen in the meantime
        // Goes back before the club opens; in the opposite order this step would leave the club
        // again. If the club isn't known yet, the player ends up on the previous screen.
        ScreensManager::Instance().OpenPreviousBundleScreen();
        EnterFightClub(club);
    };
    FightClub::Instance().JoinFightClub(fighter->ID(), IsEventMode(), {this, joined});
}

void FightClubSelectionJoin::OfferTickets(const FighterPointer& fighter) {
    const std::uint8_t weightClass = fighter->WeightclassID();
    // Takes only the weight class, and checks the remaining purchases when the player agrees, not
    // when the question is asked. If some are left, the ticket popup opens with this weight class
    // as its subject and highlights that row.
    const auto buy = [weightClass] {
        if (GameEventController::HasPurchasesLeftInFightClubEvent())
            PopupSystem::Instance().Show(Popups::FightClubEventTicketPopup, weightClass);
        else
            PopupSystem::Instance().ShowMessagePopup(Screens_Popup_FightClubEventPopup::NoPurchasesLeft);
    };
    PopupSystem::Instance().ShowConfirmationPopup(Screens_Popup_FightClubEventPopup::YouNeedToBuyFightClubEventTickets(
                                                      FighterHelper::WeightClassString(weightClass)),
                                                  {this, buy});
}

}
