/*
 * Measures three costs of table storage: loading the raw data, decoding a table at its first
 * access, and reading columns from decoded rows. All three use the same generated blob, which
 * holds two tables of shop items and is built once. The data goes through the same layout, keys
 * and blob writer for each row, and the benchmarks then load it with Storage and read one table
 * through its grid.
 */
#include "shared/data/RecordLayout.h"
#include "shared/data/Storage.h"
#include "shared/data/StorageBlob.h"
#include "shared/tables/ItemGSI.h"

#include <benchmark/benchmark.h>

#include <malloc.h>

namespace tolvex {
namespace {

// Ids run from 1 to this number. It must stay below 32,767, because the loop over 16-bit ids
// counts one past it before it stops.
constexpr std::int16_t itemCount = 25'000;

// Appends a record and remembers where it lies. The entry has to be made before the bytes grow,
// since the old size is the offset: with 10 bytes present, a record of 4 bytes gets offset 10 and
// length 4.
void Add(const StorageKey& key, std::string_view record, std::string& bytes, std::vector<StorageData::Entry>& entries) {
    entries.push_back({key.Key(), static_cast<std::uint32_t>(bytes.size()), static_cast<std::uint32_t>(record.size())});
    bytes += record;
}

// Two tables with this many shop items, which are as long as real ones.
const std::string& Blob() {
    static const std::string blob = [] {
        std::string bytes;
        std::vector<StorageData::Entry> entries;
        const RecordLayout layout(Description::Of<ItemGRSI>());
        for (const std::uint8_t table : {28, 200}) {
            // The first record of a table has the bare table number as its key and holds the
            // number of rows.
            RecordWriter count;
            count.Write(itemCount);
            Add(StorageKey(table), count.Bytes(), bytes, entries);
            for (std::int16_t id = 1; id <= itemCount; ++id) {
                ItemGRSI item;
                item.LocKey = "punching_bag_" + std::to_string(id);
                item.Price = {{CurrencyType::Cash, id * 10}, {CurrencyType::Credits, id}};
                item.TrainingTypeIds = {1, 2, 3};
                RecordWriter row;
                layout.Encode(&item, row);
                // The low byte of the key is the table and the bits above it are the id: row 1 of
                // table 28 gets 256 + 28 = 284. Ids start at 1 because id 0 would give the key of
                // the count record.
                Add(StorageKey((std::int64_t{id} << 8) + table), row.Bytes(), bytes, entries);
            }
        }
        return StorageBlob::Write({std::move(bytes), std::move(entries)});
    }();
    return blob;
}

// Loads 50,000 rows from the server's data.
void LoadFiftyThousandRows(benchmark::State& state) {
    const Process process;
    for (auto _ : state)
        Storage::LoadStorageData(Blob(), 1);
    state.counters["bytes"] = static_cast<double>(Blob().size());
}
BENCHMARK(LoadFiftyThousandRows)->Unit(benchmark::kMillisecond);

// The first access to a table decodes all its rows.
void DecodeTwentyFiveThousandRows(benchmark::State& state) {
    const Process process;
    double bytesPerRow = 0;
    for (auto _ : state) {
        // Loading again makes the next access decode the table again. It happens while the timer
        // is paused, so that only decoding is measured.
        state.PauseTiming();
        Storage::LoadStorageData(Blob(), 1);
        const auto before = mallinfo2();
        state.ResumeTiming();
        benchmark::DoNotOptimize(Storage::GetGrid<ItemGSI>()->Get(1));
        state.PauseTiming();
        const auto after = mallinfo2();
        // Large blocks are mapped separately and appear only in hblkhd, so both numbers are
        // needed. The difference is divided by the rows of one table because only one is accessed.
        // The last iteration decides the reported value.
        bytesPerRow = static_cast<double>(after.uordblks + after.hblkhd - before.uordblks - before.hblkhd) / itemCount;
        state.ResumeTiming();
    }
    state.counters["bytes per row"] = bytesPerRow;
}
BENCHMARK(DecodeTwentyFiveThousandRows)->Unit(benchmark::kMillisecond);

// Reads data like the game: table, row, column.
void ReadAMillionColumns(benchmark::State& state) {
    const Process process;
    Storage::LoadStorageData(Blob(), 1);
    for (auto _ : state) {
        std::int64_t sum = 0;
        // The remainder plus 1 keeps the ids valid: i = 24,999 reads row 25,000, and i = 25,000
        // starts again at row 1. Each row is read 40 times.
        for (int i = 0; i < 1'000'000; ++i)
            sum += Storage::GetGrid<ItemGSI>()->Get(static_cast<std::int16_t>(i % itemCount + 1))->Size;
        benchmark::DoNotOptimize(sum);
    }
}
BENCHMARK(ReadAMillionColumns)->Unit(benchmark::kMillisecond);

}
}
