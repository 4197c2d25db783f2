/*
 * Answers small questions about fights, prices and purchases from the arguments, the static tables
 * and the player's state, and keeps nothing between calls. Prices and training times use the perk
 * levels that the CurrentManagerPerkLevels hook supplies at the moment of the call, so a stored
 * result can be outdated once a perk rises.
 */
#include "client/player/GameLookups.h"

#include "base/core/Log.h"
#include "client/device/assets/AssetEntry.h"
#include "client/foundation/Constant.h"
#include "client/player/UserCohort.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "shared/data/Storage.h"
#include "shared/messages/Fights.h"
#include "shared/tables/GymTypeGSI.h"
#include "shared/tables/ItemGSI.h"
#include "shared/tables/TrainerGSI.h"
#include "shared/tables/TrainingCostGSI.h"

#include <algorithm>

namespace tolvex {

bool Util::IsQuickFight(FightCategory category) {
    return category == FightCategory::QuickFightFriendly || category == FightCategory::QuickFightRanked ||
           category == FightCategory::QuickFightUnranked;
}

// With a score of 0 to 0 there is no last winner yet, so the flag for it isn't used. After that
// the flag must name the other side: a red player may ask if blue won, and a blue player if blue
// didn't.
bool Util::AllowRematch(const FightScoreDTO* score, FightCategory fightType, bool userIsRed) {
    return score && IsQuickFight(fightType) && (score->RedScore > 0 || score->BlueScore > 0) &&
           score->IsBlueLastWinner == userIsRed;
}

ArenaType Util::GetArenaBasedOnMode(FightCategory fightType) {
    switch (fightType) {
    case FightCategory::QuickFightRanked:
    case FightCategory::Gladiator:
        return ArenaType::MUAYTHAI;
    case FightCategory::Campaign:
        return ArenaType::FACTORY;
    case FightCategory::GymVsGym:
    case FightCategory::OfficialTournament:
        return ArenaType::STADIUM;
    case FightCategory::FightClub:
        return ArenaType::FIGHTCLUB;
    case FightCategory::ManagerJourneyCustomFights:
        return ManagerJourneyArena();
    case FightCategory::TeamChallenge:
        return ArenaType::TeamChallenge;
    case FightCategory::TeamVsTeam:
        return ArenaType::TeamVsTeam;
    case FightCategory::PrivateTournament:
        return ArenaType::Bar;
    // Friendly and unranked quick fights end up here, as does a category without a case of its
    // own.
    default:
        return ArenaType::BASEMENT;
    }
}

bool Util::FeedMessageAllowedDuringFight(EFeedEventType type) {
    return type != EFeedEventType::TournamentAdvancingBracket && type != EFeedEventType::TournamentResult;
}

std::vector<std::pair<std::uint8_t, std::uint8_t>> Util::GetJudgesScore(std::span<const FightRoundDTO> rounds) {
    std::vector<std::pair<std::uint8_t, std::uint8_t>> totals;
    for (const FightRoundDTO& round : rounds) {
        // Rounds can list different numbers of judges, and red and blue can differ too. The list
        // grows to the longest one seen and never shrinks; new judges start at 0. Scores of 10, 9
        // and 10 from one judge add up to 29.
        totals.resize(std::max({totals.size(), round.RedScore.size(), round.BlueScore.size()}));
        for (std::size_t judge = 0; judge < round.RedScore.size(); ++judge)
            totals[judge].first += round.RedScore[judge];
        for (std::size_t judge = 0; judge < round.BlueScore.size(); ++judge)
            totals[judge].second += round.BlueScore[judge];
    }
    return totals;
}

ItemIdCounts Util::GetPrice(const TrainerGRSI& trainer) {
    return TrainerGRSIExt::GetPrice(trainer, CurrentManagerPerkLevels());
}

ItemIdCounts Util::GetGymPrice(const GymTypeGRSI& gym) {
    return GymGRSIExt::GetPrice(gym, CurrentManagerPerkLevels());
}

double Util::GetTrainingTime(int skillpoints) {
    return TrainingCostGRSIExt::GetTrainingTime(skillpoints, UserController::UserCohort().OfServer(),
                                                CurrentManagerPerkLevels());
}

// Can be called before the player's data exists and then gives 0.
std::int32_t Util::AmountOfEarnedCampaignCoins() {
    return UserController::HasUserData()
               ? UserController::UserEconomy().GetCurrencyItem(CurrencyType::CampaignCoins).Count
               : 0;
}

// Purchases are refused only for a production build on Windows; each refused call also writes a
// warning.
bool Util::IAPSAllowed() {
    const bool allowed =
        !Constant::Build().isProduction || Constant::Platform().currentPlatform != TargetPlatform::Windows;
    if (!allowed) Log::w("Other platform rather Android on beta build setup, purchases would be DISABLED");
    return allowed;
}

std::uint8_t Util::GetShopCategoryForSkillID(AllSkillsEnum skill) {
    std::uint8_t lowest = 0;
    for (const auto& [key, item] : Storage::GetGrid<ItemGSI>()->Values()) {
        const auto& trained = item->TrainingTypeIds;
        if (std::ranges::find(trained, static_cast<std::uint8_t>(skill)) == trained.end()) continue;
        // 0 stands for "nothing found yet", so the first match is taken as it is. After that the
        // smallest category wins: matches in 4 and 2 give 2, in whichever order the table lists
        // them.
        lowest = lowest == 0 ? item->ItemCategoryId : std::min(lowest, item->ItemCategoryId);
    }
    return lowest;
}

}
