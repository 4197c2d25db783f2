#pragma once

#include "base/core/Culture.h"
#include "base/core/Format.h"

#include <string>

namespace tolvex {

ENUMERATION(MeasuringSystem, std::int32_t, Metric = 0, Imperial = 1);

// Any number; its type decides the default number of decimals.
class AnyNumber : public FormatValue {
public:
    template<class T>
        requires(std::is_arithmetic_v<T> && !std::is_same_v<T, bool>)
    AnyNumber(T number) : FormatValue(number) {}
    AnyNumber(const Decimal& number) : FormatValue(number) {}
};

// Formats values for one culture, using only characters that the game's fonts contain.
class Region {
public:
    explicit Region(const Culture& culture) : cultureInfo(&culture) {}
    // Throws when there is no such culture.
    explicit Region(std::string_view regionCode);

    const Culture& CultureInfo() const { return *cultureInfo; }
    const std::string& RegionCode() const { return cultureInfo->Name(); }

    std::string LocalizeToShortDate(const DateTime& moment) const;
    std::string LocalizeToLongDate(const DateTime& moment) const;
    std::string LocalizeToShortTime(const DateTime& moment) const;
    std::string LocalizeToLongTime(const DateTime& moment) const;
    std::string LocalizeToShortDateTime(const DateTime& moment) const;
    std::string LocalizeToLongDateTime(const DateTime& moment) const;

    std::string LocalizeToCurrency(const AnyNumber& amount) const;
    // Integers have no decimals, floating-point numbers as many as needed, and decimal numbers as many as is usual in
    // the culture.
    std::string LocalizeToNumber(const AnyNumber& number) const;
    // Zeros at the end of the fraction are omitted unless forced. With `round` false, a double is truncated.
    std::string LocalizeToNumber(const AnyNumber& number, unsigned decimals, bool forceAdditionalZeros,
                                 bool round = true) const;
    // The number is a fraction: 0.25 is 25 percent.
    std::string LocalizeToPercent(const AnyNumber& fraction) const;
    std::string LocalizeToPercent(const AnyNumber& fraction, unsigned decimals, bool forceAdditionalZeros) const;

    friend bool operator==(const Region& a, const Region& b) { return a.cultureInfo == b.cultureInfo; }

    // Replaces every kind of space by a plain one, and every kind of percent sign by "%".
    static std::string FilterText(std::string text);

private:
    std::string Write(const FormatValue& value, std::string_view format) const;

    const Culture* cultureInfo;
};

}
