#pragma once

#include "base/ui/Label.h"
#include "base/ui/TextInput.h"
#include "client/screens/SecureQuestion.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

// The player must type a code before something is deleted permanently. After a wrong code, a new one is shown.
class SecureDeletePopup : public PopupOf<SecureQuestion> {
public:
    void Refresh() override;
    void YesBtnClicked();
    void NoBtnClicked();
    void CloseOnBackButton() override { NoBtnClicked(); }

    DESCRIBED(SecureDeletePopup)

private:
    std::string secureString;
    Ref<ui::Label> textLabel;
    Ref<ui::Label> secureLabel;
    Ref<ui::TextInput> input;
};

}
