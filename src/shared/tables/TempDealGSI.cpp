#include "shared/tables/TempDealGSI.h"

namespace tolvex {

DESCRIBE(TempDealGRSI) {
    d.Member(0, "SpecialDealId", &TempDealGRSI::SpecialDealId)
        .Member(1, "Probability", &TempDealGRSI::Probability)
        .Member(2, "ExpireMinutes", &TempDealGRSI::ExpireMinutes)
        .Member(3, "TriggerEvent", &TempDealGRSI::TriggerEvent)
        .Member(4, "Interval", &TempDealGRSI::Interval)
        .Member(5, "MinTimeSinceLastReward", &TempDealGRSI::MinTimeSinceLastReward)
        .Member(6, "IapIds", &TempDealGRSI::IapIds);
}
GRID(TempDealGSI);

}
