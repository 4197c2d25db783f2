#pragma once

#include "base/core/DateTime.h"

#include <cstdint>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

namespace tolvex {

// How the people of one language and region write numbers, dates and letters. The data come from ICU; every culture
// exists once and is never freed, so it can be held by address.
class Culture {
public:
    enum class Style : std::uint8_t { None, Short, Long };

    // The culture of files, keys and protocols: "1,234.5", no language.
    static const Culture& Invariant();
    // By a name like "pt-BR" or "ru"; null when no such language or region exists.
    static const Culture* Find(std::string_view name);
    // The name of every culture that pairs a language with a region, in alphabetical order.
    static const std::vector<std::string>& AllNames();
    // What the player has set for the whole system: "en-GB".
    static std::string SystemName();

    // The player's culture, invariant until somebody sets it. Main thread only.
    static const Culture& Current();
    static void SetCurrent(const Culture& culture);

    Culture(const Culture&) = delete;
    Culture& operator=(const Culture&) = delete;

    const std::string& Name() const { return name; } // as it was asked for; empty for the invariant one
    std::string EnglishName() const;
    std::string NativeName() const;
    // Whether its people read from right to left.
    bool IsRightToLeft() const { return rightToLeft; }

    struct Numbers {
        std::string decimalSeparator = ".";
        std::string groupSeparator = ",";
        std::vector<int> groupSizes = {3}; // from the right; the last one repeats
        std::string negativeSign = "-";
        std::string percentSymbol = "%";
        int decimals = 2;
        int currencyDecimals = 2;
        // What stands around the number.
        struct Affixes {
            std::string before;
            std::string after;
        };
        Affixes percent = {"", " %"};
        Affixes currency = {"\u00A4", ""};
    };
    const Numbers& NumberFormat() const;

    // The moment's own clock time, without a change of zone.
    std::string FormatDate(const DateTime& moment, Style date, Style time) const;
    std::string DayName(int dayOfWeek, Style style) const; // Sunday is 0
    std::string MonthName(int month, Style style) const;   // January is 1

    std::string ToUpper(std::string_view text) const;
    std::string ToLower(std::string_view text) const;
    // Negative, zero or positive, in the order of a dictionary.
    int Compare(std::string_view a, std::string_view b) const;
    // Letter case does not matter, accents do.
    bool Contains(std::string_view text, std::string_view part) const;

private:
    explicit Culture(std::string_view name);

    std::string name;
    bool rightToLeft;
    mutable std::once_flag numbersRead;
    mutable Numbers numbers;
};

}
