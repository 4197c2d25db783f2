#pragma once

#include "base/core/Event.h"
#include "client/startup/DeepLinkData.h"

namespace tolvex {

// Receives the links with which the system opens the game, or that it sends to the running game. A new link replaces
// the previous one, even if that wasn't opened yet.
class DeepLinkHandler : public Trackable {
public:
    DeepLinkHandler();

    Event<DeepLinkData&> OnDeepLinkUpdated;
    // The pending link or the last opened one; null without one.
    DeepLinkData* CurrentDeepLink() { return currentDeepLink ? &*currentDeepLink : nullptr; }
    bool HasPendingFeatureLink() const;
    // Marks the link as opened.
    void FinishProceeding();
    // Adds a link from an ad, unless there is another link already. The partner sends it only once, so it is saved
    // until the player can open it, even after a restart.
    void QueueExternalUrl(const std::string& url);

private:
    void ProcessDeepLink(std::string url);

    std::optional<DeepLinkData> currentDeepLink;
};

}
