/*
 * Judges and describes a finished or running search for a problem. The error message alone decides
 * about success, and the time is measured anew at each call, so two calls of ToString can differ.
 */
#include "client/device/diagnostics/DiagnosticResult.h"

#include "base/core/Format.h"
#include "base/core/Text.h"

namespace tolvex {

bool DiagnosticResult::IsSucceed() const {
    return Text::IsBlank(errorMessage);
}

double DiagnosticResult::TimeSeconds() const {
    // The steady clock isn't affected when the system time is changed.
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - began).count();
}

std::string DiagnosticResult::ToString() const {
    return Format("[DiagnosticResult] {0} Succeed: {1} Error Message: {2} time: {3:F2}s isTimedOut: {4} "
                  "diagnosticLogsCount: {5} gameLogsCount: {6}",
                  Enumeration::Name(diagnosticsIssueType), IsSucceed(), errorMessage, TimeSeconds(), isTimedOut,
                  logs.size(), gameLogs.size());
}

}
