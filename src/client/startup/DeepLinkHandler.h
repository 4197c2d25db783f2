#pragma once

#include "base/core/Event.h"
#include "client/startup/DeepLinkData.h"

namespace tolvex {

// Takes the links with which the system opens the game, or that it hands to the running one. Each replaces the one
// before it, which then is never followed.
class DeepLinkHandler : public Trackable {
public:
    DeepLinkHandler();

    Event<DeepLinkData&> OnDeepLinkUpdated;
    // The one that waits to be followed, or was followed last; null when there is none.
    DeepLinkData* CurrentDeepLink() { return currentDeepLink ? &*currentDeepLink : nullptr; }
    bool HasPendingFeatureLink() const;
    // Somebody follows it now.
    void FinishProceeding();
    // From an advertisement. The player's own links go first. It is told once, and so waits for him also when he leaves the
    // game before he can follow it.
    void QueueExternalUrl(const std::string& url);

private:
    void ProcessDeepLink(std::string url);

    std::optional<DeepLinkData> currentDeepLink;
};

}
