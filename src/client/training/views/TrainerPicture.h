#pragma once

#include "base/engine/Component.h"

#include <cstdint>

namespace tolvex {

// Shows a trainer in the picture on the same object.
class TrainerPicture : public Component {
public:
    void Show(std::int16_t trainerId);

    DESCRIBED(TrainerPicture)

private:
    std::int16_t shown = 0;
};

}
