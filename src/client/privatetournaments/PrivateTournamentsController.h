#pragma once

#include "client/link/Ask.h"
#include "client/privatetournaments/PrivateTournamentData.h"
#include "client/tournaments/TournamentBracketsCache.h"
#include "client/tournaments/TournamentMessages.h"

#include <map>
#include <set>

namespace tolvex {

// Tournaments that players arrange: what the server is asked, and what it tells. A tournament has an id of its own and one
// of its brackets.
class PrivateTournamentsController : public Trackable {
public:
    static PrivateTournamentsController& Instance();
    PrivateTournamentsController();

    static constexpr std::int32_t PrivateTournamentNameMinLength = 4;
    static constexpr std::int32_t PrivateTournamentNameMaxLength = 30;
    // What can be chosen, in the order of the tables.
    static std::vector<std::int32_t> LevelOptions();
    static std::vector<std::int32_t> LengthOptions(); // seconds from one stage to the next
    static std::vector<std::int32_t> SizeOptions();
    static bool IsTournamentFull(std::int32_t joined, std::int32_t size) { return joined >= size; }
    static bool IsTournamentNearlyFull(std::int32_t joined, std::int32_t size); // enough to start
    static std::string GetLocalizedWeightClass(std::uint8_t weightClass);       // 0 for any

    tolvex::UserPrivateTournaments UserPrivateTournaments;
    Event<std::int64_t> OnTournamentBracketUpdate;  // the id of the brackets
    Event<std::int64_t> OnTournamentUpdate;         // the same
    Event<std::int64_t> OnPrivateTournamentDeleted; // that of the tournament

    // Each hears whether it went well; the player has been told when it did not.
    using Done = Delegate<bool>;
    void GetPrivateTournaments(const Done& onComplete);
    // Null when there is none any more.
    void GetPrivateTournament(std::int64_t id, const Delegate<const PrivateTournamentPointer&>& onComplete);
    void CreatePrivateTournament(CreatePrivateTournamentRequest wanted, const Done& onComplete);
    void StartPrivateTournament(const Done& onComplete);
    void JoinPrivateTournament(const PrivateTournamentPointer& tournament, std::int64_t fighterId,
                               const Done& onComplete);
    void LeavePrivateTournament(const PrivateTournamentPointer& tournament, const Done& onComplete);
    void DeletePrivateTournament(const Done& onComplete);
    // The player is not told when somebody cannot be invited.
    void InviteToPrivateTournament(std::int64_t userId, const Done& onComplete);

    // By the id of the brackets: all of them, and the tree that they belong to. Null when they could not be had.
    void GetBrackets(std::int64_t tournamentId, const Delegate<const TournamentBracketsCache*>& callback);
    void GetTournamentData(std::int64_t tournamentId, const Done& onComplete);
    Record<TournamentDTO> GetCachedTournamentData(std::int64_t tournamentId) const;

    // For screens about one that there is no more: the player is told, and sees those that are left.
    void LeaveDeletedTournament();

private:
    void FetchTournamentsIfUnlocked();
    void CatchUp(const std::vector<PrivateTournamentPointer>& known);
    void OnPrivateTournamentUpdated(const ParameterDictionary& parameters);
    void FetchChanged();
    void OnTournamentDeleted(const ParameterDictionary& parameters);
    void Forget(const PrivateTournamentPointer& gone);
    void UpdateBracket(const PrivateTournamentBracketUpdateEvent& message);
    void UpdateTournament(const PrivateTournamentUpdateEvent& message);

    bool hasFetchedTournaments = false;
    std::set<std::int64_t> changedTournaments; // by others, and not fetched yet
    std::map<std::int64_t, TournamentBracketsCache> tournamentBracketsCache;
    std::map<std::int64_t, Record<TournamentDTO>> tournamentDataCache;
};

}
