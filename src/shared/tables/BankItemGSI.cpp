#include "shared/tables/BankItemGSI.h"

namespace tolvex {

DESCRIBE(BankItemGRSI) {
    d.Member(0, "LocKey", &BankItemGRSI::LocKey)
        .Member(1, "IsActive", &BankItemGRSI::IsActive)
        .Member(2, "Resources", &BankItemGRSI::Resources)
        .Member(3, "Price", &BankItemGRSI::Price);
}
GRID(BankItemGSI);

}
