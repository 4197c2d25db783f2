#pragma once

namespace tolvex {

// Checks in parallel whether all external services respond, and then shows the results. The log contains the details.
class FullDiagnostics {
public:
    // Does nothing while a check is running.
    static void Start();
};

}
