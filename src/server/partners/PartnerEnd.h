#pragma once

#include "base/core/Json.h"

#include <filesystem>
#include <string>
#include <string_view>

namespace tolvex::server {

class Transaction;

// Stands for the service of a partner, which would be somewhere else: it knows no logins, only what it is told. It answers
// POST /Partners/<name>/<step> with JSON:
//
//   static const PartnerEnd survey("Survey", [](Transaction& work, std::string_view step, const Json& asked) { … });
//
// What it throws is told as a bad request.
class PartnerEnd {
public:
    using Function = Json (*)(Transaction& work, std::string_view step, const Json& asked);
    static constexpr std::string_view Folder = "/Partners/";

    PartnerEnd(std::string name, Function answer);
    PartnerEnd(const PartnerEnd&) = delete;

    struct Call {
        const PartnerEnd* partner = nullptr; // null when there is none of that name
        std::string_view step;
    };
    static Call Find(std::string_view path);
    // The folder in which they may leave something for whoever runs the game.
    static std::filesystem::path& Files();
    Json Answer(Transaction& work, std::string_view step, const Json& asked) const { return answer(work, step, asked); }

private:
    std::string name;
    Function answer;
};

}
