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

// The input field for a name. Its title shows what is wrong with the name.
class NameField : public Component {
public:
    Event<> onChange;

    NameKind Kind() const { return kind; }
    void SetKind(NameKind value);
    // Without leading and trailing spaces.
    std::string Name() const;
    void SetName(const std::string& name);
    // A suggestion never replaces what the player typed.
    bool TakesSuggestion() const;
    void Suggest(const std::string& name);
    // Whether the name passes the quick checks.
    bool IsReady() const;
    // The final check: shows why the name can't be used.
    bool Check();

    void Created() override;

    DESCRIBED(NameField)

private:
    void HandleChange();
    void ShowTitle(const std::string& text, const char* color);

    NameKind kind = NameKind::Manager;
    std::string suggestion; // the last one
    Ref<ui::Label> title;
    Ref<ui::TextInput> input;
    Ref<ui::Tween> pulse;
};

}
