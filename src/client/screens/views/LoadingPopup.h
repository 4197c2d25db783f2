#pragma once

#include "client/screens/views/PopupPanel.h"

#include <memory>
#include <vector>

namespace tolvex {

namespace ui {
class Label;
class TweenAlpha;
}

// The sign that the player has to wait, with a text and an optional cancel button.
class LoadingPopup : public PopupPanel {
public:
    using PopupPanel::Show;
    // Shows the sign until all covers are gone. Each request holds its own, so none can end the sign of another. With
    // `givenUp`, the player can stop waiting for this cover. If several are held, the first one has the text and the
    // button.
    using Cover = std::shared_ptr<const void>;
    [[nodiscard]] Cover Hold(const std::string& text = {}, const Delegate<>& givenUp = {});
    Event<bool> OnShown;
    // Not listed by the popup system, and silent.
    void Show() override;
    void Hide() override;
    void OnButtonPressed();
    // The player can't close it.
    void CloseOnBackButton() override {}

    DESCRIBED(LoadingPopup)

private:
    struct Wait;
    void ShowFirstWait();

    std::vector<std::weak_ptr<const Wait>> waits;
    Ref<ui::Label> loadingLabel;
    Ref<SceneObject> buttonAction;
    Ref<SceneObject> loadingWheel;
    Ref<ui::TweenAlpha> buttonTweener;
    Ref<ui::TweenAlpha> tweener;
};

}
