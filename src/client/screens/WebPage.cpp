/*
 * Opens a web address outside the game and shows it to the player in a message if that fails.
 * Addresses that UnopenedUrls reports are shown the same way.
 */
#include "client/screens/WebPage.h"

#include "base/core/Process.h"
#include "base/engine/Application.h"
#include "base/engine/UnopenedUrls.h"
#include "base/ui/Markup.h"
#include "client/screens/PopupSystem.h"
#include "texts/Trouble.h"

namespace tolvex {

namespace {

struct Unopened : Trackable {
    Unopened() { Process::Get<UnopenedUrls>().OnFound += {this, &Unopened::TellAddress}; }

    void TellAddress(const std::string& address) {
        // Escaped, so that characters in the address aren't read as markup.
        PopupSystem::Instance().ShowMessagePopup(
            ScriptLocalization::Game_Trouble::openPage(ui::Markup::Escape(address)));
    }
};

}

void WebPage::Open(const std::string& address) {
    // Fetched before the attempt, so that the subscription in its constructor exists even if
    // opening succeeds.
    Unopened& unopened = Process::Get<Unopened>();
    if (!Application::Get().OpenUrl(address)) unopened.TellAddress(address);
}

}
