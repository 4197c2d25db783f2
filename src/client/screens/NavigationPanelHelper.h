#pragma once

#include "client/screens/Balance.h"

#include <string>

namespace tolvex {

class NavigationPanelHelper {
public:
    // Sets up the title bar when a screen opens. Without a text, only the close button is shown.
    static void ChangeCrossPanelTitle(const std::string& theText, Balance balance = Balance::IsHidden);
};

}
