/*
 * Checks how amounts of items are read, written, multiplied and given a bonus, with the ids 1000
 * and 1001 as examples.
 */
#include "shared/data/ItemIdCount.h"

#include "shared/data/ItemIdProbabilityCount.h"

#include <gtest/gtest.h>

namespace tolvex {

using namespace ItemIdCountArrayExt;

TEST(ItemIdCount, UsesDifferentTextFormatsAloneAndInLists) {
    EXPECT_EQ(ItemIdCount::FromText(",1000,,250,"), ItemIdCount(CurrencyType::Cash, 250));
    EXPECT_EQ(ItemIdCount::FromText("1000"), std::nullopt);
    const ItemIdCounts amounts{{1000, 250}, {1001, 5}};
    EXPECT_EQ(ItemIdCountArrayExt::ToText(amounts), "1000_250,1001_5");
    EXPECT_EQ(ToItemIdCount("1000_250,1001_5"), amounts);
    EXPECT_EQ(ToItemIdCount(""), std::nullopt);
    // The middle number is read in thousandths but written as a fraction.
    EXPECT_EQ(ItemIdProbabilityCount::FromText("5,250,1")->ToText(), "5,0.25,1");
}

TEST(ItemIdCount, RoundsUpWhenMultiplyingAndDropsTheBonus) {
    const ItemIdCounts amounts{{1000, 10, 3}, {1001, 10, 3}};
    // 10 * 1.25 is 12.5 and becomes 13.
    EXPECT_EQ(MultiplyBy(amounts, 1.25F), ItemIdCounts({{1000, 13}, {1001, 13}}));
    // Only the named currency is multiplied, but the other one loses its bonus too.
    EXPECT_EQ(MultiplyBy(amounts, 1.25F, CurrencyType::Cash), ItemIdCounts({{1000, 13}, {1001, 10}}));
    // 4 billion doesn't fit, so the count stops at the largest value.
    EXPECT_EQ(MultiplyBy(ItemIdCounts{{1000, 2'000'000'000}}, 2.0F)[0].Count, INT32_MAX);
}

TEST(ItemIdCount, TakesTheFirstBonusForEachItem) {
    const ItemIdCounts bonuses{{1001, 5}, {1001, 6}};
    EXPECT_EQ(AddBonusToCurrency(ItemIdCounts{{1000, 1}, {1001, 2}}, bonuses), ItemIdCounts({{1000, 1}, {1001, 2, 5}}));
}

}
