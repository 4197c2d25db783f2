#pragma once

#include "base/core/Completion.h"
#include "base/core/Event.h"
#include "client/foundation/CountDownTimer.h"
#include "client/player/CurrencyData.h"
#include "client/player/DailyCount.h"
#include "client/social/challenge/TeamChallengeFighterData.h"
#include "shared/enums/GameEventType.h"

#include <map>
#include <optional>

namespace tolvex {

struct BossFightOffer {
    CurrencyData price;
    std::int32_t left = 0; // tries left today
    bool isOpen = false;
};

// The bosses that the player's team fights, and the player's remaining attempts. When a member fights, the boss loses
// health for the whole team.
class UserTeamChallengeData : public Trackable {
public:
    using Pointer = std::shared_ptr<const TeamChallengeFighterData>;

    static UserTeamChallengeData& Instance();
    UserTeamChallengeData();

    Event<const TeamChallengeFighterData&> OnChallengeFighterUpdated;
    Event<> OnChallengeUpdated; // everything has changed

    // False when the player has no team or the request fails.
    void GetTeamChallengeProgress(const Delegate<bool>& onComplete = {});
    bool IsDataFilled() const { return isDataFilled; }
    static bool IsOngoing();

    // Sorted by weight class, the lightest first.
    std::vector<Pointer> GetSortedTeamChallengeFightersData() const;
    Pointer GetTeamChallengeFighterData(std::uint8_t slot) const; // null when there is none
    Pointer FindBoss(std::int64_t fighterId) const;

    std::int32_t AttemptsAvailableToday() const;
    bool HasFreeAttemptLeftToday() const { return attemptsMadeToday == 0; }
    CurrencyData GetFightCost() const; // of the next attempt
    bool IsFightingAllowed() const { return isFightingAllowed; }
    // A boss only fights fighters of its weight class.
    static bool HasFighterFor(const TeamChallengeFighterData& boss);
    // Whether the player can fight this boss now; if not, shows the reason.
    bool CheckFightPossibility(std::uint8_t slot) const;
    // The steps to a fight: boss introduction, choice of a fighter and game plan, fight.
    void IntroduceBoss(std::uint8_t slot);
    void ChooseFighter(std::uint8_t slot);
    void StartFight(const FighterPointer& fighter);
    std::optional<BossFightOffer> NextTryAgainst(std::int64_t bossId) const; // empty if the boss is beaten

    bool HasAnyRewardToClaim() const;
    bool HasAnyFreeFightAttempts() const;
    static bool HasRewardToClaim(const TeamChallengeFighterData& boss);
    // Calls back with the claimed reward.
    void ClaimTeamChallengeReward(std::uint8_t slot, const Delegate<const ItemIdCounts&>& onClaimed);

private:
    void UpdateTeamChallengeFighter(const Record<TeamChallengeFighterDTO>& record);
    void HandleTurn(GameEventType type);
    void AwaitNewDay();

    std::map<std::uint8_t, Pointer> teamChallengeFightersData;
    DailyCount attemptsMadeToday;
    CountDownTimer newDay;
    bool isFightingAllowed = false;
    bool isDataFilled = false;
};

}
