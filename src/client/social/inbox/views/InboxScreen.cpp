/*
 * Shows the list of letters beside the open one and carries out the open letter's buttons.
 * RefreshScreen subscribes to new letters and has the list call Load; HandleLoaded then copies the
 * valid letters into shown, orders them and decides which one is open. OpenMessage marks an unread
 * letter as read before Show displays it. Claiming, accepting and denying start from the ID in
 * messageView and look the letter up again in InboxController, so they do nothing if it has gone.
 */
#include "client/social/inbox/views/InboxScreen.h"

#include "base/ui/ListView.h"
#include "client/foundation/CurrencyItems.h"
#include "client/hub/HubHooks.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserUnlocks.h"
#include "client/privatetournaments/PrivateTournamentsController.h"
#include "client/privatetournaments/Screens.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/settings/Screens.h"
#include "client/social/inbox/views/MessageView.h"
#include "client/social/teams/TeamsController.h"
#include "client/widgets/GenericRewardPopup.h"
#include "texts/Popups.h"
#include "texts/Social.h"
#include "texts/Tournaments.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(InboxScreen, VekScreen) {
    FIELDS(listView, messageView);
    HANDLERS(ClaimClicked, OnAccept, OnDeny, OnConnect);
}

namespace {

// The tournament to which the letter invites; null for other letters.
PrivateTournamentPointer TournamentOf(const InboxMessageWrapper& message) {
    // In other letters AssociatedId may be a team's ID, so the type has to be checked before the
    // lookup.
    if (message.MessageTypeId != InboxMessageType::PrivateTournamentInvite) return nullptr;
    return PrivateTournamentsController::Instance().UserPrivateTournaments.GetPrivateTournamentByID(
        message.AssociatedId);
}

}

// Beside other pages the inbox waits until the player opens it: letters out of sight don't count as read.
void InboxScreen::RefreshScreen() {
    // Without a bundle the screen stands alone and refreshes right away.
    if (BundleScreens() && BundleScreens()->CurrentScreen() != this) return;
    // Between other pages the tab already shows the title.
    const bool isAlone = !BundleScreens() || !BundleScreens()->Tabs();
    ChangeCrossPanelTitle(isAlone ? std::string(Screens_InboxScreen::Title) : std::string());
    InboxController& inbox = InboxController::Instance();
    // Unsubscribing first keeps this to one subscription when the screen is refreshed again
    // without having been hidden.
    inbox.OnNewMessageReceived -= {this, &InboxScreen::GetNewMessage};
    inbox.OnNewMessageReceived += {this, &InboxScreen::GetNewMessage};
    // The empty event drops the handler from an earlier refresh, so that one press opens a letter
    // once.
    listView->OnPressed = {};
    listView->OnPressed += {this, &InboxScreen::MessagePressed};
    if (shown.empty()) messageView->Hide(); // no letter, no buttons
    listView->Show({this, &InboxScreen::Load});
}

// All letters are loaded at once and replace the loading page.
void InboxScreen::Load(ui::Page page) {
    InboxController::Instance().LoadAllInboxMessages(
        {this, [this, page](bool succeeded) {
             // A failed load still shows the letters that are already there. If there are none,
             // HandleLoaded is skipped, and PendingFocus keeps its value for the next load.
             const bool hasSome = !InboxController::Instance().GetAllValidMessages().empty();
             if (succeeded || hasSome) HandleLoaded(succeeded);
         }});
}

// Letters that arrive while the screen is hidden don't reach shown; the next refresh loads the
// list anew.
void InboxScreen::Hidden() {
    InboxController::Instance().OnNewMessageReceived -= {this, &InboxScreen::GetNewMessage};
    VekScreen::Hidden();
}

void InboxScreen::HandleLoaded(bool succeeded) {
    shown = InboxController::Instance().GetAllValidMessages();
    // Must come before a letter is chosen, or an invitation that has been accepted could be
    // opened.
    DropAnswered();
    // Taking the value also empties PendingFocus, so a later load doesn't follow the same link
    // again.
    const auto wanted = std::exchange(InboxController::Instance().PendingFocus, {});
    // Changes only when another link names a letter; a load without a link keeps the earlier one.
    if (wanted.messageId) linked = wanted.messageId;
    const auto found = std::ranges::find(shown, linked, [](const auto& message) { return message->Id; });
    // Moves the linked letter to the top and keeps the order of the others: 5, 7, 9 with a link to
    // 9 becomes 9, 5, 7. The text about a missing letter needs a successful load, because after a
    // failure the letter may merely not have arrived.
    if (found != shown.end())
        std::rotate(shown.begin(), found, std::next(found));
    else if (succeeded && IsOpen() && !wanted.missingMessage.empty())
        PopupSystem::Instance().ShowMessagePopup(wanted.missingMessage);
    listView->Show(shown);
    // The letters may only have been loaded again while the player reads one.
    const auto open = std::ranges::find(shown, messageView->Id(), [](const auto& message) { return message->Id; });
    // A link takes precedence over the open letter: ShowFirst then starts at the top, where the
    // linked letter was put if it was found.
    open != shown.end() && !wanted.messageId ? Show(*open) : ShowFirst();
}

// Opens the first letter that doesn't open another screen.
void InboxScreen::ShowFirst() {
    // OpenMessage would lead away from the inbox for this type, so such a letter waits until the
    // player presses it.
    const auto first = std::ranges::find_if(shown, [](const InboxMessagePointer& message) {
        return message->MessageTypeId != InboxMessageType::GrandChampionUpdate;
    });
    if (first != shown.end()) return OpenMessage(*first);
    // Reached when the list is empty or holds only letters that lead to another screen.
    listView->Choose(0);
    messageView->Hide();
}

// Handles a letter that is new, has changed or has gone. If InboxController no longer knows the
// ID, the letter has gone; if shown already contains it, it has changed.
void InboxScreen::GetNewMessage(const InboxMessagePointer& message) {
    if (!message->IsValidMessage()) return;
    const bool isGone = !InboxController::Instance().GetMessage(message->Id);
    if (!isGone && std::ranges::count(shown, message) > 0) { // it has only changed
        listView->Refresh();
        if (messageView->Id() == message->Id) messageView->Init(*message);
        return;
    }
    // Comparing IDs also removes an older object for the same letter, which would otherwise appear
    // twice.
    std::erase_if(shown, [&](const auto& other) { return other->Id == message->Id; });
    // A new letter goes above even the linked one, until the next load puts that back on top.
    if (!isGone) shown.insert(shown.begin(), message);
    listView->Show(shown);
    // Opens a letter by itself only if it is the single one in the list or if the open one has
    // gone; otherwise the player's reading isn't interrupted.
    if (shown.size() == 1 || (isGone && messageView->Id() == message->Id)) ShowFirst();
}

void InboxScreen::MessagePressed(ui::ListRow& row) {
    // A press on a row whose letter has gone does nothing.
    if (const auto message = InboxController::Instance().GetMessage(row.Id())) OpenMessage(message);
}

void InboxScreen::OpenMessage(const InboxMessagePointer& message) {
    // Runs at once unless the letter is UNREAD; then it waits for the answer, and if marking fails
    // the letter stays closed. An UNCOLLECTED letter is thus opened without being marked as read
    // here.
    const auto open = [this, message](bool isRead) {
        if (!isRead) return;
        Show(message);
        if (message->MessageTypeId == InboxMessageType::GrandChampionUpdate) ShowGrandChampions({});
    };
    if (message->Status() != InboxMessageStatusType::UNREAD) return open(true);
    InboxController::Instance().MarkMessageReaded(message->Id, {this, open});
}

void InboxScreen::Show(const InboxMessagePointer& message) {
    listView->Choose(message->Id);
    // The letter's status may just have changed, and its row shows icon, text and red dot by that
    // status.
    listView->Refresh();
    messageView->Init(*message);
}

// Asks first if the player already has plenty of tickets.
void InboxScreen::ClaimClicked() {
    const auto message = InboxController::Instance().GetMessage(messageView->Id());
    if (!message) return;
    const std::int32_t tickets = CurrencyItems::FightClubTickets(message->Rewards);
    // Takes the ID now, so that a later confirmation still claims this letter and not one opened
    // in the meantime.
    const Delegate<> claim(this, [this, id = message->Id] { ClaimMessage(id); });
    const bool areTooMany = UserController::UserEconomy().CheckIfMaxFightClubTickets(tickets);
    areTooMany ? PopupSystem::Instance().ShowMaxFightClubWarning(claim, {}) : claim();
}

void InboxScreen::ClaimMessage(std::int64_t id) {
    // The captured cover keeps the loading cover in place until the answer releases this handler.
    const auto claimed = [this, id, cover = PopupSystem::Instance().CoverWithLoading()](bool isClaimed) {
        const auto message = InboxController::Instance().GetMessage(id);
        if (!isClaimed || !message) return;
        PopupSystem::Instance().Show(Popups::GenericRewardPopup,
                                     ReceivedReward{.items = message->Rewards, .closesByItself = true});
        // If the player has opened another letter during the claim, that one stays open.
        if (messageView->Id() == id) Show(message);
    };
    InboxController::Instance().ClaimMessageReward(id, {this, claimed});
}

// Opens the team's page, or the tournament's lobby, where the player chooses a fighter. The invitation disappears once
// the player has joined.
void InboxScreen::OnAccept() {
    const auto message = InboxController::Instance().GetMessage(messageView->Id());
    if (!message) return;
    // A team invitation needs neither the unlock nor the tournament lookup below.
    if (message->MessageTypeId == InboxMessageType::ShareTeamLink)
        return TeamsController::Instance().ConsiderInvitation(message->AssociatedId);
    PopupSystem& popups = PopupSystem::Instance();
    // Checked before the request, so a player without the unlock learns which chapter is needed
    // and no tournament is loaded.
    if (!UserController::UserUnlocks().IsUnlocked(Unlocks::PrivateTournament))
        return popups.ShowMessagePopup(Screens_PrivateTournamentOverviewScreen::NeedToClaimChapter(
            ManagerJourneyController::GetChapterNumberToUnlock(Unlocks::PrivateTournament).value_or(0)));
    const auto found = [cover = popups.CoverWithLoading()](const PrivateTournamentPointer& tournament) {
        if (!tournament) return;
        // Relies on the order of the states: any state after Standby counts as started, also for a
        // player who has joined.
        if (tournament->Data().Status > TournamentState::Standby)
            return PopupSystem::Instance().ShowMessagePopup(Screens_Popup::PrivateTournamentAlreadyStarted);
        // A player who has joined may enter a full lobby. Others are turned away with 8 of 8
        // places taken, but not with 7 of 8.
        if (!tournament->IsMeJoined() && tournament->JoinedCount() >= tournament->MaxFightersCount())
            return PopupSystem::Instance().ShowMessagePopup(Screens_Popup::PrivateTournamentIsFull);
        ScreensManager::Instance().Open(Screens::privateTournament_privateTournamentLobbyScreen, tournament);
    };
    PrivateTournamentsController::Instance().GetPrivateTournament(message->AssociatedId, {this, found});
}

// Removes invitations that the player has already accepted.
void InboxScreen::DropAnswered() {
    std::erase_if(shown, [&](const InboxMessagePointer& message) {
        const PrivateTournamentPointer tournament = TournamentOf(*message);
        // Other letters, and invitations whose tournament isn't in the player's list, give null
        // and stay.
        if (!tournament || !tournament->IsMeJoined()) return false;
        // The letter leaves shown without waiting for the answer. If the deletion fails, the next
        // load that still finds the letter tries again.
        InboxController::Instance().DeleteMessage(message->Id, {});
        return true;
    });
}

void InboxScreen::OnDeny() {
    const auto message = InboxController::Instance().GetMessage(messageView->Id());
    if (!message) return;
    // For any other letter, and for a tournament that is unknown or already joined, just the
    // letter is deleted below.
    const PrivateTournamentPointer tournament = TournamentOf(*message);
    if (tournament && !tournament->IsMeJoined()) // also removes the letter, and the tournament from the player's list
        return PrivateTournamentsController::Instance().LeavePrivateTournament(tournament, {});
    const auto denied = [this, id = message->Id, cover = PopupSystem::Instance().CoverWithLoading()](bool isDeleted) {
        // The row is removed only after the deletion has succeeded; on failure the letter stays
        // open.
        if (!isDeleted) return;
        std::erase_if(shown, [&](const auto& other) { return other->Id == id; });
        listView->Show(shown);
        ShowFirst();
    };
    InboxController::Instance().DeleteMessage(message->Id, {this, denied});
}

void InboxScreen::OnConnect() {
    ScreensManager::Instance().Open(Screens::Settings_Settings);
    PopupSystem::Instance().Show(Popups::SettingsAccountPanel, true);
}

}
