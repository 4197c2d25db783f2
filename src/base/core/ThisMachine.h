#pragma once

#include <string>

// Facts about the machine that can explain a problem. They don't identify the player.
namespace tolvex::ThisMachine {

// "Debian GNU/Linux 12 (bookworm), x86_64"
std::string System();
// "Acme Notebook 14", or the kind of its processor if the maker has left no name.
std::string Model();

}
