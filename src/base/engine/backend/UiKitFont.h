#pragma once

#include "base/engine/Resources.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace tolvex {

// A font for labels: "Fonts/UiKitFonts/LatinRegular". It supports all scripts: each character uses the first face that
// contains it.
class UiKitFont {
public:
    static constexpr std::string_view FileEndings = ".font";
    static std::shared_ptr<UiKitFont> Load(const ResourceFile& file);
    static std::shared_ptr<UiKitFont> Get(std::string_view path) { return Resources::Get().Load<UiKitFont>(path); }

    // The font that labels actually use. They compare it to detect changes.
    const UiKitFont& Effective() const { return replacement ? replacement->Effective() : *this; }
    std::shared_ptr<UiKitFont> replacement;

    // Relative to the font size. Equal for all scripts, so that translations don't move lines.
    float lineHeight = 1.2F;
    float capitalHeight = 0.711F;

    // Faces in order of preference.
    std::vector<std::uint16_t> faces;
};

}
