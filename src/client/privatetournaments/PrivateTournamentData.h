#pragma once

#include "base/core/DateTime.h"
#include "base/core/Event.h"
#include "base/core/OrderedMap.h"
#include "shared/messages/FighterRecords.h"
#include "shared/messages/PrivateTournaments.h"

#include <memory>
#include <span>

namespace tolvex {

// A tournament that somebody has arranged. A list tells little of it; the rest comes when somebody looks.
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
    bool IsOnGoing() const { return record.Status == TournamentState::Ongoing; }
    std::optional<std::int64_t> GetMyFighterID() const;
    // When it is called off if nobody has started it.
    DateTime ExpirationDate() const;

    void AddFighter(const Record<FighterSimpleDTO>& fighter);
    void RemoveMyFighter();

private:
    PrivateTournamentDTO record;
    bool isFullyLoaded = false;
    std::int32_t joinedCount = 0; // as the list told it, and so is he
    std::optional<std::int64_t> myFighter;
};

using PrivateTournamentPointer = std::shared_ptr<PrivateTournamentData>;

// Those that the player knows: his own, those in which he fights, and those to which he is invited.
class UserPrivateTournaments {
public:
    Event<std::int64_t> OnPrivateTournamentsUpdated;

    // All that there are: what the list does not name is gone.
    void UpdatePrivateTournaments(std::span<const Record<PrivateTournamentListDTO>> list);
    void UpdatePrivateTournament(const PrivateTournamentDTO& record);
    void AddPrivateTournament(const PrivateTournamentPointer& tournament);
    void RemovePrivateTournament(std::int64_t tournamentId);

    std::vector<PrivateTournamentPointer> GetAllTournaments(bool includeMyOwnTournament) const;
    // The newest; null without one, as with those below.
    PrivateTournamentPointer GetMyOwnTournament() const;
    PrivateTournamentPointer GetPrivateTournamentByID(std::int64_t id) const;
    PrivateTournamentPointer GetPrivateTournamentByTournamentBracketsID(std::int64_t tournamentBracketsID) const;

private:
    OrderedMap<std::int64_t, PrivateTournamentPointer> privateTournaments;
};

}
