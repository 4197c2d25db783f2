/*
 * Lists the private tournaments known to the client, narrowed by a filter, and leads from there to
 * creating or opening one. RefreshScreen lets the list fetch its content through Load, which asks
 * the controller and ends in ShowTournaments, where rows are filtered, sorted and handed over. The
 * controller's change and delete events go straight to ShowTournaments without a new request,
 * while a filter chosen by the player goes through Load again. These paths read the controller's
 * UserPrivateTournaments, so the screen itself keeps only the chosen filter.
 */
#include "client/privatetournaments/views/PrivateTournamentOverviewScreen.h"

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Markup.h"
#include "client/appearance/FighterPortrait.h"
#include "client/gym/Gym.h"
#include "client/player/UserController.h"
#include "client/player/UserUnlocks.h"
#include "client/privatetournaments/Screens.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "texts/Fighters.h"
#include "texts/Popups.h"
#include "texts/Tournaments.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(PrivateTournamentOverviewElement, ui::ListRow) {
    FIELDS(tournamentName, tournamentStatus, nameLabel, hostLabel, portrait, mine);
}
DESCRIBE(PrivateTournamentOverviewScreen, VekScreen) {
    FIELDS(tournaments, filterDropDownGrid, notUnlockedYet, noTournamentsJoinedYet, createTournamentButton);
    HANDLERS(OnCreateTournament);
}

namespace {

// Only recruitment shows numbers: with 5 fighters joined and room for 8, the text is built from 5
// and 8. A state without a case here gives an empty text.
std::string StatusOf(const PrivateTournamentData& tournament) {
    using namespace Screens_PrivateTournamentOverviewScreen;
    switch (tournament.Data().Status) {
    case TournamentState::Recruitment:
        return NotStartedYet(tournament.JoinedCount(), tournament.MaxFightersCount());
    case TournamentState::Ongoing:
        return OnGoing;
    case TournamentState::Finished:
        return Finished;
    default:
        return "";
    }
}

bool IsUnlocked() {
    return UserController::UserUnlocks().IsUnlocked(Unlocks::PrivateTournament);
}

}

// Colours, texts and visibility are set for both outcomes of each condition, so a row that showed
// another tournament before keeps none of them. The portrait's picture is the exception: without a
// fighter it is not replaced, only hidden.
void PrivateTournamentOverviewElement::Fill(const PrivateTournamentData& entry) {
    const auto id = entry.GetMyFighterID();
    // Stays null when the player has no fighter in this tournament and also when there is no
    // current gym; the code below treats both alike.
    const FighterPointer fighter = id && Gym::Current() ? Gym::Current()->GetFighter(*id) : nullptr;
    const bool isMine = entry.IsMyTournament();
    mine->SetActive(isMine);
    for (const Ref<ui::Label>& label : {tournamentName, nameLabel})
        label->SetColor(ui::Ink::Named(isMine ? "onAccent" : "text"));
    for (const Ref<ui::Label>& label : {hostLabel, tournamentStatus})
        label->SetColor(ui::Ink::Named(isMine ? "onAccent" : "secondary"));
    // Escaped because the name is free text, and characters in it would otherwise be read as
    // markup by the label. The creator's and the fighter's names below get the same treatment.
    tournamentName->SetText(ui::Markup::Escape(entry.Data().Name));
    tournamentStatus->SetText(StatusOf(entry));
    hostLabel->SetText(Screens_PrivateTournamentLobbyScreen::CreatedBy(ui::Markup::Escape(entry.Data().CreatorName)));
    // A fighter can be asked for only while the tournament recruits. In a later state, a row
    // without a fighter leaves the label empty.
    const bool lacksFighter = !fighter && entry.Data().Status == TournamentState::Recruitment;
    nameLabel->SetText(fighter        ? ui::Markup::Escape(fighter->GetFullName())
                       : lacksFighter ? Screens_OfficialTournaments_SlotsScreen::SelectFighter.Text()
                                      : "");
    portrait->Object().SetActive(fighter != nullptr);
    if (fighter) portrait->Show(fighter->GetAppearanceData());
}

void PrivateTournamentOverviewScreen::Open() {
    VekScreen::Open();
    tournaments->OnPressed += {this, &PrivateTournamentOverviewScreen::OnViewClicked};
    using namespace Screens_PrivateTournamentOverviewScreen;
    // The ids are the numbers of PrivateTounrnamentOverviewFilterType written as text.
    // FilterChosen parses them back, so "2" becomes Ongoing; an option added here needs a matching
    // value in that type.
    filterDropDownGrid->Init({{"0", Screens_FighterHistory::None}, {"1", NotStarted}, {"2", OnGoing}, {"3", Finished}},
                             {this, &PrivateTournamentOverviewScreen::FilterChosen});
}

void PrivateTournamentOverviewScreen::RefreshScreen() {
    VekScreen::RefreshScreen();
    ChangeCrossPanelTitle(Screens_PrivateTournamentOverviewScreen::Title);
    const bool isOpen = IsUnlocked();
    notUnlockedYet->Object().SetActive(!isOpen);
    // The chapter number falls back to 0 when the controller names none. The text is set even if
    // the notice is hidden, which does no harm.
    notUnlockedYet->SetText(Screens_PrivateTournamentOverviewScreen::NeedToClaimChapter(
        ManagerJourneyController::GetChapterNumberToUnlock(Unlocks::PrivateTournament).value_or(0)));
    tournaments->Object().SetActive(isOpen);
    filterDropDownGrid->Object().SetActive(isOpen);
    // Stays off until ShowTournaments has seen whether the player has an unfinished tournament of
    // their own. While the feature is locked, the method returns below and the button remains off.
    createTournamentButton->SetInteractable(false);
    if (!isOpen) return;
    // Removes the handlers of an earlier refresh before adding them again. Without this, two
    // refreshes in a row would register each handler twice, and a single deletion would show its
    // popup twice.
    Hidden();
    PrivateTournamentsController& controller = PrivateTournamentsController::Instance();
    controller.OnPrivateTournamentDeleted += {this, &PrivateTournamentOverviewScreen::HandleDeleted};
    controller.UserPrivateTournaments.OnPrivateTournamentsUpdated +=
        {this, &PrivateTournamentOverviewScreen::HandleChanged};
    tournaments->Show({this, &PrivateTournamentOverviewScreen::Load});
}

// Undoes the two subscriptions made in RefreshScreen, which also calls this method before
// subscribing. A handler added there needs its counterpart here, and nothing that ends the visit
// to the screen belongs here, because it would run on each refresh too.
void PrivateTournamentOverviewScreen::Hidden() {
    PrivateTournamentsController& controller = PrivateTournamentsController::Instance();
    controller.OnPrivateTournamentDeleted -= {this, &PrivateTournamentOverviewScreen::HandleDeleted};
    controller.UserPrivateTournaments.OnPrivateTournamentsUpdated -=
        {this, &PrivateTournamentOverviewScreen::HandleChanged};
}

void PrivateTournamentOverviewScreen::Load(ui::Page page) {
    // Whether the list is empty is unknown until the answer arrives, so the notice is hidden
    // during loading.
    noTournamentsJoinedYet->Object().SetActive(false);
    const auto show = [this, page](bool loaded) {
        const auto& known = PrivateTournamentsController::Instance().UserPrivateTournaments;
        // A failed request still shows what the client already knows; the page fails only if that
        // is nothing. With two known tournaments and no connection, for example, both are listed.
        loaded || !known.GetAllTournaments().empty() ? ShowTournaments() : page.Fail();
    };
    PrivateTournamentsController::Instance().GetPrivateTournaments({this, show});
}

// The player's own tournament is always shown, whatever the filter.
void PrivateTournamentOverviewScreen::ShowTournaments() {
    const auto& known = PrivateTournamentsController::Instance().UserPrivateTournaments;
    const PrivateTournamentPointer own = known.GetMyOwnTournament();
    // A separate list, so that erasing and sorting below leave the controller's own list
    // untouched.
    auto shown = known.GetAllTournaments();
    std::erase_if(shown, [&](const PrivateTournamentPointer& one) {
        // Compares pointers, not ids, so this relies on GetMyOwnTournament returning the same
        // object that the list holds.
        if (one == own) return false;
        const auto state = static_cast<std::int32_t>(one->Data().Status);
        // Returning true removes the entry. With Ongoing chosen, a recruiting tournament of
        // another host differs from the wanted state and goes; None reaches the default case and
        // removes nothing.
        switch (currentFilterType) {
        case PrivateTounrnamentOverviewFilterType::Recruitment:
            return state != static_cast<std::int32_t>(TournamentState::Recruitment);
        case PrivateTounrnamentOverviewFilterType::Ongoing:
            return state != static_cast<std::int32_t>(TournamentState::Ongoing);
        case PrivateTounrnamentOverviewFilterType::Finished:
            return state != static_cast<std::int32_t>(TournamentState::Finished);
        default:
            return false;
        }
    });
    // With std::greater, true sorts before false, which brings the player's own tournament to the
    // front. The sort is stable, so the others keep their order: A, own, B becomes own, A, B.
    std::ranges::stable_sort(shown, std::greater(),
                             [](const PrivateTournamentPointer& one) { return one->IsMyTournament(); });
    // An own tournament that is recruiting or running blocks the creation of another; a finished
    // one does not.
    createTournamentButton->SetInteractable(!own || own->Data().Status == TournamentState::Finished);
    const auto* filter = filterDropDownGrid->GetSelectedValue();
    // The own tournament survives every filter, so it must not count as a match. With Finished
    // chosen and only the own one left, the size is 1 and the notice appears. With no filter,
    // having an own tournament is enough to keep the notice hidden.
    const bool looksForOthers = !own || currentFilterType != PrivateTounrnamentOverviewFilterType::None;
    noTournamentsJoinedYet->Object().SetActive(looksForOthers && shown.size() == (own ? 1U : 0U));
    // The second text needs the name of the chosen filter. If no filter is set or the grid has no
    // selected value, the general text is used.
    noTournamentsJoinedYet->SetText(
        currentFilterType == PrivateTounrnamentOverviewFilterType::None || !filter
            ? Screens_PrivateTournamentOverviewScreen::NoTournamentJoindYet.Text()
            : Screens_PrivateTournamentOverviewScreen::NoTournamentInThisTypeOfFilter(filter->text));
    tournaments->Show(std::move(shown));
}

// Redraws from the controller's data, so the tournament vanishes from the list only if the
// controller has dropped it before raising the event.
void PrivateTournamentOverviewScreen::HandleDeleted(std::int64_t) {
    ShowTournaments();
    PopupSystem::Instance().ShowMessagePopup(Screens_Popup::GetPrivateTournamentFailed);
}

void PrivateTournamentOverviewScreen::FilterChosen(const ui::DropDownItemData& value, bool byPlayer) {
    // An id that can't be read as a number counts as 0, which is None.
    currentFilterType = static_cast<PrivateTounrnamentOverviewFilterType>(value.IdAs<std::int32_t>().value_or(0));
    // A selection made by code only stores the filter; it neither clears the list nor sends a
    // request.
    if (!byPlayer) return;
    tournaments->Clear();
    tournaments->Show({this, &PrivateTournamentOverviewScreen::Load});
}

void PrivateTournamentOverviewScreen::OnCreateTournament() {
    ScreensManager::Instance().Open(Screens::PrivateTournament_PrivateTournamentCreateScreen);
}

void PrivateTournamentOverviewScreen::OnViewClicked(ui::ListRow& row) {
    // The body never uses the cover. Capturing it ties its lifetime to the callback, so it is held
    // while the request is pending, whether or not a tournament comes back.
    const auto open = [cover = PopupSystem::Instance().CoverWithLoading()](const PrivateTournamentPointer& tournament) {
        if (!tournament) return;
        // The state comes from the fetched tournament, not from the row. If it has started since
        // the list was drawn, the brackets open instead of the lobby.
        const TournamentState state = tournament->Data().Status;
        if (state == TournamentState::Recruitment)
            ScreensManager::Instance().Open(Screens::privateTournament_privateTournamentLobbyScreen, tournament);
        else if (state == TournamentState::Ongoing || state == TournamentState::Finished)
            ScreensManager::Instance().Open(Screens::PrivateTournament_PrivateTournamentBracketsScreen, tournament);
    };
    const std::int64_t id = tournaments->EntryAt<PrivateTournamentData>(row.Index()).Id();
    PrivateTournamentsController::Instance().GetPrivateTournament(id, {this, open});
}

}
