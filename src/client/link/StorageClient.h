#pragma once

#include "base/core/Delegate.h"

namespace tolvex {

// Keeps the static data as new as the server's. It is loaded on other threads and then takes the place of the current
// one as a whole (see Storage).
class StorageClient {
public:
    // 0 before the first load.
    static int Version();
    static bool IsUpToDate();

    // Makes the next SyncStorage load even when the data is up to date.
    static void SetShouldResyncFromServer(bool value);
    static bool ShouldResyncFromServer();

    // Calls one of the two: at once when there is nothing to load.
    static void SyncStorage(Delegate<> onComplete, Delegate<> onFail);
    // Once: now, or after the first load that succeeds.
    static void WaitUntilLoaded(Delegate<> onLoaded);

    // For those who look at something without a server: the data that ships with the local one. Throws when it is missing.
    static void LoadShippedData();

    // Forgets the stored copy, so that the next load fetches everything.
    static void DeleteLocalData();
};

}
