#pragma once

#include <string>
#include <string_view>

namespace tolvex {

// Arabic for labels that draw whatever they get from left to right.
namespace RightToLeftText {

// True when the text has a letter of the Arabic script, joined or not.
bool HasArabicLetter(std::string_view text);

// Joins the letters and puts the text in the order in which it is drawn: whoever reads the result from its end reads
// the text, its lines included. Numbers and words of other scripts keep their own direction. Vowel marks are left out.
// A colour tag stands at the mirrored place, so it is met in the right order from the end.
std::string Shape(std::string_view text);

// The letters in opposite order, when there is an Arabic one among them.
std::string Reverse(std::string_view text);

}

}
