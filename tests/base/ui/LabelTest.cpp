#include "support/UiFixture.h"

#include "base/core/Format.h"
#include "base/core/Text.h"
#include "base/core/Texts.h"
#include "base/engine/Template.h"
#include "base/ui/BBCodeProcessor.h"
#include "base/ui/Column.h"
#include "base/ui/Label.h"
#include "base/ui/Picture.h"
#include "base/ui/Row.h"
#include "base/ui/TweenAlpha.h"

namespace tolvex::ui {
namespace {

struct LabelTest : UiTest {
    Label* AddLabel(const std::string& text, Vector2 size = {}, SceneObject* parent = nullptr) {
        auto* label = Add<Label>("label", parent);
        if (size.x > 0) label->SetWidth(size.x);
        if (size.y > 0) label->SetHeight(size.y);
        label->SetText(text);
        label->ProcessText();
        return label;
    }
    static std::vector<std::string> LinesOf(Label& label) {
        std::vector<std::string> lines;
        for (const TextLine& line : label.Printed().lines)
            lines.push_back(label.PlainText().substr(line.begin, line.end - line.begin));
        return lines;
    }
};

TEST(MarkupTest, ColoursLastUntilTheyAreClosed) {
    const auto spans = [](const MarkedText& text) {
        std::string all = text.plain;
        for (const auto& span : text.spans)
            all += " " + std::to_string(span.begin) + ":" + (span.color ? span.color->ToText() : "-");
        return all;
    };
    EXPECT_EQ(spans(Markup::Read("a[FF0000]b[00FF0080]c[-]d[-]e")), "abcde 0:- 1:FF0000FF 2:00FF0080 3:FF0000FF 4:-");
    EXPECT_EQ(spans(Markup::Read("[FFC24B]12[-]/[5] [x]")), "12/[5] [x] 0:FFC24BFF 2:-");
    EXPECT_EQ(Markup::Read(Markup::Escape("[FF0000]me")).spans.size(), 1U);
}

TEST_F(LabelTest, HebrewAndArabicNamesDoNotTurnTheirSentenceAround) {
    for (const char* const sentence :
         {"You against {0}: 4 - 0", "{0} has won", "You keep {0}. {1} is gone", "{0} (5)"}) {
        Label* label = AddLabel(Format(*Culture::Find("en-GB"), sentence, "א", "ع"));
        std::string fromTheLeft;
        for (const TextGlyph& glyph : label->Printed().lines.front().glyphs)
            if (glyph.advance > 0) fromTheLeft += Text::Beginning(label->PlainText().substr(glyph.byte), 1);
        EXPECT_EQ(fromTheLeft, Format(sentence, "א", "ع"));
    }
}

TEST_F(LabelTest, AHebrewNameStaysInItsColumnButLongerTextsStartRight) {
    const auto startOf = [&](const std::string& text) {
        Label* label = AddLabel(text, {200, 100});
        return label->Printed().lines.empty() ? -1 : label->BaselineOf(0).x;
    };
    EXPECT_EQ(startOf("שלום"), startOf("Anna"));
    EXPECT_GT(startOf("שלום לכולם, אני מחפש קבוצה"), startOf("Anna"));
}

TEST_F(LabelTest, LabelAdaptsToItsTextOrFitsTheTextIntoItsSize) {
    Label* free = AddLabel("Short");
    Label* wrapped = AddLabel("A sentence that is too long for its label", {220, 0});
    Label* fixed = AddLabel("Fit me in", {100, 30});
    Label* tooSmall = AddLabel("Nobody can read this any more", {100, 30});
    world.Step(0);
    EXPECT_NEAR(free->Width(), free->PrintedSize().x, 1);
    EXPECT_EQ(LinesOf(*wrapped).size(), 3U);
    EXPECT_NEAR(wrapped->Height(), wrapped->PrintedSize().y, 1);
    EXPECT_LT(fixed->Printed().size, fixed->FontSize());
    EXPECT_FALSE(fixed->Printed().isCut);
    EXPECT_TRUE(tooSmall->Printed().isCut);
    EXPECT_EQ(tooSmall->Printed().size, Label::SmallestLegibleSize);
    Label* japanese = AddLabel("キャッシュを200,000かせぐ", {190, 80});
    EXPECT_EQ(LinesOf(*japanese).size(), 2U);
    EXPECT_EQ(japanese->Printed().size, japanese->FontSize()) << "a number may begin a line, because no blank is due";

    Label* dotted = AddLabel("Marco “Anvil” Duarte", {150, 40});
    dotted->SetMaxLines(1);
    dotted->SetOverflow(TextOverflow::Ellipsis);
    EXPECT_LE(dotted->PrintedSize().x, 150);
    EXPECT_TRUE(dotted->Printed().isCut);
    dotted->SetText("");
    dotted->SetSize({0, 0});
    EXPECT_FALSE(dotted->Printed().isCut);

    Label* large = AddLabel("Marco “Anvil” Duarte", {2000, 120});
    large->SetFontSize(80);
    large->SetMaxLines(1);
    large->SetOverflow(TextOverflow::Ellipsis);
    large->SetWidth(large->PrintedSize().x * 0.7F);
    EXPECT_FALSE(large->Printed().isCut) << "large names get smaller first";

    Label* list = AddLabel("Marco “Anvil” Duarte", {2000, 50});
    list->SetFontSize(34);
    list->SetMaxLines(1);
    list->SetOverflow(TextOverflow::Ellipsis);
    list->SetWidth(list->PrintedSize().x * 0.9F);
    EXPECT_FALSE(list->Printed().isCut) << "small names get a little smaller if that is enough";
    EXPECT_GT(list->PrintedSize().x, list->Width() * 0.96F) << "but not smaller than necessary";
}

TEST_F(LabelTest, StacksGiveLabelsTheSpaceForTheirText) {
    auto* column = Add<Column>("column");
    column->SetWidth(300);
    Label* title = AddLabel("Title", {}, &column->Object());
    Label* text = AddLabel("You keep everything he has learned so far.", {}, &column->Object());
    world.Step(0);
    EXPECT_EQ(text->Width(), 300);
    EXPECT_EQ(LinesOf(*text).size(), 2U);
    EXPECT_NEAR(column->Height(), title->Height() + text->Height(), 1e-3);
    const float before = column->Height();
    text->SetText("Short");
    world.Step(0);
    EXPECT_LT(column->Height(), before);

    auto* row = Add<Row>("row");
    row->SetSize({300, 40});
    Label* name = AddLabel("Name", {}, &row->Object());
    name->grow = 1;
    Label* number = AddLabel("12,345", {}, &row->Object());
    world.Step(0);
    EXPECT_NEAR(name->Width() + number->Width(), 300, 1e-3);
    EXPECT_FALSE(number->Printed().isCut);
}

// The rows of a list are arranged only once.
TEST_F(LabelTest, AGrowingLabelUsesItsWholeRoomInTheFirstLayout) {
    const SceneObject* const row = Template::Parse("Row.yaml", R"(
Row:
  is: Row
  width: 600
  height: 60
  children:
    name: { is: Label, width: 20, grow: 1, maxLines: 1, text: Bartholomew }
)")
                                       ->Make(root);
    world.Step(0);
    auto* const name = row->Find("name")->GetComponent<Label>();
    EXPECT_EQ(name->Printed().size, name->FontSize());
}

TEST_F(LabelTest, ProcessesThreeTextsPerFrame) {
    std::vector<Label*> labels;
    int finished = 0;
    for (int i = 0; i < 10; ++i) {
        labels.push_back(Add<Label>("label"));
        labels.back()->SetSize({200, 40});
        labels.back()->OnBBCodeProcessingFinished += {labels.back(), [&](Label*) { ++finished; }};
    }
    for (Label* label : labels) {
        label->SetText("first");
        label->SetText("second");
    }
    for (const int expected : {3, 6, 9, 10}) {
        world.Step(0.02);
        EXPECT_EQ(finished, expected);
    }
    EXPECT_EQ(labels[9]->PlainText(), "second");

    for (Label* label : labels)
        label->SetText("third");
    labels[9]->PrintedSize();
    EXPECT_EQ(finished, 11);
    BBCodeProcessor::SetLabelsToProceedPerFrame(1);
    world.Step(0.02);
    EXPECT_EQ(finished, 12);
    BBCodeProcessor::ResetLabelsToProceedPerFrameCount();
    labels[1]->Object().Destroy();
    BBCodeProcessor::ProcessAll();
    EXPECT_EQ(finished, 19);
}

TEST_F(LabelTest, HiddenTextsLetVisibleOnesPassUntilTheyAreShown) {
    std::vector<Label*> labels;
    for (int i = 0; i < 6; ++i)
        labels.push_back(AddLabel("before", {200, 40}));
    for (int i = 0; i < 3; ++i)
        labels[static_cast<std::size_t>(i)]->Object().SetActive(false);
    for (Label* label : labels)
        label->SetText("after");
    world.Step(0.02);
    EXPECT_EQ(labels[5]->PlainText(), "after");
    labels[2]->Object().SetActive(true);
    EXPECT_EQ(labels[2]->PlainText(), "after");
}

TEST_F(LabelTest, PassesEveryTextToTheHook) {
    Label* label = AddLabel("before", {400, 40});
    Label::onTextUpdated() = [](Label& asked, const std::string& text, bool forced) -> std::optional<std::string> {
        if (text.empty()) return std::nullopt;
        asked.RTLEnabled = forced;
        return text + "!";
    };
    label->SetText("abc");
    EXPECT_EQ(label->Text(), "abc!");
    label->ForceRTLCheck = true;
    label->SetText("abc");
    EXPECT_GT(label->Printed().lines.size(), 0U);
    EXPECT_GT(label->BaselineOf(0).x, 0) << "right-to-left text starts right";
    label->SetText("");
    EXPECT_EQ(label->Text(), "");
    label->SkipRTLCheck = true;
    label->SetText("abc");
    EXPECT_EQ(label->Text(), "abc");
}

TEST_F(LabelTest, HiddenNamesMoveToTheSideOfANewLanguage) {
    Label* label = AddLabel("Anna", {400, 40});
    label->Object().SetActive(false);
    Label::onTextUpdated() = [](Label& asked, const std::string& text, bool) {
        asked.RTLEnabled = true;
        return std::optional(text);
    };
    Label::TranslateAll();
    label->Object().SetActive(true);
    EXPECT_GT(label->Printed().lines.size(), 0U);
    EXPECT_GT(label->BaselineOf(0).x, 0);
}

struct TwoLanguages : Texts::Provider {
    bool german = false;
    std::optional<std::string> Find(std::string_view term, std::string_view) const override {
        if (term != "Screens/Skills/Train") return std::nullopt;
        return german ? "Trainieren" : "Train";
    }
};

TEST_F(LabelTest, TermsFollowTheLanguageUntilCodeSetsAText) {
    const auto languages = std::make_shared<TwoLanguages>();
    Texts::SetProvider(languages);
    Label* label = AddLabel("");
    Label* hidden = AddLabel("");
    label->SetTerm("Screens/Skills/Train");
    hidden->SetTerm("Screens/Skills/Train");
    hidden->Object().SetActive(false);
    languages->german = true;
    Label::TranslateAll();
    EXPECT_EQ(label->Text(), "Trainieren");
    hidden->Object().SetActive(true);
    EXPECT_EQ(hidden->Text(), "Trainieren");
    label->SetText("Stop");
    languages->german = false;
    Label::TranslateAll();
    EXPECT_EQ(label->Text(), "Stop");
    EXPECT_EQ(Wording{"Screens/Skills/Nothing"}.Problem(), "there is no text Screens/Skills/Nothing");
    EXPECT_EQ(Wording{"Win 3/4 of all fights"}.Problem(), "");
}

TEST_F(LabelTest, AlphaTweenFadesTextChanges) {
    Label* label = AddLabel("old");
    auto* tween = label->Object().AddComponent<TweenAlpha>();
    tween->from = 1;
    tween->to = 0;
    tween->duration = 0.3F;
    tween->SetEnabled(false);
    label->BlinkAndSwitch("new", Color::FromBytes(255, 0, 0));
    world.Run(0.28);
    EXPECT_EQ(label->Text(), "old");
    EXPECT_LT(label->Alpha(), 0.1F);
    world.Run(0.05);
    EXPECT_EQ(label->Text(), "new");
    world.Run(0.35);
    EXPECT_EQ(label->Color(), Color::FromBytes(255, 0, 0));

    Label* plain = AddLabel("old");
    const Color color = plain->Color();
    plain->BlinkAndSwitch("new", Color::FromBytes(255, 0, 0));
    EXPECT_EQ(plain->Text(), "new");
    EXPECT_EQ(plain->Color(), color);

    auto* picture = Add<Picture>("picture");
    picture->Object().AddComponent<TweenAlpha>()->SetEnabled(false);
    bool switched = false;
    picture->BlinkAndSwitch(nullptr, {picture, [&] { switched = true; }});
    picture->Object().Destroy();
    world.Run(1);
    EXPECT_FALSE(switched);
}

}
}
