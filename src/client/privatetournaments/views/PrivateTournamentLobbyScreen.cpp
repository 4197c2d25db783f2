/*
 * Shows a private tournament before it begins, and lets players join or leave it and its host
 * start, delete or invite. RefreshScreen chooses which tournament object to display, subscribes to
 * the controller's events and fills the widgets; later events swap in the newest object and
 * redraw. Once the tournament has begun, the lobby gives way to the bracket screen. The button
 * handlers pass requests to the controller and react in callbacks. Nearly all methods work on
 * tournamentData, so RefreshScreen has to run before them.
 */
#include "client/privatetournaments/views/PrivateTournamentLobbyScreen.h"

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Markup.h"
#include "base/ui/Sprite.h"
#include "client/appearance/FighterPortrait.h"
#include "client/fighters/FighterChoice.h"
#include "client/fighters/PopupHelper.h"
#include "client/fighters/Screens.h"
#include "client/fights/Screens.h"
#include "client/gym/Gym.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/link/Ask.h"
#include "client/link/OperationErrorHandler.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/privatetournaments/Screens.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/training/FighterStatus.h"
#include "client/widgets/ButtonText.h"
#include "client/widgets/RealtimeTimer.h"
#include "client/widgets/SingleCurrencyDisplay.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "texts/Fighters.h"
#include "texts/Popups.h"
#include "texts/Tournaments.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(PrivateTournamentFighterInfoElement, ui::ListRow) {
    FIELDS(fighterName, association, portrait, emptyParent);
}
DESCRIBE(PrivateTournamentLobbyScreen, VekScreen) {
    FIELDS(sizeLabel, weightclassLabel, levelLabel, durationLabel, startDisclaimerLabel, creatorNameLabel,
           joinedFightersLabel, prizeNowLabel, reward, expireTimer, slots, start, join, hostActionButtons);
    HANDLERS(StartPrivateTournament, DeletePrivateTournament, InviteFriendsToPrivateTournament,
             JoinOrLeavePrivateTournament);
}

namespace {

PrivateTournamentsController& LobbyController() {
    return PrivateTournamentsController::Instance();
}

}

// Both texts and both visibilities are set for free and taken places alike, so a row that showed a
// fighter before keeps nothing of him on display. The portrait is only hidden, not cleared.
void PrivateTournamentFighterInfoElement::Fill(const PrivateTournamentPlace& place) {
    const auto& entry = place.fighter;
    const bool isTaken = entry != nullptr;
    emptyParent->SetActive(!isTaken);
    portrait->Object().SetActive(isTaken);
    // Escaped because labels read markup, and a name containing some would otherwise change the
    // formatting.
    fighterName->SetText(isTaken ? ui::Markup::Escape(entry->Info->FullName()) : "");
    association->SetText(isTaken ? ui::Markup::Escape(entry->Association) : "");
    if (isTaken) portrait->Show(AppearanceData(entry->Id, *entry->Info));
}

// Display

void PrivateTournamentLobbyScreen::Open() {
    VekScreen::Open();
    // Added here and not in Follow, because Hidden doesn't remove this handler and each refresh
    // would add it again.
    slots->OnPressed += {this, &PrivateTournamentLobbyScreen::OpenFighter};
}

void PrivateTournamentLobbyScreen::RefreshScreen() {
    VekScreen::RefreshScreen();
    // The player may have opened this by a link, and already know or have joined the tournament.
    const auto known = LobbyController().UserPrivateTournaments.GetPrivateTournamentByID(Subject()->Id());
    // A tournament that is known but not fully loaded is passed over for the subject, yet it still
    // counts as known in the check below.
    tournamentData = known && known->IsFullyLoaded() ? known : Subject();
    ChangeCrossPanelTitle(ui::Markup::Escape(tournamentData->Data().Name));
    Follow();
    UpdateVisuals();
    // It was deleted or began while the player was looking at another screen.
    if (std::exchange(isKnown, known != nullptr) && !known)
        CallLater({&LobbyController(), &PrivateTournamentsController::LeaveDeletedTournament}, 0);
    else if (tournamentData->HasBegun())
        CallLater({this, &PrivateTournamentLobbyScreen::MoveToTournamentScreen}, 0);
}

// Unsubscribes first, because every refresh comes through here. Without that, a second refresh
// would add the handlers twice and one update would be handled two times.
void PrivateTournamentLobbyScreen::Follow() {
    Hidden();
    LobbyController().UserPrivateTournaments.OnPrivateTournamentsUpdated +=
        {this, &PrivateTournamentLobbyScreen::OnPrivateTournamentsUpdated};
    LobbyController().OnPrivateTournamentDeleted += {this, &PrivateTournamentLobbyScreen::OnPrivateTournamentDeleted};
}

// Also serves as plain unsubscribing for Follow and DeletePrivateTournament, so it runs while the
// lobby is still visible. Anything added here must tolerate that.
void PrivateTournamentLobbyScreen::Hidden() {
    LobbyController().UserPrivateTournaments.OnPrivateTournamentsUpdated -=
        {this, &PrivateTournamentLobbyScreen::OnPrivateTournamentsUpdated};
    LobbyController().OnPrivateTournamentDeleted -= {this, &PrivateTournamentLobbyScreen::OnPrivateTournamentDeleted};
}

// Redraws everything from tournamentData, so callers only need to bring that pointer or its object
// up to date first.
void PrivateTournamentLobbyScreen::UpdateVisuals() {
    using namespace Screens_PrivateTournamentLobbyScreen;
    const PrivateTournamentData& tournament = *tournamentData;
    const PrivateTournamentDTO& data = tournament.Data();
    const std::int32_t joined = tournament.JoinedCount(), places = tournament.MaxFightersCount();
    sizeLabel->SetText(FighterCount(places));
    creatorNameLabel->SetText(CreatedBy(ui::Markup::Escape(data.CreatorName)));
    weightclassLabel->SetText(PrivateTournamentsController::GetLocalizedWeightClass(data.Weightclass));
    levelLabel->SetText(std::to_string(data.Level));
    durationLabel->SetText(Util::IntToTimeString(data.Duration, 1));
    // The configured share is a fraction, and the cast cuts decimals off instead of rounding: 0.5
    // is shown as 50, 0.125 as 12.
    startDisclaimerLabel->SetText(HowToStartTournament(static_cast<std::int32_t>(
        100 * ConfigHelper::Get(ConfigTypes::private_tournament_min_participation_percentage))));
    expireTimer->StartupNewCountdownWithCustomPrefixFormat(
        tournament.ExpirationDate(), {this, [](const std::string& left) { return ExpirationDisclaimer(left); }});
    // Server-made managers pay less than players, so the chosen prize may be out of reach once they have joined.
    const std::int32_t prize = std::min(data.Reward, data.ActualReward + data.Fee * (places - joined));
    // Shows what the prize can still become if players take all free places, capped by the chosen
    // reward. With a reward of 1000, 300 collected, a fee of 100 and 3 of 8 places taken, that is
    // min(1000, 300 + 100 * 5) = 800.
    reward->Init(ItemIdCount{CurrencyType::Credits, prize});
    // Visible only while the prize can still grow. With every place taken, the sum above adds
    // nothing to ActualReward, so the label disappears.
    prizeNowLabel->Object().SetActive(data.ActualReward < prize);
    prizeNowLabel->SetText(PrizeNow(GlobalizationServiceFormatter::NumberToString(data.ActualReward),
                                    GlobalizationServiceFormatter::NumberToString(data.Fee)));
    joinedFightersLabel->SetText(JoinedFighter(joined, places));

    hostActionButtons->SetActive(tournament.IsMyTournament());
    SetButtonText(*join, tournament.IsMeJoined() ? Leave : Join);
    // The same button joins and leaves, so a full tournament blocks it only for those outside: at
    // 8 of 8, a participant can still leave.
    join->SetInteractable(tournament.IsMeJoined() || joined < places);
    SetButtonIsMain(*join, !tournament.IsMeJoined() && joined < places);
    // May be enabled before all places are taken; StartPrivateTournament then asks for
    // confirmation.
    start->SetInteractable(PrivateTournamentsController::IsTournamentNearlyFull(joined, places));
    // While there are free places, the host may also wait.
    SetButtonIsMain(*start, joined >= places);

    std::vector<PrivateTournamentPlace> all;
    for (const auto& fighter : data.Fighters)
        all.push_back({fighter});
    // Pads the list with places that have no fighter, which the rows draw as free: 5 fighters in a
    // tournament for 8 give 3 such rows. Taking the maximum means that surplus fighters would be
    // shown and not cut off.
    all.resize(static_cast<std::size_t>(std::max<std::int32_t>(places, std::ssize(all))));
    slots->Show(std::move(all));
}

void PrivateTournamentLobbyScreen::OnPrivateTournamentsUpdated(std::int64_t id) {
    if (id != tournamentData->Id()) return;
    // If the controller no longer has the tournament, the last object stays in use, so
    // tournamentData doesn't become null here.
    if (const auto newest = LobbyController().UserPrivateTournaments.GetPrivateTournamentByID(id))
        tournamentData = newest;
    if (tournamentData->HasBegun()) return MoveToTournamentScreen();
    UpdateVisuals();
}

// After a reload, this may also be a tournament that the player has left, if only the response was lost.
void PrivateTournamentLobbyScreen::OnPrivateTournamentDeleted(std::int64_t id) {
    if (id != tournamentData->Id()) return;
    // Asks the server whether the tournament still exists. An answer keeps the player in the
    // lobby, a failure makes him leave.
    const auto found = [this](const GetPrivateTournamentResponse& response) {
        // The controller no longer lists it, so without this the next refresh would take it for
        // deleted and leave the lobby.
        isKnown = false;
        tournamentData->Update(*response.PrivateTournament);
        UpdateVisuals();
    };
    Ask(Operations::GetPrivateTournamentOp, {.PrivateTournamentId = id},
        {.answered = {this, found},
         .failed = {this, [](std::int16_t) { LobbyController().LeaveDeletedTournament(); }},
         .failure = Failure::IsSilent,
         .during = PopupSystem::Instance().CoverWithLoading()});
}

// Goes back first and opens the brackets afterwards, so that the lobby isn't left underneath them.
// The local copy of the pointer keeps the tournament alive while this screen closes.
void PrivateTournamentLobbyScreen::MoveToTournamentScreen() {
    const PrivateTournamentPointer started = tournamentData;
    ScreensManager::Instance().OpenPreviousBundleScreen();
    ScreensManager::Instance().Open(Screens::PrivateTournament_PrivateTournamentBracketsScreen, started);
}

void PrivateTournamentLobbyScreen::OpenFighter(ui::ListRow& row) {
    // Free places have no fighter, so pressing them does nothing.
    if (const auto& fighter = slots->EntryAt<PrivateTournamentPlace>(row.Index()).fighter)
        ScreensManager::Instance().Open(Screens::Fighter_Profile, fighter->Id);
}

// The host's actions

void PrivateTournamentLobbyScreen::StartPrivateTournament() {
    const auto begin = [this] {
        // The empty body is intended: this callback exists to hold the loading cover. The next one
        // captures a copy of it, so the cover lasts through both requests. It is created only when
        // begin runs, and so doesn't lie over the confirmation popup.
        const auto fetched = [cover = PopupSystem::Instance().CoverWithLoading()](const PrivateTournamentPointer&) {};
        const auto started = [this, fetched](bool hasStarted) {
            // Loads the tournament, so that the lobby closes once it has started.
            if (hasStarted) LobbyController().GetPrivateTournament(tournamentData->Id(), {this, fetched});
        };
        LobbyController().StartPrivateTournament({this, started});
    };
    // A full tournament starts without a question; with free places, the host first has to agree
    // to bots.
    if (PrivateTournamentsController::IsTournamentFull(tournamentData->JoinedCount(),
                                                       tournamentData->MaxFightersCount()))
        return begin();
    PopupSystem::Instance().ShowConfirmationPopup(Screens_Popup::StartTournamentWithBots, {this, begin});
}

void PrivateTournamentLobbyScreen::DeletePrivateTournament() {
    // The host also receives the deletion event, and before the response, so this screen stops listening first.
    const auto remove = [this] {
        const auto deleted = [this](bool succeeded) {
            UserPrivateTournaments& known = LobbyController().UserPrivateTournaments;
            const std::int64_t id = tournamentData->Id();
            // Must come before the lookup below, which decides by the list and not by the flag. An
            // entry left there would bring up the failure message after a successful deletion.
            if (succeeded) known.RemovePrivateTournament(id);
            if (!known.GetPrivateTournamentByID(id))
                return PrivateTournamentsController::ReturnToOverview(); // also when only the response was lost
            OperationErrorHandler::SimpleMessageShowPopup(CustomErrorCode::DeletePrivateTournamentFailed);
            // Undoes the unsubscribing done before the request; otherwise the lobby would stay
            // open but miss all further events.
            Follow();
            OnPrivateTournamentsUpdated(id); // catches up on missed updates
        };
        Hidden();
        LobbyController().DeletePrivateTournament({this, deleted});
    };
    PopupSystem::Instance().ShowConfirmationPopup(
        Screens_PrivateTournamentLobbyScreen::ConfirmDeletePrivateTournamentMessage, {this, remove}, {},
        {.yesNo = true});
}

void PrivateTournamentLobbyScreen::InviteFriendsToPrivateTournament() {
    ScreensManager::Instance().Open(Screens::PrivateTournament_PrivateTournamentInviteScreen);
}

// Actions for all players

void PrivateTournamentLobbyScreen::JoinOrLeavePrivateTournament() {
    // Only leaving is confirmed here, as joining has its own question about the fee.
    if (!tournamentData->IsMeJoined()) return PayAndJoin();
    PopupSystem::Instance().ShowConfirmationPopup(
        tournamentData->IsMyTournament()
            ? Screens_PrivateTournamentLobbyScreen::ConfirmDeleteFighterMessage.Text()
            : Screens_PrivateTournamentLobbyScreen::ConfirmLeavePrivateTournamentMessage.Text(),
        {this, &PrivateTournamentLobbyScreen::LeaveTournament});
}

void PrivateTournamentLobbyScreen::LeaveTournament() {
    const auto left = [this](bool succeeded) {
        if (!succeeded) return;
        // The host still manages the tournament after removing his fighter, so he stays and gets a
        // redrawn lobby, while other players go back to the overview.
        if (!tournamentData->IsMyTournament())
            return ScreensManager::Instance().ReturnToScreentype(
                Screens::PrivateTournament_PrivateTournamentOverviewScreen, Screens::Main);
        PopupSystem::Instance().ShowMessagePopup(Screens_PrivateTournamentLobbyScreen::YourFighterHasBeenRemoved);
        UpdateVisuals();
    };
    LobbyController().LeavePrivateTournament(tournamentData, {this, left});
}

// Settles the cost before a fighter is chosen. Nothing is paid here: agreeing only leads on to the
// selection, and the request to join is sent from JoinTournament.
void PrivateTournamentLobbyScreen::PayAndJoin() {
    const PrivateTournamentDTO& data = tournamentData->Data();
    // The question is asked only if the reward is split and the fee isn't zero.
    if (!data.SplitReward || data.Fee == 0) return OnTryToJoin();
    const ItemIdCount fee{CurrencyType::Credits, data.Fee};
    if (!UserController::UserEconomy().CheckIfCanBuyWithPopup(fee)) return;
    PopupSystem::Instance().ShowConfirmationPopupWithCost(Screens_Popup::SplitPrivateTournamentRewardMessage(data.Fee),
                                                          {this, &PrivateTournamentLobbyScreen::OnTryToJoin}, {}, fee);
}

void PrivateTournamentLobbyScreen::OnTryToJoin() {
    const std::int32_t level = tournamentData->Data().Level;
    const std::uint8_t weightClass = tournamentData->Data().Weightclass;
    // Filters a copy of the gym's fighters by exact level and, unless the weight class is 0, by
    // weight class. The flag picks those already in a private tournament (true) or those still
    // available (false). It captures plain values, so it still works when called later from the
    // selection screen.
    const auto fitting = [level, weightClass](bool isElsewhere) {
        auto fighters = Gym::Current()->OwnedFighters();
        std::erase_if(fighters, [&](const FighterPointer& fighter) {
            return fighter->Level() != level || fighter->IsInPrivateTournament() != isElsewhere ||
                   (weightClass != 0 && fighter->WeightclassID() != weightClass);
        });
        return fighters;
    };
    // Needed only to explain an empty selection: if a suitable fighter is busy in another
    // tournament, the first such one is named, otherwise the required level is.
    const auto busy = fitting(true);
    std::string whyNobody =
        busy.empty()
            ? Screens_OfficialTournaments_SlotsScreen::NeedHigherLevel(level) // the exact level
            : Screens_PrivateTournamentLobbyScreen::FighterIsElsewhere(ui::Markup::Escape(busy.front()->GetFullName()));
    // The weight class belongs to the text about the level; a busy fighter already has the right
    // one.
    if (busy.empty() && weightClass != 0)
        whyNobody += "\n" + PrivateTournamentsController::GetLocalizedWeightClass(weightClass);
    // The fighters are passed as a callback and filtered anew on each call, whereas the text for
    // an empty list is fixed at this point.
    ScreensManager::Instance().Open(Screens::Fight_Quick_FighterSelect,
                                    FighterChoice{.title = Screens_OfficialTournaments_SlotsScreen::SelectFighter,
                                                  .fighters = {this, [fitting] { return fitting(false); }},
                                                  .onChosen = {this, &PrivateTournamentLobbyScreen::JoinTournament},
                                                  .ignoresActivity = true,
                                                  .whenEmpty = whyNobody,
                                                  .warnsOfPoints = true});
}

// Sends the request only after two checks. Unassigned skill points end the attempt with a popup; a
// fighter who isn't free ends it too, but the check may call back later.
void PrivateTournamentLobbyScreen::JoinTournament(const FighterPointer& fighter) {
    if (fighter->HasUnassignedSkillpoints())
        return PopupHelper::ShowUnassignedSkillpointsPopup(fighter, FightCategory::PrivateTournament);
    const auto freed = [this, fighter](bool isFree) {
        // Starts again from the top, so the skill points are checked once more before the request.
        if (isFree) JoinTournament(fighter);
    };
    if (!FighterIsFreeCheck(fighter, FighterAction::JoinTournament, {this, freed})) return;
    const auto cover = PopupSystem::Instance().CoverWithLoading();
    const auto joined = [this, cover](bool succeeded) {
        // Returns from the fighter selection to this lobby. After a failure the selection stays
        // open, and the cover goes away with the callback that holds it.
        if (succeeded) ScreensManager::Instance().ReturnToScreentype(ScreenType(), Screens::Main);
    };
    LobbyController().JoinPrivateTournament(tournamentData, fighter->ID(), {this, joined});
}

}
