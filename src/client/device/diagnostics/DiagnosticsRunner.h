#pragma once

#include "client/device/diagnostics/DiagnosticResult.h"
#include "client/foundation/CountDownTimer.h"

#include <memory>

namespace tolvex {

// Searches for the cause of one kind of problem. It collects the game's log for a limited time. Derived classes add
// their own checks, and call Finish when they know enough.
class DiagnosticsRunner : public Trackable {
public:
    using OnResult = Delegate<const DiagnosticResult&>;

    DiagnosticsRunner(DiagnosticsIssueType issueType, float timeoutSeconds)
        : issueType(issueType), timeoutSeconds(timeoutSeconds) {}
    ~DiagnosticsRunner() override;

    // Starts again, even if a search is running.
    virtual void StartDiagnostics(OnResult onFinished);

protected:
    DiagnosticResult& Result() { return *diagnosticsResult; }
    void Finish();

private:
    void OnReceivedLog(const LogEntry& entry);
    void HandleTimeout();
    void UnsignLogCallbacks();

    const DiagnosticsIssueType issueType;
    const float timeoutSeconds;
    std::shared_ptr<DiagnosticResult> diagnosticsResult;
    OnResult onFinished;
    CountDownTimer timeoutTimer;
};

}
