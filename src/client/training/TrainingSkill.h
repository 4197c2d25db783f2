#pragma once

#include "client/fighters/SkillData.h"

namespace tolvex {

class FighterInfo;

// One of a fighter's skills, and what a training of it takes at the points that he has now.
class TrainingSkill {
public:
    TrainingSkill(SkillData skill, std::uint8_t fighterLevel, bool isRecommended);

    // Those that can be trained: first the ones that he is best at, last those that are far from him.
    static std::vector<TrainingSkill> Of(const FighterInfo& fighter);

    std::uint8_t SkillID() const { return static_cast<std::uint8_t>(skillData.Skill); }
    std::int32_t CurrentSkillPoints() const { return skillData.Value; }
    std::string Name() const { return skillData.GetName(); }
    std::string Description() const { return skillData.GetDescription(); }
    bool IsBaseStat() const { return skillData.IsBaseStat(); }
    std::int32_t MaxCap() const { return maxCap; } // at his level
    bool HasReachedMaxCap() const { return CurrentSkillPoints() >= maxCap; }
    bool IsRecommendedSkill() const { return isRecommendedSkill; } // for where he comes from
    // He has never trained it, and nothing speaks for it.
    bool IsFarFromHim() const { return CurrentSkillPoints() == 0 && !isRecommendedSkill && !IsBaseStat(); }

    std::int32_t StaminaCost() const { return staminaCost; }
    // On a machine that does not shorten it.
    double GetAmountOfMinutesToTrainAtThisLevel() const { return minutes; }
    // Nothing that trains it is sold to the player yet.
    bool IsSkillRequiresHigherGymTierToUnlock() const;

private:
    SkillData skillData;
    std::int32_t maxCap;
    bool isRecommendedSkill;
    std::int32_t staminaCost;
    double minutes;
};

}
