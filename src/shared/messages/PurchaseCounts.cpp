/*
 * Registers the single member of PurchaseCountsDTO under number 1 and a spelt-out name.
 */
#include "shared/messages/PurchaseCounts.h"

namespace tolvex {

DESCRIBE(PurchaseCountsDTO) {
    d.Member(1, "Counts", &PurchaseCountsDTO::Counts);
}

}
