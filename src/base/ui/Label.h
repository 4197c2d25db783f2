#pragma once

#include "base/engine/Asset.h"
#include "base/engine/backend/TextShaper.h"
#include "base/ui/Markup.h"
#include "base/ui/Widget.h"

#include <memory>
#include <string>
#include <vector>

namespace tolvex::ui {

// What a template writes into a label: a text as it stands, or the term of one ("Screens/Skills/Train").
struct Wording {
    std::string text;

    bool IsTerm() const;
    std::string ToText() const { return text; }
    static std::optional<Wording> FromText(std::string_view text) { return Wording{std::string(text)}; }
    std::string Problem() const;
};

// The game's few kinds of writing. Font, size and colour follow, unless the label has its own.
ENUMERATION(TextStyle, std::int32_t, Text = 0, Title = 1, Heading = 2, Name = 3, Number = 4, Note = 5, Button = 6,
            Small = 7, Poster = 8);

// Automatic: a label without a width takes that of its text, one without a height wraps and takes the height of its
// lines, and one with both writes smaller until the text fits.
ENUMERATION(TextOverflow, std::int32_t, Shrink = 0, Clip = 1, ResizeFreely = 2, ResizeHeight = 3, Ellipsis = 4,
            Automatic = 5);
// Automatic: where the text begins, which is on the right for Arabic.
ENUMERATION(TextAlignment, std::int32_t, Automatic = 0, Left = 1, Center = 2, Right = 3);
ENUMERATION(TextEffect, std::int32_t, None = 0, Shadow = 1, Outline = 2, Outline8 = 3);

// Writes a text. Markup colours parts of it: "[FFC24B]gold[-] and as before", with alpha "[FFC24B80]"; what stands
// between [c] and [/c] is not shaded by the label's gradient.
//
// A new text is worked out a little later, three labels a frame over the whole game, unless somebody asks for its size.
class Label : public Widget {
public:
    // Below this size nobody can read it any more.
    static constexpr float SmallestLegibleSize = 21;

    const std::string& Text() const { return text; }
    // The text stays as it is when the language changes.
    void SetText(std::string value);
    // The text of a term, in whatever language is spoken.
    void SetTerm(std::string_view term);
    // After a change of the language or its texts.
    static void TranslateAll();

    // Fades out, changes and fades in when there is an alpha tween beside the label, else it changes at once.
    void BlinkAndSwitch(std::string newText);
    void BlinkAndSwitch(std::string newText, tolvex::Color colorToBlinkTo);

    // Every text passes here before a label takes it: (label, text, forced). No answer empties the label.
    using TextHook = Question<std::optional<std::string>, Label&, const std::string&, bool>;
    static TextHook& onTextUpdated();

    bool SkipRTLCheck = false;
    bool ForceRTLCheck = false;
    // The text is read from the right; words of other scripts keep their own direction within it.
    bool RTLEnabled = false;
    // Such a text begins on the right even when the label is aligned to the left.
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
    void SetMaxLines(int value);

    void SetUsesMarkup(bool value);

    void SetGradient(bool on);
    void SetGradient(tolvex::Color top, tolvex::Color bottom);
    TextEffect Effect() const { return effect; }
    tolvex::Color EffectColor() const { return effectColor; }
    void SetEffectColor(tolvex::Color value);

    // How the text stands in the label. Asking works out a text that still waits.
    struct Print {
        std::vector<TextLine> lines;
        float size = 0;     // of the font, after shrinking
        Vector2 extent;     // of all lines
        bool isCut = false; // something found no room, or a word was broken
    };
    const Print& Printed();
    Vector2 PrintedSize() { return Printed().extent; }
    // The text without its markup, of which the lines speak.
    const std::string& PlainText() const { return marked.plain; }
    // The left end of a line's baseline, in the label's own space.
    Vector2 BaselineOf(std::size_t line) {
        Printed();
        return Baseline(line);
    }

    bool isBBCodeProcessingRequested = false;
    Event<Label*> OnBBCodeProcessingFinished;
    // False when the text was worked out already.
    bool ProcessText();

    void Created() override;
    void Shown() override;

    DESCRIBED(Label)

protected:
    bool TakesRoom() const override { return !text.empty(); }
    Vector2 Wanted(float widthLimit) override;
    void Arrange() override;
    void Resized() override;
    void SizeGiven(bool ofWidth, bool ofHeight) override;
    void Draw(Pen& pen) const override;

private:
    void TakeText(const std::string& value);
    void TakeStyle(bool keepColor);
    void Shape();
    void Changed();
    void MeasureAnew();
    void Fit();
    Print PrintAt(float size, float inWidth) const;
    Print FitInto(Vector2 room) const;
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
    std::array<Measured, 2> measured; // the last answers to Wanted
    bool fitDue = true;
    bool hugsWidth = false;
    bool hugsHeight = false;
};

}
