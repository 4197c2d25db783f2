#pragma once

#include "base/core/DateTime.h"
#include "base/core/Hooks.h"
#include "base/core/Log.h"

#include <filesystem>
#include <optional>
#include <string>

namespace tolvex {

struct CrashReport {
    DateTime time;
    std::string text;
};
// How the last session crashed, if it did.
HOOK(LastCrashReport, device, std::optional<CrashReport>());
// The start of a report: the build, the device and the player.
HOOK(ReportHeader, device, std::string());

// Saves this session's log, encrypted, whenever the game pauses or quits.
class GameSessionLogsController {
public:
    // Call once, when the frame hook exists. This session's log replaces the last one.
    static void Initialize();
    static void SaveLog();
    // The log and the crash of the previous session; empty when there is none or it can't be read.
    static std::string GetPreviousSessionLog();

    static std::filesystem::path lastSessionLogPath();
    static std::filesystem::path currentSessionLogPath();
};

}
