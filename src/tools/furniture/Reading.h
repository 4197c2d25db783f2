#pragma once

#include "base/core/RandomGenerator.h"
#include "base/engine/Math.h"

#include <string>
#include <vector>
#include <yaml-cpp/yaml.h>

namespace tolvex {

// Numbers and words stand beside each other in descriptions: `0.5 1 2`. What cannot be read is refused with its line.
std::vector<float> ReadNumbers(const YAML::Node& node);
std::vector<std::string> ReadWords(const YAML::Node& node);
// A single number counts for all three.
Vector3 ReadThree(const YAML::Node& node, Vector3 otherwise = {});
Vector2 ReadTwo(const YAML::Node& node, Vector2 otherwise = {});

// What differs from piece to piece differs in the same way each time it is made.
float Random(RandomGenerator& dice, float from, float to);

}
