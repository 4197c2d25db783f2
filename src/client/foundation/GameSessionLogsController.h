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
// How the program ended the last time, if it did not end well.
HOOK(LastCrashReport, device, std::optional<CrashReport>());
// What a report says about the build, the device and the player, before the log.
HOOK(ReportHeader, device, std::string());

// Keeps the log of this session for the next one, encrypted, whenever the game is paused or quits.
class GameSessionLogsController {
public:
    // Once, when the frame hook stands: the log of the last session gives way to this one's.
    static void Initialize();
    static void SaveLog();
    // The log of the session before, and how it crashed; empty when there is nothing or it cannot be read.
    static std::string GetPreviousSessionLog();

    static std::filesystem::path lastSessionLogPath();
    static std::filesystem::path currentSessionLogPath();
};

}
