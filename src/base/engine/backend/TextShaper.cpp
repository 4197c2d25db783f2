/*
 * Turns UTF-8 text into positioned glyphs and breaks them into lines. TextShaper::Shape decodes
 * the text, splits it at line breaks and has TextItems find a direction level, script and face for
 * each character; stretches that agree in all three are shaped by HarfBuzz as one run. The
 * resulting ShapedText keeps the runs in text order and one advance per character, so it can be
 * wrapped to any width without shaping again. Line puts runs into visual order, and TextLine
 * converts between bytes and caret positions. Characters are addressed by index while shaping, but
 * by byte in the finished lines.
 */
#include "base/engine/backend/TextShaper.h"

#include "base/core/Process.h"
#include "base/core/Text.h"
#include "base/engine/backend/FontFaces.h"

#include <algorithm>
#include <fribidi.h>
#include <hb.h>
#include <numeric>
#include <unicode/brkiter.h>
#include <unicode/uchar.h>
#include <unicode/utext.h>
#include <unicode/utf8.h>

namespace tolvex {

namespace {

constexpr char32_t zeroWidthSpace = 0x200B;
constexpr char32_t zeroWidthJoiner = 0x200D;
constexpr char32_t asPicture = 0xFE0F; // makes the character before it an emoji

bool IsSpace(char32_t character) {
    return character == ' ' || character == zeroWidthSpace || character == 0x3000;
}

// Letters of right-to-left scripts, and characters that change the direction.
bool MayGoLeft(char32_t character) {
    // A quick way out for Latin, Greek and Cyrillic text. The ranges below may include some
    // left-to-right characters; that only costs an unneeded run of the full algorithm in
    // FindLevels.
    if (character < 0x590) return false;
    return character < 0x900 || character == 0x200F || (character >= 0x202A && character <= 0x202E) ||
           (character >= 0x2066 && character <= 0x2069) || (character >= 0xFB1D && character <= 0xFEFF) ||
           (character >= 0x10800 && character <= 0x1EFFF);
}

bool IsSign(char32_t character) {
    return character == '+' || character == '-' || character == 0x2212 || character == 0xB1;
}

// Letters of these scripts are connected by strokes, which extra spacing would tear apart.
bool JoinsLetters(hb_script_t script) {
    return script == HB_SCRIPT_ARABIC || script == HB_SCRIPT_DEVANAGARI || script == HB_SCRIPT_BENGALI;
}

}

// A text being shaped: its characters, and the properties that separate runs.
struct TextItems {
    ShapedText& shaped;
    const UiKitFont& font;
    // Borrowed from TextShaper::Tools and reused for every run, so its glyphs must be copied
    // before the next run is shaped.
    hb_buffer_t* buffer;
    // Has the same indexes as shaped.characters, which holds one more entry for the end of the
    // text.
    std::u32string characters;
    // Levels, scripts and faces are parallel to `characters`. Entries of line breaks keep their
    // defaults, as no paragraph includes them.
    std::vector<FriBidiLevel> levels;
    std::vector<hb_script_t> scripts;
    std::vector<std::uint16_t> faces;

    void Decode();
    void ReadParagraph(std::uint32_t begin, std::uint32_t end, TextOrder order);
    std::uint8_t FindLevels(std::uint32_t begin, std::uint32_t end, TextOrder order);
    void FindScripts(std::uint32_t begin, std::uint32_t end);
    bool IsEmoji(std::uint32_t at) const;
    void FindFaces(std::uint32_t begin, std::uint32_t end);
    ShapedText::Run ShapeRun(std::uint32_t begin, std::uint32_t end);
};

// Gives every character its start byte: "aé" yields the bytes 0 and 1, then 3 for the end.
// Replacements are made one for one in `characters` only, so positions still refer to the
// unchanged text. Invalid bytes become U+FFFD, and control characters a space without width; line
// breaks stay, because Shape splits at them.
void TextItems::Decode() {
    const std::string& text = *shaped.text;
    const auto length = static_cast<std::int32_t>(text.size());
    for (std::int32_t at = 0; at < length;) {
        // Stored before U8_NEXT, which moves `at` to the next character.
        shaped.characters.push_back(static_cast<std::uint32_t>(at));
        UChar32 character = 0;
        U8_NEXT(text.data(), at, length, character);
        if (character < 0)
            character = 0xFFFD;
        else if (character == '\t')
            character = ' ';
        else if (character < ' ' && character != '\n')
            character = zeroWidthSpace;
        characters.push_back(static_cast<char32_t>(character));
    }
    // Lets characters[end] be read for a paragraph or line that ends with the text.
    shaped.characters.push_back(static_cast<std::uint32_t>(text.size()));
    shaped.advances.resize(characters.size());
    levels.resize(characters.size());
    scripts.resize(characters.size());
    faces.resize(characters.size());
}

// Fills in the levels of the characters and returns the level of the paragraph itself: 1 from
// right to left, otherwise 0. Without any candidate for right-to-left text, the levels keep the 0
// from Decode, even if the order is RightToLeft.
std::uint8_t TextItems::FindLevels(std::uint32_t begin, std::uint32_t end, TextOrder order) {
    const auto first = characters.begin() + begin;
    const auto last = characters.begin() + end;
    if (std::none_of(first, last, MayGoLeft)) return 0;

    const auto count = static_cast<FriBidiStrIndex>(end - begin);
    const auto* text = reinterpret_cast<const FriBidiChar*>(characters.data() + begin);
    std::vector<FriBidiCharType> types(end - begin);
    std::vector<FriBidiBracketType> brackets(end - begin);
    fribidi_get_bidi_types(text, count, types.data());
    // Keeps a number's sign and percent sign on their sides in right-to-left text, and "2 / 5" in the order that it has
    // in a label of its own.
    for (std::size_t i = 0; i < types.size(); ++i) {
        // Works on the types in place, so a change counts for the next character. In "-5%", the
        // minus leads a digit and the percent sign follows one, so all three become one number. In
        // "2 / 5", the check at the first space finds the digit three places after it and turns
        // the whole separator into number characters. The minus in "3-5" follows a digit and keeps
        // its type.
        const char32_t character = first[static_cast<std::ptrdiff_t>(i)];
        const bool follows = i > 0 && types[i - 1] == FRIBIDI_TYPE_EN;
        const bool leads = i + 1 < types.size() && types[i + 1] == FRIBIDI_TYPE_EN;
        if ((follows && character == '%') || (leads && !follows && IsSign(character))) types[i] = FRIBIDI_TYPE_EN;
        constexpr std::u32string_view slash = U" / ";
        if (follows && i + slash.size() < types.size() && types[i + slash.size()] == FRIBIDI_TYPE_EN &&
            std::equal(slash.begin(), slash.end(), first + static_cast<std::ptrdiff_t>(i)))
            std::fill_n(types.begin() + static_cast<std::ptrdiff_t>(i), slash.size(), FRIBIDI_TYPE_EN);
    }
    // Takes the final types, so it has to come after the changes above.
    fribidi_get_bracket_types(text, count, types.data(), brackets.data());
    // FRIBIDI_PAR_ON lets the first letter with a direction decide. The call below replaces `base`
    // with the direction found; it returns 0 on failure, and the paragraph then counts as left to
    // right.
    FriBidiParType base = order == TextOrder::RightToLeft ? FRIBIDI_PAR_RTL : FRIBIDI_PAR_ON;
    const bool known =
        0 != fribidi_get_par_embedding_levels_ex(types.data(), brackets.data(), count, &base, levels.data() + begin);
    return known && FRIBIDI_IS_RTL(base) ? 1 : 0;
}

// Characters common to all scripts belong to the letters before them; at the start, to those after them.
void TextItems::FindScripts(std::uint32_t begin, std::uint32_t end) {
    hb_unicode_funcs_t* unicode = hb_unicode_funcs_get_default();
    hb_script_t last = HB_SCRIPT_INVALID;
    for (std::uint32_t i = begin; i < end; ++i) {
        const hb_script_t own = hb_unicode_script(unicode, characters[i]);
        const bool common = own == HB_SCRIPT_COMMON || own == HB_SCRIPT_INHERITED || own == HB_SCRIPT_UNKNOWN;
        // The first real letter also gives its script to everything before it: in "«Да»", the
        // opening quotation mark becomes Cyrillic. Otherwise the mark would be a run of its own.
        if (!common && last == HB_SCRIPT_INVALID) std::fill(scripts.begin() + begin, scripts.begin() + i, own);
        if (!common) last = own;
        scripts[i] = last;
    }
    // Text without letters, such as "12 000", still needs a valid script for HarfBuzz.
    if (last == HB_SCRIPT_INVALID) std::fill(scripts.begin() + begin, scripts.begin() + end, HB_SCRIPT_LATIN);
}

// Other fonts contain some emoji as well, but without colours.
bool TextItems::IsEmoji(std::uint32_t at) const {
    // A heart U+2764 alone is an ordinary symbol, but followed by U+FE0F it is an emoji. Looking
    // past the end of the paragraph does no harm, since a line break comes next there.
    return u_hasBinaryProperty(static_cast<UChar32>(characters[at]), UCHAR_EMOJI_PRESENTATION) ||
           (at + 1 < characters.size() && characters[at + 1] == asPicture);
}

// Goes from left to right, because a character may take over the face just chosen for the one
// before it.
void TextItems::FindFaces(std::uint32_t begin, std::uint32_t end) {
    FontFaces& fonts = FontFaces::Get();
    hb_unicode_funcs_t* unicode = hb_unicode_funcs_get_default();
    for (std::uint32_t i = begin; i < end; ++i) {
        const char32_t character = characters[i];
        // A mark needs the font of its letter, or it is misplaced. Spaces after emoji don't: emoji fonts have wide
        // ones.
        const bool isUsualSpace = IsSpace(character) && i > begin && !fonts.Shapes(faces[i - 1]).isEmoji;
        const bool follows =
            i > begin && (isUsualSpace || hb_unicode_script(unicode, character) == HB_SCRIPT_INHERITED ||
                          hb_unicode_combining_class(unicode, character) != 0);
        // These have nothing to draw, so they may stay in the face before them even if it lacks
        // them. That way, a joiner doesn't split an emoji sequence into separate runs.
        const bool isUnseen = character == zeroWidthSpace || character == zeroWidthJoiner || character == asPicture;
        if (follows && (isUnseen || fonts.Shapes(faces[i - 1]).Has(character))) {
            faces[i] = faces[i - 1];
            continue;
        }
        const bool isEmoji = IsEmoji(i);
        const auto has = [&](std::uint16_t face) { return fonts.Shapes(face).Has(character); };
        // Tries the faces in their order of preference: first one of the right kind, emoji or
        // text, that has the character, then any that has it. If none does, the first face stands
        // in, so font.faces must not be empty.
        auto found = std::ranges::find_if(
            font.faces, [&](std::uint16_t face) { return fonts.Shapes(face).isEmoji == isEmoji && has(face); });
        if (found == font.faces.end()) found = std::ranges::find_if(font.faces, has);
        faces[i] = found != font.faces.end() ? *found : font.faces.front();
    }
}

// All characters from `begin` to `end` must share level, script and face; only those of the first
// are read. Adds the advances to shaped.advances and returns the glyphs from left to right, also
// for right-to-left runs.
ShapedText::Run TextItems::ShapeRun(std::uint32_t begin, std::uint32_t end) {
    const bool rightToLeft = levels[begin] % 2 == 1;
    const FontFaces::Face& face = FontFaces::Get().Shapes(faces[begin]);

    hb_buffer_reset(buffer);
    // Passes the whole text and selects the run by its offset. HarfBuzz thus sees the neighbouring
    // letters, which matter for joined forms, and its clusters are indexes into `characters`.
    hb_buffer_add_utf32(buffer, reinterpret_cast<const std::uint32_t*>(characters.data()),
                        static_cast<int>(characters.size()), begin, static_cast<int>(end - begin));
    hb_buffer_set_direction(buffer, rightToLeft ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
    hb_buffer_set_script(buffer, scripts[begin]);
    hb_shape(face.shapes.get(), buffer, nullptr, 0);

    unsigned count = 0;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
    const float spacing = JoinsLetters(scripts[begin]) ? 0 : shaped.spacing;

    ShapedText::Run run{begin, end, static_cast<std::uint8_t>(levels[begin]), {}};
    run.glyphs.reserve(count);
    for (unsigned i = 0; i < count; ++i) {
        const std::uint32_t character = infos[i].cluster;
        // Several glyphs can form one cluster, such as a letter and its marks. Spacing is added
        // once, after the last of them, and not after a glyph without width.
        const bool endsCluster = i + 1 == count || infos[i + 1].cluster != character;
        const auto width = static_cast<float>(places[i].x_advance) * face.unit;
        const float advance = width + (endsCluster && width > 0 ? spacing : 0);
        // Sums up all glyphs of a cluster. If a ligature replaces two characters, the first gets
        // the whole advance and the second keeps 0.
        shaped.advances[character] += advance;
        // The x stored here is only the glyph's own offset; Line adds the position within the
        // line.
        run.glyphs.push_back({infos[i].codepoint, shaped.characters[character], faces[begin], rightToLeft,
                              static_cast<float>(places[i].x_offset) * face.unit,
                              static_cast<float>(places[i].y_offset) * face.unit, advance});
    }
    return run;
}

void TextItems::ReadParagraph(std::uint32_t begin, std::uint32_t end, TextOrder order) {
    ShapedText::Paragraph paragraph{begin, end, 0, 0, {}};
    if (end > begin) {
        paragraph.level = FindLevels(begin, end, order);
        FindScripts(begin, end);
        FindFaces(begin, end);
    } else if (order == TextOrder::RightToLeft) {
        // An empty paragraph has no letters that could decide, so the requested order does.
        paragraph.level = 1;
    }
    const auto same = [this](std::uint32_t a, std::uint32_t b) {
        return levels[a] == levels[b] && scripts[a] == scripts[b] && faces[a] == faces[b];
    };
    // Extends each run for as long as all three properties agree: "abc" followed by two Hebrew
    // letters gives the runs 0 to 3 and 3 to 5.
    for (std::uint32_t start = begin; start < end;) {
        std::uint32_t stop = start + 1;
        while (stop < end && same(start, stop))
            ++stop;
        paragraph.runs.push_back(ShapeRun(start, stop));
        start = stop;
    }
    // Needs the advances that ShapeRun has filled in. The sum includes the spacing after the last
    // character, which Width, Lines and Line take off again.
    paragraph.width = std::accumulate(shaped.advances.begin() + begin, shaped.advances.begin() + end, 0.F);
    shaped.paragraphs.push_back(std::move(paragraph));
}

struct TextShaper::Tools {
    std::unique_ptr<hb_buffer_t, decltype(&hb_buffer_destroy)> buffer{hb_buffer_create(), hb_buffer_destroy};
    // Created when the first text is wrapped.
    std::unique_ptr<icu::BreakIterator> lineBreaker;
    // For text with kana or Hangul; kept apart from the other so that changing between languages
    // doesn't create a breaker each time.
    std::unique_ptr<icu::BreakIterator> phraseBreaker;
};

TextShaper& TextShaper::Get() {
    return Process::Get<TextShaper>();
}

TextShaper::TextShaper() : tools(std::make_unique<Tools>()) {}
// Defined here because the header only declares Tools, and its unique_ptr needs the complete type
// to delete it.
TextShaper::~TextShaper() = default;

ShapedText TextShaper::Shape(const UiKitFont& font, std::string_view text, TextOrder order, float spacing) {
    ShapedText shaped;
    // Shared, so that copies of the ShapedText don't copy the string.
    shaped.text = std::make_shared<const std::string>(text);
    shaped.spacing = spacing;

    TextItems items{shaped, font.Effective(), tools->buffer.get(), {}, {}, {}, {}};
    items.Decode();
    const auto count = static_cast<std::uint32_t>(items.characters.size());
    // `<=` gives an empty text one paragraph, and a final line break an empty paragraph after it:
    // "a\n" has two characters and yields the paragraphs 0 to 1 and 2 to 2. Without a further line
    // break, find returns npos, which is cut to `count`.
    for (std::uint32_t begin = 0; begin <= count;) {
        const auto end = static_cast<std::uint32_t>(std::min<std::size_t>(items.characters.find(U'\n', begin), count));
        items.ReadParagraph(begin, end, order);
        begin = end + 1;
    }
    return shaped;
}

// Chinese characters alone don't count, so Chinese text keeps the default rules; a single kana or
// Hangul syllable is enough to change them.
static bool IsJapaneseOrKorean(std::string_view text) {
    while (!text.empty()) {
        const char32_t letter = Text::TakeCodePoint(text);
        if ((letter >= U'ぁ' && letter <= U'ヿ') || (letter >= U'가' && letter <= U'힣')) return true;
    }
    return false;
}

// Many languages write "12 000", "5 %" and "9,99 $". Also keeps "9 / 10" together.
static bool DividesNumber(std::string_view text, std::size_t at) {
    const auto isDigit = [](char letter) { return letter >= '0' && letter <= '9'; };
    // In "9 / 10", this rejects a break at 4, before the 10. The one at 2, before the slash, is
    // rejected by the last condition below.
    if (at >= 4 && text.substr(at - 3, 3) == " / " && isDigit(text[at - 4]) && isDigit(text[at])) return true;
    return at >= 2 && text[at - 1] == ' ' && isDigit(text[at - 2]) &&
           (isDigit(text[at]) || text[at] == '%' || text[at] == '$' || text.substr(at).starts_with("/ "));
}

// The library's phrases divide some Japanese words: "選|ぼう", "読み|込む", "され|ていません", "ありま|すか", "お|試し".
static bool DividesWord(std::string_view text, std::size_t at) {
    // `at` must lie inside the text, neither at its start nor at its end: the letters on both
    // sides are read without a check. Returns true if the break should be dropped.
    std::string_view after = text.substr(at);
    for (const std::string_view ending :
         {"て", "さい", "しょう", "もう。", "おう。", "そう。", "込", "取", "試し", "闘士"})
        if (after.starts_with(ending)) return true;
    const auto isKanji = [](char32_t letter) { return letter >= U'一' && letter <= U'鿿'; };
    const auto isHiragana = [](char32_t letter) { return letter >= U'ぁ' && letter <= U'ゖ'; };
    const auto isOneOf = [](std::u32string_view letters, char32_t letter) {
        return letters.find(letter) != letters.npos;
    };
    // Two letters have six bytes.
    const std::u32string before = Text::CodePoints(text.substr(0, at).substr(at - std::min<std::size_t>(at, 6)));
    const char32_t last = before.back();
    const char32_t previous = before.size() > 1 ? before[before.size() - 2] : U' ';
    // Before kanji, katakana or other characters, a break is fine unless the letter in front needs
    // a continuation.
    if (!isHiragana(Text::TakeCodePoint(after))) return isOneOf(U"っ再", last);
    // Most words without kanji end with one of these letters.
    if (isHiragana(last)) return !isOneOf(U"いうがくしせただちてでとなにのはぶむもらるを", last);
    // A word may end after two kanji, or after a number with its unit.
    if (isKanji(last)) return !isKanji(previous) && !(previous >= '0' && previous <= '9');
    // What remains is hiragana after katakana, Latin letters, digits or punctuation; only these
    // closing characters allow a break there.
    return isOneOf(U"」”%).", last); // a particle follows
}

// Thai has no spaces between words, and the library breaks lines within these. Longer words come before their parts.
constexpr std::string_view thaiWords[] = {
    "ไลต์เฮฟวีเวต", "เฮฟวีเวต", "มิดเดิลเวต", "เวลเตอร์เวต", "ไลต์เวต",  "เฟเธอร์เวต", "แบนตัมเวต", "ฟลายเวต", "ทัวร์นาเมนต์",
    "กลาดิเอเตอร์", "คิกบ็อกซิง", "ซับมิชชัน",   "แกรปปลิง",    "เทคดาวน์", "คลินช์",      "น็อกเอาต์",  "น็อก",     "คริติคอล",
    "ชาเลนจ์",     "แชมเปียน", "ดิวิชัน",     "เฮฟวี",       "อัปเกรด",  "ปลดล็อก",    "สตามินา",   "โทเคน",   "วิดีโอ",
    "อีลิต",        "อารีนา",   "เลเวล",    "เรตติง",      "ไฟต์",     "ดีล",        "แชต",      "นักสู้",     "คู่ต่อสู้",
    "ผู้จัดการ",     "สมาชิก",   "กิจกรรม",   "สถาบัน",      "ชื่อเสียง",  "น้ำหนัก",     "โจมตี",     "เสียหาย",  "พรุ่งนี้",
    "มหากาพย์",    "ตำนาน",   "หายาก",    "ช่วยเหลือ",    "กล้ามเนื้อ", "บันทึก"};

// Replaces each of these words by one letter with marks, in as many bytes: lines never break before a mark.
static std::string JoinThaiWords(std::string text) {
    // The order of the list counts, as a short word replaced first would spoil the longer one that
    // contains it.
    for (const std::string_view word : thaiWords)
        for (std::size_t at = 0; (at = text.find(word, at)) != std::string::npos;) {
            // This letter, the mark and each Thai character take three bytes, so the lengths
            // match: a word of three characters becomes the letter and two marks, nine bytes.
            // Equal lengths keep the break positions valid for the original text.
            std::string joined = "中";
            while (joined.size() < word.size())
                joined += "\u3099";
            text.replace(at, word.size(), joined);
        }
    return text;
}

std::vector<std::uint32_t> TextShaper::LineBreaks(std::string_view text) {
    UErrorCode error = U_ZERO_ERROR;
    // By default, the library breaks Japanese and Korean lines within words. Its rules for phrases prevent that, but
    // separate German words from their quotation marks.
    const bool hasPhrases = IsJapaneseOrKorean(text);
    // A reference, so that the breaker created below stays in Tools for later calls.
    std::unique_ptr<icu::BreakIterator>& breaker = hasPhrases ? tools->phraseBreaker : tools->lineBreaker;
    if (!breaker)
        breaker.reset(icu::BreakIterator::createLineInstance(
            hasPhrases ? icu::Locale("ja@lw=phrase") : icu::Locale::getRoot(), error));
    // The breaker reads this string without copying it, so it must live until the loop below is
    // done.
    const std::string joined = JoinThaiWords(std::string(text));
    UText* opened = utext_openUTF8(nullptr, joined.data(), static_cast<std::int64_t>(joined.size()), &error);
    breaker->setText(opened, error);
    std::vector<std::uint32_t> breaks;
    // Positions are bytes, since the text was opened as UTF-8. next() skips the start of the text
    // and ends with its length. If the text can't be opened, the list stays empty.
    if (U_SUCCESS(error)) {
        breaker->first();
        for (std::int32_t at; (at = breaker->next()) != icu::BreakIterator::DONE;)
            breaks.push_back(static_cast<std::uint32_t>(at));
    }
    utext_close(opened);
    // Checks the original text, not the one with replaced words. The break at the very end always
    // stays; a line never begins with a middle dot.
    std::erase_if(breaks, [&](std::uint32_t at) {
        return at < text.size() &&
               (text.substr(at).starts_with("·") || DividesNumber(text, at) || (hasPhrases && DividesWord(text, at)));
    });
    return breaks;
}

float ShapedText::Width() const {
    float width = 0;
    for (const Paragraph& paragraph : paragraphs)
        width = std::max(width, paragraph.width - (paragraph.width > 0 ? spacing : 0));
    return width;
}

std::vector<TextLine> ShapedText::Lines(float maximumWidth) const {
    std::vector<TextLine> lines;
    for (const Paragraph& paragraph : paragraphs) {
        // The default width is infinite, so each paragraph then becomes exactly one line.
        if (paragraph.width - spacing <= maximumWidth)
            lines.push_back(Line(paragraph, paragraph.begin, paragraph.end));
        else
            Wrap(paragraph, maximumWidth, lines);
    }
    return lines;
}

// `begin` and `end` are character indexes and may cut through runs. Whole runs are put in order
// first, and glyphs outside the range are skipped by their byte, so wrapping needs no new shaping.
TextLine ShapedText::Line(const Paragraph& paragraph, std::uint32_t begin, std::uint32_t end) const {
    TextLine line{characters[begin], characters[end], paragraph.level % 2 == 1, 0, {}};

    std::vector<const Run*> order;
    std::uint8_t highest = 0;
    for (const Run& run : paragraph.runs) {
        if (run.end <= begin || run.begin >= end) continue;
        order.push_back(&run);
        highest = std::max(highest, run.level);
    }
    // From the highest level down, reverse all runs at that level or above.
    for (int level = highest; level > 0; --level) {
        // Three runs with the levels 1, 2, 1, such as Hebrew around a number, stay as they are at
        // level 2 and are reversed together at level 1, so the last run comes first on the left.
        // Glyphs within a run are already in visual order.
        const auto within = [level](const Run* run) { return run->level >= level; };
        for (auto first = order.begin(); (first = std::find_if(first, order.end(), within)) != order.end();) {
            const auto last = std::find_if_not(first, order.end(), within);
            std::reverse(first, last);
            first = last;
        }
    }

    for (const Run* run : order) {
        // Copies the glyph, because the run keeps offsets that later calls with other widths need
        // again.
        for (TextGlyph glyph : run->glyphs) {
            if (glyph.byte < line.begin || glyph.byte >= line.end) continue;
            glyph.x += line.width;
            line.width += glyph.advance;
            line.glyphs.push_back(glyph);
        }
    }
    if (line.width > 0) line.width -= spacing;
    return line;
}

// LineBreaks counts bytes from the start of the paragraph, whereas Wrap needs character indexes.
// For a paragraph that starts at byte 10, break 4 is byte 14, and the search finds the character
// starting there.
std::vector<std::uint32_t> ShapedText::Breaks(const Paragraph& paragraph) const {
    const std::uint32_t firstByte = characters[paragraph.begin];
    const std::string_view part = std::string_view(*text).substr(firstByte, characters[paragraph.end] - firstByte);
    std::vector<std::uint32_t> breaks = TextShaper::Get().LineBreaks(part);
    for (std::uint32_t& place : breaks)
        place =
            static_cast<std::uint32_t>(std::ranges::lower_bound(characters, firstByte + place) - characters.begin());
    return breaks;
}

void ShapedText::Wrap(const Paragraph& paragraph, float maximumWidth, std::vector<TextLine>& lines) const {
    const auto isSpace = [this](std::uint32_t i) { return (*text)[characters[i]] == ' '; };
    const std::vector<std::uint32_t> breaks = Breaks(paragraph);
    const std::uint32_t finish = paragraph.end;
    std::uint32_t start = paragraph.begin;
    auto next = breaks.begin();
    // With a width of 6, no spacing and advances of 1, "aa bbb cc" has breaks at 3, 7 and 9. The
    // first line takes six characters, lets the space after them pass, and stops at the "c" with
    // the last break at 7. Without its final space it is "aa bbb"; the next line starts at 7.
    while (start != finish) {
        // Add characters until the line is full; spaces at its end don't count.
        float width = 0;
        std::uint32_t place = start;
        std::uint32_t stop = start;
        while (place != finish) {
            width += advances[place];
            // The check for `start` puts at least one character in each line, even if it is too
            // wide; otherwise the loop would never end.
            if (width - spacing > maximumWidth && !isSpace(place) && place != start) break;
            ++place;
            while (next != breaks.end() && *next < place)
                ++next;
            if (next != breaks.end() && *next == place) stop = place;
        }
        if (place == finish) stop = finish;
        if (stop == start) stop = place; // a single word is too long for the line

        std::uint32_t end = stop;
        // Spaces before a wrap are left out of the line, but those at the end of the paragraph
        // stay, so that the caret can move behind them.
        while (stop != finish && end > start && isSpace(end - 1))
            --end;
        lines.push_back(Line(paragraph, start, end));
        start = stop;
        // The search may have run past the break that was used, so it starts over; breaks before
        // the new line are skipped again.
        next = breaks.begin();
    }
}

float TextLine::CaretAt(std::uint32_t byte) const {
    // For a letter with marks, use the letter.
    const TextGlyph* nearest = nullptr;
    // Finds the last character at or before `byte`. Among glyphs of the same character, the widest
    // wins, since marks usually have no advance.
    for (const TextGlyph& glyph : glyphs)
        if (glyph.byte <= byte && (!nearest || glyph.byte > nearest->byte ||
                                   (glyph.byte == nearest->byte && glyph.advance > nearest->advance)))
            nearest = &glyph;
    // An empty line, or a byte before all glyphs: the caret goes to the side where the text
    // starts.
    if (!nearest) return rightToLeft ? width : 0;
    const bool behind = byte >= end;
    // The caret stands before a character at its left edge, or at its right edge if it runs from
    // right to left; at the line's end, the sides are swapped. For a glyph at 2 with an advance of
    // 0.5, that is 2 and at the end 2.5 from left to right, but 2.5 and 2 from right to left.
    return nearest->x + (nearest->rightToLeft != behind ? nearest->advance : 0);
}

// Compares the positions that CaretAt gives, so a click and the caret drawn for it agree in mixed
// directions too. Only bytes with a glyph and the line's end are candidates, so the result never
// falls inside a ligature.
std::uint32_t TextLine::ByteAt(float x) const {
    std::uint32_t best = end;
    float distance = std::abs(CaretAt(end) - x);
    for (const TextGlyph& glyph : glyphs) {
        const float away = std::abs(CaretAt(glyph.byte) - x);
        if (away < distance) {
            distance = away;
            best = glyph.byte;
        }
    }
    return best;
}

}
