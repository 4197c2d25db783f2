#pragma once

#include "client/screens/views/PopupPanel.h"

namespace tolvex {

class AgeSlider;
namespace ui {
class Label;
}

// Asks for the player's age and consent to the terms before any personal data leaves the device. The settings open it
// again, so that the player can revoke the consent.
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

    // The back key closes the legal text. It closes the question itself only in the settings.
    void CloseOnBackButton() override;
    void Hide() override { HideWithDestroy(); }

    DESCRIBED(UserAgreementPopup)

private:
    void DeclineAgreement();
    void ShowDocument(const std::string& title, const std::string& text);

    Ref<ui::Label> theLabel;
    Ref<AgeSlider> ageSlider;
    Ref<SceneObject> gdprWindow;
    Ref<SceneObject> privacy;
    Ref<SceneObject> decline;
    Ref<SceneObject> revokeButton;
    Delegate<> onSuccess;
    Delegate<> onDeclined;
    Delegate<> onRevoke;
    int currentAgeValue = 20;
    bool spamlock = false;
};

}
