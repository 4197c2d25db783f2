#pragma once

#include "base/core/Delegate.h"

namespace tolvex {

// A page that may hold something unfinished. On his way out the player is led to it and asked, whatever page he is on.
class IUnfinishedPage {
public:
    virtual bool IsUnfinished() = 0;
    virtual void AskToLeave(const Delegate<>& go) = 0;

protected:
    ~IUnfinishedPage() = default;
};

}
