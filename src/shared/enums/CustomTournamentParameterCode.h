/*
 * Numbers the parameters that describe a tournament: its state and type, its brackets with both
 * fighters, entry requirements, fees, placements and rewards. The values run from 0 to 65 without
 * gaps or repeats. The numbering is separate from CustomParameterCode, even where names match:
 * ClientTime is 10 here and 197 there.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

/* Members for the first and second fighter of a bracket come in pairs, the first odd and the
   second one higher, such as 15 and 16 for the ids. TournamentId is 0, so zero is a valid code and
   can't stand for no parameter. */
ENUMERATION(CustomTournamentParameterCode, std::int32_t, TournamentId = 0, FighterIds = 1, TournamentTeams = 2,
            TournamentState = 3, TournamentType = 4, TournamentTier = 5, Winner = 6, TournamentPreset = 7,
            TournamentTierWins = 8, TournamentTierLosses = 9, ClientTime = 10, TournamentBracketList = 11,
            TournamentCurrentStage = 12, TournamentNextStagePeriod = 13, TournamentTotalStages = 14,
            BracketFirstFighterId = 15, BracketSecondFighterId = 16, BracketFirstFighterName = 17,
            BracketSecondFighterName = 18, BracketFirstFighterInfo = 19, BracketSecondFighterInfo = 20,
            BracketFirstFighterUserId = 21, BracketSecondFighterUserId = 22, BracketFirstFighterGymName = 23,
            BracketSecondFighterGymName = 24, BracketWinnerFighterId = 25, BracketWinnerUserId = 26,
            BracketTournamentStage = 27, BracketRounds = 28, BracketTotalRounds = 29, BracketNextRound = 30,
            BracketSeed = 31, BracketType = 32, BracketFinished = 33, RequiredParticipants = 34,
            RequiredWeightClass = 35, RequiredSkillLevel = 36, RequiredPrestige = 37, RequiredCash = 38,
            RequiredCredits = 39, RequiredRating = 40, PrestigeFee = 41, CashFee = 42, CreditsFee = 43, Tournament = 44,
            TournamentBracket = 45, TournamentPlacement = 46, TournamentPlacementStage = 47,
            TournamentPlacementRewards = 48, TournamentPresets = 49, TournamentPresetRewards = 50,
            TournamentRewards = 51, RewardsAvailable = 52, IsEliminated = 53, Changed = 54, Created = 55,
            BracketId = 56, PresetId = 57, PresetRewardId = 58, TournamentRewardId = 59, ItemId = 60, Count = 61,
            IsTechnicalWin = 62, LatestWin = 63, FightCategory = 64, IsGameEvent = 65);

}
