#include "client/screens/OpeningScreenBundleData.h"

namespace tolvex {

OpeningScreenBundleData OpeningScreenBundleData::SingleScreenBundle(VekScreen_Type screenType,
                                                                    std::string screenVariationSuffix, bool shouldOpen,
                                                                    bool closePreviousScreens, bool useBG) {
    return MultipleScreenBundle({{screenType, std::move(screenVariationSuffix)}}, false, shouldOpen,
                                closePreviousScreens, useBG, screenType);
}

OpeningScreenBundleData OpeningScreenBundleData::StandardSingleScreenBundle(VekScreen_Type screenType,
                                                                            std::string screenNameVariationSuffix) {
    return SingleScreenBundle(screenType, std::move(screenNameVariationSuffix), true, true, true);
}

OpeningScreenBundleData
OpeningScreenBundleData::SingleScreenBundleWithoutBackground(VekScreen_Type screenType,
                                                             std::string screenNameVariationSuffix) {
    return SingleScreenBundle(screenType, std::move(screenNameVariationSuffix), true, true, false);
}

OpeningScreenBundleData OpeningScreenBundleData::MultipleScreenBundle(std::vector<ScreenWithSuffix> screenTypes,
                                                                      bool initSecondaryScreens, bool shouldOpen,
                                                                      bool closePreviousScreens, bool useBG,
                                                                      VekScreen_Type startAtScreen) {
    return {.ScreenTypesWithVariantSuffix = std::move(screenTypes),
            .ShouldOpen = shouldOpen,
            .InitSecondaryScreens = initSecondaryScreens,
            .ClosePreviousScreens = closePreviousScreens,
            .UseBuiltInBackground = useBG,
            .StartAtScreen = startAtScreen};
}

OpeningScreenBundleData OpeningScreenBundleData::MultipleScreenBundles(const std::vector<VekScreen_Type>& screenTypes,
                                                                       VekScreen_Type startAtScreen,
                                                                       bool initAllScreens, bool useDefaultBackground) {
    std::vector<ScreenWithSuffix> screens;
    for (const VekScreen_Type type : screenTypes)
        screens.emplace_back(type, "");
    return MultipleScreenBundles(std::move(screens), startAtScreen, initAllScreens, useDefaultBackground);
}

OpeningScreenBundleData OpeningScreenBundleData::MultipleScreenBundles(std::vector<ScreenWithSuffix> screenTypes,
                                                                       VekScreen_Type startAtScreen,
                                                                       bool initAllScreens, bool useDefaultBackground) {
    return MultipleScreenBundle(std::move(screenTypes), initAllScreens, true, true, useDefaultBackground,
                                startAtScreen);
}

}
