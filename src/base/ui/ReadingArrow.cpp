/*
 * Mirrors the sprite for languages read from the right, decided anew whenever it is shown.
 */
#include "base/ui/ReadingArrow.h"

#include "base/core/Culture.h"

namespace tolvex::ui {

DESCRIBE(ReadingArrow) {
    d.Base<Sprite>();
}

void ReadingArrow::Shown() {
    Sprite::Shown();
    SetFlip(Culture::Current().IsRightToLeft() ? Flip::Horizontally : Flip::Nothing);
}

}
