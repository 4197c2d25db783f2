#pragma once

namespace tolvex {

// Asks all that the game needs from outside whether it answers, side by side, and then tells what came of it. The log has
// the same in full.
class FullDiagnostics {
public:
    // Does nothing while it runs.
    static void Start();
};

}
