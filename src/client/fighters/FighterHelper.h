#pragma once

#include "client/fighters/FighterInfo.h"
#include "shared/rules/StatisticsValues.h"

namespace tolvex {

// Texts about fighters, and what the player may do with their skill points.
namespace FighterHelper {

// By row ID of the statistics table. All rows are included.
std::map<std::uint8_t, StatisticsValues> GetStatistics(const FighterInfo& fighter);

// In the player's preferred units.
std::string GetHeightString(std::uint8_t centimetres);
std::string GetWeightString(float kilograms);
std::string WeightClassString(std::uint8_t weightClass); // empty for none
bool IsMale(std::uint8_t weightClass);

// True for fighters in the player's gym and for their gladiators.
bool IsOfPlayer(std::int64_t fighterId);

// "120/310", or a text for the highest level.
std::string SkillpointsLabel(const FighterInfo& fighter);

// Points can be assigned after the tutorial, and reset only if none is unassigned.
bool IsAllowedToShowUnassignedSkillsButton(const FighterInfo& fighter);
bool IsAllowedToShowResetSkillpointsButton(const FighterInfo& fighter);
// False while the fighter is in an activity that depends on their skills.
bool IsAllowedToAssignOrResetSkillpoints(const FighterInfo& fighter);
// The same for when the fighter's training has ended.
bool WillBeAllowedToAssignOrResetSkillpoints(const FighterInfo& fighter);
// True if the player should assign points before a fight. A fighter who must keep their skills fights without them, but
// can't join another tournament.
bool ShouldAssignSkillpoints(const FighterInfo& fighter);

// A game plan's name, and the fights that it is for.
std::string GetGameplanName(const std::string& tacticKey);
std::string GetGameplanContext(const std::string& tacticKey);

}

}
