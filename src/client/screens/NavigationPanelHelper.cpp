#include "client/screens/NavigationPanelHelper.h"

#include "base/core/Text.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/TitleWithCross.h"

namespace tolvex {

void NavigationPanelHelper::ChangeCrossPanelTitle(const std::string& theText, bool showCurrency, bool showDivider) {
    TitleWithCross* bar = ScreensManager::Instance().GetCurrentTitleWithCross();
    if (!bar) return;
    if (Text::IsBlank(theText))
        bar->SetNoTitleMode();
    else
        bar->ChangeTitle(theText, showDivider);
    bar->SetBackButton();
    bar->SetCurrencyState(showCurrency);
}

TitleWithCross* NavigationPanelHelper::GetOrCreateTitleWithCross() {
    ScreensManager& screens = ScreensManager::Instance();
    if (screens.CurrentNavigationPanel()) return screens.CurrentTitleWithCross();
    return dynamic_cast<TitleWithCross*>(
        screens.OpenNewNavigationPanel(VekNavigationPanel_Type::TitleWithCross, false, false));
}

}
