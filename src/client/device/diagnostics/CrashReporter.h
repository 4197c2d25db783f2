#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace tolvex {

// Writes down how the program dies. The dying process can trust nothing but what lies ready in fixed memory and a few calls
// of the system; everything else happens while it lives, and at its next start.
namespace CrashReporter {

// From now on a fatal signal leaves a report in this folder. What the last one left becomes the last report.
void Begin(const std::filesystem::path& folder);

// What a report tells besides: facts about the game and its player, and what was logged last. Any thread may log.
void SetFact(const std::string& name, const std::string& value);
void AddLogLine(std::string_view line);

struct Report {
    std::filesystem::path file;
    std::string text;
    bool isSent = false;
};
std::optional<Report> LastReport(const std::filesystem::path& folder);
// It is kept for the player's own tickets, and nobody is told twice.
void MarkSent(const Report& report);

}

}
