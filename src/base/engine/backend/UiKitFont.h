#pragma once

#include "base/engine/Resources.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace tolvex {

// A font as labels know it: "Fonts/UiKitFonts/LatinRegular". It draws every script: each character takes the first
// face that has it.
class UiKitFont {
public:
    static constexpr std::string_view FileEndings = ".font";
    static std::shared_ptr<UiKitFont> Load(const ResourceFile& file);
    static std::shared_ptr<UiKitFont> Get(std::string_view path) { return Resources::Get().Load<UiKitFont>(path); }

    // What labels with this font really draw with. They notice a new one by comparing.
    const UiKitFont& Effective() const { return replacement ? replacement->Effective() : *this; }
    std::shared_ptr<UiKitFont> replacement;

    // Parts of the font size. The same for all scripts, so that a translation does not move lines.
    float ascent = 0.93F;
    float descent = 0.24F;
    float lineHeight = 1.2F;
    float capitalHeight = 0.711F;

    // Faces of the TextShaper, in the order in which they are asked.
    std::vector<std::uint16_t> faces;
};

}
