/*
 * Keeps a player's quests and counted deeds in two SQL tables. Reads copy the rows into vectors,
 * so callers can change the tables while they walk through a result. A changed copy is stored only
 * when it goes through Write or WriteDone. The AccountEnd hook at the end deletes the player's
 * rows from both tables.
 */
#include "server/quests/QuestBook.h"

#include "server/foundation/Adds.h"
#include "server/foundation/Transaction.h"

namespace tolvex::server {

QuestBook::QuestBook(Player& player) : player(player), rows(player.Tx.GetDatabase()) {}

// The condition is joined onto the SQL text and has to hold exactly one placeholder, which takes
// the value. That is why All and Open also compare Quest with 0.
std::vector<UserQuestDTO> QuestBook::Read(std::string_view condition, std::int64_t value) const {
    std::vector<UserQuestDTO> quests;
    for (auto found = rows.Query("SELECT Quest, Status, Progress, CompletedAt, ResetsAt FROM quests WHERE UserId = ? " +
                                     std::string(condition),
                                 player.Id(), value);
         found.Next();)
        quests.push_back({.CompletedAt = static_cast<std::int32_t>(found.Number(3)),
                          .Progress = static_cast<std::int32_t>(found.Number(2)),
                          .QuestStatus = static_cast<QuestStatus>(found.Number(1)),
                          .StorageQuestId = static_cast<std::int16_t>(found.Number(0)),
                          .ResetsAt = static_cast<std::int32_t>(found.Number(4))});
    return quests;
}

std::optional<UserQuestDTO> QuestBook::Find(std::int16_t quest) const {
    const auto found = Read("AND Quest = ?", quest);
    return found.empty() ? std::nullopt : std::optional(found.front());
}

void QuestBook::Write(const UserQuestDTO& quest) {
    // Updates a held quest in place, so that its row keeps its Id and with it its position in All.
    rows.Run("INSERT INTO quests (UserId, Quest, Status, Progress, CompletedAt, ResetsAt) VALUES (?, ?, ?, ?, ?, ?)"
             " ON CONFLICT (UserId, Quest) DO UPDATE SET Status = excluded.Status, Progress = excluded.Progress,"
             " CompletedAt = excluded.CompletedAt, ResetsAt = excluded.ResetsAt",
             player.Id(), quest.StorageQuestId, quest.QuestStatus, quest.Progress, quest.CompletedAt, quest.ResetsAt);
}

void QuestBook::Remove(std::int16_t quest) {
    rows.Run("DELETE FROM quests WHERE UserId = ? AND Quest = ?", player.Id(), quest);
}

std::vector<Deed> QuestBook::Done(QuestAction action) const {
    std::vector<Deed> done;
    for (auto found = rows.Query("SELECT Count, Value FROM deeds WHERE UserId = ? AND Action = ?", player.Id(), action);
         found.Next();)
        done.push_back(
            {action, static_cast<std::int32_t>(found.Number(0)), static_cast<std::int32_t>(found.Number(1))});
    return done;
}

void QuestBook::WriteDone(const Deed& deed) {
    // Stores Count as the new total for this action and value. The adding up happens before the
    // call, in Hear.
    rows.Run("INSERT OR REPLACE INTO deeds (UserId, Action, Value, Count) VALUES (?, ?, ?, ?)", player.Id(),
             deed.Action, deed.Value, deed.Count);
}

static const Adds<AccountEnd> forgotten([](Player& player, AccountEnd&) {
    for (const char* text : {"DELETE FROM quests WHERE UserId = ?", "DELETE FROM deeds WHERE UserId = ?"})
        player.Tx.GetDatabase().Run(text, player.Id());
});

}
