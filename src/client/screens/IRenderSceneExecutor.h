#pragma once

#include "base/core/Event.h"

#include <cstdint>

namespace tolvex {

// Somebody for whom 3D pictures are drawn: they are kept under his id until he says that he needs them no more.
class IRenderSceneExecutor {
public:
    virtual std::int32_t GetId() const = 0;
    Event<IRenderSceneExecutor&> RenderFinished;

protected:
    ~IRenderSceneExecutor() = default;
};

}
