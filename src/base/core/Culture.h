#pragma once

#include "base/core/DateTime.h"

#include <cstdint>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

namespace tolvex {

// The formats for numbers, dates and letters of a language and region. The data come from ICU. Cultures are never
// freed, so pointers to them stay valid.
class Culture {
public:
    enum class Style : std::uint8_t { None, Short, Long };

    // For files, keys and protocols: "1,234.5", no language.
    static const Culture& Invariant();
    // Finds a culture by a name like "pt-BR" or "ru"; null if the language or region doesn't exist.
    static const Culture* Find(std::string_view name);
    // The names of all cultures with a language and a region, in alphabetical order.
    static const std::vector<std::string>& AllNames();
    // The player's system setting, such as "en-GB".
    static std::string SystemName();

    // The player's culture; invariant until it is set. Main thread only.
    static const Culture& Current();
    static void SetCurrent(const Culture& culture);

    Culture(const Culture&) = delete;
    Culture& operator=(const Culture&) = delete;

    const std::string& Name() const { return name; } // the requested name; empty for the invariant culture
    std::string EnglishName() const;
    std::string NativeName() const;
    // True for languages that are read from right to left.
    bool IsRightToLeft() const { return rightToLeft; }

    struct Numbers {
        std::string decimalSeparator = ".";
        std::string groupSeparator = ",";
        std::vector<int> groupSizes = {3}; // from the right; the last one repeats
        std::string negativeSign = "-";
        std::string percentSymbol = "%";
        int decimals = 2;
        int currencyDecimals = 2;
        // The texts before and after the number.
        struct Affixes {
            std::string before;
            std::string after;
        };
        Affixes percent = {"", " %"};
        Affixes currency = {"\u00A4", ""};
    };
    const Numbers& NumberFormat() const;

    // Uses the time as it is, without converting the time zone.
    std::string FormatDate(const DateTime& moment, Style date, Style time) const;
    std::string DayName(int dayOfWeek, Style style) const; // Sunday is 0
    std::string MonthName(int month, Style style) const;   // January is 1

    std::string ToUpper(std::string_view text) const;
    std::string ToLower(std::string_view text) const;
    // Negative, zero or positive, in dictionary order.
    int Compare(std::string_view a, std::string_view b) const;
    // Ignores upper and lower case, but not accents.
    bool Contains(std::string_view text, std::string_view part) const;

private:
    explicit Culture(std::string_view name);

    std::string name;
    bool rightToLeft;
    mutable std::once_flag numbersRead;
    mutable Numbers numbers;
};

}
