#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// Marks a button that starts a video. Players who bought the removal of advertisements get the reward at once, so it
// mentions no video to them.
class VideoButton : public Component {
public:
    void Started() override { Refresh(); } // its text was not there yet when it was first shown
    void Shown() override { Refresh(); }

    DESCRIBED(VideoButton)

private:
    void Refresh();
};

}
