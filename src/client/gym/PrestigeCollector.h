#pragma once

#include "client/foundation/CountDownTimer.h"
#include "client/gym/GymBoughtItem.h"

#include <map>
#include <vector>

namespace tolvex {

// Collects prestige from items, several in one request.
class PrestigeCollector : public Trackable {
public:
    static constexpr float AfterTap = 1.75F;
    static constexpr float AfterButton = 0.05F;

    // There is enough for a sign, and the player is below the limit.
    static bool HasItemsToCollect(const GymBoughtItem& item);
    static bool IsPlayerFull();
    // Waits this long for more items, counted from the last one. Reports whether the server has paid.
    static void TryCollect(std::int64_t boughtId, float secondsToWait, const Delegate<bool>& done);

private:
    using Batch = std::map<std::int64_t, std::vector<Delegate<bool>>>;

    void Send();
    static void Tell(Batch& batch, std::int64_t boughtId, bool succeeded);

    Batch waiting;
    std::vector<std::int64_t> order;
    CountDownTimer timer;
};

}
