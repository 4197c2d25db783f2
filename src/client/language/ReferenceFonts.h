#pragma once

#include "base/core/Trackable.h"
#include "base/engine/backend/UiKitFont.h"
#include "client/language/FontCollection.h"

#include <array>
#include <string>

namespace tolvex {

// Labels draw with three reference fonts, and these with the fonts of the current language: one change reaches them
// all.
class ReferenceFonts : public Trackable {
public:
    void LoadFonts();
    // Labels follow as soon as each font is loaded. Fonts asked for by an earlier call do not come back.
    void Use(const FontCollection& collection);

private:
    void Replace(FontStyle style, const std::string& name, const std::shared_ptr<UiKitFont>& font);

    // By style.
    std::array<std::shared_ptr<UiKitFont>, 3> references;
    std::array<std::shared_ptr<UiKitFont>, 3> latin;
    int changes = 0;
};

}
