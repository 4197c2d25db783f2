/*
 * Runs a search with a time limit and collects what the game logs meanwhile. StartDiagnostics
 * creates the result, subscribes to the log and starts the timer; Finish undoes both and hands
 * over the result, also after a timeout.
 */
#include "client/device/diagnostics/DiagnosticsRunner.h"

#include "base/core/MainThread.h"

#include <utility>

namespace tolvex {

namespace {

// Subscribing and unsubscribing share this list, so that no subscription is left behind.
constexpr LogCategory heard[] = {LogCategory::Info, LogCategory::Warning, LogCategory::Error, LogCategory::Exception};

}

DiagnosticsRunner::~DiagnosticsRunner() {
    // The log would otherwise keep calling a destroyed runner.
    UnsignLogCallbacks();
}

void DiagnosticsRunner::UnsignLogCallbacks() {
    for (const LogCategory category : heard)
        Log::Unsubscribe(category, {this, &DiagnosticsRunner::OnReceivedLog});
}

void DiagnosticsRunner::StartDiagnostics(OnResult finished) {
    diagnosticsResult = std::make_shared<DiagnosticResult>(issueType);
    onFinished = std::move(finished);
    // A restart without Finish would otherwise subscribe twice and record each entry double.
    UnsignLogCallbacks();
    for (const LogCategory category : heard)
        Log::Subscribe(category, {this, &DiagnosticsRunner::OnReceivedLog});
    timeoutTimer.StartInSeconds(timeoutSeconds, {this, &DiagnosticsRunner::HandleTimeout});
}

// Any thread may log, but the result belongs to the main thread.
void DiagnosticsRunner::OnReceivedLog(const LogEntry& entry) {
    // Captures the result instead of the runner, so a late entry still has a valid target after
    // the runner is gone, and goes to its own search after a restart.
    MainThread::Run([result = diagnosticsResult, kept = std::make_shared<const LogEntry>(entry)] {
        result->gameLogs.push_back(kept);
    });
}

void DiagnosticsRunner::HandleTimeout() {
    Result().isTimedOut = true;
    Finish();
}

void DiagnosticsRunner::Finish() {
    UnsignLogCallbacks();
    timeoutTimer.StopTimer();
    // The callback is cleared before it runs, so it can start a new search without its new
    // callback being overwritten.
    std::exchange(onFinished, {})(Result());
}

}
