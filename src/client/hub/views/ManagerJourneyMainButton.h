#pragma once

#include "base/engine/Component.h"

namespace tolvex {

class MainScreen;
class TutorialArrow;
class TutorialHighlight;

// After the onboarding, shows the player that the hub's quest card leads to the manager's journey: first with a
// dialogue, and later with an arrow, once per start of the game during the first chapters.
class ManagerJourneyMainButton : public Component {
public:
    void CheckToShowManagerJourneyButtonArrow(MainScreen& hub);
    static bool HasExplained(); // whether the dialogue was shown on this device
    // The player has found the card.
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
