#pragma once

#include "base/core/Delegate.h"

#include <concepts>
#include <cstdint>

namespace tolvex {

// Receives an error code of the server or the client (CustomErrorCode). It always has an owner, because a request may
// fail long after the player has left the page that it was for.
class FailCallback : public Delegate<std::int16_t> {
public:
    FailCallback() = default;
    template<class Owner, class F>
        requires std::constructible_from<Delegate<std::int16_t>, Owner, F>
    FailCallback(Owner owner, F function) : Callback(std::move(owner), std::move(function)) {}
};

}
