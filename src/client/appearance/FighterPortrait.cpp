/*
 * Requests a picture for the look on display and draws a silhouette while there is none; `shown`
 * holds the key of that look and decides which answers still count.
 */
#include "client/appearance/FighterPortrait.h"

#include "base/ui/Ink.h"
#include "client/appearance/IconManager.h"

namespace tolvex {

DESCRIBE(FighterPortrait, ui::Picture) {
    FIELDS(kind);
}

void FighterPortrait::Show(const AppearanceData& look) {
    const std::string key = look.AppearanceUID();
    if (shown == key) return;
    Clear();
    // Set before the request, because a known picture is delivered immediately and the callback
    // compares its key with this one.
    shown = key;
    Redraw();
    IconManager::Instance().RequestFighterIcon(look, kind, {this, [this, key](const std::shared_ptr<Texture>& picture) {
                                                                // A late picture of an earlier look is dropped here,
                                                                // since `shown` then holds another key.
                                                                if (shown == key) SetTexture(picture);
                                                            }});
}

void FighterPortrait::Clear() {
    shown.clear();
    SetTexture(nullptr);
    Redraw();
}

void FighterPortrait::Draw(ui::Pen& pen) const {
    if (GetTexture() || shown.empty()) return Picture::Draw(pen);
    const auto nobody = Texture::Get(kind == IconType::FighterFace ? "Look/NobodyFace" : "Look/Nobody");
    if (nobody) Picture::Draw(pen, nobody, ui::Ink::Named("strongLine").WithAlpha(Color().a));
}

}
