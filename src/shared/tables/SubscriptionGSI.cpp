/*
 * Registers the columns of subscriptions and their table.
 */
#include "shared/tables/SubscriptionGSI.h"

namespace tolvex {

DESCRIBE(SubscriptionGRSI) {
    MEMBER(0, IapId);
    MEMBER(1, Duration);
    MEMBER(2, DailyReward);
}
GRID(SubscriptionGSI);

}
