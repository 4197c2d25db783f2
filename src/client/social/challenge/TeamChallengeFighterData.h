#pragma once

#include "client/fighters/FighterInfo.h"
#include "shared/messages/TeamChallenge.h"
#include "shared/tables/TeamChallengeFightersGSI.h"

#include <memory>
#include <vector>

namespace tolvex {

// A player who has damaged a boss, and their reward so far.
struct TeamChallengeRewardMemberData {
    std::int64_t MemberID = 0; // -1 for a player who has left the team
    std::string MemberName;
    std::string MemberGymName;
    double DamageByMember = 0;
    std::int32_t Rank = 0;
    ItemIdCounts Reward;
};

// The boss of a weight class, with the damage done by the player's team.
class TeamChallengeFighterData {
public:
    explicit TeamChallengeFighterData(Record<TeamChallengeFighterDTO> record);

    std::uint8_t Slot() const { return record->Slot; } // the boss's weight class
    std::int32_t Stage() const { return row->Stage; }
    std::string DisciplineName() const;
    std::string ArchetypeDescription() const; // includes the boss's name
    const FighterPointer& FighterInfo() const { return fighter; }
    AppearanceData GetBotAppearance() const;

    std::int32_t BossMaxHealth() const { return record->MaxHealth; }
    double BossRemainingHealth() const; // never below 0
    double HealthShare() const;         // from 0 to 1
    bool IsDefeated() const { return BossRemainingHealth() <= 0; }
    bool RewardAvailable() const { return record->RewardAvailable; }
    bool IsForOthers() const { return record->IsForOthers; } // beaten before the player joined the team

    double OwnDamage() const; // done by the player
    // Sorted by damage, the highest first.
    std::vector<TeamChallengeRewardMemberData> OrderedMembers() const;
    // The reward for every team member when the boss is beaten.
    ItemIdCounts GetBasicReward() const;
    // The player's whole reward for this boss at its current health.
    ItemIdCounts GetReward() const;

private:
    Record<TeamChallengeFighterDTO> record;
    RowPointer<TeamChallengeFightersGRSI> row;
    FighterPointer fighter;
};

}
