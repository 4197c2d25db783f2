#include "client/screens/WebPage.h"

#include "base/engine/Application.h"
#include "base/ui/Markup.h"
#include "client/screens/PopupSystem.h"
#include "texts/Trouble.h"

namespace tolvex {

void WebPage::Open(const std::string& address) {
    if (Application::Get().OpenUrl(address)) return;
    PopupSystem::Instance().ShowMessagePopup(ScriptLocalization::Game_Trouble::openPage(ui::Markup::Escape(address)));
}

}
