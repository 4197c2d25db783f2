/*
 * Keeps the pairs in a vector, in the order of insertion, and finds them through a hash map from
 * key to index. Both must change together: the index stored for a key is the position of its pair.
 * Adding a new key or erasing one can move pairs, which invalidates earlier pointers, references
 * and iterators. The TypeMaker at the end describes the map to code that handles it without
 * knowing K and V.
 */
#pragma once

#include "base/core/Describe.h"

#include <functional>
#include <initializer_list>
#include <stdexcept>
#include <unordered_map>

namespace tolvex {

// A map that keeps the order in which keys were added.
template<class K, class V>
class OrderedMap {
public:
    using value_type = std::pair<K, V>;
    using iterator = typename std::vector<value_type>::iterator;
    using const_iterator = typename std::vector<value_type>::const_iterator;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<value_type> pairs) {
        // A repeated key keeps its first position but takes the last value.
        for (const auto& [key, value] : pairs)
            (*this)[key] = value;
    }

    V* Find(const K& key) {
        const auto found = places.find(key);
        return found == places.end() ? nullptr : &pairs[found->second].second;
    }
    // The cast only reuses the lookup above, which changes nothing.
    const V* Find(const K& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    bool Contains(const K& key) const { return places.contains(key); }

    V& operator[](const K& key) {
        // The size before the insertion is the index that the new pair gets. An existing key keeps
        // its index and value.
        const auto [place, isNew] = places.try_emplace(key, pairs.size());
        if (isNew) pairs.emplace_back(key, V());
        return pairs[place->second].second;
    }
    const V& At(const K& key) const {
        if (const V* found = Find(key)) return *found;
        throw std::out_of_range("The given key was not present in the map.");
    }

    // The others keep their order.
    bool Erase(const K& key) {
        const auto found = places.find(key);
        if (found == places.end()) return false;
        // Copied first, since erasing the entry invalidates `found`.
        const std::size_t place = found->second;
        places.erase(found);
        pairs.erase(pairs.begin() + static_cast<std::ptrdiff_t>(place));
        // Later pairs have moved down by one, so their indexes must follow: after erasing b from
        // a, b, c, the index of c goes from 2 to 1. This makes erasing linear in the number of
        // pairs.
        for (std::size_t i = place; i < pairs.size(); ++i)
            places[pairs[i].first] = i;
        return true;
    }
    void Clear() {
        pairs.clear();
        places.clear();
    }

    std::size_t Size() const { return pairs.size(); }
    bool Empty() const { return pairs.empty(); }
    const value_type& PairAt(std::size_t index) const { return pairs[index]; }

    // These iterators also allow writing to the key, which must not be changed: `places` would
    // still hold the old one.
    iterator begin() { return pairs.begin(); }
    iterator end() { return pairs.end(); }
    const_iterator begin() const { return pairs.begin(); }
    const_iterator end() const { return pairs.end(); }

    // Order matters: the same pairs added in another order are not equal.
    friend bool operator==(const OrderedMap& a, const OrderedMap& b) { return a.pairs == b.pairs; }

private:
    std::vector<value_type> pairs;
    // Holds indexes rather than pointers, so they stay right when the vector grows or the map is
    // copied.
    std::unordered_map<K, std::size_t> places;
};

template<class K, class V>
struct TypeMaker<OrderedMap<K, V>> {
    using Map = OrderedMap<K, V>;
    static constexpr Type Make() {
        return {.kind = Kind::Map,
                .size = sizeof(Map),
                .element = &TypeOf<V>,
                .key = &TypeOf<K>,
                .info = &typeid(Map),
                .clear = [](void* map) { static_cast<Map*>(map)->Clear(); },
                .count = [](const void* map) { return static_cast<const Map*>(map)->Size(); },
                .at = [](const void* map, std::size_t index) -> const void* {
                    return &static_cast<const Map*>(map)->PairAt(index).second;
                },
                .keyAt = [](const void* map, std::size_t index) -> const void* {
                    return &static_cast<const Map*>(map)->PairAt(index).first;
                },
                .insert = [](void* map, void* context, bool (*readKey)(void*, void*)) -> void* {
                    // If the key can't be read, the map stays unchanged and the result is null.
                    // Otherwise the caller gets the place of the value, a new one or that of an
                    // existing key, to fill in.
                    K key{};
                    return readKey(context, &key) ? &(*static_cast<Map*>(map))[key] : nullptr;
                }};
    }
};

}
