/*
 * Checks the reader and writer of the binary stream that holds the stored records. A stream
 * written by hand fixes the format independently of the writer, and a round trip then ties the
 * writer to it. The remaining tests feed truncated and damaged streams, which must end in
 * exceptions, and huge runs of nulls, which are valid.
 */
#include "shared/data/StorageBlob.h"

#include "Hex.h"
#include "base/core/Compression.h"
#include "base/core/Errors.h"
#include "shared/data/StorageKey.h"

#include <gtest/gtest.h>

namespace tolvex {

namespace {

// Written by hand, with elements that our own writer never creates: a library, objects that are used before they are
// defined, inline and separate entries, runs of nulls, and an entry without bytes.
const char* const stream = R"(
    00 01000000 FFFFFFFF 01000000 00000000
    0C 02000000 'Game'
    05 01000000 'Map' 04000000 'Version' 'Comparer' 'HashSize' 'KeyValuePairs' 00 02 00 02 08 08 02000000
        05000000
        09 03000000
        03000000
        09 04000000
    04 03000000 'Comparer' 00000000
    07 04000000 00 01000000 06000000 04 'Entry' 02000000
        04 05000000 'Entry' 02000000 'key' 'value' 00 07 09 02
            0205000000000000 09 08000000
        0D 02
        09 06000000
        01 07000000 05000000
            0B00000000000000 0A
        0E 01000000
    01 06000000 05000000
        1700000000000000 0F 09000000 03000000 02 616263
    0F 08000000 02000000 02 0102
    06 0A000000 'a text that nobody wants'
    0B)";

// Opens arrays of one element inside each other and never closes them. Each level takes 9 bytes
// and has its own object id, counted from 1. A reader that calls itself for each level without a
// limit would run out of stack.
std::string Nested(int depth) {
    std::string bytes = Hex("00 01000000 FFFFFFFF 01000000 00000000");
    for (int i = 0; i < depth; ++i) {
        RecordWriter array;
        array.Write(std::uint8_t{16});
        array.Write(std::int32_t{i + 1});
        array.Write(std::int32_t{1});
        bytes += array.Bytes();
    }
    return bytes;
}

}

TEST(StorageBlob, ReadsAStreamMadeByHand) {
    // The same stream must read alike with and without compression.
    for (const std::string& bytes : {Hex(stream), Pack(Hex(stream), Packing::Gzip)}) {
        const StorageData data = StorageBlob::Read(bytes);
        EXPECT_EQ(data.Size(), 3U);
        // The key bytes 02 05 are 2 + 5 * 256 = 1282. Its bytes are stored as a separate object
        // behind the map, so the reader has to resolve the reference later.
        EXPECT_EQ(data.Find(1282), "\1\2");
        EXPECT_EQ(data.Find(23), "abc");
        // The entry with null in place of bytes still counts in Size and is found as an empty
        // record.
        EXPECT_EQ(data.Find(11), "");
    }
}

// The entries are compared by key and content, so their order and offsets may change when the data
// is written. Data without entries has to survive the round trip too.
TEST(StorageBlob, KeepsTheDataAfterWritingAndReading) {
    const StorageData data = StorageBlob::Read(Hex(stream));
    const StorageData again = StorageBlob::Read(StorageBlob::Write(data));
    ASSERT_EQ(again.Size(), data.Size());
    for (const auto& entry : data.Entries())
        EXPECT_EQ(again.Find(entry.key), data.Record(entry)) << entry.key;
    EXPECT_TRUE(StorageBlob::Read(StorageBlob::Write({})).Empty());
}

TEST(StorageBlob, RefusesTruncatedStreams) {
    const std::string whole = Hex(stream);
    // Even the longest prefix, which lacks just the closing 0B, has to be refused.
    for (std::size_t length = 0; length < whole.size(); ++length)
        EXPECT_THROW(StorageBlob::Read(whole.substr(0, length)), Error) << length;
    const std::string packed = Pack(whole, Packing::Gzip);
    // Half a compressed stream may fail while unpacking, so the class of the exception is left
    // open here.
    EXPECT_ANY_THROW(StorageBlob::Read(packed.substr(0, packed.size() / 2)));
}

TEST(StorageBlob, RefusesDamagedStreams) {
    const std::string header = "00 01000000 FFFFFFFF 01000000 00000000 ";
    // FFFFFF7F is 2,147,483,647, announced with hardly a byte behind it, so a reader that reserved
    // memory first would ask for gigabytes. The two sizes that are multiplied give exactly 1 in 32
    // bits, which would look harmless. In the class within itself, the inner object takes the id 1
    // of the outer one, whose second member is still to be read.
    const struct {
        const char* fault;
        std::string bytes;
    } cases[] = {
        {"nested too deeply", Nested(1'000'000)},
        {"root is no map", Hex(header + "06 01000000 'text' 0B")},
        {"root is missing", Hex(header + "0B")},
        {"two billion bytes announced", Hex(header + "0F 01000000 FFFFFF7F 02 00 0B")},
        {"two billion members announced", Hex(header + "04 01000000 'Map' FFFFFF7F 0B")},
        {"sizes whose product overflows", Hex(header + "07 01000000 02 02000000 FFFFFF7F FFFFFF7F 02 0B")},
        {"a class defined within itself",
         Hex(header + "04 01000000 'A' 02000000 'a' 'b' 02 02 04 01000000 'B' 00000000 0A 0B")},
        {"an unknown version", Hex("00 01000000 FFFFFFFF 02000000 00000000 0B")},
    };
    for (const auto& [fault, bytes] : cases)
        EXPECT_THROW(StorageBlob::Read(bytes), FormatError) << fault;

    // Bytes this short give another class of exception, so catching only FormatError isn't enough
    // for a caller.
    EXPECT_THROW(StorageBlob::Read("abc"), OutOfRangeError);
}

// One null record covers the 2,147,483,647 elements of the array. The count is therefore correct
// and the stream must be accepted, but the reader can't create an element for each null.
TEST(StorageBlob, UsesNoMemoryForNulls) {
    const StorageData data = StorageBlob::Read(Hex(R"(
        00 01000000 FFFFFFFF 01000000 00000000
        04 01000000 'Map' 02000000 'HashSize' 'KeyValuePairs' 00 02 08 00000000 09 02000000
        10 02000000 FFFFFF7F 0E FFFFFF7F 0B)"));
    EXPECT_TRUE(data.Empty());
}

}
