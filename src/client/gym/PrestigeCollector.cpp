/*
 * Gathers items collected in quick succession and sends them in one request. TryCollect queues
 * callbacks by item and starts the timer again; when it runs out, Send takes the whole queue, and
 * Tell hands out the results item by item. The queue lives in the session's collector.
 */
#include "client/gym/PrestigeCollector.h"

#include "base/core/CallAll.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "client/gym/Gym.h"
#include "client/link/Ask.h"
#include "client/partners/VekAnalytics.h"
#include "client/partners/push/ComingNotices.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"

#include <algorithm>

namespace tolvex {

// One notice when the last item is full.
TAKE_PART(ListComingNotices, NoticeOrder::Any, [](std::vector<ComingNotice>& notices) {
    if (!Gym::Current() || PrestigeCollector::IsPlayerFull()) return;
    std::optional<DateTime> full;
    // An empty optional compares less than any date, so items without a date don't change the
    // maximum.
    for (const auto& [id, item] : Gym::Current()->Items())
        full = std::max(full, item->HoldsNoMorePrestigeAt());
    if (full) notices.push_back({*full, PushMessage::PrestigeReady, "hollowgrip://gymview"});
});

bool PrestigeCollector::IsPlayerFull() {
    return static_cast<float>(UserController::UserEconomy().Prestige().Count) >=
           ConfigHelper::Get(ConfigTypes::prestige_max_cap);
}

bool PrestigeCollector::HasItemsToCollect(const GymBoughtItem& item) {
    const auto row = item.ItemGRSI();
    if (!row || IsPlayerFull()) return false;
    // With 25 percent and a limit of 50, 12.5 is cut to 12, so 13 are needed. The floor of 1
    // matters for small limits: 3 gives 0, raised to 1, so 2 are needed.
    const float share = ConfigHelper::Get(ConfigTypes::prestige_percentage_to_start_showing) / 100;
    return item.AllPrestige() > std::max(static_cast<std::int32_t>(row->PrestigeLimit * share), 1);
}

void PrestigeCollector::TryCollect(std::int64_t boughtId, float secondsToWait, const Delegate<bool>& done) {
    auto& collector = Session::Get<PrestigeCollector>();
    auto& hearers = collector.waiting[boughtId];
    // Only the first call for an item adds its id, so 7, 3 and 7 again give the order 7, 3 and two
    // callbacks for 7. The map alone would sort by id.
    if (hearers.empty()) collector.order.push_back(boughtId);
    hearers.push_back(done);
    collector.timer.StartInSeconds(secondsToWait, {&collector, &PrestigeCollector::Send});
}

void PrestigeCollector::Tell(Batch& batch, std::int64_t boughtId, bool succeeded) {
    // Taken out before the calls, so no callback is told twice; an unknown id finds nothing.
    const auto hearers = batch.extract(boughtId);
    if (!hearers.empty()) CallAll(hearers.mapped(), succeeded);
}

// Items missing in the response have failed.
void PrestigeCollector::Send() {
    // The exchange leaves an empty queue, so calls during the request form the next batch.
    const auto batch = std::make_shared<Batch>(std::exchange(waiting, {}));
    const auto tellRest = [batch] {
        while (!batch->empty())
            Tell(*batch, batch->begin()->first, false);
    };
    GymItemGenerateRequest request;
    request.GymItemsCollected.Emplace() = std::exchange(order, {});
    Ask(Operations::GymItemGenerateOp, request,
        {.answered = {batch,
                      [batch, tellRest](const GymItemGenerateResponse& response) {
                          if (!response.GymItemsCollected.empty())
                              VekAnalytics::SendCollectPrestige(UserController::UserEconomy().Prestige().Count);
                          for (const std::int64_t id : response.GymItemsCollected)
                              Tell(*batch, id, true);
                          // If 3 and 7 were sent and only 7 came back, 3 is told false here.
                          tellRest();
                      }},
         .failed = {batch,
                    [tellRest](std::int16_t error) {
                        Log::e("Failed to process prestiege ids due to ops error. Error: " + std::to_string(error));
                        tellRest();
                    }},
         .failure = Failure::IsSilent,
         .during = InBackground});
}

}
