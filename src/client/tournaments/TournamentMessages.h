/*
 * Gives the server's events a message type per tournament type, so a subscriber chooses by type
 * instead of testing the fight category. Most messages carry a shared record, so their subscribers
 * see the same object. FightClubResultEvent has no data, and it is published from a static method
 * with a null sender.
 */
#pragma once

#include "client/foundation/MessageHub.h"
#include "shared/messages/FeedEvents.h"
#include "shared/messages/FighterRecords.h"
#include "shared/messages/Tournaments.h"

namespace tolvex {

// The server's tournament messages, separated by tournament type. The sender is the listener.

struct FightClubBracketUpdateEvent : HubMessage {
    FightClubBracketUpdateEvent(Trackable* sender, Record<TournamentBracketDTO> bracket)
        : HubMessage(sender), bracketUpdate(std::move(bracket)) {}
    Record<TournamentBracketDTO> bracketUpdate;
};

struct FightClubLeftEvent : HubMessage {
    // In the initializer the inner name is the parameter, which hides the field of the same name.
    // The same holds for the other constructors here that repeat a field's name.
    FightClubLeftEvent(Trackable* sender, Record<TournamentDTO> tournament)
        : HubMessage(sender), tournament(std::move(tournament)) {}
    Record<TournamentDTO> tournament;
};

struct FightClubTeamUpdatedEvent : HubMessage {
    FightClubTeamUpdatedEvent(Trackable* sender, Record<TournamentTeamDTO> team)
        : HubMessage(sender), updateData(std::move(team)) {}
    Record<TournamentTeamDTO> updateData;
};

// A fighter's run in a club has ended; a reward may be available.
struct FightClubResultEvent : HubMessage {
    using HubMessage::HubMessage;
};

struct TournamentBracketUpdateEvent : HubMessage {
    TournamentBracketUpdateEvent(Trackable* sender, Record<TournamentBracketDTO> bracket)
        : HubMessage(sender), bracket(std::move(bracket)) {}
    Record<TournamentBracketDTO> bracket;
};

// Sent for official tournaments only; a club has its own message.
struct TournamentLeftEvent : HubMessage {
    TournamentLeftEvent(Trackable* sender, Record<TournamentDTO> tournament)
        : HubMessage(sender), tournament(std::move(tournament)) {}
    Record<TournamentDTO> tournament;
};

struct TournamentTeamUpdatedEvent : HubMessage {
    TournamentTeamUpdatedEvent(Trackable* sender, Record<TournamentTeamDTO> team)
        : HubMessage(sender), updateData(std::move(team)) {}
    Record<TournamentTeamDTO> updateData;
};

// Not separated by tournament type: one message holds the updates of several fighters. They are
// carried by value, moved in from the listener.
struct TournamentTeamStatusUpdatedEvent : HubMessage {
    TournamentTeamStatusUpdatedEvent(Trackable* sender, TeamStatusUpdatesDTO updates)
        : HubMessage(sender), updateData(std::move(updates)) {}
    TeamStatusUpdatesDTO updateData;
};

// The field is called bracket here and in the official message, but bracketUpdate in the club's,
// which matters to code written for all three.
struct PrivateTournamentBracketUpdateEvent : HubMessage {
    PrivateTournamentBracketUpdateEvent(Trackable* sender, Record<TournamentBracketDTO> bracket)
        : HubMessage(sender), bracket(std::move(bracket)) {}
    Record<TournamentBracketDTO> bracket;
};

struct PrivateTournamentUpdateEvent : HubMessage {
    PrivateTournamentUpdateEvent(Trackable* sender, Record<TournamentDTO> tournament)
        : HubMessage(sender), UpdateData(std::move(tournament)) {}
    Record<TournamentDTO> UpdateData;
};

}
