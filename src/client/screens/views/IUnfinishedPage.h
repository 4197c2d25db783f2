#pragma once

#include "base/core/Delegate.h"

namespace tolvex {

// A page that may have unfinished changes. When the player leaves the bundle from any page, this page is shown and asks
// first.
class IUnfinishedPage {
public:
    virtual bool IsUnfinished() = 0;
    virtual void AskToLeave(const Delegate<>& go) = 0;

protected:
    ~IUnfinishedPage() = default;
};

}
