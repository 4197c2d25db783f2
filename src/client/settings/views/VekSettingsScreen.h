/*
 * Declares the settings screen, which keeps little state of its own: the controls hold the
 * player's choices and the services hold the settings. The two plain fields at the end are
 * starting values that Close compares with the controls. Besides graphics, switching push
 * notifications off also waits for Close, while switching them on is asked for at once.
 */
#pragma once

#include "client/device/quality/GameQualitySettings.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class AvatarDisplay;
class VIPLevelBadge;
namespace ui {
class Button;
class DropDownGrid;
class Label;
class Slider;
class Toggle;
// Used here only by reference, so the declaration is enough.
struct DropDownItemData;
}

// The player's profile, and settings for graphics, sound and language. Graphics settings apply on closing, others at
// once.
class VekSettingsScreen : public VekScreen {
public:
    void Init() override;
    void RefreshScreen() override;
    void Close() override;

    void OnMusic();
    void OnSFX();
    void ToggleShowingPushNotifications();
    void ToggleShowingVIPBadge();
    void OnSupport();
    void OnCommunities(); // the game's social media pages
    void OnChangeName();
    void OnWorldSelectClicked();
    void OpenAccountSettings();
    void OpenLegalDocs();
    void OnAdminPanel(); // the button is under the version number

    DESCRIBED(VekSettingsScreen)

private:
    void ShowQuality();
    // Read from the toggles on each call; with neither low nor medium ticked it is HIGH.
    QualitySettingLevels ChosenQuality() const;
    void ShowLanguages();
    void HandleLanguageChosen(const ui::DropDownItemData& language, bool byPlayer);
    void HandleLanguageChanged();

    Ref<AvatarDisplay> avatar;
    Ref<ui::Label> userNameLabel;
    Ref<ui::Label> gymNameLabel;
    Ref<ui::Label> idLabel;
    Ref<ui::Label> versionLabel;
    Ref<ui::Slider> musicSlider;
    Ref<ui::Label> musicNumber;
    Ref<ui::Slider> sfxSlider;
    Ref<ui::Label> sfxNumber;
    Ref<ui::Toggle> low;
    Ref<ui::Toggle> medium;
    Ref<ui::Toggle> high;
    Ref<ui::DropDownGrid> language;
    Ref<SceneObject> pushNotifications;
    Ref<ui::Toggle> pushNotificationsTick;
    Ref<SceneObject> showVIPBadgeSection;
    Ref<ui::Toggle> showVIPBadgeTick;
    Ref<VIPLevelBadge> vipBadgeSprite;
    Ref<ui::Label> serverName;
    Ref<ui::Label> syncState;
    // The level when the screen was set up or last closed, not the one now ticked.
    QualitySettingLevels startQualitySettingsLevel{};
    // Also becomes true when the player is granted notifications while the screen is open.
    bool initialSendNotificationsSetting = false;
};

}
