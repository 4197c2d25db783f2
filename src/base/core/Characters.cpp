/*
 * Finds the boundaries of visible characters in UTF-8 text with ICU. After and Before pass their
 * search to Find, which sets up the iterator and replaces a missing result by the end or the start
 * of the text.
 */
#include "base/core/Characters.h"

#include <cstdint>
#include <memory>
#include <unicode/brkiter.h>
#include <unicode/utext.h>

namespace tolvex {

namespace {

template<class Search>
std::size_t Find(std::string_view text, std::size_t otherwise, Search search) {
    UErrorCode error = U_ZERO_ERROR;
    // The iterator keeps its text and position, so each thread has its own, which is created once
    // and reused.
    thread_local const std::unique_ptr<icu::BreakIterator> characters{
        icu::BreakIterator::createCharacterInstance(icu::Locale::getRoot(), error)};
    // Reads the UTF-8 bytes in place, so the positions found are byte offsets and need no
    // conversion.
    const std::unique_ptr<UText, decltype(&utext_close)> opened{
        utext_openUTF8(nullptr, text.data(), static_cast<std::int64_t>(text.size()), &error), utext_close};
    if (!characters || U_FAILURE(error)) return otherwise;
    characters->setText(opened.get(), error);
    const std::int32_t found = search(*characters);
    return found == icu::BreakIterator::DONE ? otherwise : static_cast<std::size_t>(found);
}

}

std::size_t Characters::After(std::string_view text, std::size_t byte) {
    // The result lies strictly after the byte: in "ab", 0 gives 1, and 2 gives 2 because nothing
    // follows.
    return Find(text, text.size(), [byte](icu::BreakIterator& characters) {
        return characters.following(static_cast<std::int32_t>(byte));
    });
}

std::size_t Characters::Before(std::string_view text, std::size_t byte) {
    // The result lies strictly before the byte: in "ab", 2 gives 1, and 0 stays 0.
    return Find(text, 0, [byte](icu::BreakIterator& characters) {
        return characters.preceding(static_cast<std::int32_t>(byte));
    });
}

}
