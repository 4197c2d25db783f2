/*
 * Fills the options for opening a bundle: either one screen with the built-in background switched
 * off, or several screens in the given order with a chosen start and the other options at their
 * defaults.
 */
#include "client/screens/OpeningScreenBundleData.h"

namespace tolvex {

OpeningScreenBundleData OpeningScreenBundleData::SingleScreenBundleWithoutBackground(VekScreen_Type screenType) {
    return {.ScreenTypesWithVariantSuffix = {{screenType, {}}}, .UseBuiltInBackground = false};
}

OpeningScreenBundleData OpeningScreenBundleData::MultipleScreenBundles(const std::vector<VekScreen_Type>& screenTypes,
                                                                       VekScreen_Type startAtScreen) {
    OpeningScreenBundleData data{.StartAtScreen = startAtScreen};
    for (const VekScreen_Type type : screenTypes)
        data.ScreenTypesWithVariantSuffix.emplace_back(type, "");
    return data;
}

}
