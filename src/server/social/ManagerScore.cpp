/*
 * Recounts a manager's score from their gym, campaign, deeds and fighters instead of adjusting it
 * bit by bit. ManagerScore::Of fills a map of points by factor, weighted by a table, and Tell
 * gives the wallet the difference between that sum and the Trophies it holds. One listener calls
 * Tell after requests that changed relevant data, another adds up fight club wins as they are
 * reported. The request for the score recounts it too, but leaves the wallet alone.
 */
#include "server/social/ManagerScore.h"

#include "server/fighters/Roster.h"
#include "server/fights/Campaign.h"
#include "server/foundation/Adds.h"
#include "server/foundation/Operations.h"
#include "server/gym/Gym.h"
#include "server/player/Deeds.h"
#include "server/player/Wallet.h"
#include "server/tables/Manager.h"
#include "shared/data/Storage.h"
#include "shared/enums/TalentType.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/FighterProgress.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "shared/tables/LeagueDivisionsGSI.h"
#include "shared/tables/ManagerScoreFactorsGSI.h"
#include "shared/tables/TalentV2GSI.h"

#include <algorithm>

namespace tolvex::server {

// Data that isn't saved anywhere else.
struct ScoreState {
    std::int32_t FightClubs = 0; // number of wins
    DESCRIBED(ScoreState)
};
DESCRIBE(ScoreState) {
    FIELDS(FightClubs);
}

namespace {

using enum ManagerScoreFactors;

// Counted from the lowest division.
std::int32_t StepsTo(std::int32_t division) {
    // With a lowest division of 20, a fighter in division 17 has climbed 3 steps. Division 0
    // counts as no steps; without the check it would earn all 20.
    return division == 0 ? 0 : Storage::GetGrid<LeagueDivisionsGSI>()->Lowest() - division;
}

std::optional<ManagerScoreFactors> FactorOf(const FighterTalentDTO& talent) {
    const auto row = Storage::GetGrid<TalentV2GSI>()->Get(talent.TalentId);
    switch (row ? static_cast<TalentType>(row->TalentLevel) : TalentType{}) {
    case TalentType::common:
        return unlockedCommonTalents;
    case TalentType::rare:
        return unlockedRareTalents;
    case TalentType::epic:
        return unlockedEpicTalents;
    default:
        return std::nullopt;
    }
}

}

ManagerScore::ManagerScore() {
    // Count skips factors without a table row, so the map keeps exactly the keys of the table.
    for (const std::uint8_t factor : Storage::GetGrid<ManagerScoreFactorsGSI>()->Keys())
        points[factor] = 0;
}

void ManagerScore::Count(ManagerScoreFactors factor, double reached) {
    const auto key = static_cast<std::uint8_t>(factor);
    // The fraction is cut off at each call, not from the total: 5 points per unit and 1.5 units
    // reached add 7.
    if (const auto row = Storage::GetGrid<ManagerScoreFactorsGSI>()->Get(key))
        points[key] += static_cast<std::int32_t>(row->Points * reached);
}

std::int32_t ManagerScore::Sum() const {
    std::int32_t sum = 0;
    for (const auto& [factor, of] : points)
        sum += of;
    return sum;
}

ManagerScore ManagerScore::Of(Player& player) {
    ManagerScore score;
    score.Count(gymTier, Gyms::HighestTier(player));
    score.Count(prestige, player.Profile().Points / 1000.0);
    score.Count(fightClubs, player.Get<ScoreState>().FightClubs);
    // Weight classes add up: stages 3 and 5 bring the points of both.
    for (const auto& [weightClass, stage] : player.Get<CampaignState>().Beaten)
        score.Count(campaignLevels, stage);
    double best = 0;
    for (const Fighter* fighter : Roster::All(player)) {
        best = std::max(best, fighter->Rating);
        score.Count(fightersLevels, fighter->Level);
        score.Count(arenaDivisionsReached, StepsTo(fighter->Division));
        score.Count(championBelts, fighter->BeltsOf(FightCategory::QuickFightRanked));
        score.Count(tournamentBelts, fighter->BeltsOf(FightCategory::OfficialTournament));
        for (const auto& talent : fighter->FighterTalents)
            if (const auto factor = FactorOf(*talent)) score.Count(*factor, 1);
    }
    // Just the best rating counts: 900 and 1250 give 12.5 times the factor's points. An empty
    // roster leaves 0.
    score.Count(trophies, best / 100);
    return score;
}

std::int32_t ManagerScore::Tell(Player& player) {
    const std::int32_t before = Wallet::Count(player, CurrencyType::Trophies);
    // The wallet holds the score as last told. With 500 there and a new sum of 470 the change is
    // -30, so a score can also fall.
    const std::int32_t change = Of(player).Sum() - before;
    if (change != 0) Wallet::Give(player, {{CurrencyType::Trophies, change}});
    return change;
}

static const Handles getScore(Operations::GetManagerScoreOp,
                              [](Player& player, const GetManagerScoreRequest&, GetManagerScoreResponse& response) {
                                  response.factors = ManagerScore::Of(player).Points();
                              });

static const DeedListener clubs([](Player& player, const Deed& deed) {
    if (deed.Action == QuestAction::WinFightClub) player.Get<ScoreState>().FightClubs += deed.Count;
});

// Any request may have changed the score.
static const Adds<RequestDone> newScore([](Player& player, RequestDone&) {
    const ChangePropertiesDTO& changed = player.Changes;
    // A recount goes through the whole roster with its talents, so requests that changed none of
    // these skip it.
    const bool isNew = !changed.ChangedFighters.empty() || !changed.ChangedFighterTalents.empty() ||
                       !changed.ChangedCountableItems.empty() || changed.AddedGymType;
    if (player.Id() != 0 && isNew) ManagerScore::Tell(player);
});

}
