#pragma once

#include "base/engine/backend/UiKitFont.h"

#include <cstdint>
#include <limits>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace tolvex {

// Text is shaped in parts of the font size, so that its measures do not depend on the window: all lengths here times
// the font size are units.
struct TextGlyph {
    std::uint32_t glyph;
    std::uint32_t byte; // where its character begins in the text
    std::uint16_t face;
    bool rightToLeft;
    float x; // the glyph's origin, from the left end of the line and from its baseline upwards
    float y;
    float advance;
};

struct TextLine {
    std::uint32_t begin = 0; // the bytes of the text that it shows
    std::uint32_t end = 0;
    bool rightToLeft = false;
    float width = 0;
    std::vector<TextGlyph> glyphs; // from left to right

    // Where the caret stands before the character at `byte`, and the character boundary nearest to a place.
    float CaretAt(std::uint32_t byte) const;
    std::uint32_t ByteAt(float x) const;
};

enum class TextOrder : std::uint8_t {
    Automatic,   // each paragraph goes as its first letter does
    RightToLeft, // so does each paragraph that has a letter of such a script, whatever it begins with
};

// A text that is ready to be measured, wrapped and drawn.
class ShapedText {
public:
    // One line at least, and one for each line break in the text. Longer ones are wrapped between words, or within a
    // word that is too long by itself.
    std::vector<TextLine> Lines(float maximumWidth = std::numeric_limits<float>::infinity()) const;
    // Of the widest line, not wrapped.
    float Width() const;
    const std::string& Text() const { return *text; }

private:
    friend class TextShaper;

    friend struct TextItems;

    struct Run {
        std::uint32_t begin; // characters
        std::uint32_t end;
        std::uint8_t level; // odd: from right to left
        std::vector<TextGlyph> glyphs;
    };
    struct Paragraph {
        std::uint32_t begin; // characters
        std::uint32_t end;
        std::uint8_t level;
        float width;
        std::vector<Run> runs; // in the order of the text
    };

    TextLine Line(const Paragraph& paragraph, std::uint32_t begin, std::uint32_t end) const;
    void Wrap(const Paragraph& paragraph, float maximumWidth, std::vector<TextLine>& lines) const;
    std::vector<std::uint32_t> Breaks(const Paragraph& paragraph) const;

    std::shared_ptr<const std::string> text;
    std::vector<std::uint32_t> characters; // the byte at which each begins, and the end of the text
    std::vector<float> advances;           // of each character
    std::vector<Paragraph> paragraphs;
    float spacing = 0;
};

// Turns texts of any script into glyphs. Needs no window.
class TextShaper {
public:
    static TextShaper& Get();

    TextShaper();
    ~TextShaper();

    // `spacing` is added behind every character, except in scripts that join their letters.
    ShapedText Shape(const UiKitFont& font, std::string_view text, TextOrder order = TextOrder::Automatic,
                     float spacing = 0);

    // The bytes at which a line may end, in ascending order.
    std::vector<std::uint32_t> LineBreaks(std::string_view text);

private:
    struct Tools;
    std::unique_ptr<Tools> tools;
};

}
