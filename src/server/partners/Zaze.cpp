/*
 * Keeps one code per player in process memory and answers the steps of a partner. "EnterCode"
 * stores a code, "LinkResult" removes it and "LinkCode" only reads it; the reply then carries the
 * code that is stored after the step, or an empty text.
 */
#include "base/core/Errors.h"
#include "base/core/Process.h"
#include "server/foundation/PartnerEnd.h"

#include <algorithm>
#include <map>

namespace tolvex::server {

namespace {

constexpr std::size_t mostPlayers = 1000;
constexpr std::size_t longestCode = 200;

// Codes that players have entered on the web platform.
struct Pages {
    std::map<std::string, std::string> codeOfPlayer;
};

const PartnerEnd zaze("Zaze", [](Transaction&, std::string_view step, const Json& asked) {
    auto& codes = Process::Get<Pages>().codeOfPlayer;
    const std::string& player = asked["Player"].AsText();
    const std::string& code = asked["Code"].AsText();
    if (player.empty()) throw FormatError("The player is missing.");
    if (std::max(player.size(), code.size()) > longestCode) throw FormatError("The player or the code is too long.");
    if (step == "EnterCode") {
        // The map is sorted by player, so a full one drops the smallest key, whatever its age.
        if (codes.size() >= mostPlayers) codes.erase(codes.begin());
        codes[player] = code;
    } else if (step == "LinkResult") {
        codes.erase(player);
    } else if (step != "LinkCode") {
        throw FormatError("The platform does not know this step.");
    }
    const auto entered = codes.find(player);
    return Json(Json::Object{{"Code", entered == codes.end() ? "" : entered->second}});
});

}

}
