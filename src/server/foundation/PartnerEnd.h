#pragma once

#include "base/core/Json.h"

#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>

namespace tolvex::server {

class Transaction;

// Stands for a partner's external service. It answers POST /Partners/<name>/<step> with JSON:
//
//   static const PartnerEnd helper("Helper", [](Transaction& tx, std::string_view step, const Json& asked) { … });
//
// It knows no logins, only the request. A service that confirms a player's payments or views also needs the `Visitor`;
// then only players have access:
//
//   static const PartnerEnd payer("Payer", [](Transaction& tx, const PartnerEnd::Visitor& visitor,
//                                             std::string_view step, const Json& asked) { … });
//
// Exceptions are returned as a bad request.
class PartnerEnd {
public:
    struct Visitor {
        std::string device; // a hash of the device's ID
        std::int64_t manager = 0;
    };
    using Function = Json (*)(Transaction& tx, std::string_view step, const Json& asked);
    using PlayerFunction = Json (*)(Transaction& tx, const Visitor& visitor, std::string_view step, const Json& asked);
    static constexpr std::string_view Folder = "/Partners/";

    PartnerEnd(const std::string& name, Function answer);
    PartnerEnd(const std::string& name, PlayerFunction answer);
    PartnerEnd(const PartnerEnd&) = delete;

    struct Call {
        const PartnerEnd* partner = nullptr; // null for an unknown name
        std::string_view step;
    };
    static Call Find(std::string_view path);
    // The folder for files that the operator can read or write.
    static std::filesystem::path& Files();
    bool KnowsPlayers() const { return answerPlayer != nullptr; }
    Json Answer(Transaction& tx, const Visitor& visitor, std::string_view step, const Json& asked) const {
        return answerPlayer ? answerPlayer(tx, visitor, step, asked) : answer(tx, step, asked);
    }

private:
    Function answer = nullptr;
    PlayerFunction answerPlayer = nullptr;
};

}
