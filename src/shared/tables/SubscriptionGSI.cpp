#include "shared/tables/SubscriptionGSI.h"

namespace tolvex {

DESCRIBE(SubscriptionGRSI) {
    d.Member(0, "IapId", &SubscriptionGRSI::IapId)
        .Member(1, "Duration", &SubscriptionGRSI::Duration)
        .Member(2, "DailyReward", &SubscriptionGRSI::DailyReward);
}
GRID(SubscriptionGSI);

}
