#pragma once

#include "base/engine/Component.h"

#include <string>

namespace tolvex {

// The way to the help desk for who cannot get into the game. It is there only while the help desk is.
class ReportButton : public Component {
public:
    void TryToActivate();
    void OnReportButton();

    void Started() override { TryToActivate(); }

    DESCRIBED(ReportButton)

private:
    std::string reportStringID; // tells the help desk where the player is
};

}
