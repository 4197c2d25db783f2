#pragma once

#include "base/engine/Asset.h"
#include "base/engine/backend/TextShaper.h"
#include "base/ui/Markup.h"
#include "base/ui/Widget.h"

#include <memory>
#include <string>
#include <vector>

namespace tolvex::ui {

// The text of a label in a template: plain text, or a text key ("Screens/Skills/Train").
struct Wording {
    std::string text;

    bool IsTerm() const;
    std::string ToText() const { return text; }
    static std::optional<Wording> FromText(std::string_view text) { return Wording{std::string(text)}; }
    std::string Problem() const;
};

// The game's text styles. They determine font, size and colour, unless the label sets its own.
ENUMERATION(TextStyle, std::int32_t, Text = 0, Title = 1, Heading = 2, Name = 3, Number = 4, Note = 5, Button = 6,
            Poster = 7);

// Automatic: a label without a width gets that of its text, one without a height wraps and grows, and one with both
// shrinks the text until it fits. Scroll: typed text, which its field moves below a panel that clips it.
ENUMERATION(TextOverflow, std::int32_t, Shrink = 0, Scroll = 1, ResizeFreely = 2, ResizeHeight = 3, Ellipsis = 4,
            Automatic = 5);
// Automatic: the side where the text begins, which is the right for Arabic.
ENUMERATION(TextAlignment, std::int32_t, Automatic = 0, Left = 1, Center = 2, Right = 3);
ENUMERATION(TextEffect, std::int32_t, None = 0, Shadow = 1, Outline = 2, Outline8 = 3);

// Shows a text. Markup changes the colour of parts: "[FFC24B]gold[-] and as before", with alpha "[FFC24B80]"; the
// label's gradient doesn't affect text between [c] and [/c]. New texts are processed a little later, three labels per
// frame in the whole game, unless their size is needed. Those of hidden labels wait until they are shown.
class Label : public Widget {
public:
    // Smaller text is unreadable.
    static constexpr float SmallestLegibleSize = 21;

    const std::string& Text() const { return text; }
    // Sets a text that doesn't change with the language.
    void SetText(std::string value);
    // Sets a text key; the text follows the current language.
    void SetTerm(std::string_view term);
    bool HasTerm() const { return !term.empty(); }
    // Call this after the language or its texts have changed.
    static void TranslateAll();

    // Fades out, changes the text and fades in if the object has an alpha tween; otherwise changes it at once.
    void BlinkAndSwitch(std::string newText);
    void BlinkAndSwitch(std::string newText, tolvex::Color colorToBlinkTo);

    // Can change every text before a label uses it: (label, text, forced). An empty result clears the label.
    using TextHook = Question<std::optional<std::string>, Label&, const std::string&, bool>;
    static TextHook& onTextUpdated();

    bool SkipRTLCheck = false;
    bool ForceRTLCheck = false;
    // The text runs from right to left; words of other scripts keep their own direction.
    bool RTLEnabled = false;
    // Aligns right-to-left text to the right even if the label is aligned to the left.
    bool OverrideAlignmentForRTL = true;

    TextStyle Style() const { return style; }
    void SetStyle(TextStyle value);
    float FontSize() const { return fontSize; }
    void SetFontSize(float value);
    const std::shared_ptr<UiKitFont>& Font() const { return font.Get(); }
    void SetFont(std::shared_ptr<UiKitFont> value);
    TextAlignment Alignment() const { return alignment; }
    void SetAlignment(TextAlignment value);
    TextOverflow Overflow() const { return overflow; }
    void SetOverflow(TextOverflow value);
    Vector2 Scrolled() const { return scrolled; }
    void Scroll(Vector2 by); // from the usual place
    void SetMaxLines(int value);

    void SetUsesMarkup(bool value);

    void SetGradient(bool on);
    void SetGradient(tolvex::Color top, tolvex::Color bottom);
    TextEffect Effect() const { return effect; }
    tolvex::Color EffectColor() const { return effectColor; }
    void SetEffectColor(tolvex::Color value);

    // The layout of the text. Requesting it processes a waiting text.
    struct Print {
        std::vector<TextLine> lines;
        float size = 0;     // of the font, after shrinking
        Vector2 extent;     // of all lines
        bool isCut = false; // some text didn't fit, or a word was broken
    };
    const Print& Printed();
    Vector2 PrintedSize() { return Printed().extent; }
    // The text without markup; the lines refer to it.
    const std::string& PlainText() const { return marked.plain; }
    // The left end of a line's baseline, in the label's coordinates.
    Vector2 BaselineOf(std::size_t line) {
        Printed();
        return Baseline(line);
    }

    bool isBBCodeProcessingRequested = false;
    Event<Label*> OnBBCodeProcessingFinished;
    // False if the text was already processed.
    bool ProcessText();

    void Created() override;
    void Shown() override;

    DESCRIBED(Label)

protected:
    bool TakesRoom() const override { return !text.empty(); }
    Vector2 PreferredSize(float widthLimit) override;
    void Arrange() override;
    void Resized() override;
    void SizeGiven(Given given) override;
    void Draw(Pen& pen) const override;

private:
    void Translate();
    void TakeText(const std::string& value);
    void TakeStyle(bool keepColor);
    void Shape();
    void Changed();
    void MeasureAnew();
    void Fit();
    Print PrintAt(float size, float inWidth) const;
    Print FitInto(Vector2 room, float least) const;
    bool Fits(const Print& tried, Vector2 room) const;
    bool BreaksWord(const TextLine& line) const;
    void Cut(bool withDots);
    void AddDots(TextLine& line) const;
    float LineHeight(float size) const;
    Vector2 Baseline(std::size_t line) const;
    bool IsLaidOut() const;
    Routine Blink(std::string newText, tolvex::Color newColor);

    Wording wording;
    std::string text;
    std::string term;
    bool textGiven = false;
    TextStyle style = TextStyle::Text;
    Asset<UiKitFont> font;
    float fontSize = 0;
    bool capitals = false;
    TextAlignment alignment = TextAlignment::Automatic;
    TextOverflow overflow = TextOverflow::Automatic;
    Vector2 scrolled;
    int maxLines = 0;
    bool markup = true;
    bool gradient = false;
    Ink gradientTop;
    Ink gradientBottom = tolvex::Color{0.7F, 0.7F, 0.7F, 1};
    TextEffect effect = TextEffect::None;
    Ink effectColor = tolvex::Color{0, 0, 0, 1};
    float effectDistance = 2;

    MarkedText marked;
    ShapedText shaped;
    const UiKitFont* shapedWith = nullptr;
    Print print;
    struct Measured {
        float limit = -1;
        Vector2 size;
    };
    std::array<Measured, 2> measured; // the last results of Wanted
    bool fitDue = true;
    bool hugsWidth = false;
    bool hugsHeight = false;
};

}
