#pragma once

#include "base/core/Event.h"

#include <cstdint>

namespace tolvex {

// Requests rendered 3D pictures. They are cached under its ID until it releases them.
class IRenderSceneExecutor {
public:
    virtual std::int32_t GetId() const = 0;
    Event<IRenderSceneExecutor&> RenderFinished;

protected:
    ~IRenderSceneExecutor() = default;
};

}
