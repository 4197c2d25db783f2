#pragma once

#include "base/ui/Sprite.h"

namespace tolvex::ui {

// An arrow that points on: to the right, and to the left where one reads from the right.
class ReadingArrow : public Sprite {
public:
    void Shown() override;

    DESCRIBED(ReadingArrow)
};

}
