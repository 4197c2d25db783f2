#pragma once

#include "base/engine/Component.h"
#include "client/screens/Screen.h"

namespace tolvex {

// Keeps a notice where it covers nothing that the player wants to press, also when another screen opens: below the bars
// of the hub, but beside the title of other pages, or over it if the screen is too narrow for both.
class NoticePlace : public Component {
public:
    void Shown() override;
    void Hidden() override;

    DESCRIBED(NoticePlace)

private:
    void PlaceOn(VekScreen_Type screen);

    Ref<SceneObject> besideTitle;
    Ref<SceneObject> overTitle;
    Ref<SceneObject> belowBars;
};

}
