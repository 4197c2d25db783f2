#pragma once

#include "base/core/Log.h"

#include <chrono>

namespace tolvex {

ENUMERATION(DiagnosticsIssueType, std::int32_t, LoginServer = 0, Storage = 1, GameServer = 2);

// The result of searching for the cause of a problem.
class DiagnosticResult {
public:
    explicit DiagnosticResult(DiagnosticsIssueType issueType) : diagnosticsIssueType(issueType) {}

    const DiagnosticsIssueType diagnosticsIssueType;
    std::vector<std::string> logs;         // of the search itself
    std::vector<LogEntryPointer> gameLogs; // what the game logged meanwhile
    std::string errorMessage;
    bool isTimedOut = false;

    bool IsSucceed() const;
    double TimeSeconds() const;
    std::string ToString() const;

private:
    std::chrono::steady_clock::time_point began = std::chrono::steady_clock::now();
};

}
