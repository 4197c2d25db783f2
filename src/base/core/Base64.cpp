/*
 * Converts between bytes and Base64 text by collecting 24 bits at a time, which are three bytes or
 * four digits. The URL variant reuses this code: it swaps two characters and removes the padding
 * after encoding, and undoes both before decoding.
 */
#include "base/core/Base64.h"

#include "base/core/Errors.h"

#include <algorithm>
#include <cstdint>

namespace tolvex {

namespace {

constexpr std::string_view Alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

}

std::string Base64::Encode(std::string_view bytes) {
    std::string text;
    // Each started group of three bytes takes four characters: 4 bytes give (4 + 2) / 3 * 4 = 8.
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (; !bytes.empty(); bytes.remove_prefix(std::min<std::size_t>(bytes.size(), 3))) {
        const std::size_t count = std::min<std::size_t>(bytes.size(), 3);
        std::uint32_t group = 0;
        // Missing bytes count as zero. The cast to an unsigned byte keeps values above 127 from
        // filling the higher bits with ones.
        for (std::size_t i = 0; i < 3; ++i)
            group = group << 8 | (i < count ? static_cast<std::uint8_t>(bytes[i]) : 0U);
        // A group of n bytes needs n + 1 digits, and the rest is padding: "Ma" becomes "TWE=".
        for (std::size_t i = 0; i < 4; ++i)
            text += i <= count ? Alphabet[group >> (18 - 6 * i) & 63] : '=';
    }
    return text;
}

std::string Base64::Decode(std::string_view text) {
    std::string digits(text);
    std::erase_if(digits, [](char c) { return c == ' ' || c == '\t' || c == '\r' || c == '\n'; });
    if (digits.size() % 4 != 0) throw FormatError("The Base64 text is incomplete.");
    const std::size_t padding = digits.ends_with("==") ? 2 : digits.ends_with('=') ? 1 : 0;
    // Padding is decoded as the digit for zero, and the extra bytes are cut off at the end: "TWE="
    // is read as "TWEA", which gives three bytes, of which two stay. An "=" elsewhere is not in
    // the alphabet and throws.
    std::fill(digits.end() - static_cast<std::ptrdiff_t>(padding), digits.end(), Alphabet[0]);

    std::string bytes;
    bytes.reserve(digits.size() / 4 * 3);
    std::uint32_t group = 0;
    for (std::size_t i = 0; i < digits.size(); ++i) {
        const auto value = Alphabet.find(digits[i]);
        if (value == std::string_view::npos) throw FormatError("The text is not valid Base64.");
        // The group is not cleared between rounds. Older digits move above the lowest 24 bits,
        // which the mask below ignores.
        group = group << 6 | static_cast<std::uint32_t>(value);
        if (i % 4 != 3) continue;
        for (const int shift : {16, 8, 0})
            bytes += static_cast<char>(group >> shift & 255);
    }
    bytes.resize(bytes.size() - padding);
    return bytes;
}

std::string Base64Url::Encode(std::string_view arg) {
    std::string text = Base64::Encode(arg);
    // Without padding, find returns npos, for which erase would throw; the minimum turns it into
    // the end of the text.
    text.erase(std::min(text.find('='), text.size()));
    std::ranges::replace(text, '+', '-');
    std::ranges::replace(text, '/', '_');
    return text;
}

std::string Base64Url::ToBase64(std::string_view arg) {
    std::string text(arg);
    // Rounds the length up to a multiple of four: 6 characters get "==". A length of 5 gets "===",
    // which Decode rejects.
    text.resize((text.size() + 3) / 4 * 4, '=');
    std::ranges::replace(text, '-', '+');
    std::ranges::replace(text, '_', '/');
    return text;
}

std::string Base64Url::Decode(std::string_view arg) {
    return Base64::Decode(ToBase64(arg));
}

}
