#pragma once

#include "base/core/Delegate.h"
#include "base/engine/Component.h"

namespace tolvex::ui {

class Label;

// Works out the new texts of labels, a few in each frame, so that a screen that fills many at once does not stall one.
class BBCodeProcessor : public Component {
public:
    // `process` answers whether there was still something to do.
    static void RequestToUpdate(Label& label, Question<bool> process);
    // At once, for pictures and tests that want everything settled.
    static void ProcessAll();

    static void SetLabelsToProceedPerFrame(int count);
    static void ResetLabelsToProceedPerFrameCount();

    void Created() override;
    void LateFrame() override;
};

}
