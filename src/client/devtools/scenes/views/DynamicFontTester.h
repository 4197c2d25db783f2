#pragma once

#include "base/engine/backend/UiKitFont.h"
#include "base/ui/DropDownGrid.h"
#include "base/ui/ListRow.h"

namespace tolvex {

// A character and whether the font can draw it.
struct TestedCharacter {
    char32_t character = 0;
    std::shared_ptr<UiKitFont> font;
    bool isDrawn = false;
};

class DynamicFontTesterElement : public ui::RowOf<TestedCharacter> {
public:
    DESCRIBED(DynamicFontTesterElement)

protected:
    void Fill(const TestedCharacter& tested) override;

private:
    Ref<ui::Label> characterLabel;
    Ref<ui::Label> codeLabel; // U+0041
};

// Shows which characters of a script the game's fonts contain.
class DynamicFontTester : public Component {
public:
    void Started() override;

    DESCRIBED(DynamicFontTester)

private:
    void HandleChoice(const ui::DropDownItemData& value, bool byPlayer);
    void PerformSetup();

    Ref<ui::DropDownGrid> fonts;
    Ref<ui::DropDownGrid> unicodeBlocks;
    Ref<ui::ListView> characterGrid;
    Ref<ui::Label> count;
};

}
