/*
 * Connects a widget's presses and clicks to listeners and sounds. Presses come from the event
 * trigger on the same object, clicks from the process-wide ui::Clicks through one shared Ear, and
 * both end in Tell.
 */
#include "client/screens/views/UIInteractionElement.h"

#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/ui/Button.h"
#include "base/ui/Clicks.h"
#include "client/device/audio/AudioManager.h"

namespace tolvex {

DESCRIBE(UIInteractionSoundPreset) {
    FIELDS(clickSound, pressedSound);
}

DESCRIBE(UIInteractionElement, Component) {
    FIELDS(interactionSound);
}

void UIInteractionElement::Created() {
    auto* trigger = GetComponent<ui::EventTrigger>();
    if (!trigger) {
        Log::e(Object().Name() + " has nothing that can be pressed", LogGroup::Ui);
        return;
    }
    trigger->onPress += {this, &UIInteractionElement::HandlePress};
    // The click may destroy this widget, and the sound must still play.
    struct Ear : Trackable {
        Ear() {
            Process::Get<ui::Clicks>().onClicked += {this, [](const SceneObject& clicked) {
                                                         auto* element = clicked.GetComponent<UIInteractionElement>();
                                                         if (element) element->HandleClick();
                                                     }};
        }
    };
    // The Ear is made on first use and shared, so further elements don't subscribe to the clicks
    // again.
    Process::Get<Ear>();
}

// Listeners hear of it first. The sound is passed by value, so nothing is read from this element
// after they have run.
void UIInteractionElement::Tell(const Event<UIInteractionElement&>& event, UISound sound) {
    event.RaiseEach(*this);
    if (sound != UISound::None) AudioManager::Instance().PlaySound(sound);
}

}
