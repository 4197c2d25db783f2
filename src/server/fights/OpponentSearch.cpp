// Finds opponents for quick fights, and compares them with the player's fighter.
#include "base/core/RandomGenerator.h"
#include "server/arena/Championship.h"
#include "server/fighters/Roster.h"
#include "server/fights/Fights.h"
#include "server/fights/Matchmaking.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Transaction.h"
#include "server/gladiator/Gladiators.h"
#include "server/people/Rivals.h"
#include "server/player/Wallet.h"
#include "server/store/Ranking.h"
#include "server/tables/Manager.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/QuickFightGSI.h"

namespace tolvex::server {

namespace {

// Finds a fighter of another manager with similar strength. The last opponent is only chosen again if there is no
// other.
const Fighter& FindPeer(Player& player, const Fighter& fighter) {
    constexpr int onEachSide = 4;
    // Read before FindOpponent overwrites the state. It is the last opponent found, for whichever
    // fighter that was.
    const std::int64_t last = player.Get<MatchmakingState>().LastOpponent;
    std::vector<const Fighter*> found;
    const auto look = [&](std::string_view order) {
        // Takes the nearest fighters on one side. Going down needs DESC, because the limit would
        // otherwise keep the weakest of the class. With a strength of 100, the first call gives
        // 100 and 104 and the second 98 and 95, in this order.
        const std::string condition = "WHERE Role = ? AND WeightClass = ? AND SumSkills " + std::string(order) +
                                      " AND UserId IS NOT NULL AND UserId <> ? ORDER BY SumSkills " +
                                      (order.starts_with('<') ? "DESC" : "") + " LIMIT ?";
        for (const Fighter* one :
             player.Tx.ReadAll<Fighter>(condition, FighterRole{}, std::int64_t{fighter.WeightClass},
                                        std::int64_t{StrengthOf(fighter)}, player.Id(), std::int64_t{onEachSide}))
            found.push_back(one);
    };
    // The two conditions don't overlap, so nobody is found twice. Fighters of equal strength come
    // from this one, and both together give eight at most.
    look(">= ?");
    look("< ?");
    if (found.empty()) throw Refusal(CustomErrorCode::GetFighterOpponentFailed);
    // Ids are unique, so at most one fighter is removed and at least one is left to choose from.
    if (found.size() > 1) std::erase_if(found, [&](const Fighter* one) { return one->Id == last; });
    // Relies on the upper bound being excluded: with 7 found, the index goes from 0 to 6.
    return *found[static_cast<std::size_t>(CustomRandom::RandomRange(0, static_cast<std::int32_t>(found.size())))];
}

// Ranked fights belong to the championship; gladiators only meet other gladiators.
const Fighter& FindOpponent(Player& player, const Fighter& fighter, FightCategory category) {
    // The role is checked before the category, so a gladiator never reaches the championship or
    // the peers.
    const Fighter& opponent = fighter.Role == FighterRole::Gladiator ? Gladiators::FindOpponent(player, fighter)
                              : category == FightCategory::QuickFightRanked
                                  ? Championship::FindOpponent(player, fighter)
                                  : FindPeer(player, fighter);
    auto& state = player.Get<MatchmakingState>();
    // Must be worked out before the state is replaced below.
    const bool isNext = state.Fighter == fighter.Id && state.Category == category;
    // If the same fighter finds 7 and then 9 in one category, 9 is the last and 7 the one before,
    // and MayMeet accepts both. Another fighter or category resets the one before to 0.
    state = {.LastOpponent = opponent.Id,
             .OpponentBefore = isNext ? state.LastOpponent : 0,
             .Fighter = fighter.Id,
             .Category = category};
    return opponent;
}

Ranking RankingWith(Transaction& tx, const Fighter& fighter) {
    return fighter.Role == FighterRole::Gladiator ? Ranking::OfGladiators(tx.GetDatabase())
                                                  : Ranking::OfClass(tx.GetDatabase(), fighter.WeightClass);
}

// A gladiator's rank is the place in the gladiators' list; for others the championship decides.
std::int64_t RankOf(Transaction& tx, const Fighter& fighter) {
    return fighter.Role == FighterRole::Gladiator ? RankingWith(tx, fighter).PlaceOf(fighter.Id)
                                                  : Championship::RankOf(tx, fighter);
}

void Present(Player& player, const Fighter& fighter, const Fighter& opponent, NextFighterOpponentResponse& response) {
    Transaction& tx = player.Tx;
    response.FightOpponent = Roster::Show(tx, opponent);
    response.SelfMMR = fighter.Rating;
    response.OpponentMMR = opponent.Rating;
    response.Score = Fights::ScoreOf(tx, fighter.Id, opponent.Id);
    response.SelfRank = RankOf(tx, fighter);
    response.TotalFighters = RankingWith(tx, fighter).Size();
    using enum ConfigTypes;
    // Having championship points means being at the top, where other amounts are won and lost.
    const bool isAtTheTop = Championship::PointsOf(fighter).has_value();
    response.WinRatingChange = ConfigHelper::Get(isAtTheTop ? champion_trophies_gained : prof_league_trophies_gained);
    // The configured loss is negated for the response, so 20 becomes -20.
    response.LoseRatingChange = -ConfigHelper::Get(isAtTheTop ? champion_trophies_lost : prof_league_trophies_lost);
    // Replaces the ratings and changes set above, so this block has to stay after them.
    if (fighter.Role == FighterRole::Gladiator) {
        response.SelfMMR = Gladiators::RatingOf(tx, fighter.Id);
        response.OpponentMMR = Gladiators::RatingOf(tx, opponent.Id);
        response.WinRatingChange = Gladiators::gain;
        response.LoseRatingChange = -Gladiators::loss;
    }
    const Manager* manager = opponent.UserId ? tx.Read<Manager>(*opponent.UserId) : nullptr;
    // An opponent without a manager is still shown, and these three fields stay as they were.
    if (!manager) return;
    response.ManageName = manager->ManagerName;
    response.GymName = manager->GymName;
    response.NationalityId = manager->NationalityId;
}

}

static const Handles getOpponent(Operations::GetFighterOpponentOp, [](Player& player,
                                                                      const GetFighterOpponentRequest& request,
                                                                      GetFighterOpponentResponse& response) {
    const Fighter& fighter = Roster::FindAny(player, request.FighterId);
    // An opponent named in the request is looked up directly, and the matchmaking state stays
    // unchanged. Only a search writes to it.
    const Fighter& opponent = request.OpponentFighterId != 0 ? Roster::Get(player, request.OpponentFighterId)
                                                             : FindOpponent(player, fighter, request.FightCategory);
    // Checked before Present, so a refused opponent's data doesn't get into the response.
    if (request.FightCategory == FightCategory::QuickFightFriendly) RequireFriendly(player, opponent);
    Present(player, fighter, opponent, response);
    // This is the opponent's rank. Present has already put the rank of the player's own fighter
    // into SelfRank.
    response.FighterRank = RankOf(player.Tx, opponent);
});

static const Handles nextOpponent(Operations::NextFighterOpponentOp, [](Player& player,
                                                                        const NextFighterOpponentRequest& request,
                                                                        NextFighterOpponentResponse& response) {
    // The championship and the gladiators' season choose one opponent.
    if (request.FightCategory != FightCategory::QuickFightUnranked)
        throw Refusal(CustomErrorCode::NextFighterOpponentFailed);
    const Fighter& fighter = Roster::FindAny(player, request.FighterId);
    // Comes after the category check and the lookup of the fighter, so a refusal there costs
    // nothing.
    Wallet::Pay(player, Storage::GetGrid<QuickFightGSI>()->NextOpponentPrice);
    // The search also moves the previous opponent to OpponentBefore, provided that fighter and
    // category are the same. If this response gets lost, the player can still fight the one on the
    // screen.
    Present(player, fighter, FindOpponent(player, fighter, request.FightCategory), response);
});

}
