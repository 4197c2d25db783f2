#pragma once

#include "client/foundation/Singleton.h"
#include "client/social/feed/FeedEntryData.h"

namespace tolvex {

// Keeps the notices that come until the player looks at a screen over which they may be shown.
class FeedManager : public Trackable {
public:
    static FeedManager& Instance() { return Session::Get<FeedManager>(); }
    FeedManager();

    Event<> OnEntryAdded;

    void Tell(const FeedEntryPointer& entry);
    static bool FeedMessageAllowed(const FeedEntryData& entry);
    bool HasSomethingToShow() const;
    // The oldest first. What others have overtaken is dropped.
    std::vector<FeedEntryPointer> TakeWhatMayBeShown();
    void AddToBackLog(std::vector<FeedEntryPointer> entries);

private:
    void ProcessIncomingFeedEvent(const ParameterDictionary& parameters);

    std::vector<FeedEntryPointer> feedBackLog;
};

}
