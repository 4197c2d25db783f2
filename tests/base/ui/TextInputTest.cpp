/*
 * Types, points and composes text into a field and checks its value, selection, caret and
 * scrolling. The fixture builds one field with a label, and input goes through simulated devices
 * that are read when the world steps. Tap and Type end with a step, so what they send arrives in
 * separate frames, while tests that call Devices() directly can put many keys into one frame. A
 * field has to be selected, for example by a click or the Tab key, before typing reaches it.
 */
#include "support/UiFixture.h"

#include "base/core/Text.h"
#include "base/engine/InputMethod.h"
#include "base/engine/Template.h"
#include "base/ui/Button.h"
#include "base/ui/Pointers.h"
#include "base/ui/TextInput.h"
#include "base/ui/VekInput.h"

namespace tolvex::ui {
namespace {

struct TextInputTest : UiTest {
    TextInput* input = nullptr;
    int changes = 0;

    TextInputTest() {
        SceneObject* field = SceneObject::Make("field", root);
        // The field stays inactive until its label and handler are set, so that it doesn't start
        // without a label.
        field->SetActive(false);
        field->AddComponent<Widget>()->SetSize({300, 60});
        auto* label = Add<Label>("label", field);
        label->SetSize({280, 40});
        input = field->AddComponent<TextInput>();
        input->label = label;
        input->onChange += {input, [this] { ++changes; }};
        field->SetActive(true);
        world.Step(0.02);
    }
    // Held keys go down before the key and up after it. The step between press and release lets
    // the field see the key down for a frame.
    void Tap(Key key, std::vector<Key> held = {}) {
        for (const Key other : held)
            Devices().Press(other);
        Devices().Press(key);
        world.Step(0.02);
        Devices().Release(key);
        for (const Key other : held)
            Devices().Release(other);
        world.Step(0.02);
    }
    void Type(const std::string& text) {
        Devices().Type(text);
        world.Step(0.02);
    }
    // Tells whether the middle of the caret lies inside the label. The caret must already exist as
    // a child of the label, since the result of Find is used without a check.
    static bool ShowsCaret(const TextInput& field) {
        const SceneObject& caret = *field.label->Object().Find("caret");
        Rect view = field.label->LocalRect();
        view.width += caret.GetComponent<Area>()->Width(); // behind the last letter
        return view.Contains(caret.LocalPosition().XY() + caret.GetComponent<Area>()->Size() * 0.5F);
    }
};

TEST_F(TextInputTest, TypesAtTheCaretAndReplacesTheSelection) {
    Type("lost");
    EXPECT_EQ(input->Value(), "");
    Click({0, 0});
    EXPECT_TRUE(input->IsSelected());
    Type("Iron");
    Type("side");
    // The letters of one frame count as one change, so two calls of Type give 2, not 8.
    EXPECT_EQ(changes, 2);
    // From "Ironside" the caret goes before the "e" and Backspace takes the "d", so the "ö" lands
    // between "i" and "e".
    Tap(Key::Left);
    Tap(Key::Backspace);
    Type("ö");
    EXPECT_EQ(input->Value(), "Ironsiöe");
    Tap(Key::Left, {Key::Shift});
    Tap(Key::Left, {Key::Shift});
    EXPECT_EQ(input->SelectedText(), "iö");
    Tap(Key::C, {Key::Control});
    // End drops the selection and moves behind the last letter; without it the paste would replace
    // the "iö" that was copied.
    Tap(Key::End);
    Tap(Key::V, {Key::Control});
    EXPECT_EQ(input->Value(), "Ironsiöeiö");
    Tap(Key::A, {Key::Control});
    Type("x");
    EXPECT_EQ(input->Value(), "x");
    Tap(Key::Enter);
    EXPECT_FALSE(input->IsSelected());
    Tap(Key::Tab);
    Type("new");
    EXPECT_EQ(input->Value(), "new") << "the tab key selects the whole text, such as a suggested name";
}

TEST_F(TextInputTest, UpAndDownLeaveAFieldWithOneLine) {
    auto* below = Add<Widget>("below");
    // The button lies straight below the field, where Down looks for the next element.
    below->SetRect({-150, -200, 300, 60});
    below->Object().AddComponent<Button>();
    Click({0, 0});
    Type("Iron");
    Tap(Key::Down);
    EXPECT_EQ(Pointers::Get().SelectedObject(), &below->Object());
    Tap(Key::Up);
    EXPECT_TRUE(input->IsSelected());
    // With several lines the arrow keys belong to the caret, so Down must not leave the field even
    // though the button is still there.
    input->multiLine = true;
    Tap(Key::Down);
    EXPECT_TRUE(input->IsSelected());
}

TEST_F(TextInputTest, TabContinuesBehindAFieldThatEnterHasLeft) {
    // Buttons on both sides of the field show where Tab goes on from: starting over would lead to
    // the upper one, continuing from the field leads to the lower one.
    for (const float y : {200.F, -200.F}) {
        auto* button = Add<Widget>(y > 0 ? "above" : "below");
        button->SetRect({-50, y, 100, 40});
        button->Object().AddComponent<Button>();
    }
    Pointers::Get().SetSelectedObject(&input->Object());
    Type("Iron");
    Tap(Key::Enter);
    EXPECT_FALSE(input->IsSelected());
    Tap(Key::Tab);
    EXPECT_EQ(Pointers::Get().SelectedObject()->Name(), "below");
}

TEST_F(TextInputTest, SlowFramesKeepTheOrderOfKeysAndLetters) {
    Click({0, 0});
    // Unlike Tap, this doesn't step, so the whole sequence is waiting when the one slow frame
    // begins.
    const auto tap = [this](Key key) {
        Devices().Press(key);
        Devices().Release(key);
    };
    // Three Backspaces leave "Ironsi", "x" makes it "Ironsix", and "An " goes in front after Home.
    // Handling all letters before the keys, or the keys first, would give another text.
    Devices().Type("Ironsides");
    tap(Key::Backspace);
    tap(Key::Backspace);
    tap(Key::Backspace);
    Devices().Type("x");
    tap(Key::Home);
    Devices().Type("An ");
    world.Step(0.5);
    EXPECT_EQ(input->Value(), "An Ironsix");

    // Control is already up when the frame is handled, so the field has to know that it was held
    // when A was pressed.
    Devices().Press(Key::Control);
    tap(Key::A);
    Devices().Release(Key::Control);
    Devices().Type("new");
    world.Step(0.5);
    EXPECT_EQ(input->Value(), "new");
}

TEST_F(TextInputTest, NextFieldCanBeSelectedOnSubmit) {
    SceneObject* code = SceneObject::Make("code", root);
    code->SetActive(false);
    code->AddComponent<Widget>()->SetSize({300, 60});
    auto* next = code->AddComponent<TextInput>();
    next->label = Add<Label>("codeLabel", code);
    // The handler switches off the field that is just submitting and selects another, so the field
    // must cope with being deactivated during its own event.
    input->onSubmit += {next, [&] {
                            input->Object().SetActive(false);
                            code->SetActive(true);
                            next->SetSelected(true);
                        }};
    Click({0, 0});
    Tap(Key::Enter);
    Type("123");
    EXPECT_EQ(next->Value(), "123");
    EXPECT_FALSE(input->IsSelected());
    // Deactivating the object also ends the selection of its field.
    code->SetActive(false);
    EXPECT_FALSE(next->IsSelected());
}

TEST_F(TextInputTest, RefusedCharactersKeepTheSelection) {
    input->SetValue("Ada");
    Click({0, 0});
    Tap(Key::End);
    Tap(Key::Left, {Key::Shift});
    // The selected last "a" is replaced by an equal one, which must still drop the selection. If
    // the unchanged text counted as a refusal, the "m" would replace the letter and give "Adm".
    Type("a");
    Type("m");
    EXPECT_EQ(input->Value(), "Adam") << "typing the same letter replaces it";
    input->validation = InputValidation::Alphanumeric;
    Tap(Key::A, {Key::Control});
    // The whole text is selected here, so erasing it before checking the new character would lose
    // "Adam".
    Type("!");
    EXPECT_EQ(input->Value(), "Adam");
}

TEST_F(TextInputTest, ShowsACompositionAndKeepsItWhenInterrupted) {
    InputMethod& method = Process::Get<InputMethod>();
    const auto compose = [&](const char* text) {
        method.composition = text;
        world.Step(0.02);
    };
    Click({0, 0});
    EXPECT_TRUE(method.caret);
    compose("아");
    // A new composition takes the place of the one before, so the value holds a single syllable.
    compose("안");
    EXPECT_EQ(input->Value(), "안");
    // The composition ends and its final text arrives in the same frame. An empty composition
    // without such text, as further down, is a cancellation and removes the syllable.
    method.composition.clear();
    Type("안");
    EXPECT_EQ(input->Value(), "안") << "the final text replaces the composition";
    compose("녀");
    compose("");
    EXPECT_EQ(input->Value(), "안") << "cancelled";
    compose("녕");
    // Leaving the field keeps the unfinished syllable as text and tells the input method to stop
    // composing.
    input->SetSelected(false);
    EXPECT_EQ(input->Value(), "안녕");
    EXPECT_TRUE(method.isInterrupted);
    EXPECT_FALSE(method.caret);
}

TEST_F(TextInputTest, TellsWhichLettersItNeverAccepts) {
    std::string refused;
    input->onRefused += {input, [&](const std::string& letters) { refused += letters; }};
    input->validation = InputValidation::Name;
    Click({0, 0});
    Type("Rosa  Nguyễn");
    EXPECT_EQ(input->Value(), "Rosa Nguyn");
    EXPECT_EQ(refused, "ễ") << "a second space is only refused at this place";
    refused.clear();
    // Latin letters of a composition are accepted for the time being, but the final character
    // isn't allowed in a name. The field must then remove "ni" and report the refused character.
    Process::Get<InputMethod>().composition = "ni";
    world.Step(0.02);
    EXPECT_EQ(input->Value(), "Rosa Nguynni");
    Process::Get<InputMethod>().composition.clear();
    Type("你");
    EXPECT_EQ(input->Value(), "Rosa Nguyn") << "nothing of the composition stays";
    EXPECT_EQ(refused, "你");
}

TEST_F(TextInputTest, PastesLinesIntoOneAndErasesWholeCharacters) {
    Click({0, 0});
    // The break between the words becomes one blank, although it consists of two characters, and
    // the break at the end leaves nothing.
    Application::Get().SetClipboard("one\r\ntwo\n");
    Tap(Key::V, {Key::Control});
    EXPECT_EQ(input->Value(), "one two");
    // What a reader sees as one character can be several code points, such as joined emoji, a skin
    // tone, a pair of flag letters or a consonant with its marks. One Backspace has to take them
    // together.
    for (const char* const character : {"👨‍👩‍👧", "👍🏽", "🇩🇪", "é", "ล้ำ"}) {
        Type(character);
        Tap(Key::Backspace);
        EXPECT_EQ(input->Value(), "one two") << character;
    }
    // Two flags are four code points in a row that belong together in pairs. Left must step over
    // the second pair as a whole, so that Backspace takes the first.
    Type("🇩🇪🇫🇷");
    Tap(Key::Left);
    Tap(Key::Backspace);
    EXPECT_EQ(input->Value(), "one two🇫🇷");
}

TEST_F(TextInputTest, BackKeyOnlyLeavesTheField) {
    int back = 0;
    VekInput::Initialize();
    VekInput::OnBackPressed() += {input, [&] { ++back; }};
    Click({0, 0});
    // The first Escape is used up by the field and not passed on as a back press; the second finds
    // no selected field and is counted.
    Tap(Key::Escape);
    EXPECT_FALSE(input->IsSelected());
    EXPECT_EQ(back, 0);
    Tap(Key::Escape);
    EXPECT_EQ(back, 1);
}

TEST_F(TextInputTest, PointerSetsTheCaretAndSelects) {
    input->SetValue("one two three");
    Label& label = *input->label;
    const TextLine line = label.Printed().lines.front();
    // The caret's place within the line is given for a text size of 1, so it is multiplied by the
    // printed size and added to the start of the line.
    const auto placeOf = [&](std::uint32_t byte) {
        return Vector2{label.BaselineOf(0).x + line.CaretAt(byte) * label.Printed().size, 0};
    };
    Click(placeOf(0) + Vector2{1, 0});
    // The pause keeps the first click from counting towards the double click that follows.
    world.Step(1);
    for (int i = 0; i < 2; ++i)
        Click(placeOf(7) - Vector2{1, 0});
    EXPECT_EQ(input->SelectedText(), "two") << "a double click on its last letter";
    // Bytes 4 to 7 are the word "two" in "one two three".
    Drag(placeOf(4), placeOf(7));
    EXPECT_EQ(input->SelectedText(), "two");
    Release();
    Type("2");
    EXPECT_EQ(input->Value(), "one 2 three");
}

TEST_F(TextInputTest, LongTextsScrollToTheCaret) {
    Click({0, 0});
    for (const std::string text :
         {"a long line that never fits into this small field", "سطر طويل لا يتسع له هذا الحقل الصغير مهما حاولت",
          "سطر مع Alexander the Great of Hamburg ثم 4 - 0 وأكثر"}) {
        Type(text);
        EXPECT_TRUE(ShowsCaret(*input)) << text;
        Tap(Key::Home);
        EXPECT_TRUE(ShowsCaret(*input)) << text;
        EXPECT_EQ(input->label->Scrolled(), Vector2()) << text;
        // Selects the text so that the next one replaces it.
        Tap(Key::A, {Key::Control});
    }
    input->SetValue("a long line that never fits into this small field");
    Tap(Key::Home);
    // The pointer stays far outside the field, which makes the text scroll on and the selection
    // grow to its end.
    Drag({0, 0}, {600, 0});
    EXPECT_EQ(input->SelectionEnd(), input->Value().size()) << "dragging past the edge soon selects all hidden text";
    Release();
    // Replaces what was selected from the middle of the field onwards; the rest and the "x" fit
    // into the label again.
    Type("x");
    EXPECT_EQ(input->label->Scrolled(), Vector2()) << "a short text needs no scrolling";
}

TEST_F(TextInputTest, TypedHebrewGrowsToTheLeft) {
    Click({0, 0});
    // Hebrew is read from the right, so a line begins at its right end: the left end plus the
    // printed width. That end has to stay in place while letters are added.
    const auto beginning = [&] { return input->label->BaselineOf(0).x + input->label->PrintedSize().x; };
    Type("שלו");
    const float before = beginning();
    Type("ם");
    EXPECT_EQ(beginning(), before);
}

TEST_F(TextInputTest, ArrowKeysFollowTheDirectionOfTheLine) {
    Click({0, 0});
    // The text begins with Hebrew, so the line runs from right to left and Right leads back in the
    // text. From the end it goes before the "i", also within the Latin word.
    Type("אב Ali");
    Tap(Key::Right);
    Type("x");
    EXPECT_EQ(input->Value(), "אב Alxi");
    Tap(Key::A, {Key::Control});
    const float marked = input->label->Object().Find("selection")->GetComponent<Area>()->Width();
    EXPECT_NEAR(marked, input->label->PrintedSize().x, 0.1) << "words in both directions are selected";
    // Left leads forward here, so it leaves the selection at the end of the text.
    Tap(Key::Left);
    Type("ג");
    EXPECT_EQ(input->Value(), "אב Alxiג");

    input->multiLine = true;
    input->label->SetMaxLines(0);
    input->SetValue("Ali\n\nאב");
    Tap(Key::Home, {Key::Control});
    // Three letters, two line breaks and two Hebrew letters take seven presses. Right has to lead
    // forward in the Hebrew line too, or it would turn back at the break.
    for (int letter = 0; letter < 7; ++letter)
        Tap(Key::Right);
    EXPECT_EQ(input->SelectionEnd(), input->Value().size()) << "the key gets stuck between two lines";
}

TEST_F(TextInputTest, ShowsNumbersTypedAtTheEndOfALongHebrewText) {
    Click({0, 0});
    Type("שורה ארוכה שאין לה מקום בשדה הקטן הזה בשום אופן ");
    Type("12");
    Rect view = input->label->LocalRect();
    const float left = input->label->BaselineOf(0).x;
    // The long line has to be scrolled to its left end, where the digits were added; 1 unit is
    // tolerance.
    EXPECT_GE(left, view.x - 1) << "the number is at the left end of the line";
}

TEST_F(TextInputTest, LongFieldsScrollToTheCaretAndItMovesByLines) {
    SceneObject* letter = Template::Get("GUI/Widgets/LongInput")->Make(root);
    letter->GetComponent<Area>()->SetWidth(600);
    auto* text = letter->GetComponent<TextInput>();
    world.Step(0.02);
    text->SetSelected(true);
    for (int line = 10; line < 40; ++line)
        text->Insert(std::to_string(line) + "\n");
    world.Step(0.02);
    EXPECT_TRUE(ShowsCaret(*text));
    // The last break leaves the caret on an empty line behind "39", so two presses reach the start
    // of "38".
    Tap(Key::Up);
    Tap(Key::Up);
    Type("a");
    EXPECT_TRUE(text->Value().ends_with("37\na38\n39\n")) << text->Value();
    for (int line = 0; line < 30; ++line)
        Tap(Key::Up);
    Type("b");
    EXPECT_TRUE(text->Value().starts_with("1b0\n11\n")) << text->Value();
    EXPECT_TRUE(ShowsCaret(*text));
    Tap(Key::End);
    Type("c");
    EXPECT_TRUE(text->Value().starts_with("1b0c\n11\n")) << text->Value();
    Tap(Key::Home);
    // The selection covers the first two lines and one digit of the third, so the last mark is
    // narrower than the one on "11".
    Tap(Key::Down, {Key::Shift});
    Tap(Key::Down, {Key::Shift});
    Tap(Key::Right, {Key::Shift});
    std::vector<float> marked;
    for (const Sprite* mark : letter->GetComponentsInChildren<Sprite>())
        if (mark->Object().Name() == "selection") marked.push_back(mark->Width());
    ASSERT_EQ(marked.size(), 3) << "each selected line has a mark";
    EXPECT_LT(marked[2], marked[1]);
    text->SetValue("");
    world.Step(0.02);
    EXPECT_TRUE(ShowsCaret(*text));

    const auto lines = [&] { return text->label->Printed().lines; };
    while (lines().size() < 3)
        text->Insert("あ");
    // Removes the single letter of the third line, which leaves the caret at the end of the
    // second.
    Tap(Key::Backspace); // now the second line is full
    Tap(Key::Up);
    // Without a blank or break, the end of the first line is the same byte as the start of the
    // second. The caret must stop before it, or it would appear on the line it came from.
    EXPECT_LT(text->SelectionEnd(), lines().at(1).begin) << "Japanese has no blank between two lines";
}

TEST_F(TextInputTest, EachKindOfFieldAcceptsItsCharacters) {
    struct Case {
        InputValidation kind;
        const char* typed;
        const char* taken;
    };
    const auto typed = [&](const Case& tried) {
        input->validation = tried.kind;
        input->SetValue("");
        // Insert applies the rules of the field to the text it is given, so no keys or selection
        // are needed here.
        input->Insert(tried.typed);
        return input->Value();
    };
    for (const Case& tried : {Case{InputValidation::Integer, "1-2.5", "125"},
                              {InputValidation::Integer, "-12", "-12"},
                              {InputValidation::Float, "-3.5.1", "-3.51"},
                              {InputValidation::Alphanumeric, "Ab 1_é字", "Ab1é"},
                              {InputValidation::Username, "Ab1", "ab1"},
                              {InputValidation::Name, "jOHN  mc'Gee'", "John Mc'Gee"},
                              {InputValidation::Name, "4иван", "Иван"},
                              {InputValidation::SingleName, "anna lee", "Annalee"},
                              {InputValidation::Filename, "a:b/c.txt", "abc.txt"},
                              {InputValidation::Byte, "-12", "12"},
                              {InputValidation::GymName, "Joe's Gym-2 @home", "Joe's Gym-2 home"},
                              {InputValidation::TeamName, "A-Team 1", "ATeam 1"},
                              {InputValidation::TeamName, "ทีม ひ अ", "ทีม ひ "},
                              {InputValidation::TeamName, "A\u00ADTeam\uFEFF", "ATeam"}})
        EXPECT_EQ(typed(tried), tried.taken) << tried.typed;

    input->validation = InputValidation::Name;
    input->SetValue("rosa");
    // Puts the caret in front of the text, so the capital goes to the new first letter.
    input->Select(0, 0);
    input->Insert("anna ");
    EXPECT_EQ(input->Value(), "Anna rosa");

    input->validation = InputValidation::None;
    // The limit counts characters, not bytes: these take three bytes each in UTF-8, so three bytes
    // would hold just one.
    input->characterLimit = 3;
    input->SetValue("日本語です");
    EXPECT_EQ(input->Value(), "日本語");
}

}
}
