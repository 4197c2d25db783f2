#pragma once

#include "client/screens/Screen.h"

#include <optional>
#include <string>

namespace tolvex {

// For whoever works on a screen: past agreement and login straight to it, with the state of a real player.
class QuickStart {
public:
    // Past the agreement and the choice of a login, as whoever was here before or else as a guest.
    static void AskNothing();
    // As this login on the local server; "veteran" has a career behind him.
    static void LogInAs(const std::string& login);
    // Goes there as soon as the hub stands.
    static void OpenAfterwards(VekScreen_Type screen);
    // Nothing more is to come.
    static bool IsDone();
};

}
