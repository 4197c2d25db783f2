/*
 * Saves, reads and clears records by storage key, and checks that the preference StorageKeyIds
 * lists each saved id once, in the order of the first save.
 */
#include "client/foundation/StoragePlayerPrefsPersistence.h"

#include "base/core/Process.h"
#include "base/engine/Preferences.h"

#include <gmock/gmock.h>

namespace tolvex {

TEST(StoragePlayerPrefsPersistence, KeepsRecordsUntilTheyAreCleared) {
    using Records = StoragePlayerPrefsPersistence;
    const Process process;
    const StorageKey row(1282);
    const StorageKey table(11);
    EXPECT_EQ(Records::LoadKey(row), std::nullopt);
    // The explicit length is needed because the leading zero byte would end a C string.
    Records::SaveKey(row, std::string_view("\0\xFF", 2));
    Records::SaveKey(table, "");
    Records::SaveKey(row, "new");
    EXPECT_EQ(Preferences::Get().GetText("StorageKeyIds"), "1282,11");
    EXPECT_EQ(Records::LoadKey(row), "new");
    // An empty record is still a record, unlike a missing one.
    EXPECT_EQ(Records::LoadKey(table), "");

    Records::Clear();
    EXPECT_EQ(Records::LoadKey(row), std::nullopt);
    Records::SaveKey(row, "again");
    EXPECT_THAT(Records::KeyIds(), testing::ElementsAre(1282));
}

}
