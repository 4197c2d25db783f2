#pragma once

#include "base/core/Delegate.h"
#include "base/engine/Component.h"

namespace tolvex::ui {

class Label;

// Processes the new texts of labels, a few in each frame, so that a screen with many labels doesn't delay a frame.
class BBCodeProcessor : public Component {
public:
    // `process` returns false if there was nothing to do: the text is already processed, or hidden.
    static void RequestToUpdate(Label& label, Question<bool> process);
    // Processes everything at once, for screenshots and tests.
    static void ProcessAll();

    static void SetLabelsToProceedPerFrame(int count);
    static void ResetLabelsToProceedPerFrameCount();

    void Created() override;
    void LateFrame() override;
};

}
