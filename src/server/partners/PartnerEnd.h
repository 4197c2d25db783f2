#pragma once

#include "base/core/Json.h"

#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>

namespace tolvex::server {

class Transaction;

// Stands for the service of a partner, which would be somewhere else. It answers POST /Partners/<name>/<step> with JSON:
//
//   static const PartnerEnd helper("Helper", [](Transaction& work, std::string_view step, const Json& asked) { … });
//
// It knows no logins, only what it is told. Whoever vouches for what a player has paid or done must know him, and takes the
// `Visitor` too; nobody else than a player is let in there:
//
//   static const PartnerEnd payer("Payer", [](Transaction& work, const PartnerEnd::Visitor& visitor, std::string_view step,
//                                             const Json& asked) { … });
//
// What it throws is told as a bad request.
class PartnerEnd {
public:
    struct Visitor {
        std::string device; // not its id itself, but always the same for it
        std::int64_t manager = 0;
    };
    using Function = Json (*)(Transaction& work, std::string_view step, const Json& asked);
    using PlayerFunction = Json (*)(Transaction& work, const Visitor& visitor, std::string_view step,
                                    const Json& asked);
    static constexpr std::string_view Folder = "/Partners/";

    PartnerEnd(std::string name, Function answer);
    PartnerEnd(std::string name, PlayerFunction answer);
    PartnerEnd(const PartnerEnd&) = delete;

    struct Call {
        const PartnerEnd* partner = nullptr; // null when there is none of that name
        std::string_view step;
    };
    static Call Find(std::string_view path);
    // The folder in which they may leave something for whoever runs the game.
    static std::filesystem::path& Files();
    bool KnowsPlayers() const { return answerPlayer != nullptr; }
    Json Answer(Transaction& work, const Visitor& visitor, std::string_view step, const Json& asked) const {
        return answerPlayer ? answerPlayer(work, visitor, step, asked) : answer(work, step, asked);
    }

private:
    Function answer = nullptr;
    PlayerFunction answerPlayer = nullptr;
};

}
