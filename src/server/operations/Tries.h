#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>

// Limits how often somebody may guess a code. The first five tries are free; then each next one has to wait, twice as long as
// the one before, and at last an hour.
namespace tolvex::server::Tries {

// Counts a try for each of these, such as an address and a device. Throws a Refusal while one of them has to wait.
void Take(std::initializer_list<std::string> who, std::int32_t now);
// They knew the code.
void Forget(std::initializer_list<std::string> who);

}
