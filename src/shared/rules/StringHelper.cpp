/*
 * Detects and masks curse words from the static data. Words prepares the list once and keeps it
 * with the current storage, in two forms. ContainsBadWords searches for the lowercase words as
 * plain text, while FilterBadWords runs the compiled patterns one after another over the text.
 */
#include "shared/rules/StringHelper.h"

#include "base/core/Log.h"
#include "base/core/Text.h"
#include "shared/data/Storage.h"
#include "shared/tables/CurseWordGSI.h"

#include <unicode/regex.h>

namespace tolvex {

namespace {

// appendReplacement gives dollar signs and backslashes a special meaning, so the mask must not
// contain them.
constexpr const char* mask = "***";
// The step limit of the regex matcher, a few milliseconds in total, so that a malicious text can't block the game.
constexpr std::int32_t mostSteps = 100;

struct CurseWords {
    bool areRead = false;
    std::vector<std::string> lowered;
    std::vector<std::unique_ptr<icu::RegexPattern>> patterns;
};

// An invalid pattern is matched literally.
std::unique_ptr<icu::RegexPattern> Compile(const std::string& word) {
    const auto text = icu::UnicodeString::fromUTF8(word);
    for (const std::uint32_t flags : {0U, static_cast<std::uint32_t>(UREGEX_LITERAL)}) {
        // Must be reset for each attempt, because ICU functions do nothing when they receive an
        // error code that already reports a failure.
        UErrorCode error = U_ZERO_ERROR;
        UParseError place;
        std::unique_ptr<icu::RegexPattern> pattern(
            icu::RegexPattern::compile(text, flags | UREGEX_CASE_INSENSITIVE, place, error));
        if (U_SUCCESS(error)) return pattern;
    }
    return nullptr;
}

const CurseWords& Words() {
    auto& words = Storage::Implementation()->Derived<CurseWords>();
    if (words.areRead) return words;
    // A flag is needed because an empty list is a valid result, which would otherwise be read
    // again on each call.
    words.areRead = true;
    for (const auto& [key, row] : Storage::GetGrid<CurseWordGSI>()->Values()) {
        if (row->Word.empty()) continue; // an empty pattern would match everywhere
        words.lowered.push_back(Text::ToLower(row->Word));
        // A word that compiles neither as a pattern nor literally is left out here but stays in
        // the lowercase list.
        if (auto pattern = Compile(row->Word)) words.patterns.push_back(std::move(pattern));
    }
    return words;
}

}

bool StringHelper::ContainsBadWords(std::string_view text) {
    const std::string lowered = Text::ToLower(text);
    return std::ranges::any_of(Words().lowered,
                               [&](const std::string& word) { return lowered.find(word) != std::string::npos; });
}

std::string StringHelper::FilterBadWords(std::string_view text) {
    auto filtered = icu::UnicodeString::fromUTF8(icu::StringPiece(text.data(), static_cast<std::int32_t>(text.size())));
    // Each pattern searches the result of the previous one, so later patterns see the masks
    // already inserted.
    for (const auto& pattern : Words().patterns) {
        UErrorCode error = U_ZERO_ERROR;
        const std::unique_ptr<icu::RegexMatcher> matcher(pattern->matcher(filtered, error));
        if (matcher) matcher->setTimeLimit(mostSteps, error);
        // The matcher refers to filtered without copying it, so filtered must stay unchanged
        // during the search. The new text is collected here and assigned only after appendTail has
        // added the rest.
        icu::UnicodeString masked;
        while (matcher && matcher->find(error))
            matcher->appendReplacement(masked, mask, error);
        // Creating the matcher, setting the limit and searching all share one error code, and a
        // failure also ends the loop. The text is then only partly searched, so none of it is
        // returned.
        if (U_FAILURE(error)) {
            Log::w("Searching a text for curse words took too long. The whole text is masked.");
            return mask;
        }
        matcher->appendTail(masked);
        filtered = masked;
    }
    std::string result;
    return filtered.toUTF8String(result);
}

}
