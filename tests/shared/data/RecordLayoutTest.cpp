/*
 * Checks the conversion of typed values to and from the bytes of stored records, and from the text
 * of design table cells. The helpers Decode, Encode and Parse hand one value to ColumnCodec with
 * the description of its type, so a test can compare plain values with bytes written in hex.
 * RecordLayout runs the same kind of conversion over the columns of a whole row, one after another
 * from a single reader. Bytes and text follow different rules for bad input: short or odd bytes
 * mostly turn into defaults, while bad text is refused.
 */
#include "shared/data/RecordLayout.h"

#include "Hex.h"
#include "TestTables.h"
#include "base/core/DateTime.h"
#include "base/core/Decimal.h"
#include "base/core/OrderedMap.h"
#include "shared/data/ItemIdProbabilityCount.h"

#include <gtest/gtest.h>

namespace tolvex {

// Has the name of an enumeration that is stored by number.
ENUMERATION(QuestType, std::uint8_t, None = 0, Daily = 3);

namespace {

ENUMERATION(Belt, std::int16_t, White = 2, Blue = 4, Black = 8);

// The caller can pass a value that is already filled, to show that decoding overwrites old content
// even when the bytes run out.
template<class T>
T Decode(std::string_view bytes, T value = {}) {
    RecordReader reader(bytes);
    ColumnCodec::Decode(TypeOf<T>, reader, &value);
    return value;
}

template<class T>
std::string Encode(const T& value) {
    RecordWriter writer;
    ColumnCodec::Encode(TypeOf<T>, &value, writer);
    return writer.Take();
}

// A failed parse gives nullopt, so whatever was written to the value before the failure is
// dropped.
template<class T>
std::optional<T> Parse(std::string_view text) {
    T value{};
    return ColumnCodec::Parse(TypeOf<T>, text, &value) ? std::optional(value) : std::nullopt;
}

using Numbers = std::vector<std::int32_t>;
using Loot = std::vector<ItemIdProbabilityCount>;
using ByteMap = OrderedMap<std::uint8_t, std::int32_t>;

}

// The quoted text takes 6 bytes, one for its length and five letters, and the other columns take
// 23, which gives 29. Bytes behind the last column are left unread.
TEST(RecordLayout, StoresColumnsInOrder) {
    const std::string record =
        Hex("'shack' 0300 02 0100 E803 F4010000 0A00 19000000 2C01 0F270000") + "what follows is ignored";
    const RecordLayout layout(Description::Of<GymRow>());
    ASSERT_EQ(Hex("'shack' 0300 02 0100 E803 F4010000 0A00 19000000 2C01 0F270000").size(), 29U);

    GymRow whole;
    RecordReader reader(record);
    layout.Decode(reader, &whole);
    EXPECT_EQ(whole.LocKey, "shack");
    EXPECT_EQ(whole.OrderNumber, 3);
    EXPECT_EQ(whole.Tier, 2);
    EXPECT_EQ(whole.Price, ItemIdCounts({{CurrencyType::Cash, 500}}));
    EXPECT_EQ(whole.CostPerMemberForGain, 10);
    EXPECT_EQ(whole.PersonnelLimit, 25);
    EXPECT_EQ(whole.SpaceLimit, 300);
    EXPECT_EQ(whole.GenerativeFloorspace, 9999);

    RecordWriter writer;
    layout.Encode(&whole, writer);
    EXPECT_EQ(writer.Bytes(), record.substr(0, 29));

    // Byte 17 is the end of Price: 6 + 2 + 1 for the first three columns, then 2 for the count, 2
    // for the id and 4 for the amount. The row still holds the values of the first pass, so the
    // zeros below show that missing columns are reset and not skipped.
    RecordReader cut(std::string_view(record).substr(0, 17));
    layout.Decode(cut, &whole);
    EXPECT_EQ(whole.Price[0].Count, 500);
    EXPECT_EQ(whole.CostPerMemberForGain, 0);
    EXPECT_EQ(whole.PersonnelLimit, 0);
    EXPECT_EQ(whole.SpaceLimit, 0);
    EXPECT_EQ(whole.GenerativeFloorspace, 0);
}

// A number or text that is cut off loses the bytes it has: two of four bytes give 0, and two of
// five letters give an empty text. A list keeps its announced length if the shortage is small, so
// a count of 3 with one number gives 7, 0, 0.
TEST(RecordLayout, MissingBytesReadAsDefaults) {
    EXPECT_EQ(Decode<std::int32_t>(Hex("0102"), 7), 0);
    EXPECT_EQ(Decode<std::string>(Hex("05 6162"), "old"), "");
    EXPECT_EQ(Decode<Numbers>(Hex("0300 07000000")), Numbers({7, 0, 0}));
    EXPECT_EQ(Decode<Numbers>(Hex("03")), Numbers());
    EXPECT_EQ(Decode<Numbers>(Hex("FFFF 07000000")), Numbers()); // not 65,535 zeros
    EXPECT_EQ(Decode<ItemIdCounts>(Hex("0200 0100 64000000")), ItemIdCounts({{1, 100}, {0, 0}}));
    // The second element has only 4 of its 6 bytes. Unlike ItemIdCounts above, this list is then
    // dropped as a whole, including its complete first element.
    EXPECT_EQ(Decode<Loot>(Hex("0200 0100 FA00 0300 0100 FA00")), Loot());
    EXPECT_EQ(Decode<ByteMap>(Hex("01")), ByteMap());
    EXPECT_TRUE(Decode<bool>(Hex("02")));
}

// An unknown name or no bytes at all give White, which is 2, and not zero. Digits are accepted in
// place of a name: 8 is Black, but 7 belongs to no member and gives 0. QuestType is the exception
// that takes one plain byte.
TEST(RecordLayout, EnumerationsAreStoredByName) {
    EXPECT_EQ(Decode<Belt>(Hex("'Blue'")), Belt::Blue);
    EXPECT_EQ(Decode<Belt>(Hex("'Pink'")), Belt::White);
    EXPECT_EQ(Decode<Belt>(Hex("")), Belt::White);
    EXPECT_EQ(Decode<Belt>(Hex("'7'")), Belt{0});
    EXPECT_EQ(Decode<Belt>(Hex("'8'")), Belt::Black);
    EXPECT_EQ(Encode(Belt::Black), Hex("'Black'"));
    EXPECT_EQ(Decode<QuestType>(Hex("03")), QuestType::Daily);
    EXPECT_EQ(Encode(QuestType::Daily), Hex("03"));
}

// The second pair is dropped but must still be read. The count and two pairs take 2 + 5 + 5 = 12
// of the 13 bytes, so one byte is left for the next column.
TEST(RecordLayout, KeepsTheFirstValueOfADuplicateKey) {
    const std::string bytes = Hex("0200 05 01000000 05 02000000 2A");
    RecordReader reader(bytes);
    ByteMap map;
    ColumnCodec::Decode(TypeOf<ByteMap>, reader, &map);
    EXPECT_EQ(map, ByteMap({{5, 1}}));
    EXPECT_EQ(reader.Left(), 1U);
}

TEST(RecordLayout, EncodesValuesInTheirFormat) {
    // The third argument, 9, has no place in the record: two bytes hold the id and four the count.
    EXPECT_EQ(Encode(ItemIdCount(5, 7, 9)), Hex("0500 07000000"));
    // 1250 is 04E2 in hex, stored with the low byte first. The last four bytes hold the scale 2
    // and, in their highest bit, the sign.
    EXPECT_EQ(Encode(Decimal::FromParts(1250, 2, true)), Hex("E2040000 00000000 00000000 00000280"));
    EXPECT_EQ(Decode<Decimal>(Hex("E2040000 00000000 00000000 00000280")).ToText(), "-12.50");
    EXPECT_EQ(Encode(TimeSpan{-2}), Hex("FEFFFFFFFFFFFFFF"));
    EXPECT_EQ(Decode<DateTime>(Hex("0100000000000000")).Kind, DateTimeKind::Utc);
    EXPECT_EQ(Decode<DateTime>(Hex("FFFFFFFFFFFFFFFF")).Ticks, 0);
    // A map from text to text writes nothing, not even a count.
    EXPECT_EQ(Encode(OrderedMap<std::string, std::string>{{"a", "b"}}), "");
}

// Text is stricter than bytes. 40000 exceeds the 32767 of a 16-bit number and is refused, as is
// the 7 that the binary form of Belt turns into 0.
TEST(RecordLayout, ReadsCellsOfDesignTables) {
    EXPECT_EQ(Parse<std::int16_t>(" 12 "), 12);
    EXPECT_EQ(Parse<std::int16_t>("40000"), std::nullopt);
    EXPECT_EQ(Parse<std::int16_t>(""), std::nullopt);
    EXPECT_EQ(Parse<float>("nan"), std::nullopt);
    EXPECT_EQ(Parse<bool>("True"), true);
    EXPECT_EQ(Parse<bool>("yes"), std::nullopt);
    EXPECT_EQ(Parse<Belt>("-"), Belt::White);
    EXPECT_EQ(Parse<Belt>("7"), std::nullopt);
    // Lists of numbers ignore spaces and empty parts, whereas a list of texts keeps the space
    // before Bo. Item lists refuse the empty part after a trailing comma.
    EXPECT_EQ(Parse<Numbers>("1, 2,,3"), Numbers({1, 2, 3}));
    EXPECT_EQ(Parse<Numbers>(""), Numbers());
    EXPECT_EQ(Parse<std::vector<std::string>>("Al, Bo"), std::vector<std::string>({"Al", " Bo"}));
    EXPECT_EQ(Parse<ItemIdCounts>("1_100,2_5"), ItemIdCounts({{1, 100}, {2, 5}}));
    EXPECT_EQ(Parse<ItemIdCounts>("1,100\r\n2,5"), ItemIdCounts({{1, 100}, {2, 5}}));
    EXPECT_EQ(Parse<ItemIdCounts>("1_100,"), std::nullopt);
    EXPECT_EQ(Parse<Loot>("5,250,1"), Loot({{5, 250, 1}}));
    EXPECT_EQ(Parse<ByteMap>("1:10\n\n2:20"), ByteMap({{1, 10}, {2, 20}}));
    // A repeated key is an error here, although the binary form keeps the first value.
    EXPECT_EQ(Parse<ByteMap>("1:10\n1:20"), std::nullopt);
    EXPECT_EQ(Parse<TimeSpan>("1d12h"), TimeSpan::FromHours(36));
    EXPECT_EQ(Parse<TimeSpan>("45"), std::nullopt);
    EXPECT_EQ(Parse<DateTime>("2024-05-31 08:30:00"), DateTime::Utc(2024, 5, 31, 8, 30));
}

}
