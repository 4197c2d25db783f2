/*
 * Sets up the shared title bar: a blank text selects the mode without a title, while the back
 * button and the currency display are set in either case.
 */
#include "client/screens/NavigationPanelHelper.h"

#include "base/core/Text.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/TitleWithCross.h"

namespace tolvex {

void NavigationPanelHelper::ChangeCrossPanelTitle(const std::string& theText, Balance balance) {
    TitleWithCross& bar = ScreensManager::Instance().GetOrCreateTitleWithCross();
    if (Text::IsBlank(theText))
        bar.SetNoTitleMode();
    else
        bar.ChangeTitle(theText);
    bar.SetBackButton();
    bar.SetCurrencyState(balance == Balance::IsShown);
}

}
