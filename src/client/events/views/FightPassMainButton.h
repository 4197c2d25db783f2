#pragma once

#include "base/engine/Component.h"

namespace tolvex {

class PopupPanel;
namespace ui {
class MultiTweener;
}

// The hub's button for the fight pass, for players who have reached the league.
class FightPassMainButton : public Component {
public:
    void Created() override;

    DESCRIBED(FightPassMainButton)

private:
    void RefreshActive();
    void AnimateButton(PopupPanel& closedPopup);

    std::optional<bool> featureUnlockedPreviously;
    Ref<ui::MultiTweener> unlockFX;
};

}
