#pragma once

#include "server/Transaction.h"

#include <string>

namespace tolvex::server {

// The managers whom the server made up talk: with one another where players read along, and with players who write to them
// or want to be their friends. Each has a way of speaking of his own, and they speak the player's language.
namespace Voices {

// The language in which a player plays, by the name of its texts.
void Understand(Player& player, const std::string& language);
std::string LanguageOf(Transaction& work, std::int64_t player);

// Tells what was said in a channel since somebody last spoke there.
void GoOn(Transaction& work, const std::string& channel);

// A boss whom his team fights has felt a manager's fighter. He has fallen when it was `winner` who felled him.
void TellOfBoss(Transaction& work, std::int64_t manager, const std::string& boss, std::int64_t winner = 0);

// A player has said something to all in a channel, or to one manager, or wants to be his friend. He answers in his own time.
void HearAll(Transaction& work, std::int64_t player, const std::string& channel);
void Hear(Transaction& work, std::int64_t player, std::int64_t manager);
void BeAsked(Transaction& work, std::int64_t player, std::int64_t manager);

}

}
