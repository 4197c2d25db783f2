#pragma once

#include "base/engine/Component.h"

namespace tolvex::ui {

// Fades in the children of its object one after another, each time it is shown:
//   ways: { is: Row, also: { AppearSequence: {} }, … }
class AppearSequence : public Component {
public:
    float frequency = 0.07F; // seconds between two objects
    float duration = 0.25F;

    void Shown() override { Play(); }
    void Play(); // for content that is filled later

    DESCRIBED(AppearSequence)
};

}
