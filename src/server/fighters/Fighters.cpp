/*
 * Answers requests to look at fighters: short entries, additional details, both together, or the
 * profile of one fighter. The three list requests go through ForEach, so an id without a fighter
 * shortens the answer, while the profile request refuses such an id. Short entries come from
 * Roster::Show and details from AdditionalOf, and the full answer joins the two for each fighter.
 * The `Handles` objects connect each handler to its operation.
 */
#include "shared/messages/Fighters.h"
#include "server/arena/Championship.h"
#include "server/fighters/Roster.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Transaction.h"
#include "server/gladiator/Gladiators.h"
#include "server/player/Teams.h"
#include "server/store/Ranking.h"
#include "server/tables/Manager.h"
#include "shared/messages/FighterProgress.h"
#include "shared/messages/Operations.h"
#include "shared/rules/TacticConstants.h"

namespace tolvex::server {

namespace {

// Only the fighter's own manager sees the game plans.
FighterAdditionalDTO AdditionalOf(const Player& asker, const Fighter& fighter) {
    FighterAdditionalDTO info;
    info.Id = fighter.Id;
    // Each list is created before it is filled, so a fighter without skills or statistics still
    // gets an empty list.
    info.FighterSkills.Emplace();
    for (const auto& [skill, points] : fighter.Skills) {
        auto one = std::make_shared<FighterSkillDTO>();
        one->SkillId = skill;
        one->SkillPoints = points;
        info.FighterSkills.push_back(std::move(one));
    }
    info.FightMoveStatistics.Emplace();
    for (const FighterMoveStatisticDTO& move : fighter.MoveStatistics)
        info.FightMoveStatistics.push_back(std::make_shared<FighterMoveStatisticDTO>(move));
    info.FighterTournamentTierStatistics.Emplace();
    for (const FighterTournamentTierStatisticDTO& tier : fighter.TournamentStatistics)
        info.FighterTournamentTierStatistics.push_back(std::make_shared<FighterTournamentTierStatisticDTO>(tier));
    info.FighterTactics.Emplace();
    // Skills and statistics are filled in by now for any asker; others leave here with an empty
    // set of tactics. A fighter without an owner leaves here too, because an empty UserId equals
    // no player's id.
    if (fighter.UserId != asker.Id()) return info;
    // A copy, because the next line adds a missing default plan, and a mere look must not change
    // the stored fighter.
    auto plans = fighter.GamePlans;
    plans[std::string(TacticConstants::Default)]; // always has one
    // Just the name of each plan is used here. PlanOf works out the full tactics from the skills
    // and the stored changes, so a fighter who has no changed plan still shows one complete
    // default plan.
    for (const auto& [plan, changed] : plans)
        for (const auto& [tactic, value] : Roster::PlanOf(fighter, plan)) {
            auto one = std::make_shared<FighterTacticDTO>();
            one->FighterId = fighter.Id;
            one->StorageTacticId = tactic;
            one->Priority = value;
            info.FighterTactics[plan].push_back(std::move(one));
        }
    return info;
}

// Skips unknown ids.
template<class F>
void ForEach(Player& player, const std::vector<std::int64_t>& ids, F handle) {
    // The pointer is used only during the call to `handle`. Since entries can be missing, position
    // in the answer does not match position in the request; each entry has to be matched by its
    // Id.
    for (const std::int64_t id : FewOf(ids))
        if (const Fighter* fighter = player.Tx.Read<Fighter>(id)) handle(*fighter);
}

}

// Roster::Show opens talent and discipline slots on a copy, so the answer can contain slots that
// the stored fighter does not have yet.
static const Handles simple(Operations::FighterSimpleOp,
                            [](Player& player, const FighterSimpleRequest& request, FighterSimpleResponse& response) {
                                response.Fighters.Emplace();
                                ForEach(player, request.FighterIds, [&](const Fighter& fighter) {
                                    response.Fighters.push_back(Roster::Show(player.Tx, fighter));
                                });
                            });

// The asking player is passed on, since the same fighter gives a longer answer to their own
// manager than to others.
static const Handles additional(Operations::FighterAdditionalOp, [](Player& player,
                                                                    const FighterAdditionalRequest& request,
                                                                    FighterAdditionalResponse& response) {
    response.Fighters.Emplace();
    ForEach(player, request.FighterIds,
            [&](const Fighter& fighter) { response.Fighters.push_back(AdditionalOf(player, fighter)); });
});

// Both parts are built by the same functions as in the two handlers above, so a change to either
// one shows up here as well.
static const Handles full(Operations::FighterFullOp, [](Player& player, const FighterFullRequest& request,
                                                        FighterFullResponse& response) {
    response.Fighters.Emplace();
    ForEach(player, request.FighterIds, [&](const Fighter& fighter) {
        auto one = std::make_shared<FighterFullDTO>();
        one->Id = fighter.Id;
        one->SimpleInfo = Roster::Show(player.Tx, fighter);
        one->AdditionalInfo = std::make_shared<FighterAdditionalDTO>(AdditionalOf(player, fighter));
        response.Fighters.push_back(std::move(one));
    });
});

static const Handles fighterProfile(Operations::FighterProfileInfoOp, [](Player& player,
                                                                         const FighterProfileInfoRequest& request,
                                                                         FighterProfileInfoResponse& response) {
    // No check of the owner: a player may open the profile of another player's fighter.
    const Fighter& fighter = Roster::Get(player, request.FighterId);
    response.FighterInfo = fighter.Info;
    response.Records = fighter.Records;
    // The highest sum that the fighter has reached, not the current one, so losing skill points
    // does not lower the level shown.
    response.SkillPoints = fighter.MaxSumSkills; // determines the level
    const Ranking ranking = Ranking::OfClass(player.Tx.GetDatabase(), fighter.WeightClass);
    // Server-made fighters grow between two updates of the ranking.
    response.WeightRating = fighter.UserId ? ranking.PointsOf(fighter.Id) : static_cast<std::int32_t>(fighter.Rating);
    // The place among fighters of the roster kind; for gladiators it is replaced just below.
    response.WeightRanking = Championship::RankOf(player.Tx, fighter);
    // Gladiators have a rating and a ranking of their own, so both values set above are
    // overwritten. This has to stay after them.
    if (fighter.Role == FighterRole::Gladiator) {
        response.WeightRating = Gladiators::RatingOf(player.Tx, fighter.Id);
        response.WeightRanking =
            static_cast<std::int32_t>(Ranking::OfGladiators(player.Tx.GetDatabase()).PlaceOf(fighter.Id));
    }
    // A fighter without an owner is shown with the former one. If there is no manager for that id
    // either, the answer ends with the fighter's part filled and the manager's part left as it
    // was.
    const Manager* manager = player.Tx.Read<Manager>(fighter.UserId.value_or(fighter.FormerUserId));
    if (!manager) return;
    response.UserId = manager->Id;
    response.ManagerName = manager->ManagerName;
    response.GymName = manager->GymName;
    response.NationalityId = manager->NationalityId;
    Teams::Show(player.Tx, manager->TeamId, response);
});

}
