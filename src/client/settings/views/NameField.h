#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"
#include "client/settings/NameKind.h"

namespace tolvex {

namespace ui {
class Label;
class TextInput;
class Tween;
}

// Where the player types a name. Its title says what is wrong with it.
class NameField : public Component {
public:
    Event<> onChange;

    NameKind Kind() const { return kind; }
    void SetKind(NameKind value);
    // Without the blanks around it.
    std::string Name() const;
    void SetName(const std::string& name);
    // Whether it could be taken, as far as one sees at once.
    bool IsReady() const;
    // The last look at it: says why it cannot be taken.
    bool Check();

    void Created() override;

    DESCRIBED(NameField)

private:
    void HandleChange();
    void ShowTitle(const std::string& text, const char* color);

    NameKind kind = NameKind::Manager;
    Ref<ui::Label> title;
    Ref<ui::TextInput> input;
    Ref<ui::Tween> pulse;
};

}
