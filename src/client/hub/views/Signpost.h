#pragma once

#include "base/engine/Component.h"

#include <string>

namespace tolvex {

namespace ui {
class Label;
class Sprite;
}

// The sign with a building's name and state.
class Signpost : public Component {
public:
    enum class State : std::uint8_t { Usual, Shut, Wanted };
    // `character`: the portrait of a character who asks the player to go there; empty for none.
    void Show(const std::string& name, State state, const std::string& character);
    void ShowNew(bool isNew);
    // The amount of an item that the player can use there; hidden for 0.
    void ShowCount(const std::string& item, std::int32_t amount);

    DESCRIBED(Signpost)

private:
    Ref<ui::Label> label;
    Ref<ui::Sprite> sign;
    Ref<SceneObject> dot;
    Ref<SceneObject> guide;
    Ref<ui::Sprite> face;
    Ref<SceneObject> counter;
    Ref<ui::Sprite> item;
    Ref<ui::Label> count;
    std::string usualSign; // the sign of an unlocked building
};

}
