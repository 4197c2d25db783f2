#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"
#include "client/device/UISound.h"

namespace tolvex {

// The sounds of a widget. Kit templates share presets, so that similar buttons sound alike.
struct UIInteractionSoundPreset {
    UISound clickSound = UISound::None;
    UISound pressedSound = UISound::None;

    DESCRIBED(UIInteractionSoundPreset)
};

// Reports interactions with a widget and plays their sounds. Needs an event trigger, such as a button, on the same
// object.
class UIInteractionElement : public Component {
public:
    Event<UIInteractionElement&> OnClicked;
    Event<UIInteractionElement&> OnPressed;

    void Show() { Object().SetActive(true); }
    void Hide() { Object().SetActive(false); }

    void Created() override;

    DESCRIBED(UIInteractionElement)

private:
    void HandleClick() { Tell(OnClicked, interactionSound.clickSound); }
    void HandlePress() { Tell(OnPressed, interactionSound.pressedSound); }
    void Tell(const Event<UIInteractionElement&>& event, UISound sound);

    UIInteractionSoundPreset interactionSound;
};

}
