#pragma once

#include "base/ui/Label.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

// Explains the benefits of a gym's prestige, and its maximum.
class PrestigeInfoPopup : public PopupPanel {
public:
    void Refresh() override;

    DESCRIBED(PrestigeInfoPopup)

private:
    Ref<ui::Label> capInfo;
};

}
