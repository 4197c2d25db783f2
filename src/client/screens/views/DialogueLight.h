#pragma once

#include "base/engine/Component.h"

namespace tolvex {

class TutorialHighlight;

// Frames its widget while somebody speaks of it in this line of the first steps:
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
