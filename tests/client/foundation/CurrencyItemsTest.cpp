/*
 * Checks how currency amounts are looked up in item lists.
 */
#include "client/foundation/CurrencyItems.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

TEST(CurrencyItemsTest, CountsTheFirstEntry) {
    // Cash occurs twice; the first entry's 100 is returned, not the sum 150. Absent Credits give
    // 0.
    const ItemIdCounts items{{5, 2}, {CurrencyType::Cash, 100, 7}, {5, 3}, {CurrencyType::Cash, 50}};
    EXPECT_EQ(CurrencyItems::Cash(items), 100);
    EXPECT_EQ(CurrencyItems::Credits(items), 0);
    std::vector<CountableItemDTO> records(1);
    records[0].BaseItemId = 1000;
    records[0].Count = 4;
    EXPECT_EQ(CurrencyItems::Cash(records), 4);
}
}
}
