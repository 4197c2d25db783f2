#pragma once

#include "server/player/Deeds.h"
#include "shared/messages/Quests.h"

#include <optional>

namespace tolvex::server {

class Database;

// A player's current quests and all actions so far. Each quest is a row, so that the cost of counting an action doesn't
// grow with their number.
class QuestBook {
public:
    explicit QuestBook(Player& player);

    std::optional<UserQuestDTO> Find(std::int16_t quest) const;
    // In the order in which the player started them.
    std::vector<UserQuestDTO> All() const { return Read("AND Quest > ? ORDER BY Id", 0); }
    std::vector<UserQuestDTO> Open() const { return Read("AND Status = 1 AND Quest > ? ORDER BY Id", 0); }
    void Write(const UserQuestDTO& quest);
    void Remove(std::int16_t quest);

    // One entry for each value; counts with the same value are added up.
    std::vector<Deed> Done(QuestAction action) const;
    void WriteDone(const Deed& deed);

private:
    std::vector<UserQuestDTO> Read(std::string_view condition, std::int64_t value) const;

    Player& player;
    Database& rows;
};

}
