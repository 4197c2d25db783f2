/*
 * Tests a font against a Unicode block by shaping its characters one at a time. Started fills both
 * drop-downs before it calls PerformSetup, which reads the selection of both; after that, a choice
 * by the player runs it again. The result travels with the font inside the tested characters, so a
 * row can draw itself without asking the tester.
 */
#include "client/devtools/scenes/views/DynamicFontTester.h"

#include "base/core/Format.h"
#include "base/core/Text.h"
#include "base/engine/backend/TextShaper.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "client/devtools/scenes/UnicodeBlockLibrary.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(DynamicFontTesterElement, ui::ListRow) {
    FIELDS(characterLabel, codeLabel);
}
DESCRIBE(DynamicFontTester, Component) {
    FIELDS(fonts, unicodeBlocks, characterGrid, count);
}

namespace {

const std::string FontFolder = "Fonts/";

bool CanDraw(const UiKitFont& font, const std::string& text) {
    // Glyph 0 is what fonts reserve for missing characters, so a single one in the shaped text
    // means that the font cannot draw it. A text that yields no glyphs at all counts as drawable.
    for (const TextLine& line : TextShaper::Get().Shape(font, text).Lines())
        if (std::ranges::any_of(line.glyphs, [](const TextGlyph& glyph) { return glyph.glyph == 0; })) return false;
    return true;
}

}

void DynamicFontTesterElement::Fill(const TestedCharacter& tested) {
    characterLabel->SetFont(tested.font);
    // Without escaping, a character that has a meaning in markup would not appear as itself.
    characterLabel->SetText(ui::Markup::Escape(Text::FromCodePoints({&tested.character, 1})));
    // Pads to four digits, but longer codes stay whole: U+0041, U+1F600.
    codeLabel->SetText(Format("U+{0:X4}", static_cast<std::uint32_t>(tested.character)));
    codeLabel->SetColor(*Color::FromText(tested.isDrawn ? "98A5B5" : "E5483B"));
}

void DynamicFontTester::Started() {
    std::vector<ui::DropDownItemData> names;
    // The ID keeps the full path, which PerformSetup needs to get the font; only the shown name
    // loses the folder, as in "LatinRegular".
    for (const std::string& path : Resources::Get().PathsBelow("Fonts"))
        if (Resources::Get().Find(path, UiKitFont::FileEndings))
            names.push_back({path, path.substr(FontFolder.size())});
    std::vector<ui::DropDownItemData> blocks;
    for (const UnicodeBlock block : Enumeration::Values<UnicodeBlock>())
        blocks.push_back({Enumeration::Name(block), Text::Replace(Enumeration::Name(block), "_", " ")});
    fonts->Init(std::move(names), {this, &DynamicFontTester::HandleChoice}, FontFolder + "LatinRegular");
    unicodeBlocks->Init(std::move(blocks), {this, &DynamicFontTester::HandleChoice});
    PerformSetup();
}

void DynamicFontTester::HandleChoice(const ui::DropDownItemData&, bool byPlayer) {
    // Choices that do not come from the player are ignored, so filling one list cannot start a
    // test while the other is still empty.
    if (byPlayer) PerformSetup();
}

void DynamicFontTester::PerformSetup() {
    const auto font = UiKitFont::Get(fonts->GetSelectedValue()->id);
    // Works because the ID is the unchanged name of the enumeration value; the shown text, with
    // spaces for underscores, is not used for parsing.
    const auto block = Enumeration::Parse<UnicodeBlock>(unicodeBlocks->GetSelectedValue()->id).value();
    std::vector<TestedCharacter> tested;
    for (const char32_t character : UnicodeBlockLibrary::CharactersOf(block))
        tested.push_back({character, font, CanDraw(*font, Text::FromCodePoints({&character, 1}))});
    // Must be counted before the list is moved into the grid.
    const auto missing = std::ranges::count(tested, false, &TestedCharacter::isDrawn);
    count->SetText(Format("{0} characters, {1} missing", tested.size(), missing));
    characterGrid->Clear();
    characterGrid->Show(std::move(tested));
}

}
