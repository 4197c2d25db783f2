#pragma once

#include "client/link/Ask.h"
#include "client/privatetournaments/PrivateTournamentData.h"
#include "client/tournaments/TournamentBracketsCache.h"
#include "client/tournaments/TournamentMessages.h"

#include <map>
#include <set>

namespace tolvex {

// Tournaments created by players: requests and server messages. A tournament has its own id and the id of its brackets.
class PrivateTournamentsController : public Trackable {
public:
    static PrivateTournamentsController& Instance();
    PrivateTournamentsController();

    static constexpr std::int32_t PrivateTournamentNameMinLength = 4;
    static constexpr std::int32_t PrivateTournamentNameMaxLength = 30;
    // The available options, in the order of the tables.
    static std::vector<std::int32_t> LevelOptions();
    static std::vector<std::int32_t> LengthOptions(); // seconds between two stages
    static std::vector<std::int32_t> SizeOptions();
    static bool IsTournamentFull(std::int32_t joined, std::int32_t size) { return joined >= size; }
    static bool IsTournamentNearlyFull(std::int32_t joined, std::int32_t size); // enough fighters to start
    static std::string GetLocalizedWeightClass(std::uint8_t weightClass);       // 0 for any

    tolvex::UserPrivateTournaments UserPrivateTournaments;
    Event<std::int64_t> OnTournamentBracketUpdate;  // receives the id of the brackets
    Event<std::int64_t> OnTournamentUpdate;         // receives the id of the brackets
    Event<std::int64_t> OnPrivateTournamentDeleted; // receives the id of the tournament

    // Receives whether the request succeeded; the player has seen any error.
    using Done = Delegate<bool>;
    void GetPrivateTournaments(const Done& onComplete);
    // Receives null when loading failed.
    void GetPrivateTournament(std::int64_t id, const Delegate<const PrivateTournamentPointer&>& onComplete);
    void CreatePrivateTournament(CreatePrivateTournamentRequest wanted, const Done& onComplete);
    void StartPrivateTournament(const Done& onComplete);
    void JoinPrivateTournament(const PrivateTournamentPointer& tournament, std::int64_t fighterId,
                               const Done& onComplete);
    void LeavePrivateTournament(const PrivateTournamentPointer& tournament, const Done& onComplete);
    void DeletePrivateTournament(const Done& onComplete);
    // Errors are not shown to the player.
    void InviteToPrivateTournament(std::int64_t userId, const Delegate<>& invited, const FailCallback& failed);

    // These use the id of the brackets: all brackets, and their tournament record. Null when loading failed.
    void GetBrackets(std::int64_t tournamentId, const Delegate<const TournamentBracketsCache*>& callback);
    void GetTournamentData(std::int64_t tournamentId, const Done& onComplete);
    Record<TournamentDTO> GetCachedTournamentData(std::int64_t tournamentId) const;

    // For screens about a tournament that the player has left: the back button doesn't lead to them again.
    static void ReturnToOverview();
    // The same for a tournament that was deleted. Tells the player first.
    void LeaveDeletedTournament();

private:
    void FetchTournamentsIfUnlocked();
    void CatchUp(const std::vector<PrivateTournamentPointer>& known);
    void OnPrivateTournamentUpdated(const ParameterDictionary& parameters);
    void OnPrivateTournamentLeft(const ParameterDictionary& parameters);
    void ReadLetter(const ParameterDictionary& parameters);
    void FetchSoon(std::int64_t tournament);
    void FetchChanged();
    void OnTournamentDeleted(const ParameterDictionary& parameters);
    void Forget(const PrivateTournamentPointer& gone);
    void UpdateBracket(const PrivateTournamentBracketUpdateEvent& message);
    void UpdateTournament(const PrivateTournamentUpdateEvent& message);

    bool hasFetchedTournaments = false;
    std::set<std::int64_t> changedTournaments; // not loaded yet
    std::map<std::int64_t, TournamentBracketsCache> tournamentBracketsCache;
    std::map<std::int64_t, Record<TournamentDTO>> tournamentDataCache;
};

}
