#pragma once

#include "client/fighters/SkillData.h"

#include <map>

namespace tolvex {

// Skill points being assigned: the initial values, the player's changes, and the remaining points. Caps depend on the
// fighter's level; a skill can have its own lower cap.
class DistributionData {
public:
    DistributionData() = default;
    DistributionData(std::vector<SkillData> skills, std::int32_t pointsBudget, std::uint8_t fighterLevel);

    const std::vector<SkillData>& Skills() const { return skills; }
    std::int32_t Value(AllSkillsEnum skill) const;
    std::int32_t InitialValue(AllSkillsEnum skill) const;
    std::int32_t AvailableSkillPoints() const;
    std::uint8_t CurrentFighterLevel() const { return level; }

    // Gives at most the available points and what the skill's cap allows. Never goes below the initial value.
    void Give(AllSkillsEnum skill, std::int32_t points);
    bool CanGive(AllSkillsEnum skill) const { return RoomOf(skill) > 0 && AvailableSkillPoints() > 0; }
    bool CanTake(AllSkillsEnum skill) const { return Value(skill) > InitialValue(skill); }
    // Reverts all changes, then assigns all points at random.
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
