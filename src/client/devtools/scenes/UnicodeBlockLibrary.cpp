/*
 * Lists the characters of a Unicode block by expanding a fixed table of ranges.
 */
#include "client/devtools/scenes/UnicodeBlockLibrary.h"

#include <map>
#include <utility>
#include <vector>

namespace tolvex {

std::u32string UnicodeBlockLibrary::CharactersOf(UnicodeBlock block) {
    using enum UnicodeBlock;
    using Ranges = std::vector<std::pair<char32_t, char32_t>>; // both ends are included
    // Each block needs an entry, since at() throws for a block that has none. Ranges may leave
    // gaps and needn't ascend: Latin_1 has 0x40 after 0xAC, and the result keeps that order.
    static const std::map<UnicodeBlock, Ranges> blocks{
        {Ascii_BasicLatin, {{0x20, 0x7E}}},
        {Latin_1, {{0x20, 0x20}, {0xA1, 0xAC}, {0x40, 0x40}, {0x09, 0x09}, {0xAE, 0xFF}}},
        {Latin_Extended_A, {{0x101, 0x17F}}},
        {Latin_Extended_B, {{0x180, 0x24F}}},
        {Latin_Extended_Additional, {{0x1E00, 0x1EFF}}},
        {Latin_Extended_C, {{0x2C60, 0x2C7F}}},
        {Latin_Extended_D, {{0xA720, 0xA7BF}, {0xA7C2, 0xA7C6}, {0xA7F7, 0xA7FF}}},
        {Latin_Extended_E, {{0xAB30, 0xAB67}}},
        {Cyrillic, {{0x400, 0x4FF}}},
        {Cyrillic_Supplement, {{0x500, 0x52F}}},
        {Phonetic_Extensions, {{0x1D00, 0x1D7F}}},
        {Greek_Coptic,
         {{0x370, 0x377}, {0x37A, 0x37F}, {0x384, 0x38A}, {0x38C, 0x38C}, {0x38E, 0x3A1}, {0x3A3, 0x3FF}}},
        {Bopomofo, {{0x3105, 0x312F}}},
        {Bopomofo_Extended, {{0x31A0, 0x31BA}}},
    };
    std::u32string characters;
    // The last character is included, so 0x500 to 0x52F gives 48 characters.
    for (const auto& [first, last] : blocks.at(block))
        for (char32_t character = first; character <= last; ++character)
            characters += character;
    return characters;
}

}
