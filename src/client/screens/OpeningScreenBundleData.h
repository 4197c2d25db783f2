#pragma once

#include "base/core/Delegate.h"
#include "client/screens/Screen.h"
#include "client/screens/Subject.h"

#include <string>
#include <utility>
#include <vector>

namespace tolvex {

class VekScreen;

// The screens of a new bundle, and the options for opening it.
struct OpeningScreenBundleData {
    // A screen and the suffix of its template's name; empty for the default template.
    using ScreenWithSuffix = std::pair<VekScreen_Type, std::string>;

    std::vector<ScreenWithSuffix> ScreenTypesWithVariantSuffix;
    bool ShouldOpen = true; // otherwise it is only prepared
    bool InitSecondaryScreens = false;
    bool ClosePreviousScreens = true; // they stay in the stack and can return
    bool IsPrefightInfoBundle = false;
    bool UseBuiltInBackground = true;
    Delegate<VekScreen&> OnInitCallback;
    VekScreen_Type StartAtScreen = Screens::NotDefined;
    tolvex::Subject Subject; // shared by all its screens

    static OpeningScreenBundleData SingleScreenBundle(VekScreen_Type screenType, std::string screenVariationSuffix,
                                                      bool shouldOpen, bool closePreviousScreens, bool useBG);
    static OpeningScreenBundleData StandardSingleScreenBundle(VekScreen_Type screenType,
                                                              std::string screenNameVariationSuffix = {});
    static OpeningScreenBundleData SingleScreenBundleWithoutBackground(VekScreen_Type screenType,
                                                                       std::string screenNameVariationSuffix = {});

    static OpeningScreenBundleData MultipleScreenBundle(std::vector<ScreenWithSuffix> screenTypes,
                                                        bool initSecondaryScreens, bool shouldOpen,
                                                        bool closePreviousScreens, bool useBG,
                                                        VekScreen_Type startAtScreen);
    static OpeningScreenBundleData MultipleScreenBundles(const std::vector<VekScreen_Type>& screenTypes,
                                                         VekScreen_Type startAtScreen, bool initAllScreens,
                                                         bool useDefaultBackground);
    static OpeningScreenBundleData MultipleScreenBundles(std::vector<ScreenWithSuffix> screenTypes,
                                                         VekScreen_Type startAtScreen, bool initAllScreens,
                                                         bool useDefaultBackground);
};

}
