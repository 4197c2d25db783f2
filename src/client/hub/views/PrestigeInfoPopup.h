#pragma once

#include "base/ui/Label.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

// What the fame of a gym is good for, and how much of it there can be.
class PrestigeInfoPopup : public PopupPanel {
public:
    void Refresh() override;

    DESCRIBED(PrestigeInfoPopup)

private:
    Ref<ui::Label> capInfo;
};

}
