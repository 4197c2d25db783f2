#pragma once

#include "client/fighters/FighterInfo.h"
#include "shared/rules/StatisticsValues.h"

namespace tolvex {

// What players read of a fighter, and what they may do with his points.
namespace FighterHelper {

// By the lines of the table of statistics; each has one.
std::map<std::uint8_t, StatisticsValues> GetStatistics(const FighterInfo& fighter);

// By the player's measures.
std::string GetHeightString(std::uint8_t centimetres);
std::string GetWeightString(float kilograms);
std::string WeightClassString(std::uint8_t weightClass); // empty for none
bool IsMale(std::uint8_t weightClass);

// In his gym or among his gladiators.
bool IsOfPlayer(std::int64_t fighterId);

// "120/310", or that there is no higher level.
std::string SkillpointsLabel(const FighterInfo& fighter);

// Points are handed out after the first lessons, and taken back only when none is left over.
bool IsAllowedToShowUnassignedSkillsButton(const FighterInfo& fighter);
bool IsAllowedToShowResetSkillpointsButton(const FighterInfo& fighter);
// Neither while he is busy with something that his skills decide.
bool IsAllowedToAssignOrResetSkillpoints(const FighterInfo& fighter);

// The name of a game plan, and which fights it is for.
std::string GetGameplanName(const std::string& tacticKey);
std::string GetGameplanContext(const std::string& tacticKey);

}

}
