#pragma once

#include "base/engine/Component.h"

#include <string>

namespace tolvex {

// Opens the help desk for players who can't get into the game. Hidden if the help desk isn't available.
class ReportButton : public Component {
public:
    void TryToActivate();
    void OnReportButton();

    void Started() override { TryToActivate(); }

    DESCRIBED(ReportButton)

private:
    std::string reportStringID; // tells the help desk which screen the player is on
};

}
