/*
 * Checks the binary format of messages byte by byte, in both directions. FromHex turns readable
 * text into bytes, and EventWith puts a single value into an otherwise valid event, so that a test
 * exercises just the format of this value. The table of values serves for writing, for reading and
 * for the test with truncated messages. The other tests cover formats that are only read,
 * malformed or excessively large input, which must give an empty result, and values that can't be
 * written.
 */
#include "shared/protocol/WireBinaryByteProtocolV16.h"

#include "shared/protocol/RtsMessageHeader.h"

#include <gtest/gtest.h>

#include <charconv>

namespace tolvex {
namespace {

namespace Protocol = WireBinaryByteProtocolV16;
using Bytes = std::vector<std::uint8_t>;

// Converts "F3 02 's" to bytes; an apostrophe precedes a literal character.
Bytes FromHex(std::string_view text) {
    Bytes bytes;
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (text[i] == ' ') continue;
        if (text[i] == '\'') {
            // Takes the next character as it is and moves past it, so an apostrophe must not end
            // the text.
            bytes.push_back(static_cast<std::uint8_t>(text[++i]));
            continue;
        }
        std::uint8_t byte = 0;
        std::from_chars(text.data() + i, text.data() + i + 2, byte, 16);
        bytes.push_back(byte);
        // The digits of a byte take two steps: this one and that of the loop.
        ++i;
    }
    return bytes;
}

// An event with one parameter, whose type code and value are given.
Bytes EventWith(std::string_view value) {
    // The bytes are the start byte F3, message type 4 (event), event code 5A (90), the parameter
    // count 00 01 and the key 01. The type code of the value has to follow.
    Bytes bytes = FromHex("F3 04 5A 00 01 01");
    const Bytes rest = FromHex(value);
    bytes.insert(bytes.end(), rest.begin(), rest.end());
    return bytes;
}

WireArray ArrayOf(WireShape element, std::vector<WireValue> elements) {
    return {element, std::move(elements)};
}

TEST(WireBinaryByteProtocolV16, WritesMessagesAsTheServerExpectsThem) {
    // DA is the operation code 218, 00 01 the number of parameters and C4 the key 196. 6B is the
    // letter k, the type code of a short, whose value 00 05 has its high byte first.
    EXPECT_EQ(Protocol::Serialize(OperationRequest{218, {{196, std::int16_t{5}}}}),
              FromHex("F3 02 DA 00 01 C4 6B 00 05"));
    EXPECT_EQ(Protocol::Serialize(OperationRequest{218, {}}), FromHex("F3 02 DA 00 00"));
    // The return code -1 takes two bytes, FF FF. An empty debug message is written as null (2A),
    // not as a text of length zero.
    EXPECT_EQ(Protocol::Serialize(OperationResponse{218, -1, "", {}}), FromHex("F3 03 DA FF FF 2A 00 00"));
    EXPECT_EQ(Protocol::Serialize(OperationResponse{218, 3, "no", {}}), FromHex("F3 03 DA 00 03 's 00 02 'n 'o 00 00"));
    EXPECT_EQ(Protocol::Serialize(EventData{90, {{2, true}}}), FromHex("F3 04 5A 00 01 02 'o 01"));
}

// A value and its bytes, starting with the type code, in the notation of FromHex.
struct ValueCase {
    const char* bytes;
    WireValue value;
};

// These have the same format for writing and reading.
const ValueCase values[] = {
    {"2A", {}},
    {"'b FF", std::uint8_t{255}},
    {"'i FF FF FF FE", std::int32_t{-2}},
    {"'l 00 00 00 01 00 00 00 00", std::int64_t{1} << 32},
    {"'f 3F 80 00 00", 1.0F},
    {"'d C0 00 00 00 00 00 00 00", -2.0},
    {"'{ 08 D2 4D 3A 5B 1C 40 00", DateTime{0x08D24D3A5B1C4000, DateTimeKind::Utc}},
    {"'s 00 02 C3 A9", "\u00E9"},
    {"'x 00 00 00 02 01 02", WireValue::ByteArray{1, 2}},
    {"'y 00 02 'i 00 00 00 01 00 00 00 02", ArrayOf({WireType::Integer}, {std::int32_t{1}, std::int32_t{2}})},
    {"'y 00 00 's", ArrayOf({WireType::String}, {})},
    {"'y 00 01 'y 00 01 'k 00 07", ArrayOf({WireType::Array}, {ArrayOf({WireType::Short}, {std::int16_t{7}})})},
    {"'y 00 02 'D 'b 00 00 01 03 'o 01 00 00",
     ArrayOf(ParameterDictionary::Shape, {ParameterDictionary{{3, true}}, ParameterDictionary{}})},
    {"'y 00 01 'D 'i 'b 00 01 00 00 00 05 06",
     ArrayOf({WireType::Dictionary, WireType::Integer, WireType::Byte},
             {WireMap{WireType::Integer, {WireType::Byte}, {{std::int32_t{5}, std::uint8_t{6}}}}})},
    {"'z 00 02 'i 00 00 00 01 2A", WireValue::ObjectArray{std::int32_t{1}, {}}},
    {"'D 'b 00 00 01 01 'z 00 00", ParameterDictionary{{1, WireValue::ObjectArray{}}}},
    {"'D 's 'z 00 01 00 01 'a 00 01 'o 00",
     WireMap{WireType::String, {WireType::ObjectArray}, {{"a", WireValue::ObjectArray{false}}}}},
    {"'D 'i 'y 'i 00 01 00 00 00 09 00 01 'i 00 00 00 08",
     WireMap{WireType::Integer,
             {WireType::Array, WireType::Integer},
             {{std::int32_t{9}, ArrayOf({WireType::Integer}, {std::int32_t{8}})}}}},
    {"'D 00 00 00 01 'b 01 2A", WireMap{WireType::Unknown, {WireType::Unknown}, {{std::uint8_t{1}, {}}}}},
    {"'h 00 01 's 00 01 'k 'o 01", Hashtable{{{"k", true}}}},
};

TEST(WireBinaryByteProtocolV16, WritesAndReadsEveryTypeOfValue) {
    for (const auto& [bytes, value] : values) {
        // Writing and reading are compared with the table separately. A mere round trip would miss
        // an error that both directions share.
        EXPECT_EQ(Protocol::Serialize(EventData{90, {{1, value}}}), EventWith(bytes)) << bytes;
        const auto event = Protocol::TryParseEventData(EventWith(bytes));
        ASSERT_TRUE(event) << bytes;
        ASSERT_TRUE(event->Parameters.Contains(1)) << bytes;
        EXPECT_EQ(*event->Parameters.Find(1), value) << bytes;
    }
}

TEST(WireBinaryByteProtocolV16, ReadsFormatsThatItDoesNotWrite) {
    // A vector (v) names its element type once and is read as an object array. The formats n and a
    // hold integers and texts and give the same typed arrays as y. In the last case the key 1
    // occurs twice in a hashtable, and the later value 6 wins.
    const ValueCase cases[] = {
        {"'v 00 00", WireValue::ObjectArray{}},
        {"'v 00 02 'b 01 02", WireValue::ObjectArray{std::uint8_t{1}, std::uint8_t{2}}},
        {"'n 00 00 00 01 00 00 00 07", ArrayOf({WireType::Integer}, {std::int32_t{7}})},
        {"'a 00 01 00 01 'x", ArrayOf({WireType::String}, {"x"})},
        {"'h 00 02 'b 01 'b 05 'b 01 'b 06", Hashtable{{{std::uint8_t{1}, std::uint8_t{6}}}}},
    };
    for (const auto& [bytes, value] : cases) {
        const auto event = Protocol::TryParseEventData(EventWith(bytes));
        ASSERT_TRUE(event) << bytes;
        EXPECT_EQ(*event->Parameters.Find(1), value) << bytes;
    }
}

TEST(WireBinaryByteProtocolV16, KeepsTheFirstDuplicateInResponsesAndTheLastInEvents) {
    // Both messages carry the key 1 twice, first with 5 and then with 6. The response keeps 5 and
    // the event 6, so the two can't share one rule for inserting parameters.
    const auto response = Protocol::TryParseOperationResponse(FromHex("F3 03 DA 00 00 2A 00 02 01 'b 05 01 'b 06"));
    EXPECT_EQ(response.value().Parameters, (ParameterDictionary{{1, std::uint8_t{5}}}));
    const auto event = Protocol::TryParseEventData(FromHex("F3 04 5A 00 02 01 'b 05 01 'b 06"));
    EXPECT_EQ(event.value().Parameters, (ParameterDictionary{{1, std::uint8_t{6}}}));
}

TEST(WireBinaryByteProtocolV16, RefusesInvalidMessages) {
    EXPECT_FALSE(Protocol::TryParseEventData(FromHex("F3")));
    // The count announces three parameters, but the data ends after the type code of the second.
    EXPECT_FALSE(Protocol::TryParseEventData(FromHex("F3 04 5A 00 03 01 'b 05 02 'b")));
    EXPECT_FALSE(Protocol::TryParseEventData(FromHex("F3 04 5A FF FF")));
    // An integer stands where the debug message belongs, so the response is refused although its
    // lengths add up.
    EXPECT_FALSE(Protocol::TryParseOperationResponse(FromHex("F3 03 DA 00 00 'i 00 00 00 00 00 00")));

    // EventWith supplies a valid start, so the refusal comes from the value itself. The last case
    // nests map types five deep; it is refused even though the outer map has no entries.
    const char* const wrongValues[] = {
        "00",                               // not a type
        "'c 01 00 01 05",                   // an unknown custom type
        "'s FF FF 00 00 00 01 'a",          // the long text format is only written, never read
        "'s 00 05 'a",                      // longer than the remaining data
        "'x 7F FF FF FF 01",                // longer than the remaining data
        "'x FF FF FF FF",                   // a negative length
        "'n 7F FF FF FF 00 00 00 01",       //
        "'{ FF FF FF FF FF FF FF FF",       // before the year 1
        "'y 00 01 'z 00 00",                // arrays can't contain object arrays
        "'y 00 01 00 'b 01",                // nor elements of type Unknown
        "'v 00 02 00 'b 01 'b 02",          //
        "'D 'b 00 00 02 01 'b 01 01 'b 02", // duplicate key
        "'D 'i 'b 00 02 00 00 00 01 01 00 00 00 01 02",
        "'D 'D 'b 00 00 00 00 00", // maps can't be keys
        "'D 'i 'D 'i 'D 'i 'D 'i 'D 'i 'b 00 00",
    };
    for (const char* value : wrongValues)
        EXPECT_FALSE(Protocol::TryParseEventData(EventWith(value))) << value;
}

TEST(WireBinaryByteProtocolV16, RefusesTruncatedMessages) {
    ParameterDictionary parameters;
    // The index serves as the key, which gives one message with every value of the table.
    for (std::size_t i = 0; i < std::size(values); ++i)
        parameters.Add(static_cast<std::uint8_t>(i), values[i].value);
    const Bytes whole = Protocol::Serialize(OperationResponse{218, 0, "debug", parameters});
    // The whole message must be readable first; otherwise the loop would also pass for a message
    // that is wrong for another reason.
    ASSERT_TRUE(Protocol::TryParseOperationResponse(whole));
    for (std::size_t length = 0; length < whole.size(); ++length)
        ASSERT_FALSE(Protocol::TryParseOperationResponse(std::span(whole).first(length))) << length;
}

TEST(WireBinaryByteProtocolV16, RefusesNestingThatWouldExhaustTheStack) {
    // The event ends where its value should start. Each round then adds an object array (z) with
    // one element, which is the next array, so the null at the end lies 100,000 levels deep. A
    // reader that calls itself for each level needs a limit on the depth.
    Bytes bytes = EventWith("");
    for (int i = 0; i < 100'000; ++i)
        bytes.insert(bytes.end(), {'z', 0, 1});
    bytes.push_back('*');
    EXPECT_FALSE(Protocol::TryParseEventData(bytes));
}

// Nulls in a vector use no bytes: 20,000 vectors in 120 kB would expand to 650 million values.
TEST(WireBinaryByteProtocolV16, RefusesAShortMessageThatExpandsToMillionsOfValues) {
    // 4E 20 is the count 20,000. Each element is a vector of 7F FF = 32,767 nulls in four bytes,
    // so a check of counts against the remaining bytes isn't enough.
    Bytes bytes = EventWith("'z 4E 20");
    for (int i = 0; i < 20'000; ++i)
        bytes.insert(bytes.end(), {'v', 0x7F, 0xFF, '*'});
    EXPECT_FALSE(Protocol::TryParseEventData(bytes));
}

// Packed, this message has about a hundred bytes.
TEST(WireBinaryByteProtocolV16, RefusesALongMessageWithMillionsOfValues) {
    // 00 40 announces 64 arrays, each with 32,767 nulls of one byte. Here the bytes for about 2.1
    // million values are really present, so the number of values in a message needs a limit of its
    // own.
    Bytes bytes = EventWith("'z 00 40");
    for (int i = 0; i < 64; ++i) {
        bytes.insert(bytes.end(), {'z', 0x7F, 0xFF});
        bytes.insert(bytes.end(), 0x7FFF, '*');
    }
    EXPECT_FALSE(Protocol::TryParseEventData(bytes));
}

TEST(WireBinaryByteProtocolV16, ReadsTextsUpToTheMaximumLength) {
    const auto carry = [](std::size_t length) {
        return Protocol::TryParseEventData(Protocol::Serialize(EventData{90, {{1, std::string(length, 'x')}}}));
    };
    // 32,767 is the largest length that fits into a signed 16-bit number.
    EXPECT_EQ(carry(32767).value().Parameters.Find(1)->As<std::string>()->size(), 32767U);
    EXPECT_FALSE(carry(32768));
    // A longer text is written with the marker FF FF and a length of four bytes, 00 00 80 00 =
    // 32,768. The six bytes skipped here are the start of the event up to the key.
    const Bytes longText = Protocol::Serialize(EventData{90, {{1, std::string(32768, 'x')}}});
    EXPECT_EQ(Bytes(longText.begin() + 6, longText.begin() + 14), FromHex("'s FF FF 00 00 80 00 'x"));
}

TEST(WireBinaryByteProtocolV16, RefusesToWriteInvalidValues) {
    // A typed array or map states its element type only once, so a null or a value of another type
    // can't be expressed. The last case has one element more than the largest count, 32,767.
    const WireValue wrongValues[] = {
        ArrayOf({WireType::String}, {"a", {}}),
        ArrayOf({WireType::String}, {std::int32_t{1}}),
        ArrayOf(ParameterDictionary::Shape, {WireMap{WireType::Integer, {WireType::Byte}, {}}}),
        WireMap{WireType::String, {WireType::String}, {{"a", {}}}},
        WireValue::ObjectArray(32768),
    };
    for (const WireValue& value : wrongValues)
        EXPECT_ANY_THROW(Protocol::Serialize(EventData{90, {{1, value}}}));
}

TEST(RtsMessageHeader, IsReadFromItsTwoBytes) {
    // 84 combines the bit 80, which marks encryption, with the message type 04.
    const auto header = RtsMessageHeader::TryParse(FromHex("F3 84")).value();
    EXPECT_EQ(header.MessageType, RtsMessageType::Event);
    EXPECT_TRUE(header.IsEncrypted);
    EXPECT_FALSE(RtsMessageHeader::TryParse(FromHex("F3")));
    // The first byte must be F3.
    EXPECT_FALSE(RtsMessageHeader::TryParse(FromHex("F4 02")));
}

TEST(ParameterDictionary, LogsOneLinePerParameter) {
    const ParameterDictionary parameters{{196, std::int32_t{5}},
                                         {1, WireValue::ObjectArray{std::uint8_t{1}, std::uint8_t{2}}}};
    // The log keeps a comma after the last element of an array and puts the array's closing brace
    // on a line of its own. The empty dictionary below has no line break.
    EXPECT_EQ(parameters.ToText(), "{\n        {196|196 = 5}\n        {1|1 = [1,2,]\n        }\n    }");
    EXPECT_EQ(ParameterDictionary().ToText(), "{    }");
}

}
}
