#pragma once

#include "base/core/Delegate.h"

namespace tolvex {

// Keeps the static data as new as the server's. New data is loaded on other threads and then replaces the current data
// as a whole (see Storage).
class StorageClient {
public:
    // 0 before the first load.
    static int Version();
    static bool IsUpToDate();

    // Makes the next SyncStorage ask the server for newer data, even if it was loaded before.
    static void SetShouldResyncFromServer();
    static bool ShouldResyncFromServer();

    // Calls one of the two; at once when there is nothing to load.
    static void SyncStorage(Delegate<> onComplete, Delegate<> onFail);
    // Calls `onLoaded` once: now, or after the first successful load.
    static void WaitUntilLoaded(Delegate<> onLoaded);

    // For use without a server: loads the data that ships with the local server. Throws when it is missing.
    static void LoadShippedData();

    // Deletes the stored copy, so that the next load fetches everything.
    static void DeleteLocalData();
};

}
