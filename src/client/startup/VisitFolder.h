#pragma once

#include <string>

namespace tolvex {

// The game of another server has a data folder of its own within the player's. Accounts there may have the same ids,
// and what the player does there, such as signing out, mustn't change the login of their own game.
namespace VisitFolder {

// Changes the game's data folder to the one for this server. Call it before anything reads the player's data.
void Enter(const std::string& address, const std::string& certificate);

}

}
