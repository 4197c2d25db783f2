/*
 * Switches the fonts behind the labels by giving each reference font a replacement. LoadFonts has
 * to run before Use, which skips styles without a reference font. Use requests the fonts of a
 * language, and Replace puts each one in place when its load finishes.
 */
#include "client/language/ReferenceFonts.h"

#include "base/core/Log.h"
#include "base/core/Text.h"
#include "client/language/FontBindings.h"

namespace tolvex {

namespace {

const std::string ReferenceFolder = "Fonts/UiKitReferenceFonts/ReferenceFont";
const std::string LatinFolder = "Fonts/UiKitFonts/Latin";

// The style's number is the array index, so the values must stay from 0 to 2.
std::size_t Index(FontStyle style) {
    return static_cast<std::size_t>(style);
}

}

void ReferenceFonts::LoadFonts() {
    for (const FontStyle style : Enumeration::Values<FontStyle>()) {
        references[Index(style)] = UiKitFont::Get(ReferenceFolder + Enumeration::Name(style));
        latin[Index(style)] = UiKitFont::Get(LatinFolder + Enumeration::Name(style));
    }
}

void ReferenceFonts::Use(const FontCollection& collection) {
    // Each call gets its own number. If a second call follows before the first one's fonts arrive,
    // these carry 1 while `changes` is 2, and they are dropped.
    const int change = ++changes;
    for (const Font* font : {&collection.regular, &collection.italic, &collection.bold}) {
        // A script without a bold font uses its regular one.
        const FontStyle style = font == &collection.bold ? FontStyle::Bold : font->fontStyle;
        if (!references[Index(style)]) continue;
        // Only the length of the common folder is cut off, so each location has to begin with it.
        // The name is used for the log.
        const std::string name = font->resourceLocation.substr(FontBindings::fontLocation.size());
        Resources::Get().LoadLater<UiKitFont>(
            font->resourceLocation, {this, [this, change, style, name](const std::shared_ptr<UiKitFont>& loaded) {
                                         if (change == changes) Replace(style, name, loaded);
                                     }});
    }
}

void ReferenceFonts::Replace(FontStyle style, const std::string& name, const std::shared_ptr<UiKitFont>& font) {
    if (!font)
        Log::e("Failed to load language " + Text::ToLower(Enumeration::Name(style)) + " font '" + name +
               "'. Falling back to Latin" + Enumeration::Name(style) + ".");
    // If the Latin font is missing too, the earlier replacement stays. The reference itself can't
    // be null here, as Use has checked it.
    if (const auto& found = font ? font : latin[Index(style)]) references[Index(style)]->replacement = found;
}

}
