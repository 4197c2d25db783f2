/*
 * Turns text into the form that a label needs when it neither joins Arabic letters nor draws from
 * right to left. Shape lifts the colour tags out, has ICU join the letters and order each line,
 * stacks the lines from last to first, and puts the tags back by their distance from the end. The
 * same joining step runs over the whole text and over the part before each tag, so both are
 * counted in joined letters. Reverse is the simple way: it only flips the code points, without
 * joining or ordering.
 */
#include "client/language/RightToLeftText.h"

#include "base/core/Text.h"

#include <algorithm>
#include <memory>
#include <unicode/ubidi.h>
#include <unicode/ushape.h>
#include <vector>

namespace tolvex {

namespace {

// It is the last code point of the final range in IsArabic but not a letter, so it is kept out by
// name.
constexpr char16_t ByteOrderMark = u'\uFEFF';

// The first range has the plain letters, along with Arabic digits and punctuation. The other two
// have the joined forms, so text that went through Shape is still recognised.
bool IsArabic(char32_t letter) {
    return (letter >= 0x0600 && letter <= 0x06FF) || (letter >= 0xFB50 && letter <= 0xFDFF) ||
           (letter >= 0xFE70 && letter <= 0xFEFF && letter != ByteOrderMark);
}

// One UTF-16 unit is enough to test, since these marks lie below the surrogates.
bool IsVowelMark(char16_t letter) {
    return (letter >= 0x064B && letter <= 0x0652) || letter == 0x0670;
}

bool IsHexadecimal(char32_t letter) {
    return (letter >= '0' && letter <= '9') || (letter >= 'a' && letter <= 'f') || (letter >= 'A' && letter <= 'F');
}

// The length of the colour tag that begins there, "[ff8800]" or "[-]"; 0 when none does.
std::size_t TagLength(std::u32string_view text) {
    // Has its own test because a dash is not a hexadecimal digit and would fail the check at the
    // end.
    if (text.starts_with(U"[-]")) return 3;
    if (!text.starts_with(U'[')) return 0;
    const std::size_t end = text.find(U']');
    // The bracket's index is one more than the number of digits, so 6 to 8 digits pass. "[ff8800]"
    // has it at 7 and gives a length of 8, while "[12]" has it at 3 and stays ordinary text.
    if (end == std::u32string_view::npos || end < 7 || end > 9) return 0;
    return std::ranges::all_of(text.substr(1, end - 1), IsHexadecimal) ? end + 1 : 0;
}

// Needs the letters in the order in which they are read, so it has to run before Order.
std::u16string Join(const std::u16string& text) {
    constexpr std::uint32_t options =
        U_SHAPE_LETTERS_SHAPE | U_SHAPE_TEXT_DIRECTION_LOGICAL | U_SHAPE_LENGTH_GROW_SHRINK;
    // The result may differ in length, for lam and alef can merge into one shape. The buffer has
    // room to spare and is cut to the real length afterwards.
    std::u16string joined(text.size() * 2, u'\0');
    UErrorCode status = U_ZERO_ERROR;
    const auto length = u_shapeArabic(text.data(), static_cast<std::int32_t>(text.size()), joined.data(),
                                      static_cast<std::int32_t>(joined.size()), options, &status);
    // Text that ICU can't join is passed on with its letters unjoined rather than lost.
    if (U_FAILURE(status)) return text;
    joined.resize(static_cast<std::size_t>(length));
    return joined;
}

// Takes a single line without its line break; ShapePlain does the splitting.
std::u16string Order(const std::u16string& line) {
    if (line.empty()) return line;
    const std::unique_ptr<UBiDi, decltype(&ubidi_close)> bidi(ubidi_open(), &ubidi_close);
    UErrorCode status = U_ZERO_ERROR;
    // The base direction is right to left whatever the first letter is, so a line that opens with
    // a Latin word is still laid out as Arabic. ICU keeps a pointer to the text, so the line has
    // to live until the reordering is done.
    ubidi_setPara(bidi.get(), line.data(), static_cast<std::int32_t>(line.size()), UBIDI_RTL, nullptr, &status);
    std::u16string ordered(line.size(), u'\0');
    // Mirroring turns brackets round to fit their new side. Dropping the control characters can
    // make the result shorter than the line, hence the resize below.
    const auto length = ubidi_writeReordered(bidi.get(), ordered.data(), static_cast<std::int32_t>(ordered.size()),
                                             UBIDI_DO_MIRRORING | UBIDI_REMOVE_BIDI_CONTROLS, &status);
    // One check covers both calls, because ICU functions do nothing once the status holds a
    // failure. A buffer filled to its last unit is only a warning.
    if (U_FAILURE(status)) return line;
    ordered.resize(static_cast<std::size_t>(length));
    return ordered;
}

// Goes through UTF-16 because ICU works on it. Shape depends on this one function being used for
// the whole text and for the part before a tag: if they dropped or joined letters differently, the
// tags would land in the wrong place.
std::u16string JoinWithoutVowels(std::u32string_view text) {
    std::u16string letters = Text::ToUtf16(Text::FromCodePoints(text));
    std::erase_if(letters, IsVowelMark);
    return Join(letters);
}

std::u32string ShapePlain(std::u32string_view text) {
    const std::u16string letters = JoinWithoutVowels(text);
    std::u16string shaped;
    // The bound includes the size, so empty text still gives one line and a final line break gives
    // an empty last line. After the last line, start is the size plus one and the loop ends.
    for (std::size_t start = 0; start <= letters.size();) {
        const std::size_t end = std::min(letters.find(u'\n', start), letters.size());
        const std::u16string line = Order(letters.substr(start, end - start));
        // Each later line goes in front of the earlier ones: "A", "B" becomes "B", "A". Whoever
        // reads from the end therefore meets the first line first.
        shaped = start == 0 ? line : line + u'\n' + shaped;
        start = end + 1;
    }
    return Text::CodePoints(Text::FromUtf16(shaped));
}

}

bool RightToLeftText::HasArabicLetter(std::string_view text) {
    // TakeCodePoint has to remove what it reads from the front of the view, or the loop would not
    // end.
    while (!text.empty())
        if (IsArabic(Text::TakeCodePoint(text))) return true;
    return false;
}

std::string RightToLeftText::Shape(std::string_view text) {
    // The count is in code points of the text without tags, vowel marks included. The text is a
    // view into the local string all, which must stay unchanged while the tags are in use.
    struct Tag {
        std::size_t lettersBefore;
        std::u32string_view text;
    };
    const std::u32string all = Text::CodePoints(text);
    std::u32string plain;
    std::vector<Tag> tags;
    // What is not a tag moves on by one code point, so a lone bracket is kept as a letter and a
    // tag right after it is still found.
    for (std::u32string_view rest = all; !rest.empty();) {
        const std::size_t length = TagLength(rest);
        if (length == 0)
            plain += rest[0];
        else
            tags.push_back({plain.size(), rest.substr(0, length)});
        rest.remove_prefix(std::max<std::size_t>(length, 1));
    }

    std::u32string shaped = ShapePlain(plain);
    std::size_t tagsBefore = 0;
    // The tags go in from first to last. Five letters that don't merge, with "[ff8800]" after 2
    // and "[-]" after 4: the first goes in at 5 - 2 = 3. The text is then 13 long and the second
    // distance is 4 + 8 = 12, so it goes in at 1. Read from the end, that is 2 letters, the
    // colour, 2 letters, "[-]", 1 letter.
    for (const Tag& tag : tags) {
        // Letters that share a shape count once.
        const std::u16string before = JoinWithoutVowels(std::u32string_view(plain).substr(0, tag.lettersBefore));
        // Earlier tags already stand between this place and the end, so their lengths count as
        // well.
        const std::size_t distance = Text::Length(Text::FromUtf16(before)) + tagsBefore;
        // A distance longer than the text puts the tag at the very start instead of wrapping below
        // zero.
        shaped.insert(shaped.size() - std::min(distance, shaped.size()), tag.text);
        tagsBefore += tag.text.size();
    }
    return Text::FromCodePoints(shaped);
}

std::string RightToLeftText::Reverse(std::string_view text) {
    // Text without Arabic comes back as it was, so a Latin name is not turned round.
    if (!HasArabicLetter(text)) return std::string(text);
    std::u32string letters = Text::CodePoints(text);
    // Works on code points, not bytes, so that letters of several bytes stay whole. A colour tag
    // would be flipped letter by letter too.
    std::ranges::reverse(letters);
    return Text::FromCodePoints(letters);
}

}
