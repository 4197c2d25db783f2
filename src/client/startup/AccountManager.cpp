/*
 * Keeps a developer's choices for logging in and testing. The saved ones go through PlayerPrefs,
 * while Switches live in the process alone. The override needs both a saved ID and its switch, and
 * StartGameWithSocialId writes the two together.
 */
#include "client/startup/AccountManager.h"

#include "base/core/Process.h"
#include "base/core/SecureRandom.h"
#include "base/core/Text.h"
#include "client/foundation/Constant.h"
#include "client/foundation/PlayerPrefs.h"
#include "client/startup/CredentialsManager.h"

namespace tolvex {

namespace {

const StringPlayerPrefs customSocialIDString("CustomSocialIDString");
const BoolPlayerPrefs customSocialIDEnabled("CustomSocialIDEnabled");
const BoolPlayerPrefs devTools("devTools");

}

AccountManager::Switches& AccountManager::Current() {
    return Process::Get<Switches>();
}

std::string AccountManager::CustomSocialIDString() {
    return customSocialIDString.GetValue().value_or("");
}

void AccountManager::SetCustomSocialIDString(const std::string& id) {
    customSocialIDString.SetValue(id);
}

bool AccountManager::CustomSocialIDEnabled() {
    return customSocialIDEnabled.GetValue();
}

void AccountManager::SetCustomSocialIDEnabled(bool value) {
    customSocialIDEnabled.SetValue(value);
}

bool AccountManager::IdOverrideEnabled() {
    // The switch can be on with no ID saved; a missing or blank one then counts as no override.
    return CustomSocialIDEnabled() && !Text::IsBlank(CustomSocialIDString());
}

bool AccountManager::showDevTools() {
    // A saved choice wins over the build, so a production build can show the tools too. Without
    // one, they appear in builds that aren't for production, and in the editor.
    if (devTools.Exists()) return devTools.GetValue();
    return !Constant::Build().isProduction || Constant::Platform().currentPlatform == TargetPlatform::Editor;
}

void AccountManager::SetShowDevTools(bool value) {
    devTools.SetValue(value);
}

// An ID that nobody can guess, because it is the only protection of such an account.
std::string AccountManager::GenerateRandomID() {
    return SecureRandom::Hex(16);
}

void AccountManager::SetRandomDeviceIDAndEnable() {
    CredentialsManager::SetActiveInfoKind(LoginInfoKind::DeviceId);
    StartGameWithSocialId(GenerateRandomID());
}

void AccountManager::StartGameWithSocialId(const std::string& socialID) {
    SetCustomSocialIDEnabled(true);
    SetCustomSocialIDString(socialID);
}

}
