/*
 * Picks the table sizes of SerializableDictionary. They are primes because a bucket is the hash
 * modulo the size, and a prime spreads regularly spaced hashes better. Sizes up to 7199369 come
 * from the list, larger ones from a search.
 */
#include "client/foundation/SerializableDictionary.h"

#include <limits>

namespace tolvex {

namespace {

constexpr std::int32_t Primes[] = {
    3,      7,       11,      17,      23,      29,      37,      47,      59,      71,      89,      107,
    131,    163,     197,     239,     293,     353,     431,     521,     631,     761,     919,     1103,
    1327,   1597,    1931,    2333,    2801,    3371,    4049,    4861,    5839,    7013,    8419,    10103,
    12143,  14591,   17519,   21023,   25229,   30293,   36353,   43627,   52361,   62851,   75431,   90523,
    108631, 130363,  156437,  187751,  225307,  270371,  324449,  389357,  467237,  560689,  672827,  807403,
    968897, 1162687, 1395263, 1674319, 2009191, 2411033, 2893249, 3471899, 4166287, 4999559, 5999471, 7199369};

constexpr std::int32_t LargestPrimeSize = 2'146'435'069;

}

bool PrimeHelper::IsPrime(std::int32_t candidate) {
    if (candidate % 2 == 0) return candidate == 2;
    // The divisor has 64 bits because its square can pass the 32-bit range for a large candidate.
    for (std::int64_t divisor = 3; divisor * divisor <= candidate; divisor += 2)
        if (candidate % divisor == 0) return false;
    return true;
}

// Gives the smallest listed prime that is at least `min`: 0 gives 3 and 8 gives 11. Past the list
// it tries odd numbers from `min | 1` upwards.
std::int32_t PrimeHelper::GetPrime(std::int32_t min) {
    if (min < 0) throw ArgumentError("min", "min < 0");
    const auto* const known = std::ranges::lower_bound(Primes, min);
    if (known != std::end(Primes)) return *known;
    for (std::int64_t candidate = min | 1; candidate < std::numeric_limits<std::int32_t>::max(); candidate += 2)
        if ((candidate - 1) % 101 != 0 && IsPrime(static_cast<std::int32_t>(candidate)))
            return static_cast<std::int32_t>(candidate);
    return min;
}

// Doubles the size and rounds up to a prime: 3 gives 6 and so 7. The product has 64 bits, so it
// can be compared with the limit before the cast.
std::int32_t PrimeHelper::ExpandPrime(std::int32_t old) {
    const std::int64_t wanted = std::int64_t{2} * old;
    if (wanted > LargestPrimeSize && old < LargestPrimeSize) return LargestPrimeSize;
    return GetPrime(static_cast<std::int32_t>(wanted));
}

}
