#pragma once

#include "base/engine/Component.h"
#include "base/ui/PointerListener.h"

namespace tolvex {

namespace ui {
class Label;
class Panel;
class Tween;
}

// A text field for a name. Says below the field which of the typed letters no name can have.
class NameInput : public Component, public ui::PointerListener {
public:
    void Created() override;
    void OnSelect(bool selected) override;

    DESCRIBED(NameInput)

private:
    void Refuse(const std::string& letters);

    Ref<ui::Panel> note;
    Ref<ui::Label> refused;
    Ref<ui::Tween> fades;
};

}
