#pragma once

#include "base/core/Hooks.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/AllSkillsEnum.h"
#include "shared/enums/ArenaType.h"
#include "shared/enums/EFeedEventType.h"
#include "shared/enums/FightCategory.h"

#include <span>
#include <utility>
#include <vector>

namespace tolvex {

struct FightRoundDTO;
struct FightScoreDTO;
struct GymTypeGRSI;
struct TrainerGRSI;

HOOK(ManagerJourneyArena, quests, ArenaType()); // of the current fight in the manager's story

// Small rules that several features use.
namespace Util {

bool IsQuickFight(FightCategory category);
// The loser of the last fight may request another one. Null means that there was no fight yet.
bool AllowRematch(const FightScoreDTO* score, FightCategory fightType, bool userIsRed);
ArenaType GetArenaBasedOnMode(FightCategory fightType);
// News that would reveal a fight's result wait until it is over.
bool FeedMessageAllowedDuringFight(EFeedEventType type);
// Each judge's points for red and for blue.
std::vector<std::pair<std::uint8_t, std::uint8_t>> GetJudgesScore(std::span<const FightRoundDTO> rounds);

// Includes the player's manager perks.
ItemIdCounts GetPrice(const TrainerGRSI& trainer);
ItemIdCounts GetGymPrice(const GymTypeGRSI& gym);
double GetTrainingTime(int skillpoints);

// In all weight classes. These coins can't be spent.
std::int32_t AmountOfEarnedCampaignCoins();
bool IAPSAllowed();
// 0 for a skill without training equipment.
std::uint8_t GetShopCategoryForSkillID(AllSkillsEnum skill);

}

}
