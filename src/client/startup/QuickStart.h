#pragma once

#include "client/screens/Screen.h"

#include <optional>
#include <string>

namespace tolvex {

// Opens a screen directly for developers: skips the agreement and the login, with the data of a real player.
class QuickStart {
public:
    // Skips the agreement and the choice of a login. Uses the last player, or else a guest.
    static void AskNothing();
    // Logs in on the local server; "veteran" is an advanced player.
    static void LogInAs(const std::string& login);
    // Opens the screen as soon as the hub is ready.
    static void OpenAfterwards(VekScreen_Type screen);
    // Whether all requested steps are done.
    static bool IsDone();
};

}
