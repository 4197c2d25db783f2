/*
 * Checks hashing, Base64 and text encryption against known results, then by round trips and
 * refused input. The encryption tests create a Process first, because the key belongs to its
 * lifetime: a new Process starts without one. A key must be set directly or through a key file
 * before anything is encrypted.
 */
#include "base/core/Base64.h"
#include "base/core/EncryptionManager.h"
#include "base/core/Errors.h"
#include "base/core/Hashing.h"
#include "base/core/Process.h"
#include "support/TempFolder.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

TEST(HashingTest, HashesTheSaltFirst) {
    // The salt "a" followed by "bc" gives the well-known digests of "abc"; the opposite order
    // would hash "bca".
    EXPECT_EQ(Hashing::ToHex(Hashing::CalculateHash(HashingAlgorithm::MD5, "bc", "a")),
              "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(Hashing::ToHex(Hashing::CalculateHash(HashingAlgorithm::SHA256, "bc", "a")),
              "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
    EXPECT_EQ(Hashing::CalculateHash(HashingAlgorithm::SHA512, "", "a").size(), 64);
    EXPECT_THROW(Hashing::CalculateHash(HashingAlgorithm::SHA1, "abc", "   "), ArgumentError);
    EXPECT_THROW(Hashing::CalculateHash(HashingAlgorithm::RIPEMD160, "abc", "x"), NotImplementedError);
    try {
        // A number outside the enumeration must be reported by value and parameter instead of
        // falling through.
        Hashing::CalculateHash(static_cast<HashingAlgorithm>(9), "abc", "x");
        ADD_FAILURE();
    } catch (const Error& error) {
        EXPECT_STREQ(error.what(), "9 is not a valid value for parameter \"algorithm\"");
    }
}

TEST(HashingTest, ComparesWholeDigests) {
    EXPECT_TRUE(Hashing::CompareHashSecurely("", ""));
    EXPECT_TRUE(Hashing::CompareHashSecurely("ab", "ab"));
    EXPECT_FALSE(Hashing::CompareHashSecurely("ab", "aB"));
    // The extra zero byte counts, so the comparison can't stop at the end of a C string.
    EXPECT_FALSE(Hashing::CompareHashSecurely("ab", std::string("ab\0", 3)));
}

TEST(Base64Test, EncodesAndDecodesAnyBytes) {
    // The last case produces both + and /, the characters that the URL alphabet replaces with -
    // and _.
    const std::pair<std::string, std::string> cases[] = {
        {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"\xFB\xEF\xFF", "++//"}};
    for (const auto& [bytes, text] : cases) {
        EXPECT_EQ(Base64::Encode(bytes), text);
        EXPECT_EQ(Base64::Decode(text), bytes);
        EXPECT_EQ(Base64Url::Decode(Base64Url::Encode(bytes)), bytes);
    }
    EXPECT_EQ(Base64Url::Encode("\xFB\xEF\xFF\xFF"), "--___w");
    EXPECT_EQ(Base64Url::Decode("Zg=="), "f");
    // Strict decoding wants complete groups of four with correct padding at the very end, whereas
    // the URL variant takes "Zg==" and unpadded text alike.
    for (const char* text : {"Z", "Zg", "Zg=", "Z===", "====", "Zg==Zg==", "Zm9*"})
        EXPECT_THROW(Base64::Decode(text), FormatError) << text;
    // A fifth character adds only 6 bits, too few for another byte.
    EXPECT_THROW(Base64Url::Decode("Zm9vZ"), FormatError);
}

TEST(EncryptionManagerTest, WritesDataThatEarlierBuildsCanRead) {
    const Process process;
    EXPECT_THROW(EncryptionManager::EncryptString("x"), InvalidOperationError);
    EncryptionManager::SetKey("0123456789abcdef0123456789abcdef");
    // printf %s Fighter | openssl enc -aes-256-ecb -K 3031… -a
    EXPECT_EQ(EncryptionManager::EncryptString("Fighter"), "dENf54nraW4pglc90AcuTg==");
    // Padding fills even an empty text up to one block of 16 bytes, which Base64 writes as 24
    // characters.
    EXPECT_EQ(EncryptionManager::EncryptString("").size(), 24);
    // A text of exactly one block needs a further block of padding, so it is tested besides
    // shorter and multibyte texts.
    for (const std::string text : {"", "exactly 16 bytes", "Größe 寸法"})
        EXPECT_EQ(EncryptionManager::DecryptString(EncryptionManager::EncryptString(text)), text);

    const std::string blob = EncryptionManager::EncryptString("secret");
    EncryptionManager::SetKey("another key, another key, 32 cha");
    EXPECT_THROW(EncryptionManager::DecryptString(blob), Error);
    EXPECT_THROW(EncryptionManager::DecryptString("no blob"), FormatError);
}

TEST(EncryptionManagerTest, KeepsItsKeyForTheNextStart) {
    const TempFolder folder;
    std::string blob;
    {
        const Process process;
        EncryptionManager::UseKeyFile(folder / "local.key");
        blob = EncryptionManager::EncryptString("kept");
    }
    // The first Process has ended with its block, so the key can come only from the file now.
    const Process process;
    EncryptionManager::UseKeyFile(folder / "local.key");
    EXPECT_EQ(EncryptionManager::DecryptString(blob), "kept");
    // The mask 077 covers the permissions of the group and of others.
    EXPECT_EQ(std::filesystem::status(folder / "local.key").permissions() & std::filesystem::perms(077),
              std::filesystem::perms::none);
}

}
}
