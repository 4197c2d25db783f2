#pragma once

#include "base/engine/Component.h"

#include <string>

namespace tolvex {

namespace ui {
class Label;
class Sprite;
}

// The name before a house, with what there is to know about it.
class Signpost : public Component {
public:
    enum class State : std::uint8_t { Usual, Shut, Wanted };
    // `character` asks the player to go there; nobody does when it is empty.
    void Show(const std::string& name, State state, const std::string& character);
    void ShowNew(bool isNew);
    // How much of an item waits to be used there; nothing for 0.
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
    std::string usualSign; // while it is open
};

}
