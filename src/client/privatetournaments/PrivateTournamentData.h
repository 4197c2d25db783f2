#pragma once

#include "base/core/DateTime.h"
#include "base/core/Event.h"
#include "base/core/OrderedMap.h"
#include "shared/messages/FighterRecords.h"
#include "shared/messages/PrivateTournaments.h"

#include <memory>
#include <span>

namespace tolvex {

// A tournament that a player has created. Lists contain only a summary; the rest is loaded when the tournament is
// opened.
class PrivateTournamentData {
public:
    explicit PrivateTournamentData(const PrivateTournamentDTO& record) : record(record), isFullyLoaded(true) {}
    explicit PrivateTournamentData(const PrivateTournamentListDTO& summary);

    void Update(const PrivateTournamentDTO& newer);

    const PrivateTournamentDTO& Data() const { return record; }
    bool IsFullyLoaded() const { return isFullyLoaded; }
    std::int64_t Id() const { return record.Id; }
    std::int64_t TournamentBracketsID() const { return record.TournamentId; }
    std::int32_t JoinedCount() const;
    std::int32_t MaxFightersCount() const;
    bool IsMyTournament() const;
    bool IsThisUserJoined(std::int64_t userId) const;
    bool IsMeJoined() const { return GetMyFighterID().has_value(); }
    bool HasBegun() const {
        return record.Status == TournamentState::Ongoing || record.Status == TournamentState::Finished;
    }
    std::optional<std::int64_t> GetMyFighterID() const;
    // The tournament is canceled at this time if it was not started.
    DateTime ExpirationDate() const;

    void AddFighter(const Record<FighterSimpleDTO>& fighter);
    void RemoveMyFighter();

private:
    PrivateTournamentDTO record;
    bool isFullyLoaded = false;
    std::int32_t joinedCount = 0; // from the list, like `myFighter`
    std::optional<std::int64_t> myFighter;
};

using PrivateTournamentPointer = std::shared_ptr<PrivateTournamentData>;

// The player's own tournaments, those with one of their fighters, and those with an invitation.
class UserPrivateTournaments {
public:
    Event<std::int64_t> OnPrivateTournamentsUpdated;

    // Expects a complete list: tournaments that it doesn't contain are removed.
    void UpdatePrivateTournaments(std::span<const Record<PrivateTournamentListDTO>> list);
    void UpdatePrivateTournament(const PrivateTournamentDTO& record);
    void AddPrivateTournament(const PrivateTournamentPointer& tournament);
    void RemovePrivateTournament(std::int64_t tournamentId);

    std::vector<PrivateTournamentPointer> GetAllTournaments() const;
    // The newest one. This and the functions below return null if there is none.
    PrivateTournamentPointer GetMyOwnTournament() const;
    PrivateTournamentPointer GetPrivateTournamentByID(std::int64_t id) const;
    PrivateTournamentPointer GetPrivateTournamentByTournamentBracketsID(std::int64_t tournamentBracketsID) const;

private:
    OrderedMap<std::int64_t, PrivateTournamentPointer> privateTournaments;
};

}
