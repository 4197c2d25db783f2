#include "base/core/Errors.h"
#include "base/core/Files.h"
#include "server/foundation/PartnerEnd.h"
#include "server/foundation/Transaction.h"

#include <algorithm>
#include <array>
#include <fstream>

namespace tolvex::server {

namespace {

constexpr std::size_t largestBatch = std::size_t{256} << 10;
constexpr std::uintmax_t largestFile = std::uintmax_t{64} << 20;
constexpr auto tellers = std::to_array<std::string_view>({"AppsFlyer", "Firebase", "Singular", "devtodev"});

// Saves analytics events for the operator, one JSON line each: DIR/analytics/<partner>.jsonl. Lines with the same id
// are one event that was sent again because the response got lost.
const PartnerEnd analytics("Analytics", [](Transaction&, std::string_view partner, const Json& asked) {
    const std::string& lines = asked["Lines"].AsText();
    if (std::ranges::count(tellers, partner) == 0 || lines.size() > largestBatch)
        throw FormatError("Unknown analytics partner, or too much data.");
    const auto folder = PartnerEnd::Files() / "analytics";
    Files::MakePrivateFolder(folder);
    const auto file = folder / (std::string(partner) + ".jsonl");
    std::error_code isMissing;
    if (const auto size = std::filesystem::file_size(file, isMissing); !isMissing && size > largestFile)
        std::filesystem::rename(file, file.string() + ".old");
    // If writing fails, the client sends the lines again.
    if (!(std::ofstream(file, std::ios::app | std::ios::binary) << lines << std::flush))
        throw Error("Could not write " + file.string());
    return Json(Json::Object{});
});

}

}
