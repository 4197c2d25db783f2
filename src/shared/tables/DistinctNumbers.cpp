/*
 * Turns a comma-separated text into numbers without repeats.
 */
#include "shared/tables/DistinctNumbers.h"

#include "base/core/Errors.h"
#include "base/core/ValueText.h"
#include "shared/data/TextParts.h"

#include <algorithm>

namespace tolvex {

std::vector<std::int32_t> DistinctNumbers(std::string_view text, NoNumbers noNumbers) {
    std::vector<std::int32_t> numbers;
    for (const std::string_view part : TextParts(text, ",")) {
        const auto number = ReadText<std::int32_t>(part);
        // The error quotes the whole text, not just the part that failed.
        if (!number && noNumbers == NoNumbers::Refused)
            throw FormatError("Not a list of numbers: " + std::string(text));
        // "3,x,3,1" gives 3 and 1 if x may be left out.
        if (number && std::ranges::find(numbers, *number) == numbers.end()) numbers.push_back(*number);
    }
    return numbers;
}

}
