/*
 * Defines skills with three independent flags, from which the tests for fight and basic skills are
 * derived; the queries below build on those tests.
 */
#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

struct SkillGRSI : GridRowStorageItem {
    DESCRIBED(SkillGRSI)

    std::string LocKey;
    bool AttackType = false;
    bool DefenseType = false;
    bool CoreStatType = false;

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string ShortName() const { return Localise(LocKey, "ShortName"); }
    std::string Description() const { return Localise(LocKey, "Description"); }

    // Either flag is enough, and a skill may have both.
    bool IsFightSkill() const { return AttackType || DefenseType; }
    // Independent of the fight flags, so a basic skill can be a fight skill too.
    bool IsBasicSkill() const { return CoreStatType; }
};

class SkillGSI : public ByteStaticGSI<StorageKeyType::Skills, SkillGRSI> {};

// The ids of all skills of a kind.
namespace SkillGSIExt {

std::vector<std::uint8_t> FightSkills(const SkillGSI& skills);
std::vector<std::uint8_t> BaseSkills(const SkillGSI& skills);
// The complement of FightSkills: every skill is in exactly one of the two lists.
std::vector<std::uint8_t> NonFightSkills(const SkillGSI& skills);
// Fight skills except the core ones.
std::vector<std::uint8_t> ResettableSkills(const SkillGSI& skills);

}

}
