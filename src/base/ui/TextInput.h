#pragma once

#include "base/core/Event.h"
#include "base/ui/DragTaker.h"
#include "base/ui/Label.h"
#include "base/ui/PointerListener.h"
#include "base/ui/Sprite.h"
#include "base/ui/UIInputExtension.h"

namespace tolvex::ui {

// A text field. Its label shows the text, or a hint if it is empty; the field draws the caret and the selection.
class TextInput : public Component, public PointerListener, public DragTaker {
public:
    Ref<Label> label;
    Ref<Sprite> background; // changes while the field is selected
    InputValidation validation = InputValidation::None;
    int characterLimit = 0; // 0: unlimited
    bool multiLine = false;
    bool interactable = true;

    const std::string& Value() const { return value; }
    void SetValue(std::string text);
    void SetValueSilently(std::string text); // without onChange
    // Also raised for changes from code.
    Event<> onChange;
    Event<> onSubmit;
    Event<std::string> onRefused; // typed letters that this field never accepts

    bool IsSelected() const { return selected; }
    void SetSelected(bool value);
    // Byte positions in the value; equal without a selection.
    std::size_t SelectionBegin() const { return std::min(caret, anchor); }
    std::size_t SelectionEnd() const { return std::max(caret, anchor); }
    void Select(std::size_t from, std::size_t to);
    std::string SelectedText() const;
    void Insert(std::string_view text);

    void Created() override;
    void Shown() override;
    void Hidden() override;
    void LateFrame() override;

    void OnPress(bool down) override;
    void OnDoubleClick() override;
    void OnSelect(bool nowSelected) override;
    void OnInput(const std::string& typed) override;
    bool OnKey(Key key) override;
    bool TakesKeys() const override { return interactable; }
    bool WantsDrag(Vector2) const override { return selected; }
    void OnDragMoved(Vector2 delta) override;

    DESCRIBED(TextInput)

private:
    void Set(std::string text, bool notify);
    void Compose(const std::string& text);
    void KeepComposition();
    void Changed(bool notify);
    void ShowText();
    void Settle(); // after the layout
    void ScrollToCaret();
    void ShowCaret();
    void MarkSelection();
    void MoveCaret(std::size_t to);
    void Erase(std::size_t from, std::size_t to);
    void Paste();
    bool Command(Key key);
    bool IsBlank(std::size_t byte) const;
    std::size_t WordBegin(std::size_t byte) const;
    std::size_t WordEnd(std::size_t byte) const;
    enum class Unit : bool { Character, Word };
    // The next position from the caret.
    std::size_t StepBack(Unit unit) const;
    std::size_t StepForward(Unit unit) const;
    std::size_t PlaceUnderPointer() const;
    std::size_t ByteAt(Vector2 placeInLabel) const;
    std::size_t CaretLine() const;
    std::size_t LineBegin() const; // of the caret's line
    std::size_t LineEnd() const;
    std::size_t OnLine(std::size_t line, std::size_t byte) const;
    float LineHeight() const;
    bool RunsLeft() const;
    Vector2 CaretPlace() const;
    Sprite* Mark(const char* name, const char* color);

    std::string value;
    Wording hint;
    std::size_t caret = 0;
    std::size_t anchor = 0; // the other end of the selection
    bool selected = false;
    std::string composition; // what the input method composes; the field may accept only a part
    double caretMovedAt = 0;
    std::string restingBackground;
    Ref<Sprite> caretMark;
    std::vector<Ref<Sprite>> selectionMarks;
};

}
