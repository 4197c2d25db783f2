// The special rules of the fight pass event: players can buy points for credits, and need a new pass each season.
#include "server/events/EventScores.h"
#include "server/events/GameEvents.h"
#include "server/foundation/Jobs.h"
#include "server/foundation/Operations.h"
#include "server/player/Account.h"
#include "server/player/Bonuses.h"
#include "server/player/Letters.h"
#include "server/player/Wallet.h"
#include "server/quests/Today.h"
#include "server/shop/Shop.h"
#include "shared/data/Storage.h"
#include "shared/enums/Unlocks.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Shop.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/GameEventMilestoneRewardGSI.h"
#include "shared/tables/GameEventTaskGSI.h"

#include <algorithm>

namespace tolvex::server {

namespace {

// After the last reward, more points would bring nothing.
bool HasMoreRewards(const EventInstance& season, const EventParticipant& part) {
    // A reward whose requirement equals the score counts as reached, as in SendRest. With 500
    // points and a last requirement of 500, nothing is left to buy.
    return std::ranges::any_of(Storage::GetGrid<GameEventMilestoneRewardGSI>()->Values(), [&](const auto& reward) {
        return reward.second->EventId == season.EventId && reward.second->Requirement > part.Score;
    });
}

// Looks for the event's task for buying points. The loop is left by a return after a purchase; a
// break, or no such task, ends in the refusal below.
void BuyPoints(Player& player, const BuyFightPassPointsRequest&, BuyFightPassPointsResponse&) {
    const EventInstance* season = RunningEvent(player.Tx, GameEventType::SeasonalFightPass);
    if (!season) throw Refusal(CustomErrorCode::BuyFightPassPointsFailed);
    for (const auto& [id, task] : Storage::GetGrid<GameEventTaskGSI>()->Values()) {
        if (task->Type != GameEventTaskType::BuyPoints || task->EventId != season->EventId) continue;
        EventParticipant& part = EventScores::PartOf(player, *season);
        // This check and the next one come before the payment, so no credits are taken for points
        // that would bring no reward or exceed the limit.
        if (!HasMoreRewards(*season, part)) break;
        // CountOf works per period, so the limit applies to the current period and not to the
        // whole season.
        if (EventScores::CountOf(part, *season, id, player.Tx.Now()) >= task->Limit) break;
        const auto price = ConfigHelper::GetInt(ConfigTypes::buy_fight_pass_points_cost);
        Wallet::Pay(player, {{CurrencyType::Credits, price}});
        // The task gives its points through the same path as other tasks, so the amount comes from
        // the event's data and not from this operation.
        return EventScores::Report(player, GameEventTaskType::BuyPoints);
    }
    throw Refusal(CustomErrorCode::BuyFightPassPointsFailed);
}

// The range includes from but not until. A pass bought at the very second when a season ends
// therefore counts for the next season, and no purchase counts for both.
bool HasBoughtPass(Player& player, std::int32_t from, std::int32_t until) {
    const auto products = Shop::Products(player);
    return std::ranges::any_of(Shop::History(player), [&](const PurchaseHistoryDTO& bought) {
        // The history can hold purchases whose product is not in the list; they are passed over.
        const auto product = products->Get(bought.IapId);
        return product && product->Type == IapType::SeasonalFightPass && bought.PurchaseDate >= from &&
               bought.PurchaseDate < until;
    });
}

// Sends the rewards that the player has reached but not claimed.
void SendRest(Player& player, const EventInstance& season, const EventParticipant& part, bool hasPass) {
    // True if the reward's id is not in the given list of claimed ones.
    const auto waits = [](const std::vector<std::int32_t>& claimed, std::int32_t id) {
        return std::ranges::count(claimed, id) == 0;
    };
    ItemIdCounts rest;
    std::vector<std::int32_t> clothes;
    for (const auto& [id, row] : Storage::GetGrid<GameEventMilestoneRewardGSI>()->Values()) {
        if (row->EventId != season.EventId || row->Requirement > part.Score) continue;
        // Free and premium rewards are claimed separately. Someone who has claimed the free part
        // of a row can still get its premium part here, and the other way round.
        if (waits(part.Claimed, id)) ItemIdCountArrayExt::AddTo(rest, row->ItemContents);
        if (!hasPass || !waits(part.ClaimedPremium, id)) continue;
        ItemIdCountArrayExt::AddTo(rest, row->PremiumItemContents);
        // Seasons are counted from 1 for the clothes and the letter, while Number starts at 0:
        // Number 3 is season 4.
        std::ranges::copy(row->PremiumClothesOf(season.Number + 1), std::back_inserter(clothes));
    }
    // Clothes don't travel in the letter. They are sent before the check for an empty rest, since
    // a player may have only clothes left.
    Bonuses::SendClothes(player, clothes);
    if (rest.empty()) return;
    Letter letter;
    letter.TitleKey = "seasonalFightPass.rewardTitle";
    letter.ContentKey = "seasonalFightPass.rewardContent";
    letter.ContentArguments = {std::to_string(season.Number + 1)};
    Letters::Send(player.Tx, player.Id(), letter, rest);
}

// Settles the season for each player: first what they have earned, then the lock on the pass.
const JobKind close("FightPassCloses", [](Transaction& tx, Job& job) {
    const EventInstance* season = tx.Read<EventInstance>(job.Subject);
    if (!season) return;
    job.ForEachPlayer(tx, [&](Player& player) {
        // The next season has begun, so players may have bought its pass before their turn comes.
        const bool hasNext = HasBoughtPass(player, season->Ends, INT32_MAX);
        // Once the next pass is bought, the unlocked feature may belong to that one, so the
        // purchases during the old season decide. Otherwise the feature is still that of the old
        // season.
        const bool hasPass = hasNext ? HasBoughtPass(player, season->Starts, season->Ends)
                                     : Features::Has(player, Unlocks::SeasonalFightPass);
        const EventParticipant* part = EventScores::Find(tx, season->Id, player.Id());
        // Owners of the pass get their rest in any case, others only if they have come since the
        // season began.
        if (part && (hasPass || Today::HasComeSince(player, season->Starts))) SendRest(player, *season, *part, hasPass);
        // Must come after hasPass has been read from the same feature. A pass for the next season
        // stays unlocked.
        if (!hasNext) Features::Lock(player, Unlocks::SeasonalFightPass);
    });
});

// Only plans the job, with the season as its subject, so that the work on all players is not done
// while the event is ending.
const EventListener passEnds(GameEventType::SeasonalFightPass, EventMoment::Ends,
                             [](Transaction& tx, EventInstance& season) { close.Plan(tx, tx.Now(), season.Id); });

const Handles buyPoints(Operations::BuyFightPassPointsOp, BuyPoints);

}

}
