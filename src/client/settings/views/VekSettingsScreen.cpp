/*
 * Fills the settings screen from the services that own each setting and passes the player's
 * changes back to them. Init sets the controls once and subscribes to language and user updates,
 * while RefreshScreen redraws the profile part and can run at any time. Volume changes go out as
 * the slider moves, but graphics quality and switching notifications off wait for Close. For those
 * two the screen remembers a starting value, so that Close acts only on a real change. Requests
 * that need an answer, such as the VIP badge, correct their tick when the answer arrives.
 */
#include "client/settings/views/VekSettingsScreen.h"

#include "base/ui/Button.h"
#include "base/ui/DropDownGrid.h"
#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "base/ui/Slider.h"
#include "base/ui/Toggle.h"
#include "client/device/audio/AudioManager.h"
#include "client/device/quality/IAdaptiveQualityService.h"
#include "client/foundation/ApplicationInfo.h"
#include "client/foundation/Constant.h"
#include "client/foundation/Service.h"
#include "client/hub/Screens.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/link/Ask.h"
#include "client/link/StorageClient.h"
#include "client/partners/ICRMService.h"
#include "client/partners/IDeviceNotificationService.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "client/player/UserOperations.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreenHooks.h"
#include "client/settings/AccountLink.h"
#include "client/settings/NameKind.h"
#include "client/settings/Screens.h"
#include "client/startup/AccountManager.h"
#include "client/startup/CredentialsManager.h"
#include "client/startup/LegalDocuments.h"
#include "client/vip/VIPController.h"
#include "client/vip/widgets/VIPLevelBadge.h"
#include "client/widgets/AvatarDisplay.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "texts/Common.h"
#include "texts/Settings.h"

#include <cmath>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(VekSettingsScreen, VekScreen) {
    FIELDS(avatar, userNameLabel, gymNameLabel, idLabel, versionLabel, musicSlider, musicNumber, sfxSlider, sfxNumber,
           low, medium, high, language, pushNotifications, pushNotificationsTick, showVIPBadgeSection, showVIPBadgeTick,
           vipBadgeSprite, serverName, syncState);
    HANDLERS(OnMusic, OnSFX, ToggleShowingPushNotifications, ToggleShowingVIPBadge, OnSupport, OnCommunities,
             OnChangeName, OnWorldSelectClicked, OpenAccountSettings, OpenLegalDocs, OnAdminPanel);
}

namespace {

IAdaptiveQualityService& Quality() {
    return Service::Get<IAdaptiveQualityService>();
}

// The volume is a fraction, rounded to a whole percentage: 0.375 gives 37.5, shown as 38.
std::string InPercent(const AudioManager::Volume& volume) {
    return GlobalizationServiceFormatter::NumberToString(std::lround(100 * volume.percent));
}

// The login type of this device, and whether a developer has set its ID.
std::string LoginForDevelopers() {
    // In production the version label ends without this part.
    if (Constant::Build().isProduction) return "";
    return " · " + Enumeration::Name(CredentialsManager::ActiveInfoKind()) +
           (AccountManager::IdOverrideEnabled() ? " (other ID)" : "");
}

// Languages with other letters are named in the active language, the others by their own names.
std::string NameOf(const Language& language) {
    // Codes are compared whole, except for Arabic, where the start is enough: "ar" and "ar-EG"
    // both match. Another Chinese code, such as "zh-TW", falls through to the language's own name.
    const std::string& code = language.languageCode;
    if (code == "ja") return Screens_Settings_LanguageSelection::Japanese;
    if (code == "zh-CN") return Screens_Settings_LanguageSelection::SimplifiedChinese;
    if (code == "ko") return Screens_Settings_LanguageSelection::Korean;
    if (code == "th") return Screens_Settings_LanguageSelection::Thai;
    if (code.starts_with("ar")) return Screens_Settings_LanguageSelection::Arabic;
    if (code == "ru") return Screens_Settings_LanguageSelection::Russian;
    return Util::UppercaseFirst(language.displayLanguage);
}

}

void VekSettingsScreen::Init() {
    VekScreen::Init();
    ShowQuality();
    ShowLanguages();
    sfxSlider->SetValue(AudioManager::GetSFXVolume().percent);
    musicSlider->SetValue(AudioManager::GetMusicVolume().percent);
    // Called directly so that the number labels are filled even if setting the sliders reports no
    // change.
    OnSFX();
    OnMusic();

    // Level 0 has no badge to show or hide, so the whole section disappears.
    showVIPBadgeSection->SetActive(VIPController::GetUserVIPLevel() > 0);
    vipBadgeSprite->Init(VIPController::GetUserVIPLevel());
    // Set silently, because showing the stored value must not count as a press and send a request.
    showVIPBadgeTick->SetValueSilently(UserController::User()->ShowVipStatus);

    // The service may be absent. Notifications then count as off and their option is hidden.
    const auto* const news = Service::TryGet<IDeviceNotificationService>();
    initialSendNotificationsSetting = news && news->IsNotificationsEnabled();
    pushNotificationsTick->SetValueSilently(initialSendNotificationsSetting);
    pushNotifications->SetActive(news && news->IsOffered());

    Service::Get<IGlobalizationService>().OnLanguageChanged += {this, &VekSettingsScreen::HandleLanguageChanged};
    UserController::OnUserUpdated() += {this, [this](UserData&) { RefreshScreen(); }};
}

void VekSettingsScreen::RefreshScreen() {
    const UserInfo* const user = UserController::User();
    // An update can arrive while there is no user; the labels then keep what they show.
    if (!user) return;
    ChangeCrossPanelTitle(Screens_Titles::settings);
    avatar->SetTexture(user->SelectedAvatarID(), false);
    userNameLabel->SetText(ui::Markup::Escape(user->ManagerName));
    gymNameLabel->SetText(ui::Markup::Escape(user->GymName));
    idLabel->SetText(Screens_Settings::UserID(user->Id));
    versionLabel->SetText(Game_Common::version(ApplicationInfo::Version(), ApplicationInfo::BuildNumber()) + " · " +
                          std::to_string(StorageClient::Version()) + LoginForDevelopers());
    serverName->SetText(UserController::CurrentOrLastUserWorld());
    const bool isSynced = AccountLink::IsAccountSynced();
    syncState->SetText(isSynced ? Screens_Settings::Synced : Screens_Settings::NotSynced);
    syncState->SetColor(ui::Ink::Named(isSynced ? "good" : "bad"));
}

void VekSettingsScreen::Close() {
    // Quality is set only if the choice differs from the starting one. The next line makes the
    // choice the new start, so closing again without a change does nothing.
    if (ChosenQuality() != startQualitySettingsLevel) Quality().SetQualityLevel(ChosenQuality());
    startQualitySettingsLevel = ChosenQuality();
    auto* const news = Service::TryGet<IDeviceNotificationService>();
    // Turns notifications off only if they were on at the start and the tick is now gone. Ticking
    // and unticking in one visit therefore has no effect beyond the final state.
    if (news && initialSendNotificationsSetting && !pushNotificationsTick->Value())
        news->SetNotificationsEnabled(false, {});
    initialSendNotificationsSetting = pushNotificationsTick->Value();
    VekScreen::Close();
}

// Graphics and sound

void VekSettingsScreen::ShowQuality() {
    startQualitySettingsLevel = Quality().CurrentSettings().QualityLevel();
    // Any level other than LOW and MEDIUM selects the high toggle. ChosenQuality reads the toggles
    // back by the same rule.
    const auto& chosen = startQualitySettingsLevel == QualitySettingLevels::LOW      ? low
                         : startQualitySettingsLevel == QualitySettingLevels::MEDIUM ? medium
                                                                                     : high;
    chosen->SetValue(true);
}

QualitySettingLevels VekSettingsScreen::ChosenQuality() const {
    if (low->Value()) return QualitySettingLevels::LOW;
    return medium->Value() ? QualitySettingLevels::MEDIUM : QualitySettingLevels::HIGH;
}

void VekSettingsScreen::OnMusic() {
    AudioManager::Instance().SetMusicVolume(musicSlider->Value());
    // Reads the volume back, so the number shows what the audio manager holds rather than the
    // slider's raw value.
    musicNumber->SetText(InPercent(AudioManager::GetMusicVolume()));
}

void VekSettingsScreen::OnSFX() {
    AudioManager::Instance().SetSFXVolume(sfxSlider->Value());
    sfxNumber->SetText(InPercent(AudioManager::GetSFXVolume()));
}

// Language

void VekSettingsScreen::ShowLanguages() {
    const auto& globalization = Service::Get<IGlobalizationService>();
    std::vector<ui::DropDownItemData> languages;
    // The language code is the item's ID and the name is only its text. The code therefore
    // survives sorting and a change of names, marks the current language, and is what
    // HandleLanguageChosen passes on.
    for (const Language& each : globalization.SupportedLanguages())
        languages.push_back({each.languageCode, NameOf(each)});
    language->Init(ui::SortedByText(std::move(languages)), {this, &VekSettingsScreen::HandleLanguageChosen},
                   globalization.CurrentLanguage()->languageCode);
}

void VekSettingsScreen::HandleLanguageChosen(const ui::DropDownItemData& chosen, bool byPlayer) {
    // The list is also filled by code, at the start and after each language change. Reacting to a
    // selection made that way could start another change.
    if (byPlayer) Service::Get<IGlobalizationService>().ChangeLanguage(chosen.id);
}

void VekSettingsScreen::HandleLanguageChanged() {
    UserOperations::RefreshUserInfo(); // tells the server, which also writes to the player
    // The list and the labels are rebuilt only once the new texts are loaded, because some
    // language names come from the active language. The callback holds the cover for as long as it
    // exists.
    const auto loaded = [this, cover = CoverScreen()] {
        ShowLanguages();
        RefreshScreen();
    };
    Service::Get<IGlobalizationService>().SyncLocalization({this, loaded});
}

// Privacy and notifications

void VekSettingsScreen::ToggleShowingPushNotifications() {
    if (!pushNotificationsTick->Value()) return; // turned off when the screen closes
    // Switching on is asked for at once, since permission can be refused and the tick has to show
    // the answer.
    Service::Get<IDeviceNotificationService>().SetNotificationsEnabled(
        true, {this, [this](bool isAllowed) {
                   pushNotificationsTick->SetValueSilently(isAllowed);
                   // Once allowed, notifications count as on from the start, so unticking them
                   // later makes Close turn them off. A refusal doesn't clear an earlier true:
                   // with the tick now gone, Close then turns them off as well.
                   initialSendNotificationsSetting = initialSendNotificationsSetting || isAllowed;
               }});
}

// The user's stored flag decides, not the tick. The request asks for the opposite of the flag, and
// the tick is set from the flag once the answer is in, so after a failure it returns to the old
// value.
void VekSettingsScreen::ToggleShowingVIPBadge() {
    const auto show = [this] { showVIPBadgeTick->SetValueSilently(UserController::User()->ShowVipStatus); };
    const bool wanted = !UserController::User()->ShowVipStatus;
    const auto shown = [show, wanted](const ShowVipStatusResponse&) {
        // Stored before show runs, because show copies this flag to the tick.
        UserController::User()->ShowVipStatus = wanted;
        show();
    };
    Ask(Operations::ShowVipStatusOp, {.ShowVipStatus = wanted},
        {.answered = {this, shown}, .failed = {this, [show](std::int16_t) { show(); }}});
}

void VekSettingsScreen::OnSupport() {
    auto* const desk = Service::TryGet<ICRMService>();
    // A missing service and one that isn't activated are treated alike: the player is told that
    // support isn't open yet.
    if (!desk || !desk->isActivated()) return PopupSystem::Instance().ShowNotOpenYet();
    desk->OpenHelpCenter(UserReportType::Bug, {.PlacementID = Constant::ZendeskTag::SettingsPlacement});
}

void VekSettingsScreen::OnCommunities() {
    PopupSystem::Instance().Show(Popups::SocialMediaSignPopup);
}

// Profile

void VekSettingsScreen::OnChangeName() {
    // Nothing is redrawn here; the name label follows through RefreshScreen when the user is
    // updated.
    Names::OfferChange(NameKind::Manager);
}

void VekSettingsScreen::OnWorldSelectClicked() {
    PopupSystem::Instance().Show(Popups::WorldChoosePopup);
}

void VekSettingsScreen::OpenAccountSettings() {
    // Passes RefreshScreen along because the player can link or unlink the account in that panel,
    // which changes the sync state shown here.
    PopupSystem::Instance().Show(Popups::SettingsAccountPanel, {}, {this, &VekSettingsScreen::RefreshScreen});
}

void VekSettingsScreen::OnAdminPanel() {
    ShowAdminPanel();
}

void VekSettingsScreen::OpenLegalDocs() {
    ShowLegalDocuments();
}

}
