#pragma once

#include "base/core/Event.h"
#include "base/ui/Page.h"

#include <optional>
#include <vector>

namespace tolvex::ui {

// The entries of a list: set all at once, or loaded page by page when the player gets near the end.
class ListData : public Trackable {
public:
    int pageSize = 20;
    // Loads the next page when fewer entries than this remain after the last visible one.
    int ahead = 5;

    const std::vector<ListEntry>& Entries() const { return entries; }
    // The index of the first changed entry; all entries after it are new too.
    Event<int> OnChanged;

    void Set(std::vector<ListEntry> all);
    // Removes all entries; the content is unknown until new data are set.
    void Clear();
    // Keeps the old entries until enough new ones are loaded to replace those that the player has seen.
    void Load(Delegate<Page> loader);

    bool IsLoading() const { return loading; }
    // True while loading further entries, but not while reloading.
    bool IsLoadingMore() const { return loading && !renewing; }
    bool HasFailed() const { return failed; }
    // True if all entries are loaded, even if there are none.
    bool IsComplete() const { return complete; }
    // The last entry that is visible; -1: none.
    void SeenUpTo(int index);
    // After an error, loading stops until this is called.
    void TryAgain() { failed = false; }

private:
    void Ask();
    void Receive(Page::Answer answer);

    std::vector<ListEntry> entries;
    std::vector<ListEntry> renewed; // replaces the old entries when there are enough
    bool renewing = false;
    Delegate<Page> load;
    std::optional<int> total;
    int seen = -1;
    int request = 0; // the current request; responses to others are ignored
    bool loading = false;
    bool failed = false;
    bool complete = false;
};

}
