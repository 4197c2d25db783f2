#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"

#include <vector>

namespace tolvex {

namespace ui {
class Tween;
}

// Something that slides out and back at the press of one button. A press anywhere else closes it as well.
class BaseDrawer : public Component {
public:
    Event<> onShowDrawer;
    bool DrawerOut() const { return drawerOut; }

    void OnDrawer();
    void CloseDrawer();
    // Without sliding.
    void CloseImmediately();

    DESCRIBED(BaseDrawer)

private:
    void Slide(bool out);

    Ref<ui::Tween> posTween;
    Ref<ui::Tween> buttonPosTween;
    Ref<ui::Tween> alphaTween;
    Ref<SceneObject> invisiCancel; // covers the screen while the drawer is out
    std::vector<Ref<SceneObject>> hiddenObjects;
    std::vector<Ref<ui::Tween>> hiddenTweens; // play forwards when the drawer goes in
    bool drawerOut = false;
};

}
