#include "shared/tables/QuickFightGSI.h"

namespace tolvex {

DESCRIBE(QuickFightGRSI) {
    d.Member(0, "NameEN", &QuickFightGRSI::NameEN)
        .Member(1, "Price", &QuickFightGRSI::Price)
        .Member(2, "Reward", &QuickFightGRSI::Reward);
}
DESCRIBE(QuickFightGSI) {
    d.Member(1, "NextOpponentPrice", &QuickFightGSI::NextOpponentPrice)
        .Member(2, "RestingTime", &QuickFightGSI::RestingTime)
        .Member(3, "CompleteRestingFee", &QuickFightGSI::CompleteRestingFee);
}
GRID(QuickFightGSI);

}
