#pragma once

#include <string>

namespace tolvex {

class TitleWithCross;

class NavigationPanelHelper {
public:
    // What a screen does with the title bar when it opens. Without a text there is only the cross.
    static void ChangeCrossPanelTitle(const std::string& theText, bool showCurrency, bool showDivider = true);
    static TitleWithCross* GetOrCreateTitleWithCross();
};

}
