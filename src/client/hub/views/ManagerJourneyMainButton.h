#pragma once

#include "base/engine/Component.h"

namespace tolvex {

class MainScreen;
class TutorialArrow;
class TutorialHighlight;

// Shows a player who has his first steps behind him that the card on the hub leads to his story: once with words, and then an
// arrow, once in each run of the game, as long as he is in its first chapters.
class ManagerJourneyMainButton : public Component {
public:
    void CheckToShowManagerJourneyButtonArrow(MainScreen& hub);
    static bool HasExplained(); // with words, on this device
    // He has found it.
    void HideGuide();

    void Hidden() override { HideGuide(); }

    DESCRIBED(ManagerJourneyMainButton)

private:
    void Explain();

    Ref<MainScreen> home;
    Ref<TutorialHighlight> currentTutorialHighlight;
    Ref<TutorialArrow> arrow;
    bool explains = false;
};

}
