#pragma once

#include "base/engine/Component.h"

namespace tolvex::ui {

// Lets what lies in its object appear one after another, each time it comes into view:
//   ways: { is: Row, also: { AppearSequence: {} }, … }
class AppearSequence : public Component {
public:
    float frequency = 0.07F; // seconds from one to the next
    float duration = 0.25F;

    void Shown() override { Play(); }
    void Play(); // where it is filled only then

    DESCRIBED(AppearSequence)
};

}
