#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace tolvex {

// Records how the program crashes. The dying process can only use prepared memory and a few system calls; everything
// else happens before the crash or at the next start.
namespace CrashReporter {

// From now on a fatal signal writes a report into this folder. The one from the previous run becomes the last report.
void Begin(const std::filesystem::path& folder);

// More data for a report: facts about the game and its player, and the latest log lines. Any thread may log.
void SetFact(const std::string& name, const std::string& value);
void AddLogLine(std::string_view line);

struct Report {
    std::filesystem::path file;
    std::string text;
    bool isSent = false;
};
std::optional<Report> LastReport(const std::filesystem::path& folder);
// The report is kept for the player's own tickets, but not sent again.
void MarkSent(const Report& report);

}

}
