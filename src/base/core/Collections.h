#pragma once

#include "base/core/Errors.h"
#include "base/core/RandomGenerator.h"

#include <algorithm>
#include <cstdint>
#include <functional>
#include <iterator>
#include <ranges>
#include <vector>

namespace tolvex {

// Works with every map that iterates over pairs and supports map[key].
namespace DictionaryExtensions {

// False for the key 0 (or empty), which is never stored.
template<class Map, class Key, class Value>
bool AddOrUpdateValue(Map& dictionary, const Key& key, Value value) {
    if (key == Key{}) return false;
    dictionary[key] = std::move(value);
    return true;
}

// Picks `count` random elements; an element can be picked more than once. Draws while iterating, so a second loop gives
// other elements.
template<class Element>
class RandomPicks {
public:
    RandomPicks(std::function<std::vector<Element>()> list, std::uint32_t count)
        : list(std::move(list)), count(count) {}

    class Iterator {
    public:
        using difference_type = std::ptrdiff_t;
        using value_type = Element;

        Iterator(std::vector<Element> elements, std::uint32_t left) : elements(std::move(elements)), left(left) {
            Draw();
        }
        const Element& operator*() const { return elements[drawn]; }
        Iterator& operator++() {
            --left;
            Draw();
            return *this;
        }
        void operator++(int) { ++*this; }
        friend bool operator==(const Iterator& a, std::default_sentinel_t) { return a.left == 0; }

    private:
        void Draw() {
            if (left > 0) drawn = static_cast<std::size_t>(random.Below(static_cast<std::int32_t>(elements.size())));
        }

        std::vector<Element> elements;
        std::uint32_t left;
        std::size_t drawn = 0;
        RandomGenerator random;
    };

    Iterator begin() const { return {list(), count}; }
    std::default_sentinel_t end() const { return {}; }

private:
    std::function<std::vector<Element>()> list;
    std::uint32_t count;
};

// The dictionary must outlive the picks.
template<class Map>
auto RandomKeys(const Map& dictionary, std::uint32_t count) {
    using Key = std::remove_cvref_t<decltype(dictionary.begin()->first)>;
    return RandomPicks<Key>(
        [&dictionary] {
            const auto keys = std::views::keys(dictionary);
            return std::vector<Key>(keys.begin(), keys.end());
        },
        count);
}
template<class Map>
auto RandomValues(const Map& dictionary, std::uint32_t count) {
    using Value = std::remove_cvref_t<decltype(dictionary.begin()->second)>;
    return RandomPicks<Value>(
        [&dictionary] {
            const auto values = std::views::values(dictionary);
            return std::vector<Value>(values.begin(), values.end());
        },
        count);
}

// Throws an OutOfRangeError for an empty dictionary.
template<class Map>
auto RandomKey(const Map& dictionary) {
    return *RandomKeys(dictionary, 1).begin();
}
template<class Map>
auto RandomValue(const Map& dictionary) {
    return *RandomValues(dictionary, 1).begin();
}

}

namespace EnumerableExt {

// The default value for an empty list.
template<std::ranges::forward_range Range>
std::ranges::range_value_t<Range> RandomElement(const Range& list) {
    const auto count = static_cast<std::int32_t>(std::ranges::distance(list));
    if (count == 0) return {};
    return *std::ranges::next(std::ranges::begin(list), CustomRandom::RandomRange(0, count));
}

// Shuffles from the end, with one draw for each element but the last and the bounds count, count - 1, … 2. Saved fights
// depend on exactly these draws.
template<std::ranges::random_access_range Range>
void Shuffle(Range& list, RandomGenerator& random) {
    using std::swap;
    for (auto count = static_cast<std::int32_t>(std::ranges::size(list)); count >= 2; --count)
        swap(list[static_cast<std::size_t>(count - 1)], list[static_cast<std::size_t>(random.Below(count))]);
}
template<std::ranges::random_access_range Range>
void Shuffle(Range& list) {
    RandomGenerator random;
    Shuffle(list, random);
}

}

namespace EnumerableExtensions {

// The element with the best key, the first one if several are equal. Calls the selector once for each element.
template<std::ranges::input_range Range, class Selector, class Better>
std::ranges::range_value_t<Range> BestObject(const Range& source, Selector selector, Better better) {
    auto element = std::ranges::begin(source);
    if (element == std::ranges::end(source)) throw InvalidOperationError("Sequence is empty.");
    std::ranges::range_value_t<Range> best = *element;
    auto bestKey = std::invoke(selector, best);
    for (++element; element != std::ranges::end(source); ++element) {
        auto key = std::invoke(selector, *element);
        if (!better(key, bestKey)) continue;
        best = *element;
        bestKey = std::move(key);
    }
    return best;
}

template<std::ranges::input_range Range, class Selector>
auto MaxObject(const Range& source, Selector selector) {
    return BestObject(source, std::move(selector), std::greater<>());
}
template<std::ranges::input_range Range, class Selector>
auto MinObject(const Range& source, Selector selector) {
    return BestObject(source, std::move(selector), std::less<>());
}

}

namespace ListExtensions {

// Replaces the first default value, or appends the item.
template<class T, class Equality = std::equal_to<>>
void AddWhereDefaultOrLast(std::vector<T>& list, T item, Equality equality = {}) {
    const auto place = std::ranges::find_if(list, [&](const T& held) { return equality(held, T{}); });
    if (place == list.end())
        list.push_back(std::move(item));
    else
        *place = std::move(item);
}

}

namespace ArrayExtensions {

using EnumerableExt::Shuffle;

inline bool Contains(const std::vector<std::int32_t>& array, std::int32_t number) {
    return std::ranges::find(array, number) != array.end();
}

}

}
