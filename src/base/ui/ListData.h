#pragma once

#include "base/core/Event.h"
#include "base/ui/Page.h"

#include <optional>
#include <vector>

namespace tolvex::ui {

// The entries of a list: from its owner at once, or page by page as somebody comes near the end of them.
class ListData : public Trackable {
public:
    int pageSize = 20;
    // The next page is due when fewer entries than this lie behind the last one that is seen.
    int ahead = 5;

    const std::vector<ListEntry>& Entries() const { return entries; }
    // The first entry that is new, and so is each behind it.
    Event<int> OnChanged;

    void Set(std::vector<ListEntry> all);
    // Until it is given something nobody knows what belongs here.
    void Clear();
    // What is there stays until as much of the new data has come as somebody has seen of the old.
    void Load(Delegate<Page> loader);

    bool IsLoading() const { return loading; }
    // Not data that come anew, but what lies behind the last entry.
    bool IsLoadingMore() const { return loading && !renewing; }
    bool HasFailed() const { return failed; }
    // There are no others, and none at all if it has none.
    bool IsComplete() const { return complete; }
    // Somebody sees entries up to this one; -1: none.
    void SeenUpTo(int index);
    // After a failure it asks no more until somebody wishes so.
    void TryAgain() { failed = false; }

private:
    void Ask();
    void Receive(Page::Answer answer);

    std::vector<ListEntry> entries;
    std::vector<ListEntry> renewed; // takes the place of the others when there is enough of it
    bool renewing = false;
    Delegate<Page> load;
    std::optional<int> total;
    int seen = -1;
    int request = 0; // the only one whose answer is awaited
    bool loading = false;
    bool failed = false;
    bool complete = false;
};

}
