#pragma once

#include "client/fighters/SkillData.h"

#include <map>

namespace tolvex {

// Points that are being handed out: what a fighter had, what the player has given him since, and what is left. The caps
// are those of his level; a skill may have a lower one of its own.
class DistributionData {
public:
    DistributionData() = default;
    DistributionData(std::vector<SkillData> skills, std::int32_t pointsBudget, std::uint8_t fighterLevel);

    const std::vector<SkillData>& Skills() const { return skills; }
    std::int32_t Value(AllSkillsEnum skill) const;
    std::int32_t InitialValue(AllSkillsEnum skill) const;
    std::int32_t AvailableSkillPoints() const;
    std::uint8_t CurrentFighterLevel() const { return level; }

    // As many of them as there are and as the skill holds. What it had before stays.
    void Give(AllSkillsEnum skill, std::int32_t points);
    bool CanGive(AllSkillsEnum skill) const { return RoomOf(skill) > 0 && AvailableSkillPoints() > 0; }
    bool CanTake(AllSkillsEnum skill) const { return Value(skill) > InitialValue(skill); }
    // All that is left at random, after what was given has been taken back.
    void Autofill();
    void Reset() { skills = initialSkills; }

    bool IsChanged() const { return !Added().empty(); }
    std::map<std::uint8_t, std::int32_t> Added() const; // by skill

private:
    std::int32_t RoomOf(AllSkillsEnum skill) const;

    std::vector<SkillData> skills;
    std::vector<SkillData> initialSkills;
    std::int32_t pointsBudget = 0;
    std::uint8_t level = 1;
};

}
