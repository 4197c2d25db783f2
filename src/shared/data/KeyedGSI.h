#pragma once

#include "base/core/Errors.h"
#include "base/core/Guarded.h"
#include "shared/data/GridStorageItem.h"
#include "shared/data/RecordLayout.h"

#include <algorithm>
#include <concepts>
#include <functional>
#include <numeric>

namespace tolvex {

// The rows of a table in order, each with its key:  for (const auto& [key, row] : grid->Values()) Keeps the table alive
// during the loop.
template<class TKey, class TRow>
class GridRows {
public:
    using Entry = std::pair<TKey, RowPointer<TRow>>;

    GridRows() = default;
    GridRows(std::shared_ptr<const void> life, std::span<const TKey> keys, std::span<const TRow> rows)
        : life(std::move(life)), keys(keys), rows(rows) {}

    std::size_t Size() const { return rows.size(); }
    bool Empty() const { return rows.empty(); }
    Entry At(std::size_t index) const { return {keys[index], {life, &rows[index]}}; }

    class Iterator {
    public:
        using value_type = Entry;
        using difference_type = std::ptrdiff_t;

        Iterator() = default;
        Iterator(const GridRows* rows, std::size_t index) : rows(rows), index(index) {}
        Entry operator*() const { return rows->At(index); }
        Iterator& operator++() { return ++index, *this; }
        Iterator operator++(int) { return {rows, index++}; }
        friend bool operator==(const Iterator&, const Iterator&) = default;

    private:
        const GridRows* rows = nullptr;
        std::size_t index = 0;
    };
    Iterator begin() const { return {this, 0}; }
    Iterator end() const { return {this, Size()}; }

private:
    std::shared_ptr<const void> life;
    std::span<const TKey> keys;
    std::span<const TRow> rows;
};

// A table with one row type and one key type. The rows are decoded on first use. A row with the key 0 is never read.
template<StorageKeyType Id, class TKey, class TRow>
class KeyedGSI : public GridStorageItem {
public:
    using Key = TKey;
    using Row = TRow;
    static constexpr StorageKeyType Table = Id;

    StorageKeyType GridKey() const override { return Id; }

    // All row keys, in the order of the rows. Some keys may have no row.
    virtual std::vector<TKey> Keys() const = 0;
    virtual std::string KeyToBytes(TKey key) const = 0;
    virtual TKey ParseKey(std::string_view text) const = 0;
    virtual TKey KeyOf(std::int64_t number) const = 0;
    virtual std::string KeyToText(TKey key) const = 0;

    bool ContainsInnerKey(TKey key) const {
        const std::vector<TKey> all = Keys();
        return std::ranges::find(all, key) != all.end();
    }

    GridRows<TKey, TRow> Values() const {
        const Rows& read = Read();
        return {Life(), read.keys, read.rows};
    }

    // The row of a key, or null.
    RowPointer<TRow> Get(TKey key) const { return Hand(Find(key)); }
    // Throws when the text is not a valid key.
    RowPointer<TRow> Get(std::string_view key) const { return Get(ParseKey(key)); }

    // The first row with this value in a column, or that satisfies a condition; null if there is none.
    template<class M, class C, class V>
    RowPointer<TRow> First(M C::* column, const V& value) const {
        return First([&](const TRow& row) { return std::invoke(column, row) == value; });
    }
    template<std::predicate<const TRow&> F>
    RowPointer<TRow> First(F&& condition) const {
        const Rows& read = Read();
        const auto found = std::ranges::find_if(read.rows, condition);
        return found == read.rows.end() ? nullptr : Hand(&*found);
    }

    StorageKey GetStorageKey(TKey key) const { return {Id, KeyToBytes(key)}; }
    StorageKey GetStorageKey(std::string_view key) const override { return GetStorageKey(ParseKey(key)); }
    std::string KeyText(const StorageKey& key) const override { return KeyToText(KeyOf(key.Key() >> 8)); }
    std::vector<StorageKey> BaseInnerKeys() const override {
        std::vector<StorageKey> keys;
        for (const TKey& key : Keys())
            keys.push_back(GetStorageKey(key));
        return keys;
    }

    std::shared_ptr<const void> GetRow(std::string_view key) const override { return Get(key); }
    void Preload() const override { Read(); }

    bool OverrideRow(std::string_view key, std::span<const CohortOverrideGRSI* const> overrides) override {
        TRow* const row = Find(ParseKey(key));
        if (!row) return false;
        for (const CohortOverrideGRSI* change : overrides)
            Apply(*row, *change);
        return true;
    }
    bool ResetRowFromBaseStorage(std::string_view text) override {
        const TKey key = ParseKey(text);
        TRow* const row = read.isRead ? Find(key) : nullptr;
        if (row) *row = ReadRow(RecordLayout(Description::Of<TRow>()), key);
        return row != nullptr;
    }

private:
    struct Rows {
        bool isRead = false;
        std::vector<TKey> keys;
        std::vector<TRow> rows;
        std::vector<std::uint32_t> byKey;
    };

    RowPointer<TRow> Hand(const TRow* row) const { return row ? RowPointer<TRow>(Life(), row) : nullptr; }

    // These two are virtual so that they are compiled only in the table's own file, not in every file that reads a row.
    virtual TRow* Find(const TKey& key) const {
        Rows& all = Read();
        const auto keyAt = [&](std::uint32_t i) -> const TKey& { return all.keys[i]; };
        const auto found = std::ranges::lower_bound(all.byKey, key, {}, keyAt);
        return found != all.byKey.end() && keyAt(*found) == key ? &all.rows[*found] : nullptr;
    }

    Rows& Read() const {
        if (!read.isRead) ReadRows();
        return read;
    }

    virtual void ReadRows() const {
        Rows all{.isRead = true};
        if (Storage()) ReadRowsInto(all);
        read = std::move(all);
    }

    void ReadRowsInto(Rows& all) const {
        all.keys = Keys();
        std::erase(all.keys, TKey{});
        all.rows.reserve(all.keys.size());
        const RecordLayout layout(Description::Of<TRow>());
        for (const TKey& key : all.keys)
            all.rows.push_back(ReadRow(layout, key));

        const auto keyAt = [&](std::uint32_t i) -> const TKey& { return all.keys[i]; };
        all.byKey.resize(all.keys.size());
        std::iota(all.byKey.begin(), all.byKey.end(), 0U);
        std::ranges::sort(all.byKey, {}, keyAt);
        const auto twice = std::ranges::adjacent_find(all.byKey, {}, keyAt);
        if (twice != all.byKey.end())
            throw FormatError("Table " + Enumeration::Name(Id) + " lists the key " + KeyToText(keyAt(*twice)) +
                              " twice.");
    }

    TRow ReadRow(const RecordLayout& layout, const TKey& key) const {
        const StorageKey storageKey = GetStorageKey(key);
        TRow row;
        Fill(layout, storageKey, row, &row);
        for (const CohortOverrideGRSI* change : OverridesOf(storageKey))
            Guarded("a cohort's override, which is left out", [&] { Apply(row, *change); });
        return row;
    }

    // Rows with columns that cohorts can override define void Override(const CohortOverrideGRSI& change);
    static void Apply([[maybe_unused]] TRow& row, const CohortOverrideGRSI& change) {
        if constexpr (requires { row.Override(change); }) row.Override(change);
    }

    mutable Rows read;
};

}
