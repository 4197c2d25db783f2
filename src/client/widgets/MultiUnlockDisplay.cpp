/*
 * Turns a list of unlocks into a line of names in the caller's order and a row of pictures in the
 * order of their values, replacing the pictures of the call before.
 */
#include "client/widgets/MultiUnlockDisplay.h"

#include "base/core/Text.h"
#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/foundation/Constant.h"
#include "shared/data/Storage.h"
#include "shared/tables/UnlocksGSI.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(MultiUnlockDisplay, Component) {
    FIELDS(unlockLabel, spriteGrid, unlockSprite);
}

void MultiUnlockDisplay::Init(std::vector<Unlocks> unlocks) {
    const auto grid = Storage::GetGrid<UnlocksGSI>();
    const auto rowOf = [&](Unlocks unlock) { return grid->Get(static_cast<std::int32_t>(unlock)); };
    // Unlocks without a row go first, because the names below are read without a null check. If
    // none remain, the object is hidden.
    std::erase_if(unlocks, [&](Unlocks unlock) { return !rowOf(unlock); });
    std::vector<std::string> names;
    for (const Unlocks unlock : unlocks)
        names.push_back(rowOf(unlock)->Name());
    // The no-break space keeps the dot on the line of the name before it.
    unlockLabel->SetText(Text::Join(names, "\u00A0· "));

    std::ranges::sort(unlocks); // only the pictures
    for (const auto& sprite : std::exchange(unlockSprites, {}))
        if (sprite) sprite->Object().Destroy();
    for (const Unlocks unlock : unlocks)
        unlockSprites.emplace_back(unlockSprite.Make(spriteGrid.Get()))
            ->SetSpriteName(Constant::SpriteName::UnlockSpritePrefix + std::to_string(static_cast<int>(unlock)));
    Object().SetActive(!unlocks.empty());
}

}
