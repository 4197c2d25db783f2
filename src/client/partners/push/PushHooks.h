#pragma once

#include "base/core/Delegate.h"
#include "base/core/Hooks.h"

#include <string>

namespace tolvex {

// Push messages ask higher features through these hooks.

// Asks the player. If something else covers the screen, the answer is no, and the player is asked another time.
struct YesOrNo {
    std::string text;
    Delegate<> yes;
    Delegate<> no;
};
enum class AskNow : bool { OnlyWhenFree, InAnyCase };
HOOK(AskYesOrNo, partners, bool(const YesOrNo&, AskNow));

HOOK(HasFinishedLoading, startup, bool());
// At once when the player is in the game already.
HOOK(RunWhenDataIsLoaded, startup, void(const Delegate<>&));
HOOK(DeviceIdForServer, startup, std::string());

}
