#pragma once

#include <string>

// What problems may depend on. Nothing here says whose machine it is.
namespace tolvex::ThisMachine {

// "Debian GNU/Linux 12 (bookworm), x86_64"
std::string System();
// "Acme Notebook 14", or the kind of its processor if the maker has left no name.
std::string Model();

}
