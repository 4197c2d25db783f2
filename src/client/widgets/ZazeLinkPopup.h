#pragma once

#include "client/screens/views/PopupPanel.h"

namespace tolvex {

namespace ui {
class Label;
}

// Shows the code with which the player links this account to his account on the web platform: a new one each time.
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
