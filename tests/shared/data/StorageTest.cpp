/*
 * Checks the path from a written blob to the rows that callers see. Blob builds two gyms and a
 * list of overrides, LoadStorageData makes them current, and GetGrid returns the table for a set
 * of cohorts. Later tests replace the data while rows are held, change rows in place, and load
 * records directly to compare the kinds of tables. Storage is reached through static functions, so
 * a test has to load its own data before it reads.
 */
#include "shared/data/Storage.h"

#include "Records.h"
#include "TestTables.h"
#include "shared/data/StorageBlob.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace tolvex {

namespace {

GymRow Gym(std::string key, std::int32_t price) {
    GymRow row;
    row.LocKey = std::move(key);
    row.Price = {{CurrencyType::Cash, price}};
    return row;
}

// The table is given as text, either its number, such as 201 for GymTable, or its name. The id of
// the row is text as well.
CohortOverrideGRSI PriceFor(std::string cohort, std::string table, std::string id, std::int32_t price) {
    CohortOverrideGRSI row;
    row.Cohort = std::move(cohort);
    row.Type = std::move(table);
    row.OverrideId = std::move(id);
    row.Property = "Price";
    row.CountableItems = {{CurrencyType::Cash, price}};
    return row;
}

// Throws if the gym doesn't exist, which a later test relies on.
std::int32_t PriceOf(std::uint8_t gym, const Cohorts& cohorts = {}) {
    return Storage::GetGrid<GymTable>(cohorts)->Get(gym)->Price[0].Count;
}

// Gym 1 costs 100 in all tests that use this, and only the price of gym 2 varies. The overrides
// are rows of a table too and are numbered from 1.
std::string Blob(std::int32_t price, const std::vector<CohortOverrideGRSI>& overrides = {}) {
    Records records;
    records.Add<GymTable>({Gym("shack", 100), Gym("hall", price)}).Add<CohortOverrideGSI>(overrides);
    return StorageBlob::Write(records.Data());
}

class StorageTest : public testing::Test {
protected:
    // The test framework creates a new fixture for each test, so no two tests share this object.
    Process process;
};

}

TEST_F(StorageTest, AppliesAnOverrideOnlyToItsCohort) {
    Storage::LoadStorageData(Blob(200, {PriceFor("cheap", "201", "2", 5)}), 3);
    EXPECT_EQ(PriceOf(2, {"cheap"}), 5);
    EXPECT_EQ(PriceOf(1, {"cheap"}), 100);
    EXPECT_EQ(PriceOf(2), 200);
    EXPECT_EQ(PriceOf(2, {"other"}), 200);
}

// The word second can't be read as the number that Tier needs. That override is skipped, and the
// next one for the same row must still apply.
TEST_F(StorageTest, IgnoresInvalidOverrides) {
    CohortOverrideGRSI misfit = PriceFor("cheap", "201", "2", 0);
    misfit.Property = "Tier";
    misfit.StringValue = "second";
    Storage::LoadStorageData(Blob(200, {misfit, PriceFor("cheap", "201", "2", 5)}), 3);
    EXPECT_EQ(PriceOf(2, {"cheap"}), 5);
}

TEST_F(StorageTest, SharesTablesAndAppliesCohortsAlphabetically) {
    Storage::LoadStorageData(Blob(200, {PriceFor("b", "201", "2", 7), PriceFor("A", "201", "2", 5),
                                        PriceFor("z", "Configs", "2", 9), PriceFor("x", "no table", "2", 9)}),
                             1);
    // The order in the call doesn't matter: A sets 5 first, then b sets 7.
    EXPECT_EQ(PriceOf(2, {"b", "A"}), 7);
    const auto grid = [](const Cohorts& cohorts) { return Storage::GetGrid<GymTable>(cohorts); };
    // Equal handles mean one shared table. Cohorts count only if they change this table: z changes
    // another one and x names none, so both lead to the base table. Repeated cohorts count once.
    EXPECT_EQ(grid({"b", "A"}), grid({"A", "z", "b"}));
    EXPECT_EQ(grid({"A", "A"}), grid({"A"}));
    EXPECT_EQ(grid({"z", "x"}), grid({}));
    EXPECT_NE(grid({"A"}), grid({}));
}

TEST_F(StorageTest, KeepsTheCurrentDataWhenNewDataIsDamaged) {
    Storage::LoadStorageData(Blob(200), 1);
    const std::string good = Blob(300);
    // Without its last 9 bytes the blob can't be read to the end. The checks below show that
    // neither the rows nor the version are replaced before loading has succeeded.
    EXPECT_ANY_THROW(Storage::LoadStorageData(good.substr(0, good.size() - 9), 2));
    // The same table by name and by number.
    EXPECT_ANY_THROW(
        Storage::LoadStorageData(Blob(300, {PriceFor("a", "Configs", "1", 1), PriceFor("a", "11", "1", 1)}), 2));
    EXPECT_EQ(PriceOf(2), 200);
    EXPECT_EQ(Storage::Version(), 1);
}

// A held row keeps its own table alive. After the load it still reaches both old rows, while a new
// lookup finds nothing.
TEST_F(StorageTest, KeepsRowsAliveAfterNewDataIsLoaded) {
    Storage::LoadStorageData(Blob(200), 1);
    const auto held = Storage::GetGrid<GymTable>()->Get(2);
    int told = 0;
    const auto subscriber = std::make_shared<int>();
    // Subscribed after the first load, so the counter sees just the second one.
    Storage::OnLoaded() += {subscriber, [&] { ++told; }};
    Storage::LoadStorageData(StorageBlob::Write({}), 2);
    EXPECT_EQ(told, 1);
    EXPECT_FALSE(Storage::IsLoaded());
    EXPECT_EQ(Storage::GetGrid<GymTable>()->Get(2), nullptr);
    EXPECT_ANY_THROW(PriceOf(2)) << "it would crash the game";
    EXPECT_EQ(held->LocKey, "hall");
    EXPECT_EQ(held->GetGrid<GymTable>()->Values().Size(), 2U);
}

// The override changes the existing row object, so a holder sees the price go from 200 to 5 and
// back. Resetting a row without an override returns false, and so does overriding row 3, which the
// blob doesn't contain.
TEST_F(StorageTest, OverridesARowAndRestoresIt) {
    Storage::LoadStorageData(Blob(200), 1);
    const auto grid = Storage::GetGrid<GymTable>();
    EXPECT_FALSE(grid->ResetRowFromBaseStorage("2"));
    const auto held = grid->Get(2);
    // Cohort, table and id may stay empty because OverrideRow gets the row's key directly.
    const CohortOverrideGRSI change = PriceFor("", "", "", 5);
    const CohortOverrideGRSI* const changes[] = {&change};
    EXPECT_TRUE(grid->OverrideRow("2", changes));
    EXPECT_EQ(held->Price[0].Count, 5);
    EXPECT_TRUE(grid->ResetRowFromBaseStorage("2"));
    EXPECT_EQ(held->Price[0].Count, 200);
    EXPECT_FALSE(grid->OverrideRow("3", changes));
}

TEST_F(StorageTest, EveryKindOfTableListsItsRows) {
    Records records;
    // Holds the count 3, the keys 9, 0 and 4 with two bytes each, and then 42 for Extra. The
    // length is given because the text contains zero bytes.
    records.Add(StorageKey(202), std::string_view("\3\0\x09\0\0\0\x04\0\x2A\0\0\0", 12));
    records.Add<ListedTable>(4, {.Number = 44}).Add<ListedTable>(9, {.Number = 99});
    records.Add<CornerTable>(Corner::Red, {.Number = 3});
    // This single byte is the row count of GymTable. 255 is also the highest byte key, so a loop
    // with a byte as counter would wrap to 0 and never end.
    records.Add(StorageKey(201), std::string_view("\xFF"));
    Storage::Set(StorageImplementation::Load(records.Data()));

    const auto numbers = [](const auto& grid) {
        std::vector<std::int64_t> found;
        for (const auto& [key, row] : grid->Values()) {
            EXPECT_EQ(static_cast<std::int64_t>(key), row->InnerKey());
            // Puts key and content into one number: 9099 is key 9 with the value 99.
            found.push_back(row->InnerKey() * 1000 + row->Number);
        }
        return found;
    };
    const auto listed = Storage::GetGrid<ListedTable>();
    // Rows follow the stored list, so 9 comes before 4.
    EXPECT_THAT(numbers(listed), testing::ElementsAre(9099, 4044)); // without the key 0
    EXPECT_EQ(listed->Extra, 42);

    const auto corners = Storage::GetGrid<CornerTable>();
    // Blue has no record and still appears with the default 0, hence 1000. The order is by number,
    // not by declaration. Unknown isn't listed, and it counts as contained although Get finds no
    // row.
    EXPECT_THAT(numbers(corners), testing::ElementsAre(1000, 3003));
    EXPECT_EQ(corners->Get("Red")->Number, 3);
    EXPECT_TRUE(corners->ContainsInnerKey(Corner::Unknown));
    EXPECT_EQ(corners->Get(Corner::Unknown), nullptr);

    const auto gyms = Storage::GetGrid<GymTable>();
    EXPECT_EQ(gyms->Values().Size(), 255U);
    EXPECT_EQ(gyms->Get("7"), gyms->Get(7));
    EXPECT_ANY_THROW(gyms->Get("abc"));
    // 256 doesn't fit the byte key. It has to fail, because cutting it to 0 would silently ask for
    // another row.
    EXPECT_ANY_THROW(gyms->Get("256"));
}

// The record announces 2,147,483,647 rows and contains none of them. Creating them from the count
// alone would exhaust memory.
TEST_F(StorageTest, LimitsMemoryForADamagedRowCount) {
    Records records;
    records.Add(StorageKey(116), std::string_view("\xFF\xFF\xFF\x7F"));
    Storage::Set(StorageImplementation::Load(records.Data()));
    EXPECT_TRUE(Storage::GetGrid<CohortOverrideGSI>()->Values().Empty());
}

}
