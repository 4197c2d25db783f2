/*
 * Wraps ICU to provide the number formats, date texts, names, letter case, sorting and search of
 * one culture. Find creates each Culture once and keeps it under a lock, and most methods turn its
 * name into an ICU locale through LocaleOf when they are called. Number formats are read once per
 * culture and date formats are cached per thread, while collators and date symbols are made anew
 * for each call. Text enters ICU through Wide and leaves it through Narrow. If ICU can't provide a
 * format or collator, the methods fall back to the invariant numbers, DateTime::ToText or a
 * comparison of bytes.
 */
#include "base/core/Culture.h"

#include "base/core/Process.h"
#include "base/core/Text.h"

#include <algorithm>
#include <map>
#include <memory>
#include <span>
#include <tuple>
#include <unicode/coll.h>
#include <unicode/dcfmtsym.h>
#include <unicode/decimfmt.h>
#include <unicode/dtfmtsym.h>
#include <unicode/smpdtfmt.h>
#include <unicode/stsearch.h>
#include <unicode/tblcoll.h>
#include <unicode/uchar.h>

namespace tolvex {

namespace {

// Holds a plain pointer. That is enough because cultures can't be copied and come only from
// Invariant and Find, which keep them.
struct CurrentCulture {
    const Culture* culture = &Culture::Invariant();
};

// Removes the invisible marks for the writing direction: the text renderer handles it.
std::string Narrow(icu::UnicodeString text) {
    for (const char16_t mark : {u'\u200E', u'\u200F', u'\u061C'})
        text.findAndReplace(icu::UnicodeString(mark), {});
    std::string narrow;
    text.toUTF8String(narrow);
    return narrow;
}

icu::UnicodeString Wide(std::string_view text) {
    return icu::UnicodeString::fromUTF8({text.data(), static_cast<std::int32_t>(text.size())});
}

icu::Locale LanguageOf(std::string_view name) {
    UErrorCode status = U_ZERO_ERROR;
    return icu::Locale::forLanguageTag(std::string(name), status);
}

// Adds the region where most people speak the language if the name has none, since it determines the currency. Numbers
// always use the digits 0 to 9 and the separators that belong to them.
icu::Locale LocaleOf(std::string_view name) {
    if (name.empty()) return icu::Locale::getRoot();
    const icu::Locale language = LanguageOf(name);
    UErrorCode status = U_ZERO_ERROR;
    icu::Locale whole = language;
    whole.addLikelySubtags(status);
    // The likely subtags include a script, which is kept only if the name itself has one: "ru"
    // becomes ru_Cyrl_RU and then ru_RU, but "zh-Hant" becomes zh_Hant_TW and stays so.
    if (*language.getScript()) return {whole.getBaseName(), nullptr, nullptr, "numbers=latn"};
    return {whole.getLanguage(), whole.getCountry(), nullptr, "numbers=latn"};
}

// `known` is an array that ends with a null pointer, as ICU returns it.
bool Lists(const char* const* known, std::string_view code) {
    for (; *known; ++known)
        if (code == *known) return true;
    return false;
}

// ICU parses any well-formed tag, even for a language that doesn't exist, so the parts are looked
// up in its ISO lists. The region may be missing, the language may not.
bool IsKnown(std::string_view name) {
    const icu::Locale locale = LanguageOf(name);
    const std::string_view country = locale.getCountry();
    return Lists(icu::Locale::getISOLanguages(), locale.getLanguage()) &&
           (country.empty() || Lists(icu::Locale::getISOCountries(), country));
}

std::unique_ptr<icu::DecimalFormat> MakeFormat(const icu::Locale& locale, UNumberFormatStyle style) {
    UErrorCode status = U_ZERO_ERROR;
    std::unique_ptr<icu::NumberFormat> format(icu::NumberFormat::createInstance(locale, style, status));
    // Checks the type before release(), so that `format` still frees an object of another class.
    if (U_FAILURE(status) || !dynamic_cast<icu::DecimalFormat*>(format.get())) return nullptr;
    return std::unique_ptr<icu::DecimalFormat>(static_cast<icu::DecimalFormat*>(format.release()));
}

// Puts a space between the number and a currency in letters.
Culture::Numbers::Affixes AffixesOf(const icu::DecimalFormat& format) {
    icu::UnicodeString before;
    icu::UnicodeString after;
    format.getPositivePrefix(before);
    // This is a no-break space, so the currency and the number stay on one line: "CHF" becomes
    // "CHF" plus the space. A prefix that already ends with a space doesn't end with a letter and
    // stays as it is.
    if (!before.isEmpty() && u_isalpha(before.char32At(before.length() - 1))) before.append(u'\u00A0');
    return {Narrow(before), Narrow(format.getPositiveSuffix(after))};
}

Culture::Numbers ReadNumbers(const icu::Locale& locale) {
    Culture::Numbers numbers;
    const auto plain = MakeFormat(locale, UNUM_DECIMAL);
    const auto percent = MakeFormat(locale, UNUM_PERCENT);
    const auto currency = MakeFormat(locale, UNUM_CURRENCY);
    // All three formats or none: a mixture of this culture's signs and the default ones would be
    // misleading.
    if (!plain || !percent || !currency) return numbers;

    using Symbols = icu::DecimalFormatSymbols;
    const Symbols& symbols = *plain->getDecimalFormatSymbols();
    numbers.decimalSeparator = Narrow(symbols.getSymbol(Symbols::kDecimalSeparatorSymbol));
    numbers.groupSeparator = Narrow(symbols.getSymbol(Symbols::kGroupingSeparatorSymbol));
    numbers.negativeSign = Narrow(symbols.getSymbol(Symbols::kMinusSignSymbol));
    numbers.percentSymbol = Narrow(symbols.getSymbol(Symbols::kPercentSymbol));
    if (const int size = plain->getGroupingSize(); size > 0) numbers.groupSizes = {size};
    // Some cultures group differently after the first group. Hindi as used in India gives {3, 2},
    // which writes 12,34,567.
    if (const int second = plain->getSecondaryGroupingSize(); second > 0) numbers.groupSizes.push_back(second);
    numbers.percent = AffixesOf(*percent);
    numbers.currency = AffixesOf(*currency);
    numbers.currencyDecimals = currency->getMinimumFractionDigits();
    return numbers;
}

// Makes the short formats write all four digits of the year.
void WriteWholeYears(icu::DateFormat& format) {
    auto* simple = dynamic_cast<icu::SimpleDateFormat*>(&format);
    if (!simple) return;
    icu::UnicodeString pattern;
    simple->toPattern(pattern);
    // "dd/MM/yy" becomes "dd/MM/yyyy". The test for three letters keeps "yyyy" from being doubled,
    // and a single "y" already writes the whole year.
    if (pattern.indexOf(u"yyy") < 0) simple->applyPattern(pattern.findAndReplace(u"yy", u"yyyy"));
}

// Makes a time format if `date` is None; otherwise `time` has no effect. A long time uses ICU's
// medium style, which has seconds but no time zone.
std::unique_ptr<icu::DateFormat> MakeDateFormat(std::string_view name, Culture::Style date, Culture::Style time) {
    using icu::DateFormat;
    const icu::Locale locale = LocaleOf(name);
    std::unique_ptr<DateFormat> format(
        date == Culture::Style::None
            ? DateFormat::createTimeInstance(time == Culture::Style::Short ? DateFormat::kShort : DateFormat::kMedium,
                                             locale)
            : DateFormat::createDateInstance(date == Culture::Style::Short ? DateFormat::kShort : DateFormat::kFull,
                                             locale));
    if (!format) return nullptr;
    if (date == Culture::Style::Short) WriteWholeYears(*format);
    // With GMT, ICU adds no offset, so the hours appear just as the moment holds them. The format
    // takes ownership of the zone and therefore gets a clone.
    format->adoptTimeZone(icu::TimeZone::getGMT()->clone());
    return format;
}

// Formats either a date or a time.
std::string Write(const std::string& name, Culture::Style date, Culture::Style time, const DateTime& moment) {
    // Creating a format is much slower than using it, so each thread caches its own.
    thread_local std::map<std::tuple<std::string, Culture::Style, Culture::Style>, std::unique_ptr<icu::DateFormat>>
        formats;
    const auto [place, isNew] = formats.try_emplace({name, date, time});
    // A null result stays in the cache as well, so a failed creation isn't repeated for each text.
    if (isNew) place->second = MakeDateFormat(name, date, time);
    if (!place->second) return moment.ToText();
    icu::UnicodeString text;
    // A tick is 100 nanoseconds, so 10,000 of them make one of the milliseconds since 1970 that
    // ICU expects.
    const auto milliseconds = static_cast<double>(moment.Ticks - DateTime::UnixEpochTicks) / 10'000;
    return Narrow(place->second->format(milliseconds, text));
}

std::unique_ptr<icu::Collator> MakeCollator(std::string_view name) {
    UErrorCode status = U_ZERO_ERROR;
    return std::unique_ptr<icu::Collator>(icu::Collator::createInstance(LocaleOf(name), status));
}

// An index outside the array gives an empty text, so a wrong day or month number does no harm.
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

Culture::Culture(std::string_view name) : name(name), rightToLeft(LocaleOf(name).isRightToLeft()) {}

const Culture& Culture::Invariant() {
    static const Culture invariant{{}};
    return invariant;
}

const Culture* Culture::Find(std::string_view name) {
    if (name.empty()) return &Invariant();
    static std::mutex lock;
    // The map owns the cultures through pointers, so their addresses stay the same as it grows.
    // The key is the name exactly as requested, and unknown names aren't stored.
    static std::map<std::string, std::unique_ptr<const Culture>, std::less<>> known;
    const std::scoped_lock guard(lock);
    if (const auto found = known.find(name); found != known.end()) return found->second.get();
    if (!IsKnown(name)) return nullptr;
    // make_unique can't reach the private constructor.
    return known.emplace(name, std::unique_ptr<const Culture>(new Culture(name))).first->second.get();
}

const std::vector<std::string>& Culture::AllNames() {
    // The list is built on the first call and then kept. Locales without a region or with a
    // variant are left out.
    static const std::vector<std::string> all = [] {
        std::vector<std::string> names;
        std::int32_t count = 0;
        const icu::Locale* const locales = icu::Locale::getAvailableLocales(count);
        for (const icu::Locale& locale : std::span(locales, static_cast<std::size_t>(count))) {
            UErrorCode status = U_ZERO_ERROR;
            if (*locale.getCountry() && !*locale.getVariant())
                names.push_back(locale.toLanguageTag<std::string>(status));
        }
        std::ranges::sort(names);
        return names;
    }();
    return all;
}

// Joins only language and region, so a script or variant in the system setting is dropped.
std::string Culture::SystemName() {
    const icu::Locale& system = icu::Locale::getDefault();
    const std::string country = system.getCountry();
    return system.getLanguage() + (country.empty() ? "" : "-" + country);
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
    // Uses LanguageOf, not LocaleOf, so that no region appears that the name doesn't have: "ru" is
    // "Russian", without a country.
    return Narrow(LanguageOf(name).getDisplayName(icu::Locale::getEnglish(), text));
}

std::string Culture::NativeName() const {
    icu::UnicodeString text;
    const icu::Locale language = LanguageOf(name);
    return Narrow(language.getDisplayName(language, text));
}

const Culture::Numbers& Culture::NumberFormat() const {
    // Cultures are shared between threads, so call_once makes sure that only one of them fills
    // `numbers`. The invariant culture keeps the default values.
    std::call_once(numbersRead, [this] {
        if (!name.empty()) numbers = ReadNumbers(LocaleOf(name));
    });
    return numbers;
}

// Date and time are written separately and joined with a space. With None for both, the text is
// empty.
std::string Culture::FormatDate(const DateTime& moment, Style date, Style time) const {
    std::string text;
    if (date != Style::None) text = Write(name, date, Style::None, moment);
    if (time != Style::None) text += (text.empty() ? "" : " ") + Write(name, Style::None, time, moment);
    return text;
}

std::string Culture::DayName(int dayOfWeek, Style style) const {
    // The names belong to this object, so it must live until NameAt has copied one. STANDALONE
    // selects the form for a name on its own, which differs from the one inside a date in some
    // languages.
    const icu::DateFormatSymbols symbols = DateSymbols(LocaleOf(name));
    std::int32_t count = 0;
    const auto* names = symbols.getWeekdays(count, icu::DateFormatSymbols::STANDALONE, WidthOf(style));
    return NameAt(names, count, dayOfWeek + 1); // the first one is empty
}

std::string Culture::MonthName(int month, Style style) const {
    const icu::DateFormatSymbols symbols = DateSymbols(LocaleOf(name));
    std::int32_t count = 0;
    const auto* names = symbols.getMonths(count, icu::DateFormatSymbols::STANDALONE, WidthOf(style));
    return NameAt(names, count, month - 1);
}

// The language matters: in Turkish, "i" becomes a capital with a dot. The result can have a
// different length, as "ß" becomes "SS".
std::string Culture::ToUpper(std::string_view text) const {
    return Narrow(Wide(text).toUpper(LocaleOf(name)));
}

std::string Culture::ToLower(std::string_view text) const {
    return Narrow(Wide(text).toLower(LocaleOf(name)));
}

int Culture::Compare(std::string_view a, std::string_view b) const {
    const auto collator = MakeCollator(name);
    return collator ? collator->compare(Wide(a), Wide(b)) : a.compare(b);
}

bool Culture::Contains(std::string_view text, std::string_view part) const {
    const auto collator = MakeCollator(name);
    auto* const rules = dynamic_cast<icu::RuleBasedCollator*>(collator.get());
    // ICU can't search for an empty part, so find handles it and returns a match. Without usable
    // rules, the search compares bytes and therefore respects case.
    if (part.empty() || !rules) return text.find(part) != std::string_view::npos;
    // The secondary strength compares letters and accents but not case: "Resume" matches "resume",
    // but not "résumé". It is set before the search is built on these rules. The collator belongs
    // to this call alone, so the change affects nothing else.
    rules->setStrength(icu::Collator::SECONDARY);
    UErrorCode status = U_ZERO_ERROR;
    icu::StringSearch search(Wide(part), Wide(text), rules, nullptr, status);
    return search.first(status) != USEARCH_DONE && U_SUCCESS(status);
}

}
