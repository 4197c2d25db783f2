/*
 * Holds the current link and tells listeners about each new valid one. At the start it takes the
 * link that launched the game or, without one, the saved link from an ad. The saved link is
 * removed once it is opened or replaced.
 */
#include "client/startup/DeepLinkHandler.h"

#include "base/core/Log.h"
#include "base/engine/Application.h"
#include "client/foundation/PlayerPrefs.h"

namespace tolvex {

namespace {

const StringPlayerPrefs waitingAdvertisement("WaitingAdvertisement");

}

DeepLinkHandler::DeepLinkHandler() {
    Application& application = Application::Get();
    application.OnLink += {this, &DeepLinkHandler::ProcessDeepLink};
    ProcessDeepLink(application.launchLink.empty() ? waitingAdvertisement.GetValue().value_or("")
                                                   : application.launchLink);
}

void DeepLinkHandler::ProcessDeepLink(std::string url) {
    if (url.empty()) return;
    currentDeepLink.emplace(std::move(url));
    Log::i(currentDeepLink->ToString());
    // A newer link replaces the one from an ad.
    if (!currentDeepLink->IsValid() || waitingAdvertisement.GetValue() != currentDeepLink->Url())
        waitingAdvertisement.Remove();
    // An invalid link also discards the previous one, and listeners hear nothing.
    if (!currentDeepLink->IsValid()) return currentDeepLink.reset();
    OnDeepLinkUpdated.RaiseEach(*currentDeepLink);
}

void DeepLinkHandler::QueueExternalUrl(const std::string& url) {
    if (currentDeepLink) return;
    // Must be saved before processing, because ProcessDeepLink removes a saved link that differs
    // from the current one.
    waitingAdvertisement.SetValue(DeepLinkData(url).Url());
    ProcessDeepLink(url);
}

void DeepLinkHandler::FinishProceeding() {
    if (!currentDeepLink) return;
    currentDeepLink->FinishProceeding();
    if (waitingAdvertisement.GetValue() == currentDeepLink->Url()) waitingAdvertisement.Remove();
}

bool DeepLinkHandler::HasPendingFeatureLink() const {
    return currentDeepLink && !currentDeepLink->IsProceeded() &&
           currentDeepLink->LinkType() != DeepLinkType::zaze_account_link;
}

}
