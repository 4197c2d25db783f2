/*
 * Connects the private tournaments with the server, the screens and the red dot. Requests and
 * server events both end in the list UserPrivateTournaments; events that carry only an id first
 * collect in `changedTournaments` and are loaded together after a pause. Brackets and tournament
 * data are cached separately, under the id of the brackets rather than that of the private
 * tournament. A lost connection makes these caches stale, and after reconnecting the list is
 * loaded again and compared with what was known before. Loading waits for the user's data and the
 * unlocked feature.
 */
#include "client/privatetournaments/PrivateTournamentsController.h"

#include "base/core/Log.h"
#include "base/core/Process.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Service.h"
#include "client/gym/Gym.h"
#include "client/link/CustomNetwork.h"
#include "client/link/EventsConnected.h"
#include "client/player/UserController.h"
#include "client/player/UserUnlocks.h"
#include "client/privatetournaments/Screens.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/tournaments/TournamentListener.h"
#include "client/tournaments/TournamentRecords.h"
#include "shared/data/Storage.h"
#include "shared/enums/InboxMessageType.h"
#include "shared/messages/Inbox.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/FighterLevelGSI.h"
#include "shared/tables/PrivateTournamentDurationBetweenFightsGSI.h"
#include "shared/tables/PrivateTournamentParticipantsCountGSI.h"
#include "shared/tables/WeightClassGSI.h"
#include "texts/Popups.h"
#include "texts/Tournaments.h"

namespace tolvex {

using namespace ScriptLocalization;

namespace {

// Reads one member of each row in the table, in the grid's order. The three option lists below
// differ only in table and member.
template<class Grid, class Row, class Value>
std::vector<std::int32_t> Column(Value Row::* column) {
    std::vector<std::int32_t> values;
    for (const auto& [key, row] : Storage::GetGrid<Grid>()->Values())
        values.push_back((*row).*column);
    return values;
}

// For operations whose response contains no data.
template<class Request, class Response>
void Do(const Operation<Request, Response>& operation, std::type_identity_t<Request> request,
        const PrivateTournamentsController::Done& onComplete, Failure failure = Failure::IsTold) {
    // The request's type follows from the operation alone, so callers can pass plain braces. Both
    // outcomes become one call of `onComplete`, with true or false.
    Ask(operation, std::move(request),
        {.answered = {&PrivateTournamentsController::Instance(), [onComplete](const Response&) { onComplete(true); }},
         .failed = {&PrivateTournamentsController::Instance(), [onComplete](std::int16_t) { onComplete(false); }},
         .failure = failure});
}

// Needed after changes to the list, because the rule at the end of this file reads the player's
// own tournament from there.
void RefreshDot() {
    NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::PrivateTournamentReadyToStart);
}

}

PrivateTournamentsController& PrivateTournamentsController::Instance() {
    return Session::Get<PrivateTournamentsController>();
}

PrivateTournamentsController::PrivateTournamentsController() {
    TournamentListener::Init();
    auto& hub = MessageHub::Instance();
    hub.Subscribe<PrivateTournamentBracketUpdateEvent>({this, &PrivateTournamentsController::UpdateBracket});
    hub.Subscribe<PrivateTournamentUpdateEvent>({this, &PrivateTournamentsController::UpdateTournament});
    using enum CustomEventCode;
    // Both events carry a tournament whose details have to be loaded again. Leaving and deletion
    // have their own handlers, since they must not bring back a tournament that is gone.
    for (const CustomEventCode code : {PrivateTournamentJoined, PrivateTournamentStarted})
        CustomNetwork::SubscribeEvent(code, {this, &PrivateTournamentsController::OnPrivateTournamentUpdated});
    CustomNetwork::SubscribeEvent(PrivateTournamentLeft,
                                  {this, &PrivateTournamentsController::OnPrivateTournamentLeft});
    CustomNetwork::SubscribeEvent(PrivateTournamentDeleted, {this, &PrivateTournamentsController::OnTournamentDeleted});
    CustomNetwork::SubscribeEvent(NewInboxMessage, {this, &PrivateTournamentsController::ReadLetter});
    Service::Get<INetworkService>().OnDisconnected += {this, [this] {
                                                           // Brackets stay in the cache but count as stale, so
                                                           // GetBrackets asks for them again. Tournament data
                                                           // has no such flag and is dropped.
                                                           for (auto& [id, cache] : tournamentBracketsCache)
                                                               cache.IsUpToDate = false;
                                                           tournamentDataCache.clear();
                                                           hasFetchedTournaments = false;
                                                       }};
    OnEventsConnected() += {this, [this] {
                                // Events may have been missed, so the list is requested again even
                                // if it had been loaded.
                                hasFetchedTournaments = false;
                                FetchTournamentsIfUnlocked();
                            }};
    UserController::OnUserUnlocksUpdated() += {this, &PrivateTournamentsController::FetchTournamentsIfUnlocked};
    // The feature may have been unlocked before this object existed, in which case no further
    // unlock event would start the loading.
    FetchTournamentsIfUnlocked();
}

void PrivateTournamentsController::FetchTournamentsIfUnlocked() {
    if (hasFetchedTournaments || !UserController::HasUserData() ||
        !UserController::UserUnlocks().IsUnlocked(Unlocks::PrivateTournament))
        return;
    // Set before the request, so that an unlock event during loading doesn't start a second one. A
    // failure clears it again, and the next trigger retries.
    hasFetchedTournaments = true;
    // The known tournaments are copied before the request, because the answer replaces the list
    // and CatchUp needs the former one. On the first load this is empty.
    const auto loaded = [this, known = UserPrivateTournaments.GetAllTournaments()](bool hasLoaded) {
        hasFetchedTournaments = hasLoaded;
        if (!hasLoaded) return void(Log::e("Failed to load private tournaments on initialization"));
        Log::i("Successfully loaded private tournaments on initialization");
        CatchUp(known);
    };
    GetPrivateTournaments({this, loaded});
}

// Raises the events that were missed while the connection was lost.
void PrivateTournamentsController::CatchUp(const std::vector<PrivateTournamentPointer>& known) {
    for (const PrivateTournamentPointer& one : known) {
        // A tournament that the new list no longer contains is treated as deleted, so that open
        // screens learn of it.
        if (!UserPrivateTournaments.GetPrivateTournamentByID(one->Id())) {
            Forget(one);
        } else if (one->IsFullyLoaded()) {
            // The new list holds at most a summary of what changed, so tournaments whose details
            // had been loaded are fetched again. Those known only as summaries need nothing more.
            changedTournaments.insert(one->Id());
            OnTournamentUpdate(one->TournamentBracketsID());
        }
    }
    // The player may have created one whose response was lost.
    const auto own = UserPrivateTournaments.GetMyOwnTournament();
    if (own && own->Data().Status == TournamentState::Recruitment) changedTournaments.insert(own->Id());
    // Called at once rather than through FetchSoon. If a delayed call is still waiting, it finds
    // the set empty and asks for nothing.
    FetchChanged();
}

// Options

std::vector<std::int32_t> PrivateTournamentsController::LevelOptions() {
    return Column<FighterLevelGSI>(&FighterLevelGRSI::Level);
}

std::vector<std::int32_t> PrivateTournamentsController::LengthOptions() {
    return Column<PrivateTournamentDurationBetweenFightsGSI>(&PrivateTournamentDurationBetweenFightsGRSI::Duration);
}

std::vector<std::int32_t> PrivateTournamentsController::SizeOptions() {
    return Column<PrivateTournamentParticipantsCountGSI>(&PrivateTournamentParticipantsCountGRSI::Count);
}

bool PrivateTournamentsController::IsTournamentNearlyFull(std::int32_t joined, std::int32_t size) {
    // The size is checked first to avoid a division by zero. The setting is a share, not a number
    // up to 100: at 0.75, 6 of 8 is enough and 5 of 8, which is 0.625, is not.
    return size >= 1 && static_cast<float>(joined) / static_cast<float>(size) >=
                            ConfigHelper::Get(ConfigTypes::private_tournament_min_participation_percentage);
}

std::string PrivateTournamentsController::GetLocalizedWeightClass(std::uint8_t weightClass) {
    // A value without a row in the table stands for no restriction and gets the text for any
    // weight class.
    const auto row = Storage::GetGrid<WeightClassGSI>()->Get(weightClass);
    return row ? row->Name() : std::string(Screens_PrivateTournament::AnyWeightClass);
}

// Tournaments

void PrivateTournamentsController::GetPrivateTournaments(const Done& onComplete) {
    const auto answered = [=, this](const GetPrivateTournamentsResponse& response) {
        // The list is replaced before the dot and the caller are told, so both see the new state.
        UserPrivateTournaments.UpdatePrivateTournaments(response.PrivateTournaments);
        RefreshDot();
        onComplete(true);
    };
    Ask(Operations::GetPrivateTournamentsOp, {},
        {.answered = {this, answered}, .failed = {this, [onComplete](std::int16_t) { onComplete(false); }}});
}

void PrivateTournamentsController::GetPrivateTournament(std::int64_t id,
                                                        const Delegate<const PrivateTournamentPointer&>& onComplete) {
    const auto answered = [=, this](const GetPrivateTournamentResponse& response) {
        UserPrivateTournaments.UpdatePrivateTournament(*response.PrivateTournament);
        RefreshDot();
        // Looked up again, because a known tournament is updated in place. The caller gets the
        // stored object, or null if the request failed.
        onComplete(UserPrivateTournaments.GetPrivateTournamentByID(id));
    };
    Ask(Operations::GetPrivateTournamentOp, {.PrivateTournamentId = id},
        {.answered = {this, answered}, .failed = {this, [onComplete](std::int16_t) { onComplete(nullptr); }}});
}

void PrivateTournamentsController::CreatePrivateTournament(CreatePrivateTournamentRequest wanted,
                                                           const Done& onComplete) {
    const auto answered = [=, this](const CreatePrivateTournamentResponse& response) {
        // Stored from the response, so the new tournament is listed and its event raised before
        // the caller continues.
        UserPrivateTournaments.UpdatePrivateTournament(*response.PrivateTournament);
        onComplete(true);
    };
    Ask(Operations::CreatePrivateTournamentOp, std::move(wanted),
        {.answered = {this, answered}, .failed = {this, [onComplete](std::int16_t) { onComplete(false); }}});
}

void PrivateTournamentsController::StartPrivateTournament(const Done& onComplete) {
    // Success changes nothing in the list. The new status comes with a later load, such as the one
    // that PrivateTournamentStarted causes.
    Do(Operations::StartPrivateTournamentOp, {}, onComplete);
}

void PrivateTournamentsController::JoinPrivateTournament(const PrivateTournamentPointer& tournament,
                                                         std::int64_t fighterId, const Done& onComplete) {
    const auto answered = [=, this](const JoinPrivateTournamentResponse&) {
        // Has to come before the lookup below, which relies on the tournament being in the list.
        // That lookup is needed because a fully loaded object already stored is kept instead of
        // `tournament`.
        UserPrivateTournaments.AddPrivateTournament(tournament);
        if (const auto fighter = Gym::Current()->GetFighter(fighterId))
            UserPrivateTournaments.GetPrivateTournamentByID(tournament->Id())->AddFighter(fighter->fighterSimpleDTO());
        FetchSoon(tournament->Id()); // the prize has grown
        RefreshDot();
        onComplete(true);
    };
    // The request is silent because this handler chooses the message itself. If the player is
    // already in the tournament, joining counts as successful once the tournament could be loaded.
    const auto failed = [=, this](std::int16_t code) {
        using enum CustomErrorCode;
        // The response to an earlier request was lost.
        if (static_cast<CustomErrorCode>(code) == AlreadyInTournament)
            return GetPrivateTournament(tournament->Id(), {this, [onComplete](const PrivateTournamentPointer& joined) {
                                                               onComplete(joined != nullptr);
                                                           }});
        onComplete(false);
        if (static_cast<CustomErrorCode>(code) == JoinPrivateTournamentFailed)
            return PopupSystem::Instance().ShowMessagePopup(Screens_Popup::JoinPrivateTournamentFailed);
        OperationErrorHandler::SimpleMessageShowPopup(code);
    };
    Ask(Operations::JoinPrivateTournamentOp, {.PrivateTournamentId = tournament->Id(), .FighterId = fighterId},
        {.answered = {this, answered}, .failed = {this, failed}, .failure = Failure::IsSilent});
}

void PrivateTournamentsController::LeavePrivateTournament(const PrivateTournamentPointer& tournament,
                                                          const Done& onComplete) {
    const auto left = [=, this](bool hasLeft) {
        // Creators stay connected with their tournament without a fighter in it, so it remains in
        // the list. For others it is removed.
        if (hasLeft && tournament->IsMyTournament()) {
            tournament->RemoveMyFighter();
            FetchSoon(tournament->Id()); // the prize has shrunk
        }
        if (hasLeft && !tournament->IsMyTournament()) {
            // A waiting fetch would put the tournament back into the list, since
            // UpdatePrivateTournament adds unknown ids.
            changedTournaments.erase(tournament->Id());
            UserPrivateTournaments.RemovePrivateTournament(tournament->Id());
        }
        RefreshDot();
        onComplete(hasLeft);
    };
    Do(Operations::LeavePrivateTournamentOp, {.PrivateTournamentId = tournament->Id()}, {this, left});
}

void PrivateTournamentsController::DeletePrivateTournament(const Done& onComplete) {
    // The list is left alone here; OnTournamentDeleted removes the tournament when the server's
    // event arrives. No message is shown on failure, so the caller has to react to false.
    Do(Operations::DeletePrivateTournamentOp, {}, onComplete, Failure::IsSilent);
}

void PrivateTournamentsController::InviteToPrivateTournament(std::int64_t userId, const Delegate<>& invited,
                                                             const FailCallback& failed) {
    // Failures are silent here and reach the caller with their code, so the inviting screen can
    // tell them apart.
    Ask(Operations::InviteToPrivateTournamentOp, {.UserId = userId},
        {.answered = {this, [invited](const InviteToPrivateTournamentResponse&) { invited(); }},
         .failed = failed,
         .failure = Failure::IsSilent});
}

void PrivateTournamentsController::OnPrivateTournamentUpdated(const ParameterDictionary& parameters) {
    FetchSoon(ServerOperationMapper::Get<PrivateTournamentEventDTO>(parameters).TournamentId);
}

// The player may have left on this device, which then no longer lists the tournament.
void PrivateTournamentsController::OnPrivateTournamentLeft(const ParameterDictionary& parameters) {
    const std::int64_t id = ServerOperationMapper::Get<PrivateTournamentEventDTO>(parameters).TournamentId;
    // Loading an unknown id would add it to the list again, so only tournaments still listed are
    // refreshed.
    if (UserPrivateTournaments.GetPrivateTournamentByID(id)) FetchSoon(id);
}

// Invitations and results are letters. A letter that has ended brings back no tournament that the player has left.
void PrivateTournamentsController::ReadLetter(const ParameterDictionary& parameters) {
    const auto letter = ServerOperationMapper::Get<InboxMessageDTO>(parameters);
    // A letter counts as ended if it expires no later than it was sent.
    if (letter.Expires <= letter.Sent) return;
    const auto type = static_cast<InboxMessageType>(letter.MessageTypeId);
    if (type == InboxMessageType::PrivateTournamentInvite || type == InboxMessageType::PrivateTournamentResult)
        FetchSoon(letter.AssociatedId);
}

// Loads changes from other players and devices in the background. Waits a moment to combine several changes; a
// tournament may be deleted before then.
void PrivateTournamentsController::FetchSoon(std::int64_t tournament) {
    constexpr float pause = 0.5F;
    // Checked before the insertion below, so only the first change starts the delay. Three events
    // within half a second lead to one call of FetchChanged.
    if (changedTournaments.empty())
        Service::Get<IFrameHookService>().DelayInvoke(pause, {this, &PrivateTournamentsController::FetchChanged});
    changedTournaments.insert(tournament);
}

void PrivateTournamentsController::FetchChanged() {
    // There is no handler for failures: a tournament that can't be loaded, perhaps because it was
    // deleted meanwhile, leaves the list as it is.
    const auto answered = [this](const GetPrivateTournamentResponse& response) {
        UserPrivateTournaments.UpdatePrivateTournament(*response.PrivateTournament);
        RefreshDot();
    };
    // The set is emptied before the requests go out, so a change that arrives while they run
    // starts a new delay and isn't lost.
    for (const std::int64_t id : std::exchange(changedTournaments, {}))
        Ask(Operations::GetPrivateTournamentOp, {.PrivateTournamentId = id},
            {.answered = {this, answered}, .failure = Failure::IsSilent});
}

void PrivateTournamentsController::OnTournamentDeleted(const ParameterDictionary& parameters) {
    const std::int64_t id = ServerOperationMapper::Get<PrivateTournamentEventDTO>(parameters).TournamentId;
    // Cancels a waiting fetch, which could only fail for a deleted tournament.
    changedTournaments.erase(id);
    if (const auto gone = UserPrivateTournaments.GetPrivateTournamentByID(id)) Forget(gone);
}

// Callers pass a pointer that they hold themselves, not a reference into the list, because the
// first line removes the list's entry and `gone` is still used afterwards. The event comes last,
// so listeners no longer find the tournament.
void PrivateTournamentsController::Forget(const PrivateTournamentPointer& gone) {
    UserPrivateTournaments.RemovePrivateTournament(gone->Id());
    tournamentBracketsCache.erase(gone->TournamentBracketsID());
    tournamentDataCache.erase(gone->TournamentBracketsID());
    OnPrivateTournamentDeleted(gone->Id());
}

void PrivateTournamentsController::ReturnToOverview() {
    constexpr VekScreen_Type pages[]{Screens::privateTournament_privateTournamentLobbyScreen,
                                     Screens::PrivateTournament_PrivateTournamentInviteScreen,
                                     Screens::PrivateTournament_PrivateTournamentBracketsScreen};
    ScreensManager& screens = ScreensManager::Instance();
    // Taken off the stack so that going back can't lead to a page of a tournament that no longer
    // exists.
    for (const VekScreen_Type page : pages)
        screens.RemoveScreenFromStack(page);
    screens.OpenOrReturn(Screens::PrivateTournament_PrivateTournamentOverviewScreen);
}

void PrivateTournamentsController::LeaveDeletedTournament() {
    PopupSystem::Instance().ShowMessagePopup(Screens_Popup::GetPrivateTournamentFailed, {this, &ReturnToOverview});
}

// Brackets

void PrivateTournamentsController::UpdateBracket(const PrivateTournamentBracketUpdateEvent& message) {
    Log::i("Bracket Updated: " + TournamentDTOExtensions::LogString(*message.bracket), LogGroup::Tournaments);
    // Creates the cache entry if there is none. `IsUpToDate` is left as it is, because a single
    // bracket doesn't make the set complete and GetBrackets must still load the rest.
    tournamentBracketsCache[message.bracket->TournamentId].AddElement(message.bracket);
    OnTournamentBracketUpdate(message.bracket->TournamentId);
}

void PrivateTournamentsController::UpdateTournament(const PrivateTournamentUpdateEvent& message) {
    // This `Id` is the one that private tournaments return as TournamentBracketsID, not the key of
    // their list.
    tournamentDataCache[message.UpdateData->Id] = message.UpdateData;
    OnTournamentUpdate(message.UpdateData->Id);
}

void PrivateTournamentsController::GetBrackets(std::int64_t tournamentId,
                                               const Delegate<const TournamentBracketsCache*>& callback) {
    TournamentBracketsCache& cache = tournamentBracketsCache[tournamentId];
    // With a current cache the callback runs before this function returns; otherwise it runs when
    // the response arrives.
    if (cache.IsUpToDate) return callback(&cache);
    const auto answered = [=, this](const ListTournamentBracketsResponse& response) {
        // Looked up again instead of using `cache`, because Forget may have erased that entry
        // while the request was running.
        TournamentBracketsCache& filled = tournamentBracketsCache[tournamentId];
        for (const auto& bracket : response.TournamentBrackets)
            filled.AddElement(bracket);
        filled.IsUpToDate = true;
        // The pointer leads into the cache and is valid only until the entry is erased, so
        // receivers shouldn't keep it. A failed request passes null.
        callback(&filled);
    };
    Ask(Operations::ListTournamentBracketsOp, {.TournamentId = tournamentId},
        {.answered = {this, answered}, .failed = {this, [callback](std::int16_t) { callback(nullptr); }}});
}

void PrivateTournamentsController::GetTournamentData(std::int64_t tournamentId, const Done& onComplete) {
    // Asks the server even if data is cached, and passes on only whether it worked. The data
    // itself is then read with GetCachedTournamentData.
    const auto answered = [=, this](const GetTournamentResponse& response) {
        tournamentDataCache[tournamentId] = response.Tournament;
        onComplete(true);
    };
    Ask(Operations::GetTournamentOp, {.TournamentId = tournamentId},
        {.answered = {this, answered}, .failed = {this, [onComplete](std::int16_t) { onComplete(false); }}});
}

Record<TournamentDTO> PrivateTournamentsController::GetCachedTournamentData(std::int64_t tournamentId) const {
    const auto found = tournamentDataCache.find(tournamentId);
    // Null means not loaded yet or dropped since, for example by a lost connection; this never
    // sends a request.
    return found == tournamentDataCache.end() ? nullptr : found->second;
}

static const RedDotRule readyToStart(NotificationTypes::PrivateTournamentReadyToStart, [] {
    const auto& controller = PrivateTournamentsController::Instance();
    const auto own = controller.UserPrivateTournaments.GetMyOwnTournament();
    // Status, stages and the number of fighters are part of the summary, so the dot works without
    // loading the details. In a tournament for 8 it appears with the eighth fighter and goes once
    // recruitment is over.
    return own && own->Data().Status == TournamentState::Recruitment &&
           PrivateTournamentsController::IsTournamentFull(own->JoinedCount(), own->MaxFightersCount());
});

}
