#pragma once

#include "base/core/Completion.h"
#include "base/core/Event.h"
#include "client/player/CurrencyData.h"
#include "client/social/challenge/TeamChallengeFighterData.h"
#include "shared/enums/GameEventType.h"

#include <map>

namespace tolvex {

// The bosses whom the player's team fights, and what he may still do against them. While a member fights, their health falls
// for all.
class UserTeamChallengeData : public Trackable {
public:
    using Pointer = std::shared_ptr<const TeamChallengeFighterData>;

    static UserTeamChallengeData& Instance();
    UserTeamChallengeData();

    Event<const TeamChallengeFighterData&> OnChallengeFighterUpdated;
    Event<> OnChallengeUpdated; // all of it

    // False when he has no team or the server does not tell.
    void GetTeamChallengeProgress(const Delegate<bool>& onComplete = {});
    bool IsDataFilled() const { return isDataFilled; }
    static bool IsOngoing();

    // From the lightest to the heaviest.
    std::vector<Pointer> GetSortedTeamChallengeFightersData() const;
    Pointer GetTeamChallengeFighterData(std::uint8_t slot) const; // null when there is none
    Pointer FindBoss(std::int64_t fighterId) const;

    std::int32_t AttemptsAvailableToday() const;
    bool HasFreeAttemptLeftToday() const { return attemptsMadeToday == 0; }
    CurrencyData GetFightCost() const; // of the next attempt
    bool IsFightingAllowed() const { return isFightingAllowed; }
    // Whether the player may fight him now; else he is told why not.
    bool CheckFightPossibility(std::uint8_t slot) const;
    // He reads about the boss, chooses a fighter and his plan, and fights.
    void IntroduceBoss(std::uint8_t slot);
    void ChooseFighter(std::uint8_t slot);
    void StartFight(const FighterPointer& fighter);

    bool HasAnyRewardToClaim() const;
    bool HasAnyFreeFightAttempts() const;
    static bool HasRewardToClaim(const TeamChallengeFighterData& boss);
    // Answers with what it was.
    void ClaimTeamChallengeReward(std::uint8_t slot, const Delegate<const ItemIdCounts&>& onClaimed);

private:
    void UpdateTeamChallengeFighter(const Record<TeamChallengeFighterDTO>& record);
    void HandleTurn(GameEventType type);

    std::map<std::uint8_t, Pointer> teamChallengeFightersData;
    std::int32_t attemptsMadeToday = 0;
    bool isFightingAllowed = false;
    bool isDataFilled = false;
};

}
