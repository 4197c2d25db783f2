#pragma once

#include "shared/data/KeyedGSI.h"
#include "shared/data/RecordLayout.h"
#include "shared/enums/ItemType.h"

#include <limits>

namespace tolvex {

namespace GridKeys {

// Reads a whole number between the two limits, or throws.
std::int64_t Parse(std::string_view text, std::int64_t least, std::int64_t greatest);
std::string ToBytes(std::int64_t key, std::size_t width);
// The ids of all items of one type, from the item ranges of the same data.
std::vector<std::int16_t> OfItems(const GridStorageItem& grid, ItemType type);

}

// Tables with numbers as keys.
template<StorageKeyType Id, std::integral TKey, class TRow>
class NumberedGSI : public KeyedGSI<Id, TKey, TRow> {
public:
    std::string KeyToBytes(TKey key) const override { return GridKeys::ToBytes(key, sizeof(TKey)); }
    TKey ParseKey(std::string_view text) const override {
        using Limits = std::numeric_limits<TKey>;
        return static_cast<TKey>(GridKeys::Parse(text, Limits::min(), Limits::max()));
    }
    TKey KeyOf(std::int64_t number) const override { return static_cast<TKey>(number); }
    std::string KeyToText(TKey key) const override { return std::to_string(key); }
};

// Rows 1 to N; N is stored in the table's own record.
template<StorageKeyType Id, std::integral TKey, class TRow>
class StaticGSI : public NumberedGSI<Id, TKey, TRow> {
public:
    TKey InnerKeysCount = 0;

    int Count() const override { return static_cast<int>(InnerKeysCount); }
    bool IsStatic() const override { return true; }
    std::vector<TKey> Keys() const override {
        std::vector<TKey> keys(static_cast<std::size_t>(std::max(Count(), 0)));
        std::iota(keys.begin(), keys.end(), TKey{1});
        return keys;
    }

    void ReadKeys(RecordReader& reader) override { ColumnCodec::Decode(TypeOf<TKey>, reader, &InnerKeysCount); }
    void WriteKeys(std::span<const StorageKey> keys, RecordWriter& writer) const override {
        writer.Write(static_cast<TKey>(keys.size()));
    }
};
template<StorageKeyType Id, class TRow>
using IntStaticGSI = StaticGSI<Id, std::int32_t, TRow>;
template<StorageKeyType Id, class TRow>
using ShortStaticGSI = StaticGSI<Id, std::int16_t, TRow>;
template<StorageKeyType Id, class TRow>
using ByteStaticGSI = StaticGSI<Id, std::uint8_t, TRow>;

// The keys that the table's own record lists, in that order.
template<StorageKeyType Id, std::integral TKey, class TRow>
class DynamicGSI : public NumberedGSI<Id, TKey, TRow> {
public:
    std::vector<TKey> DynamicInnerKeys;

    int Count() const override { return static_cast<int>(DynamicInnerKeys.size()); }
    bool IsDynamic() const override { return true; }
    std::vector<TKey> Keys() const override { return DynamicInnerKeys; }

    void ReadKeys(RecordReader& reader) override {
        ColumnCodec::Decode(TypeOf<std::vector<TKey>>, reader, &DynamicInnerKeys);
    }
    void WriteKeys(std::span<const StorageKey> keys, RecordWriter& writer) const override {
        std::vector<TKey> listed;
        for (const StorageKey& key : keys)
            listed.push_back(this->KeyOf(key.Key() >> 8));
        ColumnCodec::Encode(TypeOf<std::vector<TKey>>, &listed, writer);
    }
};

// One row for each value of an enumeration, ascending. The key contains only the lowest bytes of the value.
template<StorageKeyType Id, NamedEnumeration TKey, class TRow, std::size_t KeyWidth = 1>
class EnumKeyGSI : public KeyedGSI<Id, TKey, TRow> {
public:
    int Count() const override { return static_cast<int>(Keys().size()); }
    std::vector<TKey> Keys() const override { return Enumeration::Values<TKey>(); }

    std::string KeyToBytes(TKey key) const override {
        return GridKeys::ToBytes(static_cast<std::int64_t>(key), KeyWidth);
    }
    TKey ParseKey(std::string_view text) const override {
        const auto key = Enumeration::Parse<TKey>(text);
        return key ? *key : UnknownKey(text);
    }
    TKey KeyOf(std::int64_t number) const override {
        return static_cast<TKey>(number & ((std::int64_t{1} << (8 * KeyWidth)) - 1));
    }
    std::string KeyToText(TKey key) const override { return Enumeration::Name(key); }

protected:
    // The value for a text that names no enumeration value. Some tables have a row for it, others throw.
    virtual TKey UnknownKey(std::string_view) const { return TKey{}; }
};

// The items of one type; their ids are the keys.
template<StorageKeyType Id, ItemType Items, class TRow>
class BaseItemGSI : public NumberedGSI<Id, std::int16_t, TRow> {
public:
    static constexpr ItemType Type = Items;

    int Count() const override { return static_cast<int>(Keys().size()); }
    std::vector<std::int16_t> Keys() const override { return GridKeys::OfItems(*this, Items); }
};

// The base class of these rows.
struct BaseItemGRSI : GridRowStorageItem {};

}
