#pragma once

#include "base/core/LocalizedTerm.h"
#include "client/foundation/MessagePopupConfiguration.h"
#include "client/screens/views/PopupPanel.h"

#include <vector>

namespace tolvex {

class MultiCurrencyDisplay;
class TutorialHighlight;
namespace ui {
class Label;
class Toggle;
class TweenAlpha;
}

// The popup for messages, questions, prices, lost connections and blocking notices.
class MessagePopup : public PopupPanel {
public:
    // Each type has its own popup: messages cover all other popups, and blocking notices cover everything.
    MEMBER_ENUMERATION(PanelType, std::int32_t, message = 0, reconnect = 1, blocking = 2);
    void SetPanelType(PanelType type);
    PanelType GetPanelType() const { return panelType; }

    using PopupPanel::Show;
    void Show(const MessagePopupConfiguration& configuration);
    // Shows the player's balance beside the price, and missing amounts in red.
    void CompareCostWithBalance();
    void Frame() override;
    void Hide() override;
    // Same as cancel. With only one button, presses that button. Notices that need an answer stay open.
    void CloseOnBackButton() override;

    // Keeps the popup open when its buttons are pressed, until the next Show. For players who can't continue.
    void StayOpen() { staysOpen = true; }

    void OnConfirmClicked();
    virtual void OnOkayClicked();
    void OnCancelClicked();

    const MessagePopupConfiguration& Configuration() const { return messagePopupConfiguration; }

    DESCRIBED(MessagePopup)

private:
    void ShowButton(const Ref<SceneObject>& button, const Delegate<>& callback, bool forced, const std::string& text,
                    const LocalizedTerm& usualText);
    void Press(const Delegate<>& callback);
    bool AsksSomethingElse(const MessagePopupConfiguration& next) const;
    void HandleCheckbox();
    void ShowCost(const ItemIdCounts& cost);
    void RemoveHighlights();

    Ref<ui::Label> textLabel;
    Ref<ui::Label> subTextLabel;
    Ref<SceneObject> confirmButton;
    Ref<SceneObject> cancelButton;
    Ref<SceneObject> okayButton;
    Ref<ui::TweenAlpha> alphaTween;
    Ref<ui::Toggle> checkbox;
    Ref<MultiCurrencyDisplay> costs;
    Ref<MultiCurrencyDisplay> balances;
    Ref<SceneObject> priceInButton;
    std::vector<Ref<TutorialHighlight>> highlights;
    MessagePopupConfiguration messagePopupConfiguration;
    std::vector<MessagePopupConfiguration> covered; // questions that newer messages cover; the last one returns next
    PanelType panelType = PanelType::message;
    bool staysOpen = false;
};

}
