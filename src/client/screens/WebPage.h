#pragma once

#include <string>

namespace tolvex::WebPage {

// Opens the system's browser. Without a browser, shows the address to the player.
void Open(const std::string& address);

}
