/*
 * Declares a popup whose subject is a list of unlocks, and which steps through that list each time
 * it is closed.
 */
#pragma once

#include "client/screens/views/PopupPanel.h"
#include "shared/enums/Unlocks.h"

#include <vector>

namespace tolvex {

class TierStars;
namespace ui {
class Label;
class Sprite;
}

// The features that a chapter has unlocked, one by one.
class ManagerJourneyUnlockedPopup : public PopupOf<std::vector<Unlocks>> {
public:
    void Refresh() override;
    void OnClose();
    // Back counts as a normal close, so it can't skip the remaining unlocks.
    void CloseOnBackButton() override { OnClose(); }

    DESCRIBED(ManagerJourneyUnlockedPopup)

private:
    void ShowUnlock(Unlocks unlock);

    Ref<ui::Label> title;
    Ref<ui::Label> unlockFeatureName;
    Ref<ui::Label> about;
    Ref<ui::Sprite> unlockGraphic;
    Ref<TierStars> tierStars;
    // Position in Subject() of the unlock on display.
    std::size_t unlockShowingIndex = 0;
};

}
