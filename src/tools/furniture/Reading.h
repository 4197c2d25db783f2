#pragma once

#include "base/core/RandomGenerator.h"
#include "base/engine/Math.h"

#include <string>
#include <vector>
#include <yaml-cpp/yaml.h>

namespace tolvex {

// Read values separated by spaces, such as `0.5 1 2`. Throw errors with their line, also if there are fewer than
// `atLeast`.
std::vector<float> ReadNumbers(const YAML::Node& node, std::size_t atLeast = 1);
std::vector<std::string> ReadWords(const YAML::Node& node, std::size_t atLeast = 0);
Color ReadColor(const YAML::Node& node);
// A single number is used for all components.
Vector3 ReadThree(const YAML::Node& node, Vector3 otherwise = {});
Vector2 ReadTwo(const YAML::Node& node, Vector2 otherwise = {});

// A random number; the same seed always gives the same results.
float Random(RandomGenerator& dice, float from, float to);

}
