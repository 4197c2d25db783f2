#pragma once

#include "client/screens/views/PopupPanel.h"

namespace tolvex {

namespace ui {
class Button;
class Label;
class TextInput;
}

// Deletes a gym. The player sees its data once more and types a code.
class DeleteAccountPanel : public PopupPanel {
public:
    void Refresh() override;
    void OnCodeInputValueChanged();
    void OnConfirmAccountDeletion();

    DESCRIBED(DeleteAccountPanel)

private:
    void Delete();
    void HandleDeleted();

    Ref<ui::Label> managerNameLabel;
    Ref<ui::Label> gymNameLabel;
    Ref<ui::Label> userID;
    Ref<ui::Label> serverName;
    Ref<ui::Label> code;
    Ref<ui::TextInput> codeInput;
    Ref<ui::Button> confirmButton;
    std::string confirmationCode;
};

}
