/*
 * Holds a constant table of looks, from which a skin type picks its entry by position.
 */
#include "client/appearance/SkinTraits.h"

namespace tolvex {

// The table is built on the first call and lives until the program ends, so callers may keep the
// reference. Nothing but the order links an entry to its type: a new entry must stand where its
// enumeration value says, or later types get the wrong looks.
const SkinTraits& TraitsOf(SkinTypes type) {
    // In the order of SkinTypes.
    static const std::vector<SkinTraits> all{
        // American
        {"D3A284", {{"Jaw", 25}, {"Chin", 10}}, {"4A2D1B", "3B2418", "7A5230"}, {"Blue", "Brown"}},
        // Asian
        {"D6A97F",
         {{"EyesTilt", 45},
          {"EyesOpen", -25},
          {"NoseBridge", -50},
          {"Cheekbones", 40},
          {"Brow", -45},
          {"EyesDeep", -70}},
         {"16110F"},
         {"Brown"}},
        // Black
        {"8C5A3E", {{"NoseWide", 45}, {"Lips", 50}, {"NoseBridge", -30}, {"EyesOpen", 12}}, {"16110F"}, {"Brown"}},
        // White
        {"DAB098",
         {{"NoseLong", 25}, {"NoseBridge", 20}, {"Lips", -25}},
         {"8A3B22", "C99A5B", "6A4526", "4A2D1B"},
         {"Blue", "Green", "Grey"}},
        // BlackAfrican
        {"6A4330", {{"NoseWide", 60}, {"Lips", 65}, {"NoseBridge", -40}, {"Forehead", 30}}, {"0E0B0A"}, {"Brown"}},
        // Brazilian
        {"BE8259", {{"Lips", 25}, {"NoseWide", 15}, {"Brow", 10}}, {"16110F", "35221D"}, {"Brown", "Green"}},
        // Japanese
        {"DBB08B",
         {{"EyesTilt", 30}, {"EyesOpen", -35}, {"NoseBridge", -35}, {"Brow", -50}, {"EyesDeep", -70}, {"Long", 15}},
         {"16110F"},
         {"Brown"}},
        // Croatian
        {"D0A187",
         {{"Brow", 35}, {"NoseLong", 35}, {"NoseBridge", 40}, {"Jaw", 35}},
         {"26292F", "35221D", "573B24"},
         {"Grey", "Brown"}},
        // Nigerian
        {"57382A",
         {{"NoseWide", 55}, {"Lips", 55}, {"Cheekbones", 40}, {"NoseBridge", -35}, {"Skull", -25}},
         {"0E0B0A"},
         {"Brown"}},
    };
    // The types count from 1 and the vector from 0, so type 1 reads entry 0. A type of 0 wraps
    // round to a huge index, and at() throws for it, as it does for values past the end.
    return all.at(static_cast<std::size_t>(type) - 1);
}

}
