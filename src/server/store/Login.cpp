/*
 * Reduces a login to its digest and the few traits that can't be read from a digest.
 */
#include "server/store/Login.h"

#include "base/core/Hashing.h"

namespace tolvex::server {

std::string KeptLogin::DigestOf(std::string_view secret) {
    return Hashing::ToHex(Hashing::CalculateDigest(HashingAlgorithm::SHA256, secret));
}

KeptLogin KeptLogin::Of(std::string_view login) {
    KeptLogin kept{.digest = DigestOf(login)};
    // Without a match, the kind stays Guest; with several, the last one wins.
    for (const LoginInfoKind kind : Enumeration::Values<LoginInfoKind>())
        if (login.ends_with(Enumeration::Name(kind))) kept.kind = kind;
    for (const char* start : {"veteran", "captain"})
        if (login.starts_with(start)) kept.start = start;
    return kept;
}

}
