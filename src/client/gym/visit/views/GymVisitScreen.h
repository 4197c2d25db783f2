/*
 * Declares the page that shows one visited gym, with a GymVisitPointer as its subject. It is a
 * screen and a page in a scene at once: the scene is checked and loaded through IsSceneLoaded and
 * LoadScene, while RefreshScreen handles the view on top of it. The private Show methods split
 * that view into a header and a roster, and the roster works from a GymInfoResponse.
 */
#pragma once

#include "client/gym/visit/GymVisitScreenInfo.h"
#include "client/screens/views/ICloseOnBackButton.h"
#include "client/screens/views/PageInScene.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class AvatarDisplay;
class NameWithTeamTag;
class VIPLevelBadge;
namespace ui {
class Label;
class Sprite;
}

// Another manager's gym: training fighters and items, the manager's profile, and a button to the fighters.
class GymVisitScreen : public ScreenOf<GymVisitPointer>, public ICloseOnBackButton, public IPageInScene {
public:
    bool MultiTouchEnabled() const override { return true; } // two fingers move the camera
    bool IsSceneLoaded() const override;
    void LoadScene(const Delegate<>& onLoaded) override;
    void RefreshScreen() override;
    void Close() override;
    // The back button takes the same way out as OnHome, so a change there affects both.
    void CloseOnBackButton() override { OnHome(); }

    void OnHome();
    void RosterPressed();
    void OnShareDeepLink();
    void OnBackgroundPressed();
    void OnBackgroundReleased();

    DESCRIBED(GymVisitScreen)

private:
    void ShowHeader();
    void ShowRoster(const GymInfoResponse& response);

    Ref<ui::Label> trophiesCount;
    Ref<NameWithTeamTag> gymName;
    Ref<ui::Label> managerName;
    Ref<VIPLevelBadge> vipBadge;
    Ref<ui::Sprite> flag;
    Ref<AvatarDisplay> managerAvatarDisplay;
    Ref<SceneObject> tvtChampionFrame;
    Ref<SceneObject> shareButton;
};

}
