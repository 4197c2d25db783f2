#pragma once

#include "client/screens/views/PopupPanel.h"

namespace tolvex {

class AgeSlider;
namespace ui {
class Label;
}

// Asks for consent to the terms and for the player's age before anything of his leaves the device. The settings show it
// again, and let him take the consent back.
class UserAgreementPopup : public PopupPanel {
public:
    void Init(Delegate<> onSuccess, Delegate<> onDeclined, Delegate<> onRevoke);

    void OnAccept();
    void OnDeclined();
    void OnRevoke();
    void OpenTermsOfService();
    void OpenPrivacyPolicy();
    void ShowGDPR();
    void HideGDPR();

    // The back key closes the legal text, and never the question itself.
    void CloseOnBackButton() override;
    void Hide() override { HideWithDestroy(); }

    DESCRIBED(UserAgreementPopup)

private:
    void DeclineAgreement();
    void OpenPage(const std::string& address, const std::string& title, const std::string& text);
    void ShowDocument(const std::string& title, const std::string& text);

    Ref<ui::Label> theLabel;
    Ref<AgeSlider> ageSlider;
    Ref<SceneObject> gdprWindow;
    Ref<SceneObject> revokeButton;
    Delegate<> onSuccess;
    Delegate<> onDeclined;
    Delegate<> onRevoke;
    int currentAgeValue = 20;
    bool spamlock = false;
};

}
