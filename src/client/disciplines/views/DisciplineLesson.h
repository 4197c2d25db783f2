#pragma once

#include "base/ui/Widget.h"
#include "client/screens/DialogueData.h"

namespace tolvex {

// The lesson that comes with the cards. It goes through several screens; each tells its own steps.
class DisciplineLesson {
public:
    // 0 while nobody is taught.
    static int Step();
    static void GoOn(int fromStep);
    static void End();

    // Says the text of this step, with a light on what it is about, if anything. With `onRead` nothing else can be done
    // before.
    void Tell(int step, DialoguePosition place, ui::Widget* about, const Delegate<>& onRead = {});
    void Hide();

private:
    Ref<SceneObject> light;
};

}
