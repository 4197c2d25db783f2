#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>

// Limits how often somebody may do something, such as guessing a code. The first tries are free. Each further one has to wait
// twice as long as the one before, up to an hour.
namespace tolvex::server::Tries {

// Counts a try for each of these, such as an address and a device. Throws a Refusal while one of them has to wait.
void Take(std::initializer_list<std::string> who, std::int32_t now, int freeTries = 5);
// They knew the code.
void Forget(std::initializer_list<std::string> who);

}
