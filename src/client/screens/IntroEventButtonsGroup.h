#pragma once

#include "base/core/Trackable.h"
#include "base/engine/SceneObject.h"

#include <vector>

namespace tolvex {

// Buttons with red dots of which one is chosen: by a category, or by a day.
template<class Button, class Key>
class IntroEventButtonsGroup {
public:
    virtual ~IntroEventButtonsGroup() = default;

    void AddButton(Button* button) { buttons.emplace_back(button); }
    void Clear() {
        for (const Ref<Button>& button : std::exchange(buttons, {}))
            if (button) button->Object().Destroy();
    }
    // None is chosen when no button stands for `current`.
    void SetSelected(Key current) {
        if (selectedButton) selectedButton->SetSelected(false);
        selectedButton = Find(current);
        if (selectedButton) selectedButton->SetSelected(true);
    }
    void Refresh() {
        if (selectedButton) selectedButton->RefreshRedFlag();
    }

protected:
    virtual bool StandsFor(const Button& button, Key key) const = 0;

private:
    Button* Find(Key key) const {
        for (const Ref<Button>& button : buttons)
            if (button && StandsFor(*button, key)) return button.Get();
        return nullptr;
    }

    std::vector<Ref<Button>> buttons;
    Ref<Button> selectedButton;
};

}
