#pragma once

#include "base/engine/backend/UiKitFont.h"

#include <cstdint>
#include <limits>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace tolvex {

// Text is shaped independently of the window: all lengths here are relative to the font size.
struct TextGlyph {
    std::uint32_t glyph;
    std::uint32_t byte; // start of its character in the text
    std::uint16_t face;
    bool rightToLeft;
    float x; // the glyph's origin, from the line's left end and baseline
    float y;
    float advance;
};

struct TextLine {
    std::uint32_t begin = 0; // range of bytes in the text
    std::uint32_t end = 0;
    bool rightToLeft = false;
    float width = 0;
    std::vector<TextGlyph> glyphs; // from left to right

    // The caret position before the character at `byte`, and the character boundary closest to a position.
    float CaretAt(std::uint32_t byte) const;
    std::uint32_t ByteAt(float x) const;
};

enum class TextOrder : std::uint8_t {
    Automatic,   // the first letter of each paragraph decides
    RightToLeft, // paragraphs with any letter of a right-to-left script run from right to left
};

// A shaped text that can be measured, wrapped and rendered.
class ShapedText {
public:
    // Returns at least one line, and a new one for each line break. Lines that are too long are wrapped between words,
    // or within a word that is too long itself.
    std::vector<TextLine> Lines(float maximumWidth = std::numeric_limits<float>::infinity()) const;
    // Width of the longest line without wrapping.
    float Width() const;
    const std::string& Text() const { return *text; }

private:
    friend class TextShaper;

    friend struct TextItems;

    struct Run {
        std::uint32_t begin; // index of a character
        std::uint32_t end;
        std::uint8_t level; // odd: right to left
        std::vector<TextGlyph> glyphs;
    };
    struct Paragraph {
        std::uint32_t begin; // index of a character
        std::uint32_t end;
        std::uint8_t level;
        float width;
        std::vector<Run> runs; // in text order
    };

    TextLine Line(const Paragraph& paragraph, std::uint32_t begin, std::uint32_t end) const;
    void Wrap(const Paragraph& paragraph, float maximumWidth, std::vector<TextLine>& lines) const;
    std::vector<std::uint32_t> Breaks(const Paragraph& paragraph) const;

    std::shared_ptr<const std::string> text;
    std::vector<std::uint32_t> characters; // start byte of each character, and the end of the text
    std::vector<float> advances;           // of each character
    std::vector<Paragraph> paragraphs;
    float spacing = 0;
};

// Converts text of any script to glyphs. Works without a window.
class TextShaper {
public:
    static TextShaper& Get();

    TextShaper();
    ~TextShaper();

    // `spacing` is added after each character, except in scripts with joined letters.
    ShapedText Shape(const UiKitFont& font, std::string_view text, TextOrder order = TextOrder::Automatic,
                     float spacing = 0);

    // Sorted byte positions where a line may end.
    std::vector<std::uint32_t> LineBreaks(std::string_view text);

private:
    struct Tools;
    std::unique_ptr<Tools> tools;
};

}
