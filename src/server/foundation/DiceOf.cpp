/*
 * Folds the numbers one after another into a 64-bit state, so their order matters, and seeds the
 * generator with its low 32 bits.
 */
#include "server/foundation/DiceOf.h"

namespace tolvex::server {

RandomGenerator DiceOf(std::initializer_list<std::int64_t> thing) {
    std::uint64_t mixed = 0;
    for (const std::int64_t number : thing) {
        mixed += static_cast<std::uint64_t>(number) + 0x9E3779B97F4A7C15;
        mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
        mixed ^= mixed >> 31;
    }
    return RandomGenerator(static_cast<std::int32_t>(mixed));
}

}
