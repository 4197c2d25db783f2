#pragma once

#include "base/core/Delegate.h"
#include "base/core/Hooks.h"

#include <string>

namespace tolvex {

// What push messages ask of the features above them.

// Asks the player, unless something else lies over the screen: then he is asked another time, and this answers no.
struct YesOrNo {
    std::string text;
    Delegate<> yes;
    Delegate<> no;
};
enum class AskNow : bool { OnlyWhenFree, InAnyCase };
HOOK(AskYesOrNo, partners, bool(const YesOrNo&, AskNow));

HOOK(HasFinishedLoading, startup, bool());
// At once when he plays already.
HOOK(RunWhenDataIsLoaded, startup, void(const Delegate<>&));
HOOK(DeviceIdForServer, startup, std::string());

}
