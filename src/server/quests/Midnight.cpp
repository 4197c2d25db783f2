/*
 * Runs a job at the end of each day that visits the players who are online and then plans push
 * messages. The server start plans the first run and its repeat.
 */
#include "base/core/Seconds.h"
#include "server/foundation/Adds.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Jobs.h"
#include "server/foundation/Transaction.h"
#include "server/partners/Push.h"
#include "server/quests/Today.h"

namespace tolvex::server {

namespace {

void CallPlayers(Transaction& tx) {
    Push::Plan(tx, PushMessage::NewDailyRankingReward, tx.Now());
    Push::Plan(tx, PushMessage::DailyVipRewardReminder, tx.Now(), {{"Link", "hollowgrip://inbox"}});
    Push::Plan(tx, PushMessage::DailyRankingRewardReminder, Today::EndOf(tx.Now()));
}

// Starts the new day for players who are online at midnight.
const JobKind midnight(
    "Midnight",
    [](Transaction& tx, Job& job) {
        const bool isDone = job.ForEachPlayer(tx, [&](Player& player) {
            if (tx.Server().Online().Has(player.Id())) Today::Visit(player);
        });
        if (isDone) CallPlayers(tx);
    },
    JobKind::Missed::OnlyTheLast);

const Adds<ServerStart, Transaction> firstMidnight([](Transaction& tx, ServerStart&) {
    // A job that is already planned keeps its schedule; without this check, another start would
    // add a second one.
    if (midnight.IsPlanned(tx)) return;
    midnight.Repeat(tx, Today::EndOf(tx.Now()), day);
    // CallPlayers plans this reminder only for the day after a midnight, so the first day needs
    // its own.
    Push::Plan(tx, PushMessage::DailyRankingRewardReminder, Today::EndOf(tx.Now()));
});

}

}
