/*
 * Edits a text stored as bytes, with a caret and an anchor as byte positions that enclose the
 * selection. Typed and pasted text, key commands and the input method's composition go through
 * Insert and Erase, while code can replace the whole value through Set. A change ends in Changed,
 * which updates the label and raises the event. Scroll offset, caret and selection marks are
 * computed separately in Settle, from the label's printed lines, once the canvas has arranged its
 * widgets. Clicks, drags and the vertical arrows take the opposite way, from a place in the label
 * to a byte.
 */
#include "base/ui/TextInput.h"

#include "base/core/Characters.h"
#include "base/core/Process.h"
#include "base/core/Text.h"
#include "base/core/Texts.h"
#include "base/engine/Application.h"
#include "base/engine/InputMethod.h"
#include "base/engine/World.h"
#include "base/ui/Canvas.h"
#include "base/ui/Pointers.h"
#include "base/ui/TouchArea.h"
#include "base/ui/UICamera.h"

#include <cmath>
#include <limits>
#include <span>

namespace tolvex::ui {

namespace {

constexpr double BlinkTime = 0.53;
constexpr float CaretWidth = 2.5F;

struct Span {
    float low;
    float high;
};

// Returns the offset nearest to `now` at which a long text fills the view and shows the caret. A short text needs none.
float Scroll(float now, Span view, Span text, Span caret) {
    // Zero lies within these limits, so a text that fits stays unmoved, and the lower limit can't
    // exceed the upper one. With a view of 0 to 100 and a text of 0 to 250, the limits are -150
    // and 0. A caret at 180 then turns an offset of 0 into -80, just far enough to be seen.
    now = std::clamp(now, std::min(view.high - text.high, 0.F), std::max(view.low - text.low, 0.F));
    return std::max(std::min(now, view.high - caret.high), view.low - caret.low);
}

}

DESCRIBE(TextInput, Component) {
    FIELDS(label);
    OPTIONAL_FIELDS(background);
    FIELDS(value, hint, validation, characterLimit, multiLine, interactable);
    d.Field("change", &TextInput::onChange).Field("submit", &TextInput::onSubmit);
}

void TextInput::Created() {
    Object().GetOrAddComponent<TouchArea>();
    label->SetUsesMarkup(false);
    label->SetOverflow(TextOverflow::Scroll);
    if (!multiLine) label->SetMaxLines(1);
    caretMark = Mark("caret", "accent");
    if (background) restingBackground = background->GetSpriteName();
    caret = anchor = value.size();
    ShowText();
}

Sprite* TextInput::Mark(const char* name, const char* color) {
    auto* mark = SceneObject::Make(name, &label->Object())->AddComponent<Sprite>();
    mark->SetSpriteName("white");
    mark->SetColor(Ink::Named(color));
    mark->SetPivot(Pivot::BottomLeft);
    mark->excludeMe = true;
    mark->Object().SetActive(false);
    return mark;
}

void TextInput::SetValue(std::string text) {
    Set(std::move(text), true);
}

void TextInput::SetValueSilently(std::string text) {
    Set(std::move(text), false);
}

void TextInput::Set(std::string text, bool notify) {
    // Cut before the comparison: with a limit of 3, setting "abcd" over "abc" changes nothing and
    // raises no event.
    if (characterLimit > 0) text = Text::Beginning(text, static_cast<std::size_t>(characterLimit));
    if (text == value) return;
    KeepComposition();
    value = std::move(text);
    caret = anchor = value.size();
    Changed(notify);
}

// Needs the caret already in place, since a handler of onChange may read or change the field. The
// new time restarts the blinking, so the caret stays visible while someone types.
void TextInput::Changed(bool notify) {
    caretMovedAt = World::Current().GetTime().RealNow();
    ShowText();
    if (notify) onChange.RaiseEach();
}

void TextInput::ShowText() {
    if (!label) return;
    label->SetColor(Ink::Named(value.empty() ? "secondary" : "text"));
    if (!value.empty()) return label->SetText(value);
    if (hint.IsTerm()) return label->SetTerm(hint.text);
    label->SetText(hint.text);
}

// The last line that begins at or before the caret. With lines beginning at 0 and 6, position 5 is
// on the first and 6 on the second.
std::size_t TextInput::CaretLine() const {
    const std::vector<TextLine>& lines = label->Printed().lines;
    std::size_t line = 0;
    while (line + 1 < lines.size() && lines[line + 1].begin <= caret)
        ++line;
    return line;
}

// The lower end of the caret, in the label's coordinates.
Vector2 TextInput::CaretPlace() const {
    const Label::Print& print = label->Printed();
    const Rect area = label->LocalRect();
    if (print.lines.empty()) return {area.x, area.Center().y - print.size * 0.35F};
    const std::size_t line = CaretLine();
    const Vector2 baseline = label->BaselineOf(line);
    return {baseline.x + print.lines[line].CaretAt(static_cast<std::uint32_t>(caret)) * print.size, baseline.y};
}

std::size_t TextInput::PlaceUnderPointer() const {
    const Pointer* pointer = Pointers::Get().CurrentTouch();
    // An empty field shows its hint, whose letters have no place in the value.
    if (!pointer || !pointer->camera || value.empty()) return caret;
    const auto place = pointer->camera->ToLocal(pointer->position, label->Object());
    return place ? ByteAt(*place) : caret;
}

// Without a blank between two lines, as in Japanese, the end of a line is already the start of the next.
std::size_t TextInput::OnLine(std::size_t line, std::size_t byte) const {
    const std::vector<TextLine>& lines = label->Printed().lines;
    // Such a position would put the caret on the line below, so it moves back by a character. With
    // two letters of three bytes each on the first line, position 6 becomes 3.
    const bool isOnNext = line + 1 < lines.size() && byte == lines[line + 1].begin;
    return isOnNext ? Characters::Before(value, byte) : byte;
}

std::size_t TextInput::ByteAt(Vector2 place) const {
    const Label::Print& print = label->Printed();
    if (print.lines.empty()) return caret;
    std::size_t line = 0;
    // The y axis points upwards. With a size of 20 and a baseline at 100, a place at 93 is below
    // the border at 94 and belongs to a later line.
    while (line + 1 < print.lines.size() && place.y < label->BaselineOf(line).y - print.size * 0.3F)
        ++line;
    const std::size_t byte = OnLine(line, print.lines[line].ByteAt((place.x - label->BaselineOf(line).x) / print.size));
    return std::min(byte, value.size());
}

void TextInput::LateFrame() {
    if (selected) Compose(Process::Get<InputMethod>().composition);
}

void TextInput::Settle() {
    if (!caretMark || !label || label->Printed().lines.empty()) return; // a font may be missing
    // Scrolling comes first because it moves the baselines from which the caret and the selection
    // marks get their places.
    ScrollToCaret();
    ShowCaret();
    MarkSelection();
}

float TextInput::LineHeight() const {
    return label->PrintedSize().y / static_cast<float>(std::max<std::size_t>(label->Printed().lines.size(), 1));
}

void TextInput::ScrollToCaret() {
    const Rect view = label->LocalRect();
    const Vector2 size = label->PrintedSize();
    const Vector2 now = label->Scrolled();
    if (multiLine) {
        const float top = view.Top() - LineHeight() * static_cast<float>(CaretLine());
        return label->Scroll(
            {0, Scroll(now.y, {view.y, view.Top()}, {view.Top() - size.y, view.Top()}, {top - LineHeight(), top})});
    }
    // BaselineOf and CaretPlace include the present offset. It is taken out here, because Scroll
    // computes the whole offset anew.
    const float begin = label->BaselineOf(0).x - now.x;
    const float at = CaretPlace().x - now.x;
    // At the end of the text, the last words must be visible too. Some of them grow away from the caret, such as a
    // number in an Arabic text.
    constexpr float farthest = std::numeric_limits<float>::max();
    // The clamp in Scroll turns the huge value into the limit on that side: -150 for a view of 0
    // to 100 and a text of 0 to 250 that runs right.
    const float from = caret < value.size() ? now.x : RunsLeft() ? farthest : -farthest;
    label->Scroll({Scroll(from, {view.x, view.Right()}, {begin, begin + size.x}, {at, at}), 0});
}

void TextInput::ShowCaret() {
    const double since = World::Current().GetTime().RealNow() - caretMovedAt;
    // Visible for the first 0.53 seconds of each 1.06: on at 0.3, off at 0.7, on again at 1.2.
    const bool blinksOff = std::fmod(since, 2 * BlinkTime) > BlinkTime;
    caretMark->Object().SetActive(selected && !blinksOff);
    if (!selected) return;
    const float size = label->Printed().size;
    const float below = size * 0.22F;
    const Vector2 at = CaretPlace();
    caretMark->SetRect({at.x, at.y - below, CaretWidth, size * 1.1F});
    if (const UICamera* camera = UICamera::For(Object().GetLayer()))
        Process::Get<InputMethod>().caret =
            camera->WorldToScreen(label->Object().ToWorld({at.x, at.y - below, 0})).XY();
}

// Each line has its own mark.
void TextInput::MarkSelection() {
    const Label::Print& print = label->Printed();
    const std::size_t lines = selected && caret != anchor ? print.lines.size() : 0;
    while (selectionMarks.size() < lines)
        selectionMarks.emplace_back(Mark("selection", "4AA3FF66"));
    const std::size_t from = SelectionBegin(), to = SelectionEnd();
    for (std::size_t i = 0; i < selectionMarks.size(); ++i) {
        std::span<const TextGlyph> glyphs;
        if (i < lines) glyphs = print.lines[i].glyphs;
        // These start values stay in the wrong order if no glyph of the line is selected, which
        // switches off surplus marks too. Taking both extremes works for either writing direction.
        float left = std::numeric_limits<float>::max();
        float right = 0;
        for (const TextGlyph& glyph : glyphs)
            if (glyph.byte >= from && glyph.byte < to) {
                left = std::min(left, glyph.x * print.size);
                right = std::max(right, (glyph.x + glyph.advance) * print.size);
            }
        selectionMarks[i]->Object().SetActive(left < right);
        if (left >= right) continue;
        const Vector2 at = label->BaselineOf(i);
        selectionMarks[i]->SetRect({at.x + left, at.y - print.size * 0.22F, right - left, print.size * 1.1F});
    }
}

// Only asks Pointers for the change; the flag itself is set in OnSelect. Deselecting requires a
// selected field, since it would otherwise clear the selection of another object.
void TextInput::SetSelected(bool wanted) {
    Pointers& pointers = Pointers::Get();
    if (wanted && interactable)
        pointers.SetSelectedObject(&Object());
    else if (!wanted && selected)
        pointers.SetSelectedObject(nullptr);
}

void TextInput::Shown() {
    Canvas::Get().OnArranged += {this, &TextInput::Settle};
}

// Ends the input, because a hidden field isn't notified when another object is selected.
void TextInput::Hidden() {
    Canvas::Get().OnArranged -= {this, &TextInput::Settle};
    if (selected && Pointers::Get().SelectedObject() == &Object()) SetSelected(false);
    if (selected) OnSelect(false);
}

void TextInput::OnSelect(bool nowSelected) {
    KeepComposition();
    selected = nowSelected && interactable;
    if (!selected) Process::Get<InputMethod>().caret.reset();
    caret = anchor = value.size();
    if (background && restingBackground == "field") background->SetSpriteName(selected ? "selectedField" : "field");
    caretMovedAt = World::Current().GetTime().RealNow();
}

// The caret goes to the second position, which may be the smaller one: Select(5, 2) selects bytes
// 2 to 5 with the caret at 2. Positions beyond the end are cut, but both must lie between
// characters, because Insert and Erase split the value there.
void TextInput::Select(std::size_t from, std::size_t to) {
    KeepComposition();
    anchor = std::min(from, value.size());
    caret = std::min(to, value.size());
    caretMovedAt = World::Current().GetTime().RealNow();
}

std::string TextInput::SelectedText() const {
    return value.substr(SelectionBegin(), SelectionEnd() - SelectionBegin());
}

void TextInput::MoveCaret(std::size_t to) {
    Select(Process::Get<Input>().IsDown(Key::Shift) ? anchor : to, to);
}

void TextInput::OnPress(bool down) {
    if (!down || !interactable) return;
    MoveCaret(PlaceUnderPointer());
}

void TextInput::OnDragMoved(Vector2) {
    Select(anchor, PlaceUnderPointer());
}

void TextInput::OnDoubleClick() {
    Select(WordBegin(caret), WordEnd(caret));
}

// Counts in code points, as the limit and the validation do, and returns to bytes for the caret.
// The selected text is left out first, so it makes room: with a limit of 5 and "ell" selected in
// "hello", typing "abcd" gives "habco".
void TextInput::Insert(std::string_view text) {
    const std::size_t begin = SelectionBegin();
    std::u32string whole = Text::CodePoints(value.substr(0, begin) + value.substr(SelectionEnd()));
    const std::size_t start = Text::Length(std::string_view(value).substr(0, begin));
    std::size_t position = start;
    std::u32string refused;
    const std::size_t limit =
        characterLimit > 0 ? static_cast<std::size_t>(characterLimit) : static_cast<std::size_t>(-1);
    for (const char32_t typed : Text::CodePoints(text)) {
        if (whole.size() >= limit || (typed < ' ' && !(multiLine && typed == '\n'))) continue;
        // The validation can replace a letter, or refuse it with zero. A refused letter is tried
        // again between two plain letters, and only if it fails there too is it reported, once for
        // each call.
        if (const char32_t taken = UIInputExtension::CustomValidation(validation, whole, position, typed))
            whole.insert(position++, 1, taken);
        // Others, such as a second apostrophe, are only refused at this place.
        else if (!Text::IsWhiteSpace(typed) && !UIInputExtension::CustomValidation(validation, U"aa", 1, typed) &&
                 refused.find(typed) == refused.npos)
            refused += typed;
    }
    // Refused input keeps the selection.
    if (position != start) {
        const std::string before = std::exchange(value, Text::FromCodePoints(whole));
        caret = anchor = Text::FromCodePoints(std::u32string_view(whole).substr(0, position)).size();
        Changed(value != before);
    }
    if (!refused.empty()) onRefused.RaiseEach(Text::FromCodePoints(refused));
}

void TextInput::OnInput(const std::string& typed) {
    const Input& input = Process::Get<Input>();
    if (!interactable || input.IsDown(Key::Control) || input.IsDown(Key::Command)) return;
    Compose({}); // the final text replaces it
    Insert(typed);
}

// The composition is part of the value, and selected, so that its next version replaces it.
void TextInput::Compose(const std::string& text) {
    // LateFrame calls this each frame while the field is selected, so an unchanged composition
    // must not touch the selection.
    if (text == composition || !interactable) return;
    // Keeps what the input method sent, not what Insert accepts. Otherwise a refused letter would
    // make each frame look like a change.
    composition = text;
    const std::size_t begin = SelectionBegin();
    // Insert leaves the selection alone if it accepts nothing, as with an empty text, so the old
    // version is erased here.
    Erase(begin, SelectionEnd());
    Insert(text);
    // Insert has set both ends behind the text. Composing "ni" after "abc" leaves the caret at 5
    // and the anchor at 3, so the next version replaces bytes 3 to 5.
    anchor = begin;
}

// The player already sees the composition in the field, so it stays there if something interrupts it.
void TextInput::KeepComposition() {
    if (composition.empty()) return;
    composition.clear();
    anchor = caret;
    InputMethod& method = Process::Get<InputMethod>();
    // Otherwise LateFrame would insert the same composition a second time.
    method.composition.clear();
    method.isInterrupted = true;
}

// Needs from <= to. An empty range, as for Backspace at the start, raises no event.
void TextInput::Erase(std::size_t from, std::size_t to) {
    if (from == to) return;
    value.erase(from, to - from);
    caret = anchor = from;
    Changed(true);
}

// One answer for the whole text. Otherwise the same key would lead back and forth between two lines of different
// directions.
bool TextInput::RunsLeft() const {
    const std::vector<TextLine>& lines = label->Printed().lines;
    return !lines.empty() && lines.front().rightToLeft;
}

std::size_t TextInput::LineBegin() const {
    const std::vector<TextLine>& lines = label->Printed().lines;
    return multiLine && !lines.empty() ? lines[CaretLine()].begin : 0;
}

std::size_t TextInput::LineEnd() const {
    const std::vector<TextLine>& lines = label->Printed().lines;
    if (!multiLine || lines.empty()) return value.size();
    return OnLine(CaretLine(), lines[CaretLine()].end);
}

// False at the end of the value, which stops the loop in StepForward. The word methods can step by
// bytes, because in UTF-8 no part of a longer character equals a space or a line break.
bool TextInput::IsBlank(std::size_t at) const {
    return at < value.size() && (value[at] == ' ' || value[at] == '\n');
}

std::size_t TextInput::WordBegin(std::size_t at) const {
    while (at > 0 && !IsBlank(at - 1))
        --at;
    return at;
}

std::size_t TextInput::WordEnd(std::size_t at) const {
    while (at < value.size() && !IsBlank(at))
        ++at;
    return at;
}

std::size_t TextInput::StepBack(Unit unit) const {
    if (unit == Unit::Character) return Characters::Before(value, caret);
    std::size_t at = caret;
    // In "one two" with two blanks behind it, a step from 9 passes the blanks to 7 and then the
    // word to 4.
    while (at > 0 && IsBlank(at - 1))
        --at;
    return WordBegin(at);
}

std::size_t TextInput::StepForward(Unit unit) const {
    if (unit == Unit::Character) return Characters::After(value, caret);
    std::size_t at = caret;
    while (IsBlank(at))
        ++at;
    return WordEnd(at);
}

// Line breaks become spaces in a field with a single line, except at the end, where programs add them to copied lines.
void TextInput::Paste() {
    std::string text = Text::Replace(Application::Get().clipboard, "\r\n", "\n");
    // For a text of nothing but line breaks, npos + 1 is 0 and nothing is pasted. "a\nb\n" becomes
    // "a b".
    if (!multiLine) text = Text::OnOneLine(text.substr(0, text.find_last_not_of('\n') + 1));
    Insert(text);
}

bool TextInput::Command(Key key) {
    Application& application = Application::Get();
    switch (key) {
    case Key::A:
        Select(0, value.size());
        return true;
    case Key::C:
    case Key::X:
        if (caret == anchor) return true;
        application.SetClipboard(SelectedText());
        if (key == Key::X) Erase(SelectionBegin(), SelectionEnd());
        return true;
    case Key::V:
        Paste();
        return true;
    default:
        // OnKey goes on with the key, so that the arrows can move by words.
        return false;
    }
}

bool TextInput::OnKey(Key key) {
    if (!interactable) return false;
    const Input& input = Process::Get<Input>();
    const bool command = input.IsDown(Key::Control) || input.IsDown(Key::Command);
    if (command && Command(key)) return true;
    const Unit unit = command ? Unit::Word : Unit::Character;
    // An arrow then only drops the selection and goes to its end on that side.
    const bool leavesSelection = caret != anchor && !input.IsDown(Key::Shift);
    switch (key) {
    case Key::Left:
    case Key::Right:
        if ((key == Key::Left) != RunsLeft())
            MoveCaret(leavesSelection ? SelectionBegin() : StepBack(unit));
        else
            MoveCaret(leavesSelection ? SelectionEnd() : StepForward(unit));
        return true;
    case Key::Up:
    case Key::Down:
        if (!multiLine) return false; // moves to the next field or button
        // Shifts the caret's place by one line height and looks up the position there. Above the
        // first line or below the last, ByteAt stays on that line.
        MoveCaret(ByteAt(CaretPlace() + Vector2{0, key == Key::Up ? LineHeight() : -LineHeight()}));
        return true;
    case Key::Home:
        MoveCaret(command ? 0 : LineBegin());
        return true;
    case Key::End:
        MoveCaret(command ? value.size() : LineEnd());
        return true;
    case Key::Backspace:
        if (caret != anchor)
            Erase(SelectionBegin(), SelectionEnd());
        else
            Erase(StepBack(unit), caret);
        return true;
    case Key::Delete:
        if (caret != anchor)
            Erase(SelectionBegin(), SelectionEnd());
        else
            Erase(caret, StepForward(unit));
        return true;
    case Key::Enter:
        if (multiLine) {
            Insert("\n");
            return true;
        }
        SetSelected(false); // first, so that handlers can select the next field
        onSubmit.RaiseEach();
        return true;
    case Key::Escape:
        SetSelected(false);
        return true;
    default:
        return false;
    }
}

}
