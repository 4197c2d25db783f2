/*
 * Turns a text into lines of glyphs in stages. TakeText stores the text that the hook returns,
 * Changed requests processing, and ProcessText runs Shape, which reads the markup, applies
 * capitals and shapes the text for a font size of 1. PrintAt scales the result and breaks it into
 * lines; PreferredSize uses it to measure, and Fit to choose what Draw shows.
 * `isBBCodeProcessingRequested` and `fitDue` record outstanding work, so that whoever needs a
 * result first, be it the queue, a layout or Printed, gets it done once.
 */
#include "base/ui/Label.h"

#include "base/core/Culture.h"
#include "base/core/Process.h"
#include "base/core/Text.h"
#include "base/core/Texts.h"
#include "base/engine/World.h"
#include "base/engine/backend/GlyphAtlas.h"
#include "base/ui/BBCodeProcessor.h"
#include "base/ui/Pen.h"
#include "base/ui/Row.h"
#include "base/ui/Stack.h"
#include "base/ui/TweenAlpha.h"

#include <algorithm>
#include <cmath>

namespace tolvex::ui {

namespace {

struct Look {
    const char* font;
    float size;
    const char* color;
    bool capitals = false;
    float lineHeight = 1.2F;
};

// In the order of TextStyle.
constexpr std::array<Look, 8> Looks{{
    {"Regular", 26, "text", false, 1.38F},
    {"Bold", 44, "text", true},
    {"Bold", 26, "text", true},
    {"Bold", 30, "text"},
    {"Bold", 33, "text"},
    {"Regular", 24, "secondary"},
    {"Bold", 29, "text", true},
    {"Poster", 92, "text", true, 1.1F},
}};

// A share of the font size, because text is shaped at size 1: at size 44 it is 1.76.
constexpr float CapitalSpacing = 0.04F;
// Rounding must not wrap a line that was measured to fit.
constexpr float Tolerance = 0.05F;
constexpr float Unlimited = std::numeric_limits<float>::infinity();

struct Hook {
    Label::TextHook onTextUpdated;
};

// A term is a key such as "Menu/Play". "50/100" is plain text because it doesn't begin with a
// capital letter, and "HP:5/10" because of its colon.
bool LooksLikeTerm(std::string_view text) {
    if (text.empty() || text.front() < 'A' || text.front() > 'Z' || text.find('/') == std::string_view::npos)
        return false;
    return std::ranges::none_of(text, [](char c) { return c == ' ' || c == '\n' || c == '[' || c == ':'; });
}

}

DESCRIBE(Label, Widget) {
    d.Field("text", &Label::wording);
    FIELDS(style, font, fontSize, alignment, overflow, maxLines, markup, gradient, gradientTop, gradientBottom, effect,
           effectColor, effectDistance);
    d.Field("skipRTLCheck", &Label::SkipRTLCheck)
        .Field("forceRTLCheck", &Label::ForceRTLCheck)
        .Field("overrideAlignmentForRTL", &Label::OverrideAlignmentForRTL);
}

bool Wording::IsTerm() const {
    return LooksLikeTerm(text);
}

std::string Wording::Problem() const {
    return IsTerm() && Texts::HasProvider() && !Texts::Find(text) ? "there is no text " + text : "";
}

Label::TextHook& Label::onTextUpdated() {
    return Process::Get<Hook>().onTextUpdated;
}

void Label::Created() {
    // Read before anything else can set the colour. A template's colour that equals the default
    // counts as missing, and the style's colour replaces it.
    const bool ownColor = color != Ink();
    Widget::Created();
    const auto held = [this](Side side) { return static_cast<bool>(GetAnchor(side).target); };
    hugsWidth = width == 0 && !(held(Side::Left) && held(Side::Right));
    hugsHeight = height == 0 && !(held(Side::Bottom) && held(Side::Top));
    TakeStyle(ownColor);
    // Shows the template's text from the start, unless a screen that was created earlier has already set one.
    isBBCodeProcessingRequested = true;
    if (!textGiven) wording.IsTerm() ? SetTerm(wording.text) : TakeText(wording.text);
    // The flag kept TakeText from queuing a request, as Shape follows directly. A request that was
    // queued earlier finds the flag cleared and does nothing.
    isBBCodeProcessingRequested = false;
    Shape();
}

void Label::Shown() {
    Widget::Shown();
    Translate(); // the language may have changed while it was hidden
    ProcessText();
}

// Fills in only what the template has left open, so a font or size of its own outranks the style.
// SetStyle clears both first and thereby takes everything from the new style.
void Label::TakeStyle(bool keepColor) {
    const Look& look = Looks[static_cast<std::size_t>(style)];
    if (!font) font = Asset<UiKitFont>(std::string("Fonts/UiKitReferenceFonts/ReferenceFont") + look.font);
    if (fontSize <= 0) fontSize = look.size;
    capitals = look.capitals;
    if (!keepColor) color = Ink::Named(look.color);
}

void Label::SetStyle(TextStyle value) {
    style = value;
    font = nullptr;
    fontSize = 0;
    TakeStyle(false);
    Changed();
}

void Label::SetTerm(std::string_view wanted) {
    term = wanted;
    TakeText(Texts::Get(term));
}

void Label::TranslateAll() {
    for (Label* label : World::Current().FindComponents<Label>(Inactive::Skip))
        label->Translate();
}

void Label::Translate() {
    if (!term.empty())
        SetTerm(term);
    else if (textGiven)
        TakeText(std::string(text)); // names move to the side where the new language begins
}

void Label::SetText(std::string value) {
    // Without this, the next change of language would replace the text with the old term.
    term.clear();
    TakeText(value);
}

void Label::TakeText(const std::string& value) {
    textGiven = true;
    const TextHook& hook = onTextUpdated();
    // The hook receives the label and may change its direction. The same letters in another
    // direction must be shaped again, so both are compared below.
    const bool wasFromRight = RTLEnabled;
    std::string taken = SkipRTLCheck || !hook ? value : hook(*this, value, ForceRTLCheck).value_or("");
    if (taken == text && RTLEnabled == wasFromRight) return;
    text = std::move(taken);
    Changed();
    // The layout of a row or column needs the size, and therefore the text, in this frame.
    AskForLayout();
}

// If the text changes several times before its turn, it is processed only once.
void Label::Changed() {
    if (isBBCodeProcessingRequested) return;
    isBBCodeProcessingRequested = true;
    // If the label is hidden when its turn comes, the flag stays set, and Shown does the work
    // later.
    BBCodeProcessor::RequestToUpdate(*this, {this, [this] { return ActiveAndEnabled() && ProcessText(); }});
}

// Clearing the flag first makes further calls return at once, until the text changes again.
// Returns whether there was anything to do.
bool Label::ProcessText() {
    if (!std::exchange(isBBCodeProcessingRequested, false)) return false;
    Shape();
    AskForLayout();
    OnBBCodeProcessingFinished.RaiseEach(this);
    return true;
}

void Label::Shape() {
    // Without markup, one span covers the whole text, so the code below and Draw need no special
    // case. Each span reaches to the beginning of the next.
    marked = markup ? Markup::Read(text) : MarkedText{text, {{}}};
    if (capitals) {
        // Upper case may need another number of bytes, so each part is converted separately.
        MarkedText raised;
        // The beginnings of the spans are counted anew: if the first part shrinks from 5 bytes to
        // 4, the second span begins at 4.
        for (std::size_t i = 0; i < marked.spans.size(); ++i) {
            const std::size_t begin = marked.spans[i].begin;
            const std::size_t end = i + 1 < marked.spans.size() ? marked.spans[i + 1].begin : marked.plain.size();
            raised.spans.push_back(marked.spans[i]);
            raised.spans.back().begin = static_cast<std::uint32_t>(raised.plain.size());
            raised.plain += Culture::Current().ToUpper(std::string_view(marked.plain).substr(begin, end - begin));
        }
        marked = std::move(raised);
    }
    // Comes before the check of the font, since old measurements are wrong for the new text in any
    // case.
    MeasureAnew();
    if (!font) return;
    // Arrange compares this address with the current one to notice that another font has come into
    // effect.
    shapedWith = &font->Effective();
    shaped =
        TextShaper::Get().Shape(*shapedWith, marked.plain, RTLEnabled ? TextOrder::RightToLeft : TextOrder::Automatic,
                                capitals ? CapitalSpacing : 0);
}

float Label::LineHeight(float size) const {
    return Looks[static_cast<std::size_t>(style)].lineHeight * size;
}

// True if the line breaks inside a word, in scripts with spaces between words.
bool Label::BreaksWord(const TextLine& line) const {
    if (line.end >= marked.plain.size() || line.end == 0 || line.begin == line.end) return false;
    std::string_view rest = std::string_view(marked.plain).substr(line.end);
    // Text is UTF-8, where bytes of the form 10xxxxxx continue a letter.
    std::size_t last = line.end - 1;
    while (last > line.begin && (marked.plain[last] & 0xC0) == 0x80) // to the first byte of the letter
        --last;
    const auto before = static_cast<unsigned char>(marked.plain[last]);
    const char32_t after = Text::TakeCodePoint(rest);
    constexpr char32_t firstWithoutBlanks = 0xE00;
    // A line that ends with a blank, a hyphen or a slash is broken properly. A first byte from
    // 0xE0 on begins a letter of three or more bytes; such letters are left out, like those after
    // the break from `firstWithoutBlanks` on.
    return after < firstWithoutBlanks && !Text::IsWhiteSpace(after) && before > ' ' && before != '-' && before != '/' &&
           before < 0xE0;
}

// Breaks the text into lines for one size without shaping it again. Widths are in units of the
// font size: a width of 260 at size 26 leaves room for 10 units. Line limits above one aren't
// applied here; Fits checks them and Cut enforces them.
Label::Print Label::PrintAt(float size, float inWidth) const {
    Print result;
    result.size = size;
    if (!shapedWith || size <= 0) return result;
    result.lines = shaped.Lines(maxLines == 1 ? Unlimited : (inWidth + Tolerance) / size);
    for (const TextLine& line : result.lines) {
        result.extent.x = std::max(result.extent.x, line.width * size);
        result.isCut = result.isCut || BreaksWord(line);
    }
    result.extent.y = LineHeight(size) * static_cast<float>(result.lines.size());
    // An empty text keeps the height of one line, so a layout doesn't jump when text arrives.
    if (marked.plain.empty()) result.extent = {0, LineHeight(size)};
    return result;
}

// True if the label is a direct child of a row or column and has no anchors. Its size then comes
// from the layout, and Fit mustn't let an automatic label change it.
bool Label::IsLaidOut() const {
    return !IsAnchored() && dynamic_cast<const Stack*>(ParentArea()) && &ParentArea()->Object() == Object().Parent();
}

Vector2 Label::PreferredSize(float widthLimit) {
    // A pending change must come first, because it discards the measurements used below.
    ProcessText();
    // A row gives a growing label the whole limit, whatever its own width.
    const bool isGrown = grow > 0 && std::isfinite(widthLimit) && dynamic_cast<const Row*>(ParentArea());
    const float limit = hugsWidth || isGrown ? widthLimit : std::min(width, widthLimit);
    for (const Measured& known : measured)
        if (known.limit == limit) return known.size;
    // An ellipsis label asks for the room of its full size. The others ask for what they need
    // after shrinking, for example because a word would break.
    const Print wanted = overflow == TextOverflow::Ellipsis
                             ? PrintAt(fontSize, limit)
                             : FitInto({limit, hugsHeight ? Unlimited : height}, SmallestLegibleSize);
    const Vector2 size{hugsWidth ? std::min(std::ceil(wanted.extent.x), widthLimit) : width,
                       hugsHeight ? std::ceil(wanted.extent.y) : height};
    // Keeps this result and the one before it, so a layout that alternates between two limits
    // doesn't measure each time.
    measured = {Measured{limit, size}, measured[0]};
    return size;
}

void Label::MeasureAnew() {
    measured = {};
    fitDue = true;
}

// A size at which a word breaks doesn't fit, even if its lines have enough room. Zero lines as the
// maximum means no limit.
bool Label::Fits(const Print& tried, Vector2 room) const {
    constexpr float rounding = 0.5F;
    return !tried.isCut && tried.extent.x <= room.x + rounding && tried.extent.y <= room.y + rounding &&
           (maxLines == 0 || tried.lines.size() <= static_cast<std::size_t>(maxLines));
}

// Chooses the largest size that fits, but none below `least`.
Label::Print Label::FitInto(Vector2 room, float least) const {
    Print tried = PrintAt(fontSize, room.x);
    // Goes down in steps of 1 and breaks the lines anew each time, as smaller letters wrap
    // elsewhere. The last attempt is returned even if it doesn't fit, so callers that care must
    // check. A font size that is already below `least` stays as it is.
    for (float size = fontSize; size > least && !Fits(tried, room);) {
        size = std::max(size - 1, least);
        tried = PrintAt(size, room.x);
    }
    return tried;
}

const Label::Print& Label::Printed() {
    ProcessText();
    if (fitDue) Fit();
    return print;
}

void Label::Fit() {
    fitDue = false;
    Redraw();
    TextOverflow how = overflow;
    // An automatic label outside a layout adapts its size to the text if the template left its
    // width or height open. Otherwise it shrinks the text.
    if (how == TextOverflow::Automatic && !IsLaidOut() && (hugsWidth || hugsHeight))
        how = hugsWidth ? TextOverflow::ResizeFreely : TextOverflow::ResizeHeight;

    if (how == TextOverflow::ResizeFreely || how == TextOverflow::ResizeHeight) {
        print = PrintAt(fontSize, how == TextOverflow::ResizeFreely ? Unlimited : width);
        const Vector2 size{how == TextOverflow::ResizeFreely ? std::ceil(print.extent.x) : width,
                           std::ceil(print.extent.y)};
        ChangeSize(size);
        // Resized asks for another fit, but this size was just made for the text.
        fitDue = false;
        return;
    }
    const bool shrinks = how == TextOverflow::Shrink || how == TextOverflow::Automatic;
    print = shrinks ? FitInto(Size(), SmallestLegibleSize) : PrintAt(fontSize, width);
    // Shrinks large text, and small text a little, before cutting off letters.
    if (how == TextOverflow::Ellipsis && !Fits(print, Size())) {
        constexpr float stillLarge = 40;
        constexpr float aLittle = 0.85F;
        // At size 60, sizes down to 40 * 0.85 = 34 are tried. If even that is too large, the text
        // is printed at 40 and cut. Text of size 26 is cut at 26, not at the reduced size, since
        // shrinking didn't save it.
        const float cutSize = std::min(fontSize, stillLarge);
        print = FitInto(Size(), std::max(cutSize * aLittle, SmallestLegibleSize));
        if (!Fits(print, Size())) print = PrintAt(cutSize, width);
    }
    // Scrolling text keeps all its lines, however far they reach beyond the area.
    if (how == TextOverflow::Scroll || marked.plain.empty() || Fits(print, Size())) return;
    Cut(how == TextOverflow::Ellipsis);
}

// Removes the text that doesn't fit.
void Label::Cut(bool withDots) {
    print.isCut = true;
    // At least one line remains, even in an area that is too low. With a height of 100 and lines
    // of 36, 100.5 / 36 leaves 2.
    std::size_t room =
        std::max<std::size_t>(static_cast<std::size_t>((height + Tolerance * 10) / LineHeight(print.size)), 1);
    if (maxLines > 0) room = std::min(room, static_cast<std::size_t>(maxLines));
    if (print.lines.size() > room) print.lines.resize(room);
    if (withDots && !print.lines.empty()) AddDots(print.lines.back());
    // Baseline aligns the block by its extent, which must match the remaining lines.
    print.extent.x = 0;
    for (const TextLine& line : print.lines)
        print.extent.x = std::max(print.extent.x, line.width * print.size);
    print.extent.y = LineHeight(print.size) * static_cast<float>(print.lines.size());
}

// Works in units of the font size, like the shaped line. The dots also follow a line that is short
// enough, because they may stand for removed lines below it.
void Label::AddDots(TextLine& line) const {
    const TextLine dots = TextShaper::Get().Shape(*shapedWith, "…").Lines().front();
    const float room = width / print.size - dots.width;
    if (line.rightToLeft) {
        // Here the text ends on the left. With a line of 10 units, a width of 9 and dots of 1, the
        // room is 8: glyphs before 2 go, the rest moves left by 1, and the dots take the first
        // unit.
        const float left = std::max(line.width - room, 0.F);
        std::erase_if(line.glyphs, [&](const TextGlyph& glyph) { return glyph.x < left; });
        const float shift = dots.width - left;
        for (TextGlyph& glyph : line.glyphs)
            glyph.x += shift;
        line.width += shift;
        line.glyphs.insert(line.glyphs.begin(), dots.glyphs.begin(), dots.glyphs.end());
        return;
    }
    std::erase_if(line.glyphs, [&](const TextGlyph& glyph) { return glyph.x + glyph.advance > room; });
    const float end = line.glyphs.empty() ? 0 : line.glyphs.back().x + line.glyphs.back().advance;
    for (TextGlyph glyph : dots.glyphs) {
        glyph.x += end;
        // The dots were shaped as a text of their own, so their byte positions mean nothing in
        // this one. They take that of the last remaining letter.
        glyph.byte = line.glyphs.empty() ? line.begin : line.glyphs.back().byte;
        line.glyphs.push_back(glyph);
    }
    line.width = end + dots.width;
}

void Label::SizeGiven(Given given) {
    MeasureAnew();
    // A size given by the layout ends the adaptation to the text in that direction; nothing here
    // turns it on again.
    hugsWidth = hugsWidth && !given.width;
    hugsHeight = hugsHeight && !given.height;
}

void Label::Resized() {
    Widget::Resized();
    // The shaped text doesn't depend on the area, so only the fit is repeated.
    fitDue = true;
}

void Label::Arrange() {
    Widget::Arrange();
    // The font of a language may have been loaded in the meantime.
    if (font && shapedWith != &font->Effective()) {
        Shape();
        AskForLayout();
    }
    // Comes last, because shaping anew also makes a fit necessary.
    if (fitDue) Fit();
}

// The start of a line's baseline in local coordinates; `line` must be an index into the printed
// lines.
Vector2 Label::Baseline(std::size_t line) const {
    const Rect area = LocalRect();
    const TextLine& text = print.lines[line];
    const float lineWidth = text.width * print.size;
    // Only longer and typed texts begin on the side of their own script: a name stays in its column.
    const bool isName = print.lines.size() == 1 && overflow != TextOverflow::Scroll;
    const bool fromRight = RTLEnabled || (text.rightToLeft && !isName);
    TextAlignment aligned = alignment;
    // An explicit left alignment is mirrored only if the label allows it; centred and
    // right-aligned texts stay as they are.
    if (aligned == TextAlignment::Automatic ||
        (aligned == TextAlignment::Left && RTLEnabled && OverrideAlignmentForRTL))
        aligned = fromRight ? TextAlignment::Right : TextAlignment::Left;

    const float room = area.width - lineWidth;
    const float x = aligned == TextAlignment::Left ? 0 : aligned == TextAlignment::Right ? room : room / 2;
    const float lineHeight = LineHeight(print.size);
    // The pivot distributes the free height: with a pivot at the top the block begins at the top,
    // with a centred one half of the free height lies above it.
    const float blockTop = area.Top() - (area.height - print.extent.y) * (1 - PlaceOf(Pivot()).y);
    // Centres the text vertically by the height of capital letters, which looks right.
    const float capital = (shapedWith ? shapedWith->capitalHeight : 0.7F) * print.size;
    // With a line height of 36 and capitals of 21, the first baseline is 28.5 below the top, which
    // leaves 7.5 above and below the capitals.
    const float baseline = blockTop - lineHeight * static_cast<float>(line) - (lineHeight + capital) / 2;
    return Vector2{area.x + x, baseline} + scrolled;
}

void Label::Draw(Pen& pen) const {
    std::vector<TextColor> colors;
    for (const MarkedText::Span& span : marked.spans) {
        const tolvex::Color base = span.color.value_or(color);
        // A span marked `asGiven` keeps its colour; the others are multiplied by the gradient.
        const bool shaded = gradient && !span.asGiven;
        colors.push_back({span.begin, pen.Fade(shaded ? base * gradientTop : base),
                          pen.Fade(shaded ? base * gradientBottom : base)});
    }
    // One entry from byte 0 on gives the shadow or outline a single colour, whatever the spans
    // say.
    const std::array around{TextColor{0, pen.Fade(effectColor), pen.Fade(effectColor)}};
    const bool outlined = effect == TextEffect::Outline || effect == TextEffect::Outline8;

    const UiFrame& frame = pen.Frame();
    const auto add = [&](const TextLine& line, Vector2 at, std::span<const TextColor> lineColors, float outline) {
        GlyphAtlas::Get().AddLine(line, {{frame(at), frame.right, frame.up}, print.size, outline, lineColors},
                                  pen.Grid(), pen.Quads());
    };
    for (std::size_t i = 0; i < print.lines.size(); ++i) {
        const Vector2 at = Baseline(i);
        // Shadow and outline come first, so that the letters lie on top of them.
        if (effect == TextEffect::Shadow) add(print.lines[i], at + Vector2{effectDistance, -effectDistance}, around, 0);
        if (outlined) add(print.lines[i], at, around, effectDistance);
        add(print.lines[i], at, colors, 0);
    }
}

void Label::SetFontSize(float value) {
    if (value == fontSize) return;
    fontSize = value;
    // The shaped text is valid for every size, so measuring again is enough. A new font, in
    // contrast, needs Changed.
    MeasureAnew();
    AskForLayout();
}

void Label::SetFont(std::shared_ptr<UiKitFont> value) {
    font = std::move(value);
    Changed();
}

void Label::SetAlignment(TextAlignment value) {
    alignment = value;
    Redraw();
}

void Label::SetOverflow(TextOverflow value) {
    overflow = value;
    MeasureAnew();
}

void Label::Scroll(Vector2 by) {
    if (by == scrolled) return;
    scrolled = by;
    // Baseline adds the offset while drawing, so the lines remain valid.
    Redraw();
}

void Label::SetMaxLines(int value) {
    maxLines = value;
    MeasureAnew();
    AskForLayout();
}

void Label::SetUsesMarkup(bool value) {
    if (value == markup) return;
    markup = value;
    Changed();
}

void Label::SetGradient(bool on) {
    gradient = on;
    Redraw();
}

void Label::SetGradient(tolvex::Color top, tolvex::Color bottom) {
    gradientTop = top;
    gradientBottom = bottom;
    SetGradient(true);
}

void Label::SetEffectColor(tolvex::Color value) {
    effectColor = value;
    Redraw();
}

void Label::BlinkAndSwitch(std::string newText) {
    BlinkAndSwitch(std::move(newText), Color());
}

void Label::BlinkAndSwitch(std::string newText, tolvex::Color colorToBlinkTo) {
    // A hidden label has no blinking to show, so it takes the new state at once.
    if (!Object().ActiveInHierarchy()) {
        SetText(std::move(newText));
        SetColor(colorToBlinkTo);
        return;
    }
    StartRoutine(Blink(std::move(newText), colorToBlinkTo));
}

// Takes the text by value, because the routine continues after its caller has returned. Without a
// tween, only the text changes and the colour stays.
Routine Label::Blink(std::string newText, tolvex::Color newColor) {
    const Ref<TweenAlpha> tween = GetComponent<TweenAlpha>();
    if (!tween) {
        SetText(std::move(newText));
        co_return;
    }
    tween->PlayForward();
    co_await Seconds(tween->duration);
    SetText(std::move(newText));
    // Keeps the opacity that the tween has reached; otherwise the label would jump to that of the
    // new colour before fading back.
    SetColor(newColor.WithAlpha(Alpha()));
    // The tween may have been removed during the wait.
    if (tween) tween->PlayReverse();
}

}
