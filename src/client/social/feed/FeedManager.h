#pragma once

#include "client/foundation/Singleton.h"
#include "client/social/feed/FeedEntryData.h"

namespace tolvex {

// Keeps new notices until the player opens a screen that may show them.
class FeedManager : public Trackable {
public:
    static FeedManager& Instance() { return Session::Get<FeedManager>(); }
    FeedManager();

    Event<> OnEntryAdded;

    void Tell(const FeedEntryPointer& entry);
    static bool FeedMessageAllowed(const FeedEntryData& entry);
    bool HasSomethingToShow() const;
    // The oldest first. Outdated entries are dropped.
    std::vector<FeedEntryPointer> TakeWhatMayBeShown();
    void AddToBackLog(std::vector<FeedEntryPointer> entries);

private:
    void ProcessIncomingFeedEvent(const ParameterDictionary& parameters);

    std::vector<FeedEntryPointer> feedBackLog;
};

}
