#pragma once

#include <string>

namespace tolvex::WebPage {

// In the system's browser. Where there is none, the player reads the address.
void Open(const std::string& address);

}
