#pragma once

#include "client/fighters/SkillData.h"
#include "client/recruiting/RecruitableFighter.h"

#include <span>

namespace tolvex {

// Points that are being handed out. The skills stand in the order in which players read them.
class DistributionData {
public:
    // What the player's equipment allows caps each skill of a fighter whom he has.
    DistributionData(const FighterInfo& fighter, const std::vector<std::int16_t>& ownedEquipment);
    explicit DistributionData(const RecruitableFighter& recruit);

    std::vector<SkillData> Skills;
    std::vector<SkillData> InitialSkills; // none goes below these
    std::int32_t PointsBudget = 0;
    std::uint8_t CurrentFighterLevel = 1;

    std::int32_t GetTotalSkillPoints(bool includeBaseStats) const;
    std::int32_t AvailableSkillPoints() const;
    bool IsChanged() const;
    const SkillData& InitialOf(AllSkillsEnum skill) const;
    SkillData& Find(AllSkillsEnum skill);
    // A step that is too large goes as far as points and start value allow. False when nothing is possible.
    bool Modify(AllSkillsEnum skill, std::int32_t step);
    // Back to the last start.
    void Reset() { Skills = InitialSkills; }
    // What he has now is his, and the next level's caps count.
    void LevelUp();
    // As many as have room, at random.
    void Autofill(std::span<const AllSkillsEnum> among);

private:
    void SetUp();

    std::int32_t originalSkillPointSum = 0;
};

}
