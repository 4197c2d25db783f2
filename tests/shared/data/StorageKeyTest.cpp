/*
 * Checks storage keys, which are both up to eight bytes and a number whose lowest byte comes
 * first. Localized keys append to the bytes of another key.
 */
#include "shared/data/StorageKey.h"

#include "Hex.h"

#include <gtest/gtest.h>

namespace tolvex {

TEST(StorageKey, ConvertsBetweenBytesAndNumber) {
    const StorageKey padded(Hex("02 05 00 00 00"));
    const StorageKey trimmed(1282);
    // Zeros at the end don't change the number, 2 + 5 * 256. Equality and hash must both ignore
    // them, or a lookup with the padded key would miss the trimmed one.
    EXPECT_EQ(padded, trimmed);
    EXPECT_EQ(std::hash<StorageKey>()(padded), std::hash<StorageKey>()(trimmed));
    EXPECT_EQ(padded.Bytes().size(), 5U);
    EXPECT_EQ(trimmed.ToStringFull(), "Key = 1282, bytes=[2, 5]");

    EXPECT_EQ(StorageKey::KeyToBytes(0), "");
    EXPECT_EQ(StorageKey::KeyToBytes(256), Hex("00 01"));
    EXPECT_EQ(StorageKey::KeyToBytes(-1), Hex("FFFFFFFFFFFFFFFF"));
}

TEST(StorageKey, HasAtMostEightBytes) {
    const StorageKey text = LocalizedStorageKey(StorageKey(Hex("02 05 00 00 00")), "en", 3);
    EXPECT_EQ(text.Bytes(), Hex("02 05 00 00 00 65 6E 03"));
    try {
        // Five bytes, two letters and the number make 8. Another number makes 9, which no longer
        // fits.
        LocalizedStorageKey(text, "", 0).Key();
        FAIL();
    } catch (const std::exception& error) {
        EXPECT_STREQ(error.what(), "Length more 8 it is 9");
    }
}

}
