#pragma once

#include "client/fighters/SkillData.h"

namespace tolvex {

class FighterInfo;

// One of a fighter's skills, and the cost of training it at the current points.
class TrainingSkill {
public:
    TrainingSkill(SkillData skill, std::uint8_t fighterLevel, bool isRecommended);

    // The skills that can be trained, from the fighter's best to the unfamiliar ones.
    static std::vector<TrainingSkill> Of(const FighterInfo& fighter);

    std::uint8_t SkillID() const { return static_cast<std::uint8_t>(skillData.Skill); }
    std::int32_t CurrentSkillPoints() const { return skillData.Value; }
    std::string Name() const { return skillData.GetName(); }
    std::string Description() const { return skillData.GetDescription(); }
    bool IsBaseStat() const { return skillData.IsBaseStat(); }
    std::int32_t MaxCap() const { return maxCap; } // at the fighter's level
    bool HasReachedMaxCap() const { return CurrentSkillPoints() >= maxCap; }
    bool IsRecommendedSkill() const { return isRecommendedSkill; } // for the fighter's origin
    // Never trained and not recommended.
    bool IsUnfamiliar() const { return CurrentSkillPoints() == 0 && !isRecommendedSkill && !IsBaseStat(); }

    std::int32_t StaminaCost() const { return staminaCost; }
    // On a machine without a time reduction.
    double GetAmountOfMinutesToTrainAtThisLevel() const { return minutes; }
    // The player can't buy any equipment for it yet.
    bool IsSkillRequiresHigherGymTierToUnlock() const;
    // No equipment that the player's gyms allow can train it further, even after upgrades.
    bool IsSkillMaxedForCurrentGymTier() const;

private:
    SkillData skillData;
    std::int32_t maxCap;
    bool isRecommendedSkill;
    std::int32_t staminaCost;
    double minutes;
};

}
