#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>

// Limits how often a client may do something, such as guess a code. The first tries are free. After that, the waiting
// time doubles with each try, up to an hour.
namespace tolvex::server::Tries {

// Counts a try for each of these, such as an address and a device. Throws a Refusal if one of them still has to wait.
void Take(std::initializer_list<std::string> who, std::int32_t now, int freeTries = 5);
// Call this after a correct code.
void Forget(std::initializer_list<std::string> who);

}
