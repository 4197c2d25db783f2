#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// Keeps a notice where it covers nothing that the player wants to press, whichever screen opens: below the bars of the
// hub, beside the tabs or the title of other pages, or over the title if the screen is too narrow for both.
class NoticePlace : public Component {
public:
    void Shown() override { Place(); }
    void Frame() override { Place(); }

    DESCRIBED(NoticePlace)

private:
    void Place();

    Ref<SceneObject> besideTabs;
    Ref<SceneObject> besideTitle;
    Ref<SceneObject> overTitle;
    Ref<SceneObject> belowBars;
};

}
