/*
 * Checks a dictionary that keeps its entries in numbered slots and lists them in slot order, not
 * in order of insertion. It covers the reuse of freed slots, growth, the errors for bad arguments,
 * iteration during a change, and the way through JSON and back.
 */
#include "client/foundation/SerializableDictionary.h"
#include "base/core/Json.h"

#include <gmock/gmock.h>

namespace tolvex {
namespace {

TEST(SerializableDictionaryTest, KeepsItsSlotsAndReusesFreeOnesFirst) {
    SerializableDictionary<std::string, int> dictionary;
    EXPECT_EQ(dictionary.Capacity(), 3);
    dictionary.Add("a", 1);
    dictionary.Add("b", 2);
    dictionary.Add("c", 3);
    EXPECT_TRUE(dictionary.Remove("a"));
    EXPECT_FALSE(dictionary.Remove("a"));
    EXPECT_THAT(dictionary.Keys(), testing::ElementsAre("b", "c"));
    // Removing "a" freed the first slot, so "d" is listed before "b" and "c".
    dictionary.Add("d", 4);
    EXPECT_THAT(dictionary.Keys(), testing::ElementsAre("d", "b", "c"));
    EXPECT_THAT(dictionary.Values(), testing::ElementsAre(4, 2, 3));
    // All 3 slots are taken now, so the fourth entry forces the growth to 7.
    dictionary.Add("e", 5);
    EXPECT_EQ(dictionary.Capacity(), 7);
    EXPECT_EQ(dictionary.Get("b"), 2);
    EXPECT_EQ(dictionary.Get("x", -1), -1);
    EXPECT_THROW(dictionary.Add("b", 0), ArgumentError);
    EXPECT_THROW(dictionary.Get("x"), Error);

    // The four entries need four places: from index 3 only two are left, index 6 is past the end,
    // and from index 1 they just fit.
    std::vector<std::pair<std::string, int>> room(5);
    EXPECT_THROW(dictionary.CopyTo(room, 3), ArgumentError);
    EXPECT_THROW(dictionary.CopyTo(room, 6), OutOfRangeError);
    dictionary.CopyTo(room, 1);
    EXPECT_EQ(room[1], std::pair(std::string("d"), 4));

    auto walk = dictionary.begin();
    // Replacing the value of an existing key also counts as a change, so the iterator made before
    // it may not advance.
    dictionary.Set("b", 9);
    EXPECT_THROW(++walk, InvalidOperationError);

    const auto restored = FromJson<SerializableDictionary<std::string, int>>(ToJson(dictionary));
    EXPECT_EQ(restored.Get("b"), 9);
    EXPECT_EQ(restored.AsDictionary(), dictionary.AsDictionary());
}

TEST(SerializableDictionaryTest, GrowsToPrimeCapacities) {
    SerializableDictionary<int, int> dictionary;
    for (int i = 0; i < 1000; ++i)
        dictionary.Set(i * 7, i);
    EXPECT_EQ(dictionary.Capacity(), 1931);
    for (int i = 0; i < 1000; ++i)
        ASSERT_EQ(dictionary.Get(i * 7, -1), i);
    dictionary.Clear();
    EXPECT_EQ(dictionary.Count(), 0);
    EXPECT_EQ(PrimeHelper::GetPrime(7199370), 7199371);
    EXPECT_THROW(PrimeHelper::GetPrime(-1), ArgumentError);
}

}
}
