#pragma once

#include "base/core/Trackable.h"
#include "base/engine/backend/UiKitFont.h"
#include "client/language/FontCollection.h"

#include <array>
#include <string>

namespace tolvex {

// Labels draw with three reference fonts, and these with the fonts of the current language: one change reaches them
// all. The fixed Latin and Arabic fonts are for labels whose text may be in another script than the game's.
class ReferenceFonts : public Trackable {
public:
    void LoadFonts();
    // Labels follow as soon as each font is loaded. Fonts asked for by an earlier call do not come back.
    void Use(const FontCollection& collection);

    // The Arabic or Latin font that matches one of the known ones; empty when the font is none of them.
    static std::string Matching(const std::string& fontPath, bool arabic);

private:
    void Replace(FontStyle style, const std::string& name, const std::shared_ptr<UiKitFont>& font);

    // By style.
    std::array<std::shared_ptr<UiKitFont>, 3> references;
    std::array<std::shared_ptr<UiKitFont>, 3> latin;
    int changes = 0;
};

}
