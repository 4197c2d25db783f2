#pragma once

#include "base/ui/Label.h"

namespace tolvex {

// Marks a button that starts a video. Players who bought the removal of advertisements get the reward at once, so the
// button hides its icon from them, and shows them `text` if that is set.
class VideoButton : public Component {
public:
    void Started() override { Refresh(); } // its text was not there yet when it was first shown
    void Shown() override { Refresh(); }

    DESCRIBED(VideoButton)

private:
    void Refresh();

    ui::Wording text;
};

}
