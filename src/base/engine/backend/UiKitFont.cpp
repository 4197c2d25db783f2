/*
 * Builds a font from a YAML description: the Latin face it names, then a fixed list of Noto
 * fallbacks in a matching weight, and the emoji face last. The order is the order of preference,
 * because TextItems::FindFaces takes the first suitable face that has a character.
 */
#include "base/engine/backend/UiKitFont.h"

#include "base/engine/backend/FontFaces.h"

#include <yaml-cpp/yaml.h>

namespace tolvex {

namespace {

// Fonts for characters that the main font doesn't contain.
struct Fallback {
    const char* regular;
    const char* bold;
};
// Load recognises the font collection by comparing this pointer, not the characters, so the table
// must use the constant itself.
constexpr const char* hanRegular = "opentype/noto/NotoSansCJK-Regular.ttc";
constexpr const char* hanBold = "opentype/noto/NotoSansCJK-Bold.ttc";
constexpr Fallback fallbacks[] = {
    {"truetype/noto/NotoSansArabic-Regular.ttf", "truetype/noto/NotoSansArabic-Bold.ttf"},
    {"truetype/noto/NotoSansThai-Regular.ttf", "truetype/noto/NotoSansThai-Bold.ttf"},
    {hanRegular, hanBold},
    {"truetype/noto/NotoSans-Regular.ttf", "truetype/noto/NotoSans-Bold.ttf"},
    {"truetype/noto/NotoSansHebrew-Regular.ttf", "truetype/noto/NotoSansHebrew-Bold.ttf"},
    {"truetype/noto/NotoSansLao-Regular.ttf", "truetype/noto/NotoSansLao-Bold.ttf"},
    {"truetype/noto/NotoSansDevanagari-Regular.ttf", "truetype/noto/NotoSansDevanagari-Bold.ttf"},
    {"truetype/noto/NotoSansSymbols-Regular.ttf", "truetype/noto/NotoSansSymbols-Bold.ttf"},
    {"truetype/noto/NotoSansSymbols2-Regular.ttf", "truetype/noto/NotoSansSymbols2-Regular.ttf"},
};

// The index of the country's variant of Chinese characters in the font collections.
int HanIndex(const std::string& country) {
    // An unknown name throws, so a typing error in a description isn't mistaken for the default.
    if (country == "Japanese") return 0;
    if (country == "Korean") return 1;
    if (country == "Chinese") return 2;
    throw std::runtime_error("han must be Japanese, Korean or Chinese, not " + country);
}

constexpr const char* emoji = "truetype/noto/NotoColorEmoji.ttf";
constexpr float fromRegularToMedium = 0.018F;

}

std::shared_ptr<UiKitFont> UiKitFont::Load(const ResourceFile& file) {
    const YAML::Node description = YAML::Load(file.Read());
    // Without a weight, this throws; any value other than "Bold" selects the regular fallbacks.
    // Only `han` has a default.
    const bool bold = description["weight"].as<std::string>() == "Bold";
    const int han = HanIndex(description["han"].as<std::string>("Chinese"));

    auto font = std::make_shared<UiKitFont>();
    FontFaces& faces = FontFaces::Get();
    font->faces.push_back(faces.Open("truetype/roboto/unhinted/" + description["latin"].as<std::string>(), 0, 0));
    for (const Fallback& other : fallbacks) {
        const int index = other.regular == hanRegular ? han : 0;
        // The collection needs the country's index, the other files 0. Regular faces also get
        // fromRegularToMedium; bold ones don't.
        font->faces.push_back(faces.Open(bold ? other.bold : other.regular, index, bold ? 0 : fromRegularToMedium));
    }
    // Last, so that a character found in text fonts too is taken from those when FindFaces accepts
    // any face.
    font->faces.push_back(faces.Open(emoji, 0, 0));
    return font;
}

}
