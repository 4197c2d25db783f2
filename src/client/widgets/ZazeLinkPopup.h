#pragma once

#include "client/screens/views/PopupPanel.h"

namespace tolvex {

namespace ui {
class Label;
}

// Shows a code that links this account to the player's account on the web platform. Each time, a new code is created.
class ZazeLinkPopup : public PopupPanel {
public:
    using PopupPanel::Show;
    void Show() override;

    DESCRIBED(ZazeLinkPopup)

private:
    void ShowCode(const std::string& code);

    Ref<ui::Label> codeLabel;
};

}
