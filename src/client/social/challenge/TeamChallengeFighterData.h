#pragma once

#include "client/fighters/FighterInfo.h"
#include "shared/messages/TeamChallenge.h"
#include "shared/tables/TeamChallengeFightersGSI.h"

#include <memory>
#include <vector>

namespace tolvex {

// Whoever has taken something from a boss, and what it brings him so far.
struct TeamChallengeRewardMemberData {
    std::int64_t MemberID = 0; // -1 for somebody who has left the team
    std::string MemberName;
    std::string MemberGymName;
    double DamageByMember = 0;
    std::int32_t Rank = 0;
    ItemIdCounts Reward;
};

// The boss of a weight class, as the player's team has left him.
class TeamChallengeFighterData {
public:
    explicit TeamChallengeFighterData(Record<TeamChallengeFighterDTO> record);

    std::uint8_t Slot() const { return record->Slot; } // his weight class
    std::int32_t Stage() const { return row->Stage; }
    std::string DisciplineName() const;
    std::string ArchetypeDescription() const; // with his name
    const FighterPointer& FighterInfo() const { return fighter; }
    AppearanceData GetBotAppearance() const;

    std::int32_t BossMaxHealth() const { return record->MaxHealth; }
    double BossRemainingHealth() const; // never less than nothing
    double HealthShare() const;         // from 0 to 1
    bool IsDefeated() const { return BossRemainingHealth() <= 0; }
    bool RewardAvailable() const { return record->RewardAvailable; }

    // The most dangerous one comes first.
    std::vector<TeamChallengeRewardMemberData> OrderedMembers() const;
    // For everybody on the team, once he is beaten.
    ItemIdCounts GetBasicReward() const;
    // All that the player gets from him as he stands now.
    ItemIdCounts GetReward() const;

private:
    Record<TeamChallengeFighterDTO> record;
    RowPointer<TeamChallengeFightersGRSI> row;
    FighterPointer fighter;
};

}
