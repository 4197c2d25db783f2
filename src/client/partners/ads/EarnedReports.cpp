/*
 * Stores each report in the player's preferences before it is sent, and removes it only after an
 * answer that its reader accepts. Sending and resending share one path, which repeats itself with
 * growing pauses. The keys in `underWay` keep SendKept from starting a report a second time while
 * its attempts are still running.
 */
#include "client/partners/ads/EarnedReports.h"

#include "base/core/Process.h"
#include "base/core/StringExtensions.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Service.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/partners/PartnerLink.h"

#include <algorithm>
#include <vector>

namespace tolvex {

namespace {

constexpr const char* KeptKey = "EarnedReports";
// Beyond this the oldest report is dropped from the device, though attempts already running for it
// go on.
constexpr std::size_t MostKept = 20;
// The pauses are 1, 2, 4, 8, 16, 32 and then 60 seconds.
constexpr float FirstPause = 1; // in seconds; each failure doubles it
constexpr float LongestPause = 60;

// Each report is a line with the path and the question: `Surveys/Finish {"Answers":[1,2]}`.
std::vector<std::string> ReadKept() {
    const std::string text = UserPlayerPrefs::GetString(KeptKey);
    const auto lines = StringExtensions::SplitToLines(text);
    return {lines.begin(), lines.end()};
}

void Keep(const std::vector<std::string>& reports) {
    std::string text;
    for (const std::string& report : reports)
        text += report + "\n";
    UserPlayerPrefs::SetString(KeptKey, text);
}

}

EarnedReports& EarnedReports::Get() {
    return Process::Get<EarnedReports>();
}

void EarnedReports::Send(const std::string& path, const Json& question, const Reader& read) {
    const std::string report = path + " " + question.Dump();
    std::vector<std::string> kept = ReadKept();
    // An identical report is stored once, but it is still tried again below, so that the new
    // caller gets an answer.
    if (std::ranges::find(kept, report) == kept.end()) kept.push_back(report);
    if (kept.size() > MostKept) kept.erase(kept.begin());
    Keep(kept);
    Try(report, FirstPause, read);
}

void EarnedReports::SendKept() {
    // The original reader didn't survive the restart, so any JSON object counts as an answer here.
    for (const std::string& report : ReadKept())
        if (!underWay.contains(UserPlayerPrefs::GetUserPrefKey(report))) Try(report, FirstPause, &Json::IsObject);
}

bool EarnedReports::IsWaiting(const std::string& path) {
    // The blank ends the path, so `Surveys/Finish` doesn't match a report to `Surveys/FinishAll`.
    return std::ranges::any_of(ReadKept(), [&](const std::string& report) { return report.starts_with(path + " "); });
}

void EarnedReports::Try(const std::string& report, float pause, const Reader& read) {
    const std::string key = UserPlayerPrefs::GetUserPrefKey(report);
    underWay.insert(key);
    // A report waits for its own player if another one has logged in.
    const auto isOfThisPlayer = [this, report, key] {
        // The key is made anew for whoever is logged in now, and it differs after a change of
        // player. The report then stays in its own player's preferences.
        if (UserPlayerPrefs::GetUserPrefKey(report) == key) return true;
        underWay.erase(key);
        return false;
    };
    const auto again = [=, this] {
        if (isOfThisPlayer()) Try(report, std::min(2 * pause, LongestPause), read);
    };
    const auto answered = [=, this](const Json* answer) {
        if (!isOfThisPlayer()) return;
        if (!answer || !read(*answer)) return Service::Get<IFrameHookService>().DelayInvoke(pause, {this, again});
        underWay.erase(key);
        // Read again, because other reports may have been added or settled since the question was
        // sent.
        std::vector<std::string> kept = ReadKept();
        std::erase(kept, report);
        Keep(kept);
    };
    // The first blank separates path and question, so a path must not contain one.
    const std::size_t blank = report.find(' ');
    PartnerLink::AskAsPlayer(report.substr(0, blank), Json::Parse(report.substr(blank + 1)), {this, answered});
}

}
