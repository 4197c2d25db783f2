/*
 * Turns the text of description nodes into numbers, words, colours and vectors. ReadThree and
 * ReadTwo build on ReadNumbers and return a default if their node is missing. Text that doesn't
 * fit ends in Refuse, which throws with the line and the text itself.
 */
#include "tools/furniture/Reading.h"

#include <sstream>
#include <stdexcept>

namespace tolvex {

namespace {

// YAML marks count lines from 0.
[[noreturn]] void Refuse(const YAML::Node& node, const std::string& problem) {
    throw std::runtime_error("line " + std::to_string(node.Mark().line + 1) + ": " + problem + ": " + node.Scalar());
}

}

std::vector<float> ReadNumbers(const YAML::Node& node, std::size_t atLeast) {
    std::istringstream words(node.Scalar());
    std::vector<float> numbers;
    for (float number = 0; words >> number;)
        numbers.push_back(number);
    // Reading stops at the first word that isn't a number: `1 2 x` stops before the end of the
    // text and is refused.
    if (!words.eof() || numbers.empty()) Refuse(node, "these are not numbers");
    if (numbers.size() < atLeast) Refuse(node, "these are not " + std::to_string(atLeast) + " numbers");
    return numbers;
}

std::vector<std::string> ReadWords(const YAML::Node& node, std::size_t atLeast) {
    std::istringstream text(node || atLeast > 0 ? node.Scalar() : "");
    std::vector<std::string> words;
    for (std::string word; text >> word;)
        words.push_back(word);
    if (words.size() < atLeast) Refuse(node, "these are not " + std::to_string(atLeast) + " values");
    return words;
}

Color ReadColor(const YAML::Node& node) {
    const auto color = Color::FromText(node.Scalar());
    if (!color) Refuse(node, "this is not a colour");
    return *color;
}

Vector3 ReadThree(const YAML::Node& node, Vector3 otherwise) {
    if (!node) return otherwise;
    const auto numbers = ReadNumbers(node);
    if (numbers.size() == 1) return {numbers[0], numbers[0], numbers[0]};
    if (numbers.size() != 3) Refuse(node, "these are not three numbers");
    return {numbers[0], numbers[1], numbers[2]};
}

Vector2 ReadTwo(const YAML::Node& node, Vector2 otherwise) {
    if (!node) return otherwise;
    const auto numbers = ReadNumbers(node);
    // A single number is both first and last: `0.02` gives (0.02, 0.02).
    return {numbers.front(), numbers.back()};
}

float Random(RandomGenerator& dice, float from, float to) {
    // Each call takes one number from `dice`, so an added call changes the results of later ones.
    return Lerp(from, to, static_cast<float>(dice.NextDouble()));
}

}
