#include "client/startup/DeepLinkHandler.h"

#include "base/core/Log.h"
#include "base/engine/Application.h"

namespace tolvex {

DeepLinkHandler::DeepLinkHandler() {
    Application& application = Application::Get();
    application.OnLink += {this, &DeepLinkHandler::ProcessDeepLink};
    ProcessDeepLink(application.launchLink);
}

void DeepLinkHandler::ProcessDeepLink(std::string url) {
    if (url.empty()) return;
    currentDeepLink.emplace(std::move(url));
    Log::i(currentDeepLink->ToString());
    if (!currentDeepLink->IsValid()) return currentDeepLink.reset();
    OnDeepLinkUpdated.RaiseEach(*currentDeepLink);
}

void DeepLinkHandler::QueueExternalUrl(const std::string& url) {
    if (!currentDeepLink) ProcessDeepLink(url);
}

bool DeepLinkHandler::HasPendingFeatureLink() const {
    return currentDeepLink && !currentDeepLink->IsProceeded() &&
           currentDeepLink->LinkType() != DeepLinkType::zaze_account_link;
}

}
