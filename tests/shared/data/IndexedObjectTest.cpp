/*
 * Checks the binary format of indexed objects from both sides: bytes written by hand must be
 * readable, and written objects must come back unchanged. The two types exist only for this, one
 * nested in a list of the other.
 */
#include "shared/data/IndexedObject.h"

#include "base/core/Decimal.h"
#include "base/core/Errors.h"

#include <gtest/gtest.h>

namespace tolvex {

struct IndexedTestItem {
    std::int32_t Id = 0;
    std::string Name;
    bool Published = false;
    std::optional<std::int16_t> Item;
    Decimal Amount;
    DESCRIBED(IndexedTestItem)
};
DESCRIBE(IndexedTestItem) {
    MEMBER(0, Id);
    MEMBER(1, Name);
    // Index 3 is left out, so the format has to cope with a gap.
    MEMBER(2, Published);
    MEMBER(4, Item);
    MEMBER(5, Amount);
}

struct IndexedTestList {
    std::vector<IndexedTestItem> Items;
    DESCRIBED(IndexedTestList)
};
DESCRIBE(IndexedTestList) {
    MEMBER(1, Items);
}

namespace {

TEST(IndexedObjectTest, ReadsBytesWrittenByHand) {
    // Size 32, last index 1, offsets 16 and 20: Id 7, Name "Iron", and four bytes from a newer version.
    const std::string bytes("\x20\0\0\0\x01\0\0\0\x10\0\0\0\x14\0\0\0\x07\0\0\0\x04\0\0\0Iron\xFF\xFF\xFF\xFF", 32);
    // The bytes end at index 1, so Item is absent and stays empty. The explicit length of 32 keeps
    // the zero bytes, which would otherwise end the string.
    const auto item = IndexedObject::Read<IndexedTestItem>(bytes);
    EXPECT_EQ(item.Id, 7);
    EXPECT_EQ(item.Name, "Iron");
    EXPECT_FALSE(item.Item);
}

TEST(IndexedObjectTest, RoundTripsAndRefusesTruncatedData) {
    IndexedTestList list;
    list.Items.push_back({1, "Gloves", true, std::int16_t{-5}, *Decimal::FromText("-12.50")});
    // This amount is 2^96 - 1, so all 96 bits must survive.
    list.Items.push_back({2, "", false, std::nullopt, *Decimal::FromText("79228162514264337593543950335")});
    const std::string bytes = IndexedObject::Write(list);
    const auto back = IndexedObject::Read<IndexedTestList>(bytes);
    ASSERT_EQ(back.Items.size(), 2U);
    EXPECT_EQ(back.Items[0].Name, "Gloves");
    EXPECT_EQ(back.Items[0].Item, -5);
    EXPECT_EQ(back.Items[0].Amount.ToText(), "-12.50");
    EXPECT_EQ(back.Items[1].Amount, list.Items[1].Amount);

    for (std::size_t size = 0; size < bytes.size(); ++size)
        EXPECT_THROW(IndexedObject::Read<IndexedTestList>(bytes.substr(0, size)), FormatError) << size;
    std::string many = bytes;
    // The header takes 16 bytes: size, last index and two offsets. The number of items follows,
    // and becomes 2147483647 here.
    many.replace(16, 4, "\xFF\xFF\xFF\x7F");
    EXPECT_THROW(IndexedObject::Read<IndexedTestList>(many), FormatError);
}

}
}
