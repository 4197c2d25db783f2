/*
 * Stores a hash table as parallel arrays, in which one slot index names a pair's hash, key and
 * value. A bucket holds the first slot of its chain and `next` leads to the following one, with -1
 * as the end. Lookups go through FindIndex; Set and Add go through Insert, which takes a slot,
 * fills it and links it in. Remove moves the slot to a free list that also runs through `next`.
 * Changes raise a counter, by which an Enumerator notices that it is stale.
 */
#pragma once

#include "base/core/Describe.h"
#include "base/core/Errors.h"
#include "base/core/Format.h"
#include "base/core/OrderedMap.h"

#include <algorithm>
#include <cstdint>
#include <functional>
#include <iterator>
#include <span>
#include <string_view>
#include <utility>
#include <vector>

namespace tolvex {

// The possible table sizes of a SerializableDictionary.
namespace PrimeHelper {

bool IsPrime(std::int32_t candidate);
std::int32_t GetPrime(std::int32_t min);
std::int32_t ExpandPrime(std::int32_t old);

}

// Stored tables are loaded unchanged, so a key needs the same hash in every run and on every machine.
struct StableHash {
    template<class K>
        requires std::is_integral_v<K> || std::is_enum_v<K>
    std::uint32_t operator()(K key) const {
        // Folds the upper half into the lower one, so 5 gives 5. A negative key is sign-extended
        // first: -2 gives 0xFFFFFFFE ^ 0xFFFFFFFF = 1.
        const auto bits = static_cast<std::uint64_t>(key);
        return static_cast<std::uint32_t>(bits ^ (bits >> 32));
    }
    std::uint32_t operator()(std::string_view key) const {
        // This is 32-bit FNV-1a. The cast to unsigned char matters for bytes above 127: where char
        // is signed, they would be extended with ones and give another hash.
        std::uint32_t hash = 2'166'136'261;
        for (const char c : key)
            hash = (hash ^ static_cast<unsigned char>(c)) * 16'777'619;
        return hash;
    }
};

// A hash table in plain fields, so it can be serialized with its owner. Iteration follows the order of the slots; free
// slots are reused first.
template<class K, class V, class Hash = StableHash, class Equal = std::equal_to<>>
class SerializableDictionary {
public:
    using value_type = std::pair<K, V>;

    explicit SerializableDictionary(std::int32_t capacity = 0, Equal equal = {}) : equal(std::move(equal)) {
        if (capacity < 0) throw OutOfRangeError("capacity", "The capacity cannot be negative.");
        Initialize(capacity);
    }
    // The table is sized for all pairs in advance, so adding them doesn't make it grow.
    explicit SerializableDictionary(const OrderedMap<K, V>& dictionary, Equal equal = {})
        : SerializableDictionary(static_cast<std::int32_t>(dictionary.Size()), std::move(equal)) {
        for (const auto& [key, value] : dictionary)
            Add(key, value);
    }

    // Three additions and one removal give 3 - 1 = 2.
    std::int32_t Count() const { return count - freeCount; }
    std::int32_t Capacity() const { return static_cast<std::int32_t>(buckets.size()); }
    bool ContainsKey(const K& key) const { return FindIndex(key) >= 0; }
    bool ContainsValue(const V& value) const {
        return std::ranges::any_of(*this, [&](const auto& pair) { return pair.second == value; });
    }
    bool Contains(const K& key, const V& value) const {
        const V* const found = Find(key);
        return found && *found == value;
    }
    // The pointer leads into `values`, so it may dangle once a new key makes the table grow.
    // Remove and Clear overwrite the value behind it.
    const V* Find(const K& key) const {
        const std::int32_t index = FindIndex(key);
        return index < 0 ? nullptr : &values[Index(index)];
    }
    const V& Get(const K& key) const {
        if (const V* found = Find(key)) return *found;
        throw Error(FormatOne(Culture::Invariant(), key));
    }
    V Get(const K& key, V defaultValue) const {
        const V* const found = Find(key);
        return found ? *found : std::move(defaultValue);
    }

    void Set(const K& key, V value) { Insert(key, std::move(value), false); }
    void Add(const K& key, V value) { Insert(key, std::move(value), true); }

    // The freed slot becomes the head of the free list, so the slot freed last is reused first.
    bool Remove(const K& key) {
        const std::int32_t index = FindIndex(key);
        if (index < 0) return false;
        // `link` points at the field that holds the slot's index, either the bucket or an earlier
        // `next`, so the head of a chain needs no case of its own. The loop ends because FindIndex
        // has found the slot in this same chain.
        std::int32_t* link = &buckets[Index(hashCodes[Index(index)] % Capacity())];
        while (*link != index)
            link = &next[Index(*link)];
        *link = next[Index(index)];
        // Marks the slot as free, which makes the Enumerator skip it.
        hashCodes[Index(index)] = -1;
        next[Index(index)] = freeList;
        // The slot stays in the arrays, so fresh values are assigned to let go of what the old
        // pair held.
        keys[Index(index)] = K();
        values[Index(index)] = V();
        freeList = index;
        ++freeCount;
        ++changes;
        return true;
    }

    void Clear() {
        // A table whose pairs were all removed still has used slots, so it passes this check and
        // is reset.
        if (count < 1) return;
        const std::int32_t changesBefore = changes;
        Initialize(Capacity());
        // Moves on from the old number, so that an enumerator begun before the call is found
        // stale.
        changes = changesBefore + 1;
    }

    std::vector<K> Keys() const {
        std::vector<K> all;
        for (const auto& pair : *this)
            all.push_back(pair.first);
        return all;
    }
    std::vector<V> Values() const {
        std::vector<V> all;
        for (const auto& pair : *this)
            all.push_back(pair.second);
        return all;
    }
    void CopyTo(std::span<value_type> array, std::int32_t index) const {
        const auto length = static_cast<std::int32_t>(array.size());
        if (index < 0 || index > length)
            throw OutOfRangeError("index", Format("index = {0} array.Length = {1}", index, length));
        // Both checks come before the first write, so a failed one leaves the array as it was.
        // With a length of 5, an index of 3 and three pairs, 2 < 3 throws.
        if (length - index < Count())
            throw ArgumentError("array", Format("The number of elements in the dictionary ({0}) is greater than the "
                                                "available space from index to the end of the destination array {1}.",
                                                Count(), length));
        for (const auto& pair : *this)
            array[Index(index++)] = pair;
    }
    OrderedMap<K, V> AsDictionary() const {
        OrderedMap<K, V> dictionary;
        for (const auto& [key, value] : *this)
            dictionary[key] = value;
        return dictionary;
    }

    // Throws when the dictionary has changed since the iteration began.
    class Enumerator {
    public:
        using difference_type = std::ptrdiff_t;
        using value_type = std::pair<K, V>;
        using reference = std::pair<const K&, const V&>;

        // Has no dictionary yet, so it must be assigned before it is read, advanced or compared
        // with the end.
        Enumerator() = default;
        explicit Enumerator(const SerializableDictionary& dictionary)
            : dictionary(&dictionary), changes(dictionary.changes) {
            SkipFree();
        }
        // The pair is made anew at each call, but refers to the key and value in the arrays
        // without copying them.
        reference operator*() const { return {dictionary->keys[Index(index)], dictionary->values[Index(index)]}; }
        Enumerator& operator++() {
            // The check is made on advancing, so a loop may change the dictionary if it leaves
            // right afterwards.
            if (changes != dictionary->changes)
                throw InvalidOperationError(
                    Format("Enumerator version {0} != Dictionary version {1}", changes, dictionary->changes));
            ++index;
            SkipFree();
            return *this;
        }
        Enumerator operator++(int) {
            const Enumerator before = *this;
            ++*this;
            return before;
        }
        // Compares positions only, so both enumerators must belong to the same dictionary.
        friend bool operator==(const Enumerator& a, const Enumerator& b) { return a.index == b.index; }
        friend bool operator==(const Enumerator& a, std::default_sentinel_t) { return a.index >= a.dictionary->count; }

    private:
        void SkipFree() {
            while (index < dictionary->count && dictionary->hashCodes[Index(index)] < 0)
                ++index;
        }

        const SerializableDictionary* dictionary = nullptr;
        std::int32_t changes = 0;
        std::int32_t index = 0;
    };
    Enumerator begin() const { return Enumerator(*this); }
    std::default_sentinel_t end() const { return {}; }

    // The quoted names are those of the described fields, so renaming a member is harmless as long
    // as its name here stays. `equal` isn't among them.
    friend const Description& DescriptionOf(const SerializableDictionary*) {
        static const Description description = [] {
            Description made;
            DescriptionBuilder<SerializableDictionary>(made, "SerializableDictionary")
                .Field("Version", &SerializableDictionary::version)
                .Field("_Buckets", &SerializableDictionary::buckets)
                .Field("_HashCodes", &SerializableDictionary::hashCodes)
                .Field("_Next", &SerializableDictionary::next)
                .Field("_Count", &SerializableDictionary::count)
                .Field("_Version", &SerializableDictionary::changes)
                .Field("_FreeList", &SerializableDictionary::freeList)
                .Field("_FreeCount", &SerializableDictionary::freeCount)
                .Field("_Keys", &SerializableDictionary::keys)
                .Field("_Values", &SerializableDictionary::values);
            return made;
        }();
        return description;
    }

private:
    static std::size_t Index(std::int32_t index) { return static_cast<std::size_t>(index); }
    // Clears the top bit, so 0xFFFFFFFF becomes 0x7FFFFFFF. A hash is thus never negative: it
    // can't be mistaken for the -1 of a free slot, and its remainder is a valid bucket.
    static std::int32_t HashOf(const K& key) { return static_cast<std::int32_t>(Hash()(key) & 0x7FFFFFFF); }

    // Makes an empty table with at least `capacity` slots; 0 gives 3. The zeros in the other
    // arrays mean nothing, since a slot is filled before a chain leads to it.
    void Initialize(std::int32_t capacity) {
        const std::size_t size = Index(PrimeHelper::GetPrime(capacity));
        buckets.assign(size, -1);
        hashCodes.assign(size, 0);
        next.assign(size, 0);
        keys.assign(size, K());
        values.assign(size, V());
        count = 0;
        freeList = -1;
        freeCount = 0;
    }

    // Keys that `equal` accepts as the same must also have the same hash, because only the chain
    // of that hash is searched and `equal` is asked only when the hashes match.
    std::int32_t FindIndex(const K& key) const {
        // Without buckets the remainder below would divide by zero.
        if (buckets.empty()) return -1;
        const std::int32_t hash = HashOf(key);
        for (std::int32_t i = buckets[Index(hash % Capacity())]; i >= 0; i = next[Index(i)])
            if (hashCodes[Index(i)] == hash && equal(keys[Index(i)], key)) return i;
        return -1;
    }

    // For an existing key, `adding` decides between an exception and a new value in the same slot.
    // Replacing a value also counts as a change and so ends a running iteration.
    void Insert(const K& key, V value, bool adding) {
        if (buckets.empty()) Initialize(0);
        if (const std::int32_t index = FindIndex(key); index >= 0) {
            if (adding) throw ArgumentError("key", "Key already exists: " + FormatOne(Culture::Invariant(), key));
            values[Index(index)] = std::move(value);
            ++changes;
            return;
        }
        // The order matters: TakeSlot may resize the arrays, and Link reads the hash stored in the
        // slot.
        const std::int32_t slot = TakeSlot();
        const std::int32_t hash = HashOf(key);
        hashCodes[Index(slot)] = hash;
        keys[Index(slot)] = key;
        values[Index(slot)] = std::move(value);
        Link(slot);
        ++changes;
    }

    // Free slots go first, so the table grows only when there is none left. The new head is read
    // from `next` here, before Link overwrites that field.
    std::int32_t TakeSlot() {
        if (freeCount > 0) {
            const std::int32_t slot = freeList;
            freeList = next[Index(slot)];
            --freeCount;
            return slot;
        }
        if (count == Capacity()) Resize(PrimeHelper::ExpandPrime(count));
        return count++;
    }

    // Puts the slot at the front of its chain: if the bucket held 4, `next` becomes 4 and the
    // bucket gets this slot.
    void Link(std::int32_t slot) {
        std::int32_t& head = buckets[Index(hashCodes[Index(slot)] % Capacity())];
        next[Index(slot)] = head;
        head = slot;
    }

    // TakeSlot uses up the free list first, so all slots below `count` are occupied here; the -1
    // of a free one would give Link a negative bucket. The chains are rebuilt because the
    // remainder changes: hash 10 belongs in bucket 1 of 3, but in bucket 3 of 7.
    void Resize(std::int32_t capacity) {
        const std::size_t size = Index(capacity);
        buckets.assign(size, -1);
        hashCodes.resize(size);
        next.resize(size);
        keys.resize(size);
        values.resize(size);
        for (std::int32_t slot = 0; slot < count; ++slot)
            Link(slot);
    }

    std::int32_t version = 0;
    std::vector<std::int32_t> buckets; // by hash, the first slot of a chain
    std::vector<std::int32_t> hashCodes;
    // In an occupied slot, the next one of its chain; in a free slot, the next free one. -1 ends
    // both.
    std::vector<std::int32_t> next;
    std::int32_t count = 0; // slots that were ever used
    std::int32_t changes = 0;
    std::int32_t freeList = -1;
    std::int32_t freeCount = 0;
    std::vector<K> keys;
    std::vector<V> values;
    Equal equal;
};

}
