/*
 * Holds a fight at once between the player's fighter and an opponent, and answers with the replay.
 * The category picks the table row that holds the reward. The order matters: the fighters are
 * checked, a rematch is paid for, the fight is held, and then deeds and the reward follow from its
 * result.
 */
#include "server/Operations.h"
#include "server/operations/Deeds.h"
#include "server/operations/Fights.h"
#include "server/operations/Roster.h"
#include "server/operations/Wallet.h"
#include "server/tables/Manager.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"
#include "shared/tables/QuickFightGSI.h"

namespace tolvex::server {

namespace {

// Rows of the table.
constexpr std::uint8_t friendly = 2, unranked = 3, ranked = 4, rematch = 6;

// Any other category is refused here, before something is paid or fought.
std::uint8_t RowOf(FightCategory category) {
    switch (category) {
    case FightCategory::QuickFightFriendly:
        return friendly;
    case FightCategory::QuickFightUnranked:
        return unranked;
    case FightCategory::QuickFightRanked:
        return ranked;
    default:
        throw Refusal(CustomErrorCode::FightFailed);
    }
}

// A sparring partner, a friend or a rival. Only who asked wins something.
void AskForFight(Player& player, const FightRequest& request, FightResponse& response) {
    const auto table = Storage::GetGrid<QuickFightGSI>();
    const auto row = table->Get(RowOf(request.FightCategory));
    // Who wants another one is not kept waiting.
    const Fighter& own = Roster::FindFree(player, request.FighterId, request.IsRematch);
    // See finds anybody's fighter, so a fighter set against himself has to be ruled out by Id.
    const Fighter& opponent = Roster::See(player, request.OpponentId);
    if (own.Id == opponent.Id || own.WeightClass != opponent.WeightClass)
        throw Refusal(CustomErrorCode::InvalidFighterParameters);
    // The price of a rematch stands in a row of its own, whatever the category. A friendly rematch
    // costs nothing.
    const bool costs = request.IsRematch && request.FightCategory != FightCategory::QuickFightFriendly;
    if (costs) Wallet::Pay(player, table->Get(rematch)->Price);

    // The player's fighter is Red, so RedWinner below means that he won, and the red rank
    // difference is his.
    const auto held =
        Fights::HoldNow(player.Work, {.Red = own.Id, .Blue = opponent.Id, .Category = request.FightCategory},
                        Fights::PlanFrom(request.Tactics));
    response.Fight = held.Replay;
    response.RankDifference = held.Row.RedRankDifference;
    response.OpponentRankDifference = held.Row.BlueRankDifference;
    response.CountableItems.Give();
    const bool isRanked = request.FightCategory == FightCategory::QuickFightRanked;
    Deeds::Did(player, isRanked ? QuestAction::FightAmateurRankedFight : QuestAction::FightQuickFight);
    // A friendly fight counts twice, as a quick fight and as one with a friend; a win adds a third
    // deed.
    if (request.FightCategory == FightCategory::QuickFightFriendly) Deeds::Did(player, QuestAction::FightFriend);
    if (held.Row.FightResult != FightResult::RedWinner) return;
    Deeds::Did(player, isRanked ? QuestAction::WinAmateurRankedFight : QuestAction::WinQuickFight);
    response.CountableItems = Wallet::Reward(player, row->GetScaledRewards({}));
}

}

static const Handles askForFight(Operations::FightOp, AskForFight);

}
