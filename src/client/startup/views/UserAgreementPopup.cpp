#include "client/startup/views/UserAgreementPopup.h"

#include "base/engine/Preferences.h"
#include "base/engine/Resources.h"
#include "base/ui/Label.h"
#include "client/foundation/Service.h"
#include "client/link/VekServerSetupFactory.h"
#include "client/player/UserController.h"
#include "client/startup/GameManager.h"
#include "client/widgets/AgeSlider.h"

namespace tolvex {

DESCRIBE(UserAgreementPopup) {
    d.Base<PopupPanel>()
        .Field("theLabel", &UserAgreementPopup::theLabel)
        .Field("ageSlider", &UserAgreementPopup::ageSlider)
        .Field("gdprWindow", &UserAgreementPopup::gdprWindow)
        .Field("revokeButton", &UserAgreementPopup::revokeButton)
        .Handler("OnAccept", &UserAgreementPopup::OnAccept)
        .Handler("OnDeclined", &UserAgreementPopup::OnDeclined)
        .Handler("OnRevoke", &UserAgreementPopup::OnRevoke)
        .Handler("OpenTermsOfService", &UserAgreementPopup::OpenTermsOfService)
        .Handler("OpenPrivacyPolicy", &UserAgreementPopup::OpenPrivacyPolicy)
        .Handler("ShowGDPR", &UserAgreementPopup::ShowGDPR)
        .Handler("HideGDPR", &UserAgreementPopup::HideGDPR);
}

namespace {

const std::string acceptedKey = "UserAgreement";
constexpr int YoungestAge = 3;
constexpr int OldestAge = 80;
constexpr int UsualAge = 20;

}

bool UserAgreementPopup::HasBeenAccepted() {
    return Preferences::Get().GetInt(acceptedKey) == 1;
}
void UserAgreementPopup::SetAccepted(bool accepted) {
    Preferences::Get().SetInt(acceptedKey, accepted);
}

void UserAgreementPopup::Init(Delegate<> success, Delegate<> declined, Delegate<> revoke) {
    onSuccess = std::move(success);
    onDeclined = std::move(declined);
    onRevoke = std::move(revoke);
    Show();
    gdprWindow->SetActive(false);
    revokeButton->SetActive(static_cast<bool>(onRevoke));
    theLabel->SetText(Resources::Get().ReadText("LegalDocuments/GDPR_EN").value_or(""));
    currentAgeValue = UserController::UserAge() < 1 ? UsualAge : UserController::UserAge();
    ageSlider->Init(currentAgeValue, YoungestAge, OldestAge);
    ageSlider->OnAgeValueChanged += {this, [this](std::int32_t age) { currentAgeValue = age; }};
}

void UserAgreementPopup::OnAccept() {
    if (std::exchange(spamlock, true)) return;
    Service::EnableScope(Scope::UserPrivacy);
    SetAccepted(true);
    UserController::SetUserAge(currentAgeValue);
    const Delegate<> next = onSuccess;
    Hide();
    next();
}

void UserAgreementPopup::DeclineAgreement() {
    Service::DisableScope(Scope::UserPrivacy);
    Preferences::Get().Delete(acceptedKey);
}

void UserAgreementPopup::OnDeclined() {
    DeclineAgreement();
    const Delegate<> next = onDeclined;
    Hide();
    next();
}

void UserAgreementPopup::OnRevoke() {
    DeclineAgreement();
    onRevoke();
}

void UserAgreementPopup::OpenTermsOfService() {
    Application::Get().OpenUrl(DeploymentSettings::Current().termsOfServiceURL);
}
void UserAgreementPopup::OpenPrivacyPolicy() {
    Application::Get().OpenUrl(DeploymentSettings::Current().privacyPolicyURL);
}
void UserAgreementPopup::ShowGDPR() {
    gdprWindow->SetActive(true);
}
void UserAgreementPopup::HideGDPR() {
    gdprWindow->SetActive(false);
}

void UserAgreementPopup::CloseOnBackButton() {
    if (gdprWindow->ActiveSelf()) return HideGDPR();
    GameManager::Instance().ShowCloseGamePopup();
}

}
