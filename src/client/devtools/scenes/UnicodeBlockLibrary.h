/*
 * Offers the characters of a chosen Unicode block as one string.
 */
#pragma once

#include "base/core/Enumeration.h"

#include <string>

namespace tolvex {

// A new value also needs its ranges in the table of CharactersOf, which throws for a block without
// them.
ENUMERATION(UnicodeBlock, std::int32_t, Ascii_BasicLatin = 0, Latin_1 = 1, Latin_Extended_A = 2, Latin_Extended_B = 3,
            Latin_Extended_Additional = 4, Latin_Extended_C = 5, Latin_Extended_D = 6, Latin_Extended_E = 7,
            Cyrillic = 8, Cyrillic_Supplement = 9, Phonetic_Extensions = 10, Greek_Coptic = 11, Bopomofo = 12,
            Bopomofo_Extended = 13);

// The characters of each Unicode block.
namespace UnicodeBlockLibrary {

std::u32string CharactersOf(UnicodeBlock block);

}

}
