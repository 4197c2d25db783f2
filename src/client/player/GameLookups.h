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

HOOK(ManagerJourneyArena, quests, ArenaType()); // of the fight that the manager's story is at

// Small rules that several features ask for.
namespace Util {

bool IsQuickFight(FightCategory category);
// The loser of the last fight may ask for another. No score is no fight yet.
bool AllowRematch(const FightScoreDTO* score, FightCategory fightType, bool userIsRed);
ArenaType GetArenaBasedOnMode(FightCategory fightType);
// News that would give away how a fight ends wait until it is over.
bool FeedMessageAllowedDuringFight(EFeedEventType type);
// What each judge has given to red and to blue.
std::vector<std::pair<std::uint8_t, std::uint8_t>> GetJudgesScore(std::span<const FightRoundDTO> rounds);

// With the player's manager perks.
ItemIdCounts GetPrice(const TrainerGRSI& trainer);
ItemIdCounts GetGymPrice(const GymTypeGRSI& gym);
double GetTrainingTime(int skillpoints);

// In all weight classes. Nobody spends them.
std::int32_t AmountOfEarnedCampaignCoins();
bool IAPSAllowed();
// 0 for a skill that no equipment trains.
std::uint8_t GetShopCategoryForSkillID(AllSkillsEnum skill);

}

}
