/*
 * Stores each crash text that a client sends as a file of its own for the operator. The size is
 * checked first, then an old report makes room, and only then is a free name chosen and written.
 */
#include "base/core/Errors.h"
#include "base/core/Files.h"
#include "server/foundation/PartnerEnd.h"
#include "server/foundation/Transaction.h"

#include <algorithm>
#include <vector>

namespace tolvex::server {

namespace {

constexpr std::size_t longestReport = std::size_t{1} << 20;
constexpr std::size_t mostReports = 200;

// Saves crash reports of the client: DIR/reports/crash-<second>-<n>.txt.
const PartnerEnd crashes("Crashes", [](Transaction& tx, std::string_view, const Json& asked) {
    const std::string& text = asked["Text"].AsText();
    if (text.empty() || text.size() > longestReport) throw FormatError("The crash report is empty or too long.");
    const auto folder = PartnerEnd::Files() / "reports";
    std::vector<std::filesystem::path> kept;
    std::error_code ignored;
    for (const auto& entry : std::filesystem::directory_iterator(folder, ignored))
        if (entry.path().filename().string().starts_with("crash-")) kept.push_back(entry.path());
    // Paths compare as text, so while the seconds have equally many digits, the smallest name is
    // from the earliest second. 200 reports become 199 before the new one is added.
    if (kept.size() >= mostReports) std::filesystem::remove(*std::ranges::min_element(kept), ignored);
    const std::string name = "crash-" + std::to_string(tx.Now()) + "-";
    int number = 1;
    // A second crash within the same second finds `-1` taken and gets `-2`, so no report
    // overwrites another.
    while (std::filesystem::exists(folder / (name + std::to_string(number) + ".txt")))
        ++number;
    Files::Write(folder / (name + std::to_string(number) + ".txt"), text, Files::Readers::OnlyTheUser);
    return Json(Json::Object{});
});

}

}
