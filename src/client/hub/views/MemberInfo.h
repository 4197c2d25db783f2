/*
 * Declares a popup whose public handlers take no parameters and whose private fields point at the
 * labels, sprites and widgets that show the profile. Refresh and Created override hooks of the
 * base classes.
 */
#pragma once

#include "client/screens/views/PopupPanel.h"

namespace tolvex {

// Forward declarations are enough here, because the class only holds Ref handles to these types.
class AvatarDisplay;
class NameWithTeamTag;
class SingleCurrencyDisplay;
namespace ui {
class Label;
class Sprite;
}

// The player's own profile: their name, the income of their gym, and buttons for related screens.
class MemberInfo : public PopupPanel {
public:
    void Refresh() override;
    void OnChangeAvatar();
    void OnManagerNameChange();
    void OnGymNameChange();
    void OnGymStash();
    void OnShareGymLink();

    void Created() override;

    DESCRIBED(MemberInfo)

private:
    Ref<AvatarDisplay> managerAvatar;
    Ref<ui::Label> managerNameLabel;
    Ref<NameWithTeamTag> gymNameLabel;
    Ref<ui::Label> userIDLabel;
    Ref<ui::Label> serverName;
    Ref<ui::Sprite> gymSprite;
    Ref<ui::Label> prestigeGeneration;
    Ref<ui::Label> stashGenerationPowerLabel;
    Ref<SceneObject> changeNameContainer;
    Ref<SingleCurrencyDisplay> managerNameCost;
    Ref<SingleCurrencyDisplay> gymNameCost;
};

}
