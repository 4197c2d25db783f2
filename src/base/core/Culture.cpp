#include "base/core/Culture.h"

#include "base/core/Process.h"
#include "base/core/Text.h"

#include <map>
#include <memory>
#include <mutex>
#include <unicode/coll.h>
#include <unicode/dcfmtsym.h>
#include <unicode/decimfmt.h>
#include <unicode/dtfmtsym.h>
#include <unicode/smpdtfmt.h>

namespace tolvex {

namespace {

struct CurrentCulture {
    const Culture* culture = &Culture::Invariant();
};

std::string Narrow(const icu::UnicodeString& text) {
    std::string narrow;
    text.toUTF8String(narrow);
    return narrow;
}

icu::UnicodeString Wide(std::string_view text) {
    return icu::UnicodeString::fromUTF8({text.data(), static_cast<std::int32_t>(text.size())});
}

// Numbers are always written with the digits 0 to 9, and so with the separators that belong to them.
icu::Locale LocaleOf(std::string_view name) {
    if (name.empty()) return icu::Locale::getRoot();
    UErrorCode status = U_ZERO_ERROR;
    return icu::Locale::forLanguageTag(std::string(name) + "-u-nu-latn", status);
}

bool Lists(const char* const* known, std::string_view code) {
    for (; *known; ++known)
        if (code == *known) return true;
    return false;
}

bool IsKnown(std::string_view name) {
    const icu::Locale locale = LocaleOf(name);
    const std::string_view country = locale.getCountry();
    return Lists(icu::Locale::getISOLanguages(), locale.getLanguage()) &&
           (country.empty() || Lists(icu::Locale::getISOCountries(), country));
}

std::unique_ptr<icu::DecimalFormat> MakeFormat(const icu::Locale& locale, UNumberFormatStyle style) {
    UErrorCode status = U_ZERO_ERROR;
    std::unique_ptr<icu::NumberFormat> format(icu::NumberFormat::createInstance(locale, style, status));
    if (U_FAILURE(status) || !dynamic_cast<icu::DecimalFormat*>(format.get())) return nullptr;
    return std::unique_ptr<icu::DecimalFormat>(static_cast<icu::DecimalFormat*>(format.release()));
}

Culture::Numbers::Affixes AffixesOf(const icu::DecimalFormat& format) {
    icu::UnicodeString before;
    icu::UnicodeString after;
    return {Narrow(format.getPositivePrefix(before)), Narrow(format.getPositiveSuffix(after))};
}

Culture::Numbers ReadNumbers(const icu::Locale& locale) {
    Culture::Numbers numbers;
    const auto plain = MakeFormat(locale, UNUM_DECIMAL);
    const auto percent = MakeFormat(locale, UNUM_PERCENT);
    const auto currency = MakeFormat(locale, UNUM_CURRENCY);
    if (!plain || !percent || !currency) return numbers;

    using Symbols = icu::DecimalFormatSymbols;
    const Symbols& symbols = *plain->getDecimalFormatSymbols();
    numbers.decimalSeparator = Narrow(symbols.getSymbol(Symbols::kDecimalSeparatorSymbol));
    numbers.groupSeparator = Narrow(symbols.getSymbol(Symbols::kGroupingSeparatorSymbol));
    numbers.negativeSign = Narrow(symbols.getSymbol(Symbols::kMinusSignSymbol));
    numbers.percentSymbol = Narrow(symbols.getSymbol(Symbols::kPercentSymbol));
    if (const int size = plain->getGroupingSize(); size > 0) numbers.groupSizes = {size};
    if (const int second = plain->getSecondaryGroupingSize(); second > 0) numbers.groupSizes.push_back(second);
    numbers.percent = AffixesOf(*percent);
    numbers.currency = AffixesOf(*currency);
    numbers.currencyDecimals = currency->getMinimumFractionDigits();
    return numbers;
}

icu::DateFormat::EStyle StyleOf(Culture::Style style) {
    if (style == Culture::Style::None) return icu::DateFormat::kNone;
    return style == Culture::Style::Short ? icu::DateFormat::kShort : icu::DateFormat::kFull;
}

// The short forms write all four digits of a year.
void WriteWholeYears(icu::DateFormat& format) {
    auto* simple = dynamic_cast<icu::SimpleDateFormat*>(&format);
    if (!simple) return;
    icu::UnicodeString pattern;
    simple->toPattern(pattern);
    if (pattern.indexOf(u"yyy") < 0) simple->applyPattern(pattern.findAndReplace(u"yy", u"yyyy"));
}

std::string NameAt(const icu::UnicodeString* names, std::int32_t count, int index) {
    return index >= 0 && index < count ? Narrow(names[index]) : std::string();
}

icu::DateFormatSymbols DateSymbols(const icu::Locale& locale) {
    UErrorCode status = U_ZERO_ERROR;
    return {locale, status};
}

icu::DateFormatSymbols::DtWidthType WidthOf(Culture::Style style) {
    return style == Culture::Style::Short ? icu::DateFormatSymbols::ABBREVIATED : icu::DateFormatSymbols::WIDE;
}

}

Culture::Culture(std::string_view name) : name(name) {
    if (!name.empty()) numbers = ReadNumbers(LocaleOf(name));
}

const Culture& Culture::Invariant() {
    static const Culture invariant{{}};
    return invariant;
}

const Culture* Culture::Find(std::string_view name) {
    if (name.empty()) return &Invariant();
    static std::mutex lock;
    static std::map<std::string, std::unique_ptr<const Culture>, std::less<>> known;
    const std::scoped_lock guard(lock);
    if (const auto found = known.find(name); found != known.end()) return found->second.get();
    if (!IsKnown(name)) return nullptr;
    return known.emplace(name, std::unique_ptr<const Culture>(new Culture(name))).first->second.get();
}

const Culture& Culture::Current() {
    const auto* current = Process::TryGet<CurrentCulture>();
    return current ? *current->culture : Invariant();
}

void Culture::SetCurrent(const Culture& culture) {
    Process::Get<CurrentCulture>().culture = &culture;
}

std::string Culture::EnglishName() const {
    icu::UnicodeString text;
    return Narrow(icu::Locale(icu::Locale::createFromName(LocaleOf(name).getBaseName()))
                      .getDisplayName(icu::Locale::getEnglish(), text));
}

std::string Culture::NativeName() const {
    icu::UnicodeString text;
    const icu::Locale plain = icu::Locale::createFromName(LocaleOf(name).getBaseName());
    return Narrow(plain.getDisplayName(plain, text));
}

std::string Culture::FormatDate(const DateTime& moment, Style date, Style time) const {
    const std::unique_ptr<icu::DateFormat> format(
        icu::DateFormat::createDateTimeInstance(StyleOf(date), StyleOf(time), LocaleOf(name)));
    if (!format) return moment.ToText();
    if (date == Style::Short) WriteWholeYears(*format);
    format->adoptTimeZone(icu::TimeZone::getGMT()->clone());
    icu::UnicodeString text;
    const auto milliseconds = static_cast<double>(moment.Ticks - DateTime::UnixEpochTicks) / 10'000;
    return Narrow(format->format(milliseconds, text));
}

std::string Culture::DayName(int dayOfWeek, Style style) const {
    const icu::DateFormatSymbols symbols = DateSymbols(LocaleOf(name));
    std::int32_t count = 0;
    const auto* names = symbols.getWeekdays(count, icu::DateFormatSymbols::STANDALONE, WidthOf(style));
    return NameAt(names, count, dayOfWeek + 1); // the first is empty
}

std::string Culture::MonthName(int month, Style style) const {
    const icu::DateFormatSymbols symbols = DateSymbols(LocaleOf(name));
    std::int32_t count = 0;
    const auto* names = symbols.getMonths(count, icu::DateFormatSymbols::STANDALONE, WidthOf(style));
    return NameAt(names, count, month - 1);
}

std::string Culture::ToUpper(std::string_view text) const {
    return Narrow(Wide(text).toUpper(LocaleOf(name)));
}

std::string Culture::ToLower(std::string_view text) const {
    return Narrow(Wide(text).toLower(LocaleOf(name)));
}

int Culture::Compare(std::string_view a, std::string_view b) const {
    UErrorCode status = U_ZERO_ERROR;
    const std::unique_ptr<icu::Collator> collator(icu::Collator::createInstance(LocaleOf(name), status));
    if (U_FAILURE(status)) return a.compare(b);
    return collator->compare(Wide(a), Wide(b));
}

}
