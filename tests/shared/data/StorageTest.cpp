#include "shared/data/Storage.h"
#include "TestTables.h"

#include <gtest/gtest.h>

namespace tolvex {

namespace {

class Records {
public:
    Records& Add(const StorageKey& key, std::string_view record) {
        entries.push_back(
            {key.Key(), static_cast<std::uint32_t>(bytes.size()), static_cast<std::uint32_t>(record.size())});
        bytes += record;
        return *this;
    }
    template<class TRow>
    Records& Add(const StorageKey& key, const TRow& row) {
        RecordWriter writer;
        RecordLayout(Description::Of<TRow>()).Encode(&row, writer);
        return Add(key, std::string_view(writer.Bytes()));
    }
    StorageData Data() const { return {bytes, entries}; }

private:
    std::string bytes;
    std::vector<StorageData::Entry> entries;
};

GymRow Gym(std::string key, std::int32_t price) {
    GymRow row;
    row.LocKey = std::move(key);
    row.Price = {{CurrencyType::Cash, price}};
    return row;
}

CohortOverrideGRSI Override(std::string cohort, std::string table, std::string id, std::int32_t price) {
    CohortOverrideGRSI row;
    row.Cohort = std::move(cohort);
    row.Type = std::move(table);
    row.OverrideId = std::move(id);
    row.Property = "Price";
    row.CountableItems = {{CurrencyType::Cash, price}};
    return row;
}

Records TwoGyms() {
    const GymTable gyms;
    Records records;
    records.Add(StorageKey(201), std::string_view("\2"));
    records.Add(gyms.GetStorageKey(std::uint8_t{1}), Gym("shack", 100));
    records.Add(gyms.GetStorageKey(std::uint8_t{2}), Gym("hall", 200));
    return records;
}

class StorageTest : public testing::Test {
protected:
    Process process;
};

}

TEST_F(StorageTest, AnOverrideChangesOnePriceForOneCohort) {
    const CohortOverrideGSI overrides;
    Records records = TwoGyms();
    records.Add(StorageKey(116), std::string_view("\1\0\0\0", 4));
    records.Add(overrides.GetStorageKey(1), Override("cheap", "201", "2", 5));
    Storage::Set(StorageImplementation::Load(records.Data(), 3));

    const auto price = [](std::uint8_t gym, const Cohorts& cohorts) {
        return Storage::GetGrid<GymTable>(cohorts)->Get(gym)->Price[0].Count;
    };
    EXPECT_EQ(price(2, {"cheap"}), 5);
    EXPECT_EQ(price(1, {"cheap"}), 100);
    EXPECT_EQ(price(2, {}), 200);
    EXPECT_EQ(price(2, {"other"}), 200);
    EXPECT_EQ(Storage::GetGrid<GymTable>({"other"}), Storage::GetGrid<GymTable>());
}

TEST_F(StorageTest, RowsOutliveTheDataThatTheyCameFrom) {
    Storage::Set(StorageImplementation::Load(TwoGyms().Data(), 1));
    const auto held = Storage::GetGrid<GymTable>()->Get(2);
    Storage::Set(StorageImplementation::Load({}, 2));
    EXPECT_EQ(Storage::GetGrid<GymTable>()->Get(2), nullptr);
    EXPECT_EQ(held->LocKey, "hall");
    EXPECT_EQ(held->GetGrid<GymTable>()->Values().Size(), 2U);
}

}
