/*
 * Encrypts strings with one stored key and writes the result as Base64, or reverses both steps.
 * SetKey or UseKeyFile must run first, since Cipher throws without a key. Both string functions
 * share Cipher and differ in the direction they pass.
 */
#include "base/core/EncryptionManager.h"

#include "base/core/Base64.h"
#include "base/core/Errors.h"
#include "base/core/Files.h"
#include "base/core/Process.h"
#include "base/core/SecureRandom.h"
#include "base/core/Text.h"

#include <memory>
#include <openssl/evp.h>

namespace tolvex {

namespace {

constexpr std::size_t KeyLength = 32;

struct LocalKey {
    std::string key;
};

enum class Direction : int { Decrypt = 0, Encrypt = 1 };

std::string Cipher(std::string_view input, Direction direction) {
    const auto* const setting = Process::TryGet<LocalKey>();
    if (!setting) throw InvalidOperationError("The key for local data was not set.");

    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    const auto* const key = reinterpret_cast<const unsigned char*>(setting->key.data());
    // Padding adds 1 to 16 bytes when encrypting, so 16 bytes of input become 32 and empty input
    // becomes 16. One extra block is enough for that.
    std::string output(input.size() + EVP_MAX_BLOCK_LENGTH, '\0');
    auto* const bytes = reinterpret_cast<unsigned char*>(output.data());
    int length = 0;
    int last = 0;
    const bool done =
        EVP_CipherInit_ex(context.get(), EVP_aes_256_ecb(), nullptr, key, nullptr, static_cast<int>(direction)) == 1 &&
        EVP_CipherUpdate(context.get(), bytes, &length, reinterpret_cast<const unsigned char*>(input.data()),
                         static_cast<int>(input.size())) == 1 &&
        EVP_CipherFinal_ex(context.get(), bytes + length, &last) == 1;
    // When decrypting, the final step fails if the input isn't made of whole blocks or its padding
    // is invalid.
    if (!done) throw Error("The text is damaged or belongs to another key.");
    output.resize(static_cast<std::size_t>(length + last));
    return output;
}

}

void EncryptionManager::SetKey(std::string_view key) {
    if (key.size() != KeyLength) throw ArgumentError("key", "The key for local data has 32 characters.");
    Process::Get<LocalKey>().key = key;
}

void EncryptionManager::UseKeyFile(const std::filesystem::path& file) {
    auto key = Files::Read(file);
    // Trimming accepts a key that is followed by a line break. Content of another length is
    // replaced by a new key.
    if (!key || Text::Trim(*key).size() != KeyLength) {
        // 32 * 3 / 4 = 24 random bytes make exactly 32 Base64 characters without padding, the
        // length that SetKey demands.
        key = Base64::Encode(SecureRandom::Bytes(KeyLength * 3 / 4));
        Files::Write(file, *key, Files::Readers::OnlyTheUser);
    }
    SetKey(Text::Trim(*key));
}

std::string EncryptionManager::EncryptString(std::string_view sourceString) {
    return Base64::Encode(Cipher(sourceString, Direction::Encrypt));
}

std::string EncryptionManager::DecryptString(std::string_view sourceString) {
    return Cipher(Base64::Decode(sourceString), Direction::Decrypt);
}

}
