/*
 * Replaces the player's secrets in a text with "#" and the first 8 hex digits of their SHA-256
 * hash.
 */
#include "client/foundation/Secrets.h"

#include "base/core/Hashing.h"
#include "base/core/Text.h"

#include <algorithm>

namespace tolvex {

namespace {

constexpr std::size_t shortestSecret = 6; // shorter ones, such as "guest", are ordinary words

}

std::string Secrets::Sign(const std::string& secret) {
    if (secret.empty()) return "";
    return "#" + Hashing::ToHex(Hashing::CalculateDigest(HashingAlgorithm::SHA256, secret)).substr(0, 8);
}

std::string Secrets::TakenOut(std::string text) {
    std::vector<std::string> secrets = SecretsOfPlayer();
    // With "abcdef" before "abcdefgh", the longer secret would no longer be found and its "gh"
    // would stay in the text.
    std::ranges::sort(secrets, std::greater<>(), &std::string::size); // longest first: one may contain another
    for (const std::string& secret : secrets)
        if (secret.size() >= shortestSecret) text = Text::Replace(text, secret, Sign(secret));
    return text;
}

}
