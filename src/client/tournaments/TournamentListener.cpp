/*
 * Turns server events into changes and messages for the rest of the client. The constructor ties
 * event codes to handlers; most handlers decode the parameters into a record and publish a message
 * chosen by its fight category, and a category without a branch is not forwarded. Fighter updates
 * change the gym directly, and team status updates do both, the gym first. Feed events have their
 * own path through RegisterFeedEvents, which the batch received at login shares.
 */
#include "client/tournaments/TournamentListener.h"

#include "base/core/Log.h"
#include "base/core/Process.h"
#include "client/foundation/Constant.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/gym/Gym.h"
#include "client/link/CustomNetwork.h"
#include "client/player/GameMoments.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/tournaments/TournamentMessages.h"
#include "client/training/RestingHelper.h"
#include "shared/messages/Login.h"
#include "shared/protocol/ServerOperationMapper.h"
#include "shared/rules/FighterActivityHelper.h"
#include "texts/Tournaments.h"

#include <array>

namespace tolvex {

namespace {

template<class T>
Record<T> Read(const ParameterDictionary& parameters) {
    // The record is shared, so a published message can keep it after the handler has returned.
    return std::make_shared<T>(ServerOperationMapper::Get<T>(parameters));
}

void Publish(const HubMessage& message) {
    MessageHub::Instance().Publish(message);
}

void UpdateActivity(const FighterStatusUpdatesDTO& update) {
    const FighterPointer fighter = Gym::Current()->GetFighter(update.FighterId);
    if (!fighter) return;
    const bool isPreparing = FighterActivityHelper::IsInFightClubPreparation(update.FighterActivity);
    // During fight club preparation the resting record is applied only if the activity itself
    // counts as resting; otherwise it is applied whenever there is one. The activity state is set
    // in both cases.
    if (update.FighterResting && (!isPreparing || FighterActivityHelper::IsResting(update.FighterActivity)))
        RestingHelper::Get().SetNewFighterDTO(std::array{update.FighterResting});
    fighter->SetCurrentActivityState(update.FighterActivity);
}

void UpdateStatistics(const FighterStatusUpdatesDTO& update) {
    for (const auto& statistic : update.FighterResultStatistics) {
        // Statistics name their own fighter, who need not be the one of the update. An unknown
        // fighter is logged and the rest are still handled.
        if (const FighterPointer fighter = Gym::Current()->GetFighter(statistic->FighterId))
            fighter->fighterSimpleDTO()->UpdateResultStatistics(statistic);
        else
            Log::e("Can't update statistics. Fighter with id " + std::to_string(statistic->FighterId) + " not found");
    }
}

}

// The result is ignored: the call matters because the session then holds a listener, whose
// constructor subscribes to the server's events.
void TournamentListener::Init() {
    Session::Get<TournamentListener>();
}

TournamentListener::TournamentListener() {
    using Listener = TournamentListener;
    // A round may begin or end while the game still loads the fighters.
    const auto subscribe = [this](CustomEventCode code, void (Listener::*handler)(const ParameterDictionary&)) {
        // The gym is checked when an event arrives, not when subscribing, because handlers use the
        // current gym without a check of their own. An event that comes too early is dropped, not
        // kept for later.
        CustomNetwork::SubscribeEvent(code, {this, [this, handler](const ParameterDictionary& parameters) {
                                                 if (Gym::Current()) (this->*handler)(parameters);
                                             }});
    };
    subscribe(CustomEventCode::TournamentEvent, &Listener::TournamentBracketUpdated);
    subscribe(CustomEventCode::TeamStatusUpdateEvent, &Listener::TeamStatusUpdated);
    subscribe(CustomEventCode::TournamentDisbandment, &Listener::TournamentDisbandmented);
    subscribe(CustomEventCode::TournamentLeft, &Listener::TournamentLeft);
    subscribe(CustomEventCode::TournamentTeamUpdateEvent, &Listener::TournamentTeamUpdated);
    subscribe(CustomEventCode::FighterStatusUpdateEvent, &Listener::TournamentFighterUpdated);
    subscribe(CustomEventCode::TournamentUpdated, &Listener::TournamentUpdated);
    // Feed events need no gym, so they are subscribed without that check. An event that can't be
    // read gives null and is skipped.
    CustomNetwork::SubscribeEvent(CustomEventCode::FeedEvent,
                                  {this, [](const ParameterDictionary& parameters) {
                                       if (const auto event = FeedEventDTO::Read(parameters))
                                           RegisterFeedEvents(std::array{event});
                                   }});
}

void TournamentListener::RegisterFeedEvents(std::span<const std::shared_ptr<FeedEventDTO>> events) {
    std::int32_t unseen = 0;
    for (const auto& event : events) {
        // Entries may be null when they come from the login batch, which doesn't filter them. A
        // dynamic_cast of null gives null, so such an entry matches neither type.
        const auto* fight = dynamic_cast<const StartFightFeedEventDTO*>(event.get());
        if (fight && fight->MatchType == FightCategory::QuickFightRanked) ++unseen;
        const auto* result = dynamic_cast<const TournamentResultFeedEventDTO*>(event.get());
        if (result && result->FightCategory == FightCategory::FightClub) Publish(FightClubResultEvent(nullptr));
    }
    constexpr auto key = Constant::PlayerPref::PlayerPrefsUnseenHistoryEventsString;
    // Adds this batch's ranked quick fights to the stored number: 3 stored and 2 new give 5. The
    // refresh is requested afterwards, so that it can find the new number.
    UserPlayerPrefs::SetInt(key, UserPlayerPrefs::GetInt(key, 0) + unseen);
    NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::History);
}

// Handles events from while the player was offline.
TAKE_PART(LoginBatchReceived, FeatureStage::Social, [](const LoginBatchResponse& response) {
    std::vector<std::shared_ptr<FeedEventDTO>> events;
    for (const ParameterDictionary& event : response.FeedEvents)
        events.push_back(FeedEventDTO::Read(event));
    TournamentListener::RegisterFeedEvents(events);
});

void TournamentListener::TournamentBracketUpdated(const ParameterDictionary& parameters) {
    const auto bracket = Read<TournamentBracketDTO>(parameters);
    if (bracket->FightCategory == FightCategory::FightClub)
        Publish(FightClubBracketUpdateEvent(this, bracket));
    else if (bracket->FightCategory == FightCategory::PrivateTournament)
        Publish(PrivateTournamentBracketUpdateEvent(this, bracket));
    else if (bracket->FightCategory == FightCategory::OfficialTournament)
        Publish(TournamentBracketUpdateEvent(this, bracket));
}

void TournamentListener::TeamStatusUpdated(const ParameterDictionary& parameters) {
    auto updates = ServerOperationMapper::Get<TeamStatusUpdatesDTO>(parameters);
    // The gym's fighters are updated before the message goes out, so a subscriber who reads them
    // sees the new activity and statistics. The updates are moved into the message only after the
    // loop has used them.
    for (const auto& update : updates.FighterStatusUpdates) {
        UpdateActivity(*update);
        UpdateStatistics(*update);
    }
    Publish(TournamentTeamStatusUpdatedEvent(this, std::move(updates)));
}

// The parameters are not read, so the text is the same for every disbanded tournament.
void TournamentListener::TournamentDisbandmented(const ParameterDictionary&) {
    PopupSystem::Instance().ShowMessagePopup(ScriptLocalization::Screens_Tournament::TournamentDeleted,
                                             {this, [] { ScreensManager::Instance().OpenMainScreen(); }});
}

void TournamentListener::TournamentLeft(const ParameterDictionary& parameters) {
    const auto tournament = Read<TournamentDTO>(parameters);
    Log::i("Tournament Left with ID: " + std::to_string(tournament->Id));
    // Leaving a private tournament is logged but sends no message.
    if (tournament->FightCategory == FightCategory::FightClub)
        Publish(FightClubLeftEvent(this, tournament));
    else if (tournament->FightCategory == FightCategory::OfficialTournament)
        Publish(TournamentLeftEvent(this, tournament));
}

void TournamentListener::TournamentTeamUpdated(const ParameterDictionary& parameters) {
    const auto team = Read<TournamentTeamDTO>(parameters);
    // Team updates of private tournaments are not forwarded either.
    if (team->FightCategory == FightCategory::FightClub)
        Publish(FightClubTeamUpdatedEvent(this, team));
    else if (team->FightCategory == FightCategory::OfficialTournament)
        Publish(TournamentTeamUpdatedEvent(this, team));
}

void TournamentListener::TournamentFighterUpdated(const ParameterDictionary& parameters) {
    const auto fighter = Read<FighterSimpleDTO>(parameters);
    // An update about another player's fighter is ignored, since the gym holds only the player's
    // own.
    if (Gym::Current()->IsFighterOwned(fighter->Id)) Gym::Current()->UpdateGymFighters(std::array{fighter});
}

void TournamentListener::TournamentUpdated(const ParameterDictionary& parameters) {
    const auto tournament = Read<TournamentDTO>(parameters);
    // The other categories have no message for a changed tournament.
    if (tournament->FightCategory == FightCategory::PrivateTournament)
        Publish(PrivateTournamentUpdateEvent(this, tournament));
}

}
