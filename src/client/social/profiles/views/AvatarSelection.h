/*
 * Holds the popup in which the player changes their avatar, and the row type for its grid. The
 * avatar's ID doubles as the row's ID, so a pressed row leads straight to its avatar.
 */
#pragma once

#include "base/ui/ListRow.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

class AvatarDisplay;
class SingleCurrencyDisplay;
struct UpdateUserAvatarResponse;
namespace ui {
class Button;
class ListView;
}

// An avatar for managers.
class AvatarSelectionItem : public ui::RowOf<std::int32_t> {
public:
    DESCRIBED(AvatarSelectionItem)

protected:
    void Fill(const std::int32_t& avatar) override;
    std::int64_t IdOf(const std::int32_t& avatar) const override { return avatar; }

private:
    Ref<AvatarDisplay> portrait;
    Ref<SceneObject> currentlyUsedIndicator;
};

// The player chooses their avatar here.
class AvatarSelection : public PopupPanel {
public:
    void Refresh() override;
    void Created() override;

    void OnApply();

    DESCRIBED(AvatarSelection)

private:
    void HandlePressed(ui::ListRow& row);
    void SetSelected(std::int32_t avatar);
    void Send();
    void HandleChanged(const UpdateUserAvatarResponse& response);
    // Runs after a successful change and whenever the user data are updated.
    void ShowInUse(); // marks the player's avatar, which can't be bought again

    Ref<ui::ListView> avatarGrid;
    Ref<AvatarDisplay> preview;
    Ref<SingleCurrencyDisplay> currencyDisplay;
    Ref<ui::Button> chooseButton;
    // The avatar in the preview, which may differ from the one in use; Send requests this one.
    std::int32_t selected = 0;
};

}
