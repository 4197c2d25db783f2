#pragma once

#include "base/core/Trackable.h"
#include "base/engine/backend/UiKitFont.h"
#include "client/language/FontCollection.h"

#include <array>
#include <string>

namespace tolvex {

// Labels use three reference fonts, and these use the fonts of the current language. So one change updates all labels.
class ReferenceFonts : public Trackable {
public:
    void LoadFonts();
    // Labels change as soon as each font is loaded. Fonts requested by an earlier call are ignored.
    void Use(const FontCollection& collection);

private:
    void Replace(FontStyle style, const std::string& name, const std::shared_ptr<UiKitFont>& font);

    // By style.
    std::array<std::shared_ptr<UiKitFont>, 3> references;
    std::array<std::shared_ptr<UiKitFont>, 3> latin;
    int changes = 0;
};

}
