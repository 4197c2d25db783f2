#pragma once

#include "base/ui/Widget.h"
#include "client/screens/DialogueData.h"

namespace tolvex {

// The tutorial about cards. It spans several screens; each shows its own steps.
class DisciplineLesson {
public:
    static constexpr int Choosing = 4; // the player chooses a card

    // 0 when no tutorial is running.
    static int Step();
    static void CompleteStep(int fromStep);
    static void End(); // if it has begun
    // The card that the player draws in the tutorial; 0 before.
    static std::int64_t Card();
    static void SetCard(std::int64_t id);

    // Shows the text of this step and highlights `about`, if given. With `onRead`, the player must read it first.
    void Tell(int step, DialoguePosition place, ui::Widget* about, const Delegate<>& onRead = {});
    // Highlights a widget without a text.
    void Light(ui::Widget& about);
    void Hide();

private:
    Ref<SceneObject> light;
    bool isTelling = false;
};

}
