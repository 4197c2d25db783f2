/*
 * Checks how records become parameter dictionaries and how they are read back. MappedRecord
 * combines the kinds of members that the mapper treats differently, and the number given to MEMBER
 * is the key of the member in the dictionary. Writing must produce exact wire types, whereas
 * reading accepts several types for a member, keeps missing and empty values apart and reports a
 * value that doesn't fit as a FormatError.
 */
#include "shared/protocol/ServerOperationMapper.h"

#include "base/core/Errors.h"
#include "base/core/OrderedMap.h"
#include "shared/enums/UserAuthorizationLevel.h"
#include "shared/protocol/As.h"
#include "shared/protocol/Record.h"

#include <gtest/gtest.h>

namespace tolvex {

struct MappedPart {
    std::int32_t Id = 0;
    DESCRIBED(MappedPart)
};
DESCRIBE(MappedPart) {
    MEMBER(1, Id);
}

struct MappedRecord {
    std::int32_t Number = 7;
    std::string Name;
    Nullable<std::string> Nick;
    std::optional<std::int64_t> Owner;
    As<UserAuthorizationLevel, std::uint8_t> Level;
    Record<MappedPart> Part;
    RecordList<MappedPart> Listed;
    RecordArray<MappedPart> Arrayed;
    Nullable<std::vector<std::int32_t>> Ids;
    OrderedMap<std::string, std::vector<Record<MappedPart>>> Groups;
    OrderedMap<std::int32_t, std::vector<std::int32_t>> Nodes;
    DESCRIBED(MappedRecord)
};
DESCRIBE(MappedRecord) {
    MEMBER(1, Number);
    MEMBER(2, Name);
    MEMBER(3, Nick);
    MEMBER(4, Owner);
    MEMBER(5, Level);
    MEMBER(6, Part);
    MEMBER(7, Listed);
    MEMBER(8, Arrayed);
    MEMBER(9, Ids);
    MEMBER(10, Groups);
    MEMBER(11, Nodes);
}

namespace {

using namespace ServerOperationMapper;

// The dictionary form of a MappedPart whose Id is 5, used wherever a test writes or reads such a
// part.
const ParameterDictionary part{{1, std::int32_t{5}}};

TEST(ServerOperationMapper, WritesEachMemberWithItsDeclaredType) {
    MappedRecord record;
    record.Level = UserAuthorizationLevel::Admin;
    record.Part = std::make_shared<MappedPart>(MappedPart{5});
    record.Listed = {record.Part};
    record.Arrayed = {MappedPart{5}};
    // An assigned but empty vector is present, so it is written as an integer array without
    // elements and not as null.
    record.Ids = std::vector<std::int32_t>{};
    record.Groups["plan"] = {record.Part};
    record.Nodes[3] = {4};

    // The wrapper of a member decides its wire type: the same part becomes an element of an object
    // array in the list (7), but of a typed array of dictionaries in the array (8). Level is
    // written as a byte because its declaration names std::uint8_t.
    const ParameterDictionary expected{
        {1, std::int32_t{7}},
        {2, ""},
        {3, {}}, // missing, not empty
        {4, {}},
        {5, std::uint8_t{2}},
        {6, part},
        {7, WireValue::ObjectArray{part}},
        {8, WireArray{ParameterDictionary::Shape, {part}}},
        {9, WireArray{{WireType::Integer}, {}}},
        {10, WireMap{WireType::String, {WireType::ObjectArray}, {{"plan", WireValue::ObjectArray{part}}}}},
        {11, WireMap{WireType::Integer,
                     {WireType::Array, WireType::Integer},
                     {{std::int32_t{3}, WireArray{{WireType::Integer}, {std::int32_t{4}}}}}}},
    };
    EXPECT_EQ(ToDictionary(record), expected) << ToDictionary(record).ToText();
}

TEST(ServerOperationMapper, AcceptsAlternativeTypes) {
    // The null in parameter 8 is dropped, so Arrayed ends up with one element. Parameter 99
    // belongs to no member and is ignored.
    const auto record = Get<MappedRecord>({
        {1, std::int64_t{8}},                               // a larger type whose value fits
        {7, WireArray{ParameterDictionary::Shape, {part}}}, // an array instead of a list
        {8, WireValue::ObjectArray{part, {}}},              // a list instead of an array
        {9, WireValue::ObjectArray{std::int32_t{1}}},       //
        {10, Hashtable{{{"plan", WireValue::ObjectArray{part}}}}},
        {99, "unknown"},
    });
    EXPECT_EQ(record.Number, 8);
    ASSERT_EQ(record.Listed.size(), 1U);
    EXPECT_EQ(record.Listed[0]->Id, 5);
    ASSERT_EQ(record.Arrayed.size(), 1U);
    EXPECT_EQ(record.Arrayed[0].Id, 5);
    EXPECT_EQ(record.Ids, std::vector<std::int32_t>{1});
    EXPECT_EQ(record.Groups.At("plan")[0]->Id, 5);
}

TEST(ServerOperationMapper, DistinguishesMissingFromEmpty) {
    // Without any parameters, members keep what their constructors gave them, and access through
    // the missing part throws.
    const auto absent = Get<MappedRecord>({});
    EXPECT_EQ(absent.Number, 7); // keeps its default
    EXPECT_TRUE(absent.Listed.IsMissing());
    EXPECT_THROW(absent.Part->Id = 1, std::logic_error);

    // A null that was sent explicitly also leaves these members missing.
    const auto null = Get<MappedRecord>({{3, {}}, {4, {}}, {6, {}}, {9, {}}});
    EXPECT_TRUE(null.Nick.IsMissing());
    EXPECT_FALSE(null.Owner);
    EXPECT_TRUE(null.Ids.IsMissing());

    // Empty text, the number zero and an empty list are values, so these members count as present.
    const auto empty = Get<MappedRecord>({{3, ""}, {4, std::int64_t{0}}, {7, WireValue::ObjectArray{}}});
    EXPECT_FALSE(empty.Nick.IsMissing());
    EXPECT_EQ(empty.Owner, 0);
    EXPECT_FALSE(empty.Listed.IsMissing());
}

TEST(ServerOperationMapper, ReadsTextAsJsonForOtherMemberTypes) {
    // The text is parsed as JSON because the members aren't texts themselves. Inside the JSON, the
    // part's member goes by its name "Id" and not by its code 1.
    const auto record = Get<MappedRecord>({{1, "12"}, {9, "[1, 2]"}, {6, R"({"Id": 3})"}});
    EXPECT_EQ(record.Number, 12);
    EXPECT_EQ(record.Ids, (std::vector<std::int32_t>{1, 2}));
    EXPECT_EQ(record.Part->Id, 3);
}

TEST(ServerOperationMapper, NamesTheMemberWithAnInvalidValue) {
    // In order: a Boolean for a number, a number beyond 32 bits (1 << 40), text that isn't JSON, a
    // number for a record, a number as an element of a record list, and a map with integer keys
    // where text keys are declared.
    const ParameterDictionary wrong[] = {
        {{1, true}},
        {{1, std::int64_t{1} << 40}},
        {{1, "no number"}},
        {{6, std::int32_t{1}}},
        {{7, WireValue::ObjectArray{std::int32_t{1}}}},
        {{10, WireMap{WireType::Integer, {WireType::ObjectArray}, {{std::int32_t{1}, WireValue::ObjectArray{}}}}}},
    };
    for (const auto& parameters : wrong)
        EXPECT_THROW(Get<MappedRecord>(parameters), FormatError) << parameters.ToText();

    try {
        Get<MappedRecord>({{7, WireValue::ObjectArray{std::int32_t{1}}}});
    } catch (const FormatError& error) {
        // The wrong value is an element of the list, but the message names the member that
        // contains it, by code 7. The error from the element is kept as the cause.
        EXPECT_TRUE(std::string(error.what()).starts_with("Error: property [code = 7, type = ")) << error.what();
        EXPECT_TRUE(error.Cause());
    }
}

}
}
