/*
 * Answers a player's request for a fight. AskForFight passes story, gladiator and team fights to
 * their own functions and holds friendly, unranked and ranked fights itself. The checks come first
 * and throw a Refusal, then the fight is entered or paid for, then Fights::HoldNow decides it at
 * once and its replay goes into the response. The player's fighter is Red in the fights held here,
 * so the code after HoldNow reads Red's result as the player's. A search result in
 * MatchmakingState permits one fight, since it is cleared before the fight is held.
 */
#include "server/arena/Championship.h"
#include "server/fighters/Roster.h"
#include "server/fights/Fights.h"
#include "server/fights/Matchmaking.h"
#include "server/foundation/Operations.h"
#include "server/gladiator/Gladiators.h"
#include "server/player/Account.h"
#include "server/player/Deeds.h"
#include "server/player/ManagerPerks.h"
#include "server/player/Wallet.h"
#include "server/quests/Quests.h"
#include "server/social/TeamChallenge.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"
#include "shared/rules/WeightClassHelper.h"
#include "shared/tables/CharactersGSI.h"
#include "shared/tables/ManagerJourneyFightsGSI.h"
#include "shared/tables/QuickFightGSI.h"

#include <algorithm>

namespace tolvex::server {

namespace {

// Keys of the table.
constexpr std::uint8_t friendly = 2, unranked = 3, championship = 5, rematch = 6;

// Turns the category into the key of its table row. A category without a row is refused here,
// before anything is looked up, entered or paid.
std::uint8_t RowOf(FightCategory category) {
    switch (category) {
    case FightCategory::QuickFightFriendly:
        return friendly;
    case FightCategory::QuickFightUnranked:
        return unranked;
    case FightCategory::QuickFightRanked:
        return championship;
    default:
        throw Refusal(CustomErrorCode::FightFailed);
    }
}

// The opponent must be the last one found by the server or, for a rematch, the winner of the last fight. So nobody can
// choose a weak fighter and beat them again and again.
bool MayAskFor(Player& player, const FightRequest& request, const Fighter& opponent) {
    // A rematch is checked against the stored fights, anything else against the player's last
    // search.
    return request.IsRematch
               ? Fights::HasLostLast(player.Tx, request.FighterId, opponent.Id)
               : player.Get<MatchmakingState>().MayMeet(request.FighterId, request.FightCategory, opponent.Id);
}

// The fight at the end of a chapter. The player can repeat it until they win. The chapter contains the reward.
void HoldStoryFight(Player& player, const FightRequest& request, FightResponse& response) {
    // The server decides which story fight is next. The number is also the key of the table, the
    // subject of the fight and what the deed is reported with.
    const std::int32_t number = Quests::NextStoryFight(player);
    const auto fight = Storage::GetGrid<ManagerJourneyFightsGSI>()->Get(number);
    const auto character = fight ? Storage::GetGrid<CharactersGSI>()->Get(fight->CharacterId) : nullptr;
    // A missing fight leaves the character null too, so this one check covers both lookups. The
    // request must name the fighter that the table expects.
    if (!character || character->FighterId != request.OpponentId) throw Refusal(CustomErrorCode::FightFailed);
    // The last argument waives the rest, as for rematches in AskForFight, so the player can try
    // again at once.
    const Fighter& own = Roster::FindFree(player, request.FighterId, request.FightCategory, true);
    const auto held = Fights::HoldNow(
        player.Tx, {.Red = own.Id, .Blue = request.OpponentId, .Category = request.FightCategory, .Subject = number},
        Fights::PlanFrom(request.Tactics));
    response.Fight = held.Replay;
    response.CountableItems.Emplace();
    if (held.Row.FightResult == FightResult::RedWinner)
        Deeds::Report(player, QuestAction::DefeatCustomFighterX, 1, number);
}

// Wins count for the gladiator's season, which gives its reward at the end.
void AskForGladiator(Player& player, const FightRequest& request, FightResponse& response) {
    const Fighter& opponent = Roster::Get(player, request.OpponentId);
    auto& search = player.Get<MatchmakingState>();
    // A gladiator fight has no rematch: the opponent must come from the last search and must have
    // the gladiator role.
    if (request.IsRematch || !search.MayMeet(request.FighterId, request.FightCategory, opponent.Id) ||
        opponent.Role != FighterRole::Gladiator)
        throw Refusal(CustomErrorCode::InvalidFighterParameters);
    // Uses up the search result, so that it doesn't permit a second fight.
    search.Fighter = 0;
    Gladiators::Enter(player, request.FighterId);
    const auto held = Fights::HoldNow(
        player.Tx, {.Red = request.FighterId, .Blue = opponent.Id, .Category = FightCategory::Gladiator},
        Fights::PlanFrom(request.Tactics));
    response.Fight = held.Replay;
    response.RankDifference = held.Row.RedRankDifference;
    response.CountableItems.Emplace();
}

// Only the player who asked for the fight gets a reward.
void AskForFight(Player& player, const FightRequest& request, FightResponse& response) {
    // These three categories have no row in the quick fight table, so they must leave before
    // RowOf, which would refuse them.
    if (request.FightCategory == FightCategory::ManagerJourneyCustomFights)
        return HoldStoryFight(player, request, response);
    if (request.FightCategory == FightCategory::Gladiator) return AskForGladiator(player, request, response);
    if (request.FightCategory == FightCategory::TeamChallenge)
        return TeamChallenge::HoldFight(player, request, response);
    const auto table = Storage::GetGrid<QuickFightGSI>();
    const auto row = table->Get(RowOf(request.FightCategory));
    // Rematches and championship fights need no rest, since they cost credits or tickets.
    const bool isRanked = request.FightCategory == FightCategory::QuickFightRanked;
    const Fighter& own =
        Roster::FindFree(player, request.FighterId, request.FightCategory, request.IsRematch || isRanked);
    const Fighter& opponent = Roster::Get(player, request.OpponentId);
    const bool isFriendly = request.FightCategory == FightCategory::QuickFightFriendly;
    // Nobody fights himself, and the weight classes must suit the category. A friendly opponent
    // doesn't have to come from a search or a lost fight; RequireFriendly checks him instead.
    if (own.Id == opponent.Id ||
        !WeightClassHelper::MayMeet(own.WeightClass, opponent.WeightClass, request.FightCategory) ||
        !(isFriendly || MayAskFor(player, request, opponent)))
        throw Refusal(CustomErrorCode::InvalidFighterParameters);
    if (isFriendly) RequireFriendly(player, opponent);
    // A rematch was permitted by the last fight and not by the search, so it leaves the search
    // result as it is.
    if (!isFriendly && !request.IsRematch) player.Get<MatchmakingState>().Fighter = 0;
    if (isRanked) Championship::Enter(player, own.Id);
    // Row 6 only gives the price of a rematch. For example, an unranked rematch pays the price of
    // row 6, but a win is rewarded from row 3. Friendly rematches are free.
    if (request.IsRematch && !isFriendly) Wallet::Pay(player, table->Get(rematch)->Price);

    const auto held =
        Fights::HoldNow(player.Tx, {.Red = own.Id, .Blue = opponent.Id, .Category = request.FightCategory},
                        Fights::PlanFrom(request.Tactics));
    response.Fight = held.Replay;
    response.RankDifference = held.Row.RedRankDifference;
    response.OpponentRankDifference = held.Row.BlueRankDifference;
    // Whoever doesn't win keeps this empty list, because the function returns before the rewards.
    response.CountableItems.Emplace();
    // Taking part counts whatever the result, so this comes before the check for a win.
    Deeds::Report(player, isRanked ? QuestAction::FightAmateurRankedFight : QuestAction::FightQuickFight);
    // A fight between two of the player's own fighters is friendly too, but not one against a
    // friend.
    if (isFriendly && opponent.UserId != player.Id()) Deeds::Report(player, QuestAction::FightFriend);
    if (held.Row.FightResult != FightResult::RedWinner) return;
    Deeds::Report(player, isRanked ? QuestAction::WinAmateurRankedFight : QuestAction::WinQuickFight);
    if (request.IsRematch) Deeds::Report(player, QuestAction::WinXRematchFights);
    ItemIdCounts reward = row->GetScaledRewards(player.Get<AccountState>().Cohorts);
    // The perk only changes the reward of ranked fights, and must do so before Wallet::Reward pays
    // it.
    if (isRanked) reward = Perks::OnFightReward(player, ManagerPerks::perk_competitive_spirit, reward);
    response.CountableItems = Wallet::Reward(player, reward);
    // Added after the payment, so the wallet isn't given the trophies here; the entry only shows
    // them. With 12 trophies won, the list ends with an entry whose count is 12.
    if (held.Row.RedTrophies > 0)
        response.CountableItems.push_back(std::make_shared<CountableItemDTO>(CountableItemDTO{
            .BaseItemId = static_cast<std::int16_t>(CurrencyType::Trophies), .Count = held.Row.RedTrophies}));
}

}

// Ties the function to its operation when the program starts; nothing else here calls it.
static const Handles askForFight(Operations::FightOp, AskForFight);

}
