#include "client/appearance/FighterPortrait.h"

#include "client/appearance/IconManager.h"

namespace tolvex {

DESCRIBE(FighterPortrait) {
    d.Base<ui::Picture>().Field("kind", &FighterPortrait::kind);
}

void FighterPortrait::Show(const AppearanceData& look) {
    const std::string key = look.AppearanceUID();
    if (shown == key) return;
    Clear();
    shown = key;
    IconManager::Instance().RequestFighterIcon(look, kind, {this, [this, key](const std::shared_ptr<Texture>& picture) {
                                                                if (shown == key) SetTexture(picture);
                                                            }});
}

void FighterPortrait::Clear() {
    shown.clear();
    SetTexture(nullptr);
}

}
