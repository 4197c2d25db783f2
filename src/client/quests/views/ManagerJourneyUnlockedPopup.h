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

// What a chapter has opened, one thing after another.
class ManagerJourneyUnlockedPopup : public PopupOf<std::vector<Unlocks>> {
public:
    void Refresh() override;
    void OnClose();
    void CloseOnBackButton() override { OnClose(); }

    DESCRIBED(ManagerJourneyUnlockedPopup)

private:
    void ShowUnlock(Unlocks unlock);

    Ref<ui::Label> title;
    Ref<ui::Label> unlockFeatureName;
    Ref<ui::Label> about;
    Ref<ui::Sprite> unlockGraphic;
    Ref<TierStars> tierStars;
    std::size_t unlockShowingIndex = 0;
};

}
