#pragma once

#include "base/ui/Widget.h"
#include "client/screens/DialogueData.h"

namespace tolvex {

// The lesson that comes with the cards. It goes through several screens; each tells its own steps.
class DisciplineLesson {
public:
    static constexpr int Choosing = 4; // one of his cards

    // 0 while nobody is taught.
    static int Step();
    static void GoOn(int fromStep);
    static void End();
    // The card that he draws for it; 0 before.
    static std::int64_t Card();
    static void SetCard(std::int64_t id);

    // Says the text of this step, with a light on what it is about, if anything. With `onRead` nothing else can be done
    // before.
    void Tell(int step, DialoguePosition place, ui::Widget* about, const Delegate<>& onRead = {});
    // Where a light is enough.
    void Light(ui::Widget& about);
    void Hide();

private:
    Ref<SceneObject> light;
    bool isTelling = false;
};

}
