/*
 * Checks the way from text to drawing: TextShaper chooses and orders glyphs, Lines splits the
 * result at a width, and GlyphAtlas turns a line into textured quads. Glyphs are listed from left
 * to right as they appear, and each knows the UTF-8 byte where its character starts. That link
 * lets the tests compare the order on screen with the order in memory. Positions in a text are
 * therefore bytes, not characters: an Arabic letter takes two.
 */
#include "base/engine/backend/TextShaper.h"

#include "base/core/Process.h"
#include "base/engine/backend/FontFaces.h"
#include "base/engine/backend/GlyphAtlas.h"

#include <gtest/gtest.h>
#include <set>

namespace tolvex {
namespace {

struct TextShaperTest : testing::Test {
    Process process;
    // Declared after the process, so that one exists when the font is loaded.
    std::shared_ptr<UiKitFont> font = UiKitFont::Get("Fonts/UiKitFonts/LatinRegular");

    ShapedText Shape(std::string_view text, TextOrder order = TextOrder::Automatic) {
        return TextShaper::Get().Shape(*font, text, order);
    }
    // Returns a copy, because the shaped text and its list of lines are temporary.
    TextLine Line(std::string_view text, TextOrder order = TextOrder::Automatic) {
        return Shape(text, order).Lines().front();
    }
    // Cuts each line out of the text by its byte range, so a space left out at a break is missing
    // from the result. Also checks that no line is wider than allowed.
    std::vector<std::string> Wrapped(std::string_view text, float width, TextOrder order = TextOrder::Automatic) {
        std::vector<std::string> lines;
        for (const TextLine& line : Shape(text, order).Lines(width)) {
            EXPECT_LE(line.width, width);
            lines.emplace_back(text.substr(line.begin, line.end - line.begin));
        }
        return lines;
    }
};

TEST_F(TextShaperTest, EveryScriptHasItsGlyphs) {
    for (const char* text : {"Ringer’s “Anvil” — 12 %", "Боец готов", "مقاتل جاهز", "นักสู้พร้อม", "ນັກຕໍ່ສູ້", "拳击手准备好了",
                             "選手の準備ができた", "선수 준비 완료"})
        for (const TextGlyph& glyph : Line(text).glyphs)
            EXPECT_NE(glyph.glyph, 0U) << text << " at " << glyph.byte;
}

TEST_F(TextShaperTest, ChineseCharactersDependOnTheFontsCountry) {
    const auto glyph = [](const char* path) {
        // Both countries share one code for this character but draw it differently, so the glyph
        // must depend on the font.
        return TextShaper::Get().Shape(*UiKitFont::Get(path), "骨").Lines().front().glyphs.front().glyph;
    };
    EXPECT_EQ(std::set({glyph("Fonts/ChineseSimplifiedRegular"), glyph("Fonts/JapaneseRegular")}).size(), 2U);
}

TEST_F(TextShaperTest, ArabicLettersAreJoinedFromRightToLeft) {
    const TextLine joined = Line("ببب");
    ASSERT_EQ(joined.glyphs.size(), 3U);
    // The letters start at bytes 0, 2 and 4. The last one stands leftmost and so comes first.
    EXPECT_EQ(joined.glyphs.front().byte, 4U);
    EXPECT_EQ(joined.glyphs.back().byte, 0U);
    EXPECT_TRUE(joined.rightToLeft);
    EXPECT_EQ(std::set({joined.glyphs[0].glyph, joined.glyphs[1].glyph, joined.glyphs[2].glyph}).size(), 3U)
        << "the letter has a different form at each position in a word";
}

TEST_F(TextShaperTest, NumbersAndNamesKeepTheirOrderWithinArabic) {
    const std::string text = "أب 12 Al";
    std::string fromTheLeft;
    // Bytes from 0x80 belong to Arabic letters here and are skipped, which leaves Latin letters,
    // digits and spaces in the order seen on screen.
    for (const TextGlyph& glyph : Line(text).glyphs)
        if (static_cast<unsigned char>(text[glyph.byte]) < 0x80) fromTheLeft += text[glyph.byte];
    EXPECT_EQ(fromTheLeft, "Al 12 ");
}

TEST_F(TextShaperTest, SignsAndFractionsLookTheSameWithinArabic) {
    // By the plain Unicode rules, "-3" after Arabic letters would appear as "3-" and "9 / 10" as
    // "10 / 9". Each must stay together and read from left to right.
    for (const std::string number : {"+4.46%", "-3", "50%", "9 / 10"}) {
        const std::string text = "أب " + number + " أب";
        std::string fromTheLeft;
        for (const TextGlyph& glyph : Line(text).glyphs)
            if (const char letter = text[glyph.byte]; letter >= ' ') fromTheLeft += letter;
        EXPECT_EQ(fromTheLeft, " " + number + " ");
    }
}

TEST_F(TextShaperTest, EmojiAreDrawnInTheirOwnColours) {
    for (const char* text : {"😀", "👍🏽", "👩‍👧", "🇲🇽", "1️⃣"}) {
        const TextLine line = Line(text);
        // All but the first of these consist of several characters, such as a hand and a skin
        // tone, which must merge into one glyph.
        ASSERT_EQ(line.glyphs.size(), 1U) << text;
        EXPECT_TRUE(FontFaces::Get().Shapes(line.glyphs.front().face).isEmoji) << text;
    }
    // A digit is drawn as an emoji only within a sequence like the one above, not by itself.
    EXPECT_FALSE(FontFaces::Get().Shapes(Line("1").glyphs.front().face).isEmoji);
    EXPECT_FALSE(FontFaces::Get().Shapes(Line("😀 a").glyphs[1].face).isEmoji) << "emoji spaces are too wide";

    const TextColor white[] = {{0, {1, 1, 1}, {1, 1, 1}}};
    std::vector<UiQuad> quads;
    GlyphAtlas::Get().AddLine(Line("❤️"), {{}, 40, 0, white}, {}, quads);
    ASSERT_EQ(quads.size(), 1U);
    // Corners 0 and 2 lie opposite each other, so their average is the middle of the glyph.
    const UiVertex &bottom = quads[0][0], &top = quads[0][2];
    EXPECT_EQ(top.fill, UiFill::Emoji);
    // An emoji is stored as four one-byte pictures below each other: red, green, blue and opacity.
    // For this fill, halfSize.y holds the distance from one to the next in texture coordinates.
    const auto middleOf = [&](int plane) {
        const Vector2 at = (bottom.uv + top.uv) * 0.5F + Vector2{0, top.halfSize.y * static_cast<float>(plane)};
        return GlyphAtlas::Get().Coverage()[static_cast<std::size_t>(at.y * GlyphAtlas::size) * GlyphAtlas::size +
                                            static_cast<std::size_t>(at.x * GlyphAtlas::size)];
    };
    EXPECT_GT(middleOf(0), 200) << "a heart is red";
    EXPECT_LT(middleOf(2), 100);
    EXPECT_EQ(middleOf(3), 255);
}

TEST_F(TextShaperTest, RightToLeftTextCanBeginWithALatinName) {
    // By default the first letter with a direction decides, here a Latin one.
    EXPECT_FALSE(Line("Al أب").rightToLeft);
    EXPECT_TRUE(Line("Al أب", TextOrder::RightToLeft).rightToLeft);
    EXPECT_FALSE(Line("+120 KO!", TextOrder::RightToLeft).rightToLeft) << "only right-to-left letters change the order";
}

TEST_F(TextShaperTest, WrapsBetweenWordsInEveryScript) {
    using Lines = std::vector<std::string>;
    // The space at the break belongs to neither line.
    EXPECT_EQ(Wrapped("He keeps everything", 6), (Lines{"He keeps", "everything"}));
    // Before a written line break, spaces are kept. A break at the very end adds an empty line.
    EXPECT_EQ(Wrapped("one  \ntwo\n", 6), (Lines{"one  ", "two", ""}));
    // Thai puts no spaces between words, so the shaper must find their borders within the letters.
    EXPECT_EQ(Wrapped("นักสู้พร้อมแล้ว", 4), (Lines{"นักสู้", "พร้อมแล้ว"}));
    EXPECT_EQ(Wrapped("เข้าร้านกลาดิเอเตอร์", 6), (Lines{"เข้าร้าน", "กลาดิเอเตอร์"}));
    // Four characters fill a width of 4, so widths count in font sizes. Chinese may break between
    // any two of these characters, but a full stop may not begin a line.
    EXPECT_EQ(Wrapped("拳击手准备好了。", 4), (Lines{"拳击手准", "备好了。"}));
    EXPECT_EQ(Wrapped("선수가 준비됐다.", 5), (Lines{"선수가", "준비됐다."}));
    EXPECT_EQ(Wrapped("メッセージを書く", 7), (Lines{"メッセージを", "書く"}));
    // Japanese breaks between phrases: five characters would fit here, but the verb moves down
    // whole.
    EXPECT_EQ(Wrapped("相手を選ぼう。", 5), (Lines{"相手を", "選ぼう。"}));
    EXPECT_EQ(Wrapped("器具を2個そろえる", 6), (Lines{"器具を2個", "そろえる"}));
    EXPECT_EQ(Wrapped("選んでください。", 6), (Lines{"選んで", "ください。"}));
    EXPECT_EQ(Wrapped("もう一度お試しください。", 8), (Lines{"もう一度お試し", "ください。"}));
    EXPECT_EQ(Wrapped("試合は終わっています。", 8), (Lines{"試合は", "終わっています。"}));
    EXPECT_EQ(Wrapped("ジムはありますか？", 6), (Lines{"ジムは", "ありますか？"}));
    EXPECT_EQ(Wrapped("画像を読み込めません。", 8), (Lines{"画像を", "読み込めません。"}));
    // An opening bracket stays with what follows it, a closing one with what comes before.
    EXPECT_EQ(Wrapped("今日「鉄拳」は強い。", 6), (Lines{"今日", "「鉄拳」は", "強い。"}));
    EXPECT_EQ(Wrapped("„Boden“ Punkte", 5), (Lines{"„Boden“", "Punkte"}));
    // Neither the space before the colon nor the one inside the number is a place to break.
    EXPECT_EQ(Wrapped("Prix : 12 000", 5), (Lines{"Prix :", "12 000"}));
    // The fraction moves down as a whole, although its first number would fit after "Total".
    EXPECT_EQ(Wrapped("Total 9,000 / 10,000", 8), (Lines{"Total", "9,000 / 10,000"}));
    EXPECT_EQ(Wrapped("High kicks · Knees", 5), (Lines{"High", "kicks ·", "Knees"}));

    // A word too long for a line is split between letters. Joining the pieces gives the same word,
    // so nothing is lost and no hyphen is added.
    Lines broken = Wrapped("Donaudampfschifffahrt", 4);
    EXPECT_GT(broken.size(), 2U);
    std::string whole;
    for (const std::string& line : broken)
        whole += line;
    EXPECT_EQ(whole, "Donaudampfschifffahrt");

    EXPECT_EQ(Shape("Wort").Lines(0).size(), 4U) << "even a line without room takes one character";
}

TEST_F(TextShaperTest, BrokenUtf8AndControlCharactersAreHarmless) {
    // 0xFF is never valid UTF-8, and the last two bytes begin a character of three. All seven
    // bytes must still count, so that the line ends at 7.
    const ShapedText shaped = Shape("a\xFF\tb\x01\xE4\xB8");
    EXPECT_EQ(shaped.Lines().size(), 1U);
    EXPECT_EQ(shaped.Lines().front().end, 7U);
    // Even an empty text has one line, so taking the first line always works.
    EXPECT_EQ(Shape("").Lines().size(), 1U);
}

TEST_F(TextShaperTest, CaretIsWhereTheNextCharacterAppears) {
    const TextLine latin = Line("abc");
    EXPECT_FLOAT_EQ(latin.CaretAt(0), 0);
    EXPECT_FLOAT_EQ(latin.CaretAt(3), latin.width);
    // The small addition keeps rounding from placing the point just before the caret.
    EXPECT_EQ(latin.ByteAt(latin.CaretAt(2) + 0.01F), 2U);
    // A point beyond the end gives the end of the text.
    EXPECT_EQ(latin.ByteAt(100), 3U);

    const TextLine arabic = Line("بتث");
    // Text from right to left starts at the right edge: byte 0 is at the full width, and the end,
    // byte 6, is at 0. A point left of the line therefore gives 6.
    EXPECT_FLOAT_EQ(arabic.CaretAt(0), arabic.width);
    EXPECT_FLOAT_EQ(arabic.CaretAt(6), 0);
    EXPECT_EQ(arabic.ByteAt(-1), 6U);
}

TEST_F(TextShaperTest, AReplacedFontUsesItsReplacement) {
    const UiKitFont reference;
    auto label = std::make_shared<UiKitFont>(reference);
    label->replacement = font;
    EXPECT_FLOAT_EQ(TextShaper::Get().Shape(*label, "Text").Width(), Shape("Text").Width());
}

TEST_F(TextShaperTest, GlyphsAlignToPixelsAndUseTheirColours) {
    // The first number is the byte from which a color applies, so H is red and i is green.
    const TextColor colors[] = {{0, {1, 0, 0}, {1, 0, 0}}, {1, {0, 1, 0}, {0, 1, 0}}};
    const PixelGrid grid{2, {100.5F, 50}};
    std::vector<UiQuad> quads;
    // The line starts at 0.3, so its corners reach whole pixels only if AddLine moves them onto
    // the grid.
    GlyphAtlas::Get().AddLine(Line("Hi"), {{{0.3F, 0.3F}}, 20, 0, colors}, grid, quads);
    ASSERT_EQ(quads.size(), 2U);
    for (const UiQuad& quad : quads)
        for (const UiVertex& corner : quad) {
            const Vector2 pixel = grid.ToPixels(corner.position.XY());
            EXPECT_NEAR(pixel.x, std::round(pixel.x), 1e-3);
            EXPECT_NEAR(pixel.y, std::round(pixel.y), 1e-3);
        }
    EXPECT_EQ(quads[0][0].color.r, 255);
    EXPECT_EQ(quads[1][0].color.g, 255);
    // Corner 1 is above corner 0. Aligning to pixels may change the height a little, hence the
    // tolerance.
    EXPECT_NEAR(quads[0][1].position.y - quads[0][0].position.y, 20 * font->capitalHeight, 1);
}

TEST_F(TextShaperTest, DrawsHugeLetters) {
    const TextColor white[] = {{}};
    std::vector<UiQuad> quads;
    GlyphAtlas::Get().AddLine(Line("H"), {{}, 3000, 0, white}, {}, quads);
    ASSERT_EQ(quads.size(), 1U);
    // However the atlas stores such a glyph, its quad must have the full height.
    EXPECT_NEAR(quads[0][1].position.y - quads[0][0].position.y, 3000 * font->capitalHeight, 10);
}

TEST_F(TextShaperTest, ClearsAFullGlyphAtlas) {
    const TextColor white[] = {{}};
    const TextLine line = Line("拳击手准备好了");
    std::vector<UiQuad> quads;
    GlyphAtlas& atlas = GlyphAtlas::Get();
    // The atlas is shared, so earlier tests may have raised this number already. Only the increase
    // counts.
    const std::uint32_t before = atlas.Generation();
    // Eighty sizes of seven characters ask for 560 glyphs, more than the atlas can hold at once.
    // Each size must still give all seven quads, even the one that causes the clearing.
    for (float size = 100; size < 180; ++size) {
        quads.clear();
        atlas.AddLine(line, {{}, size, 0, white}, {}, quads);
        ASSERT_EQ(quads.size(), 7U);
    }
    EXPECT_GT(atlas.Generation(), before);
}

}
}
