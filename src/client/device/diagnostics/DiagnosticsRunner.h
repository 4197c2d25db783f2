#pragma once

#include "client/device/diagnostics/DiagnosticResult.h"
#include "client/foundation/CountDownTimer.h"

#include <memory>

namespace tolvex {

// A search for the cause of one kind of trouble. It collects what the game logs, for a limited time; a class for a kind
// of trouble adds what it tries, and ends the search with Finish when it knows enough.
class DiagnosticsRunner : public Trackable {
public:
    using OnResult = Delegate<const DiagnosticResult&>;

    DiagnosticsRunner(DiagnosticsIssueType issueType, float timeoutSeconds)
        : issueType(issueType), timeoutSeconds(timeoutSeconds) {}
    ~DiagnosticsRunner() override;

    // Begins anew, whatever ran before.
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
