#pragma once

#include "client/screens/Screen.h"
#include "client/screens/Subject.h"

#include <string>
#include <utility>
#include <vector>

namespace tolvex {

// The screens of a new bundle, and the options for opening it.
struct OpeningScreenBundleData {
    // A screen and the suffix of its template's name; empty for the default template.
    using ScreenWithSuffix = std::pair<VekScreen_Type, std::string>;

    std::vector<ScreenWithSuffix> ScreenTypesWithVariantSuffix;
    bool IsPrefightInfoBundle = false;
    bool UseBuiltInBackground = true;
    VekScreen_Type StartAtScreen = Screens::NotDefined; // the first screen
    tolvex::Subject Subject{};                          // shared by all its screens

    static OpeningScreenBundleData SingleScreenBundleWithoutBackground(VekScreen_Type screenType);
    static OpeningScreenBundleData MultipleScreenBundles(const std::vector<VekScreen_Type>& screenTypes,
                                                         VekScreen_Type startAtScreen);
};

}
