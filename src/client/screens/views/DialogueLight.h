#pragma once

#include "base/engine/Component.h"

namespace tolvex {

class TutorialHighlight;

// Highlights its widget while the tutorial shows this dialogue line:
//   also: { DialogueLight: { line: 12 } }
class DialogueLight : public Component {
public:
    void Frame() override;

    DESCRIBED(DialogueLight)

private:
    std::int32_t line = 0;
    Ref<TutorialHighlight> frame;
};

}
