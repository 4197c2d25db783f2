/*
 * Gives an account that starts out seasoned a past to look at: fights from the last sixty days and
 * a few older letters. The start of the account plans a job that remembers one fight in each turn,
 * with job.Progress as the number of the fight and the only thing carried from turn to turn. The
 * letters are written in one go once the account has begun.
 */
#include "base/core/Seconds.h"
#include "server/fighters/Roster.h"
#include "server/fights/Fights.h"
#include "server/foundation/Adds.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Jobs.h"
#include "server/player/Letters.h"
#include "shared/enums/InboxMessageType.h"

namespace tolvex::server {

namespace {

constexpr int days = 60;
constexpr int rivals = 3; // each met one of the player's fighters five times and leads 3 to 2

// Server-made fighters with the same weight class and level, always in the same order.
std::vector<std::int64_t> PeersOf(Transaction& tx, const Fighter& fighter) {
    constexpr int most = 8;
    std::vector<std::int64_t> peers;
    // The order by id keeps the rival the same from turn to turn, because the rival is the first
    // row.
    for (auto rows = tx.GetDatabase().Query("SELECT Id FROM fighters WHERE Role = 0 AND WeightClass = ? AND Level = ?"
                                            " AND Seed <> 0 ORDER BY Id LIMIT ?",
                                            std::int64_t{fighter.WeightClass}, std::int64_t{fighter.Level}, most);
         rows.Next();)
        peers.push_back(rows.Number(0));
    return peers;
}

// Creates a fight on each of the last sixty days for a seasoned player, one in each turn.
const JobKind past("SeasonedPast", [](Transaction& tx, Job& job) {
    const auto roster = Roster::All(tx.PlayerOf(job.Subject));
    if (roster.empty()) return;
    const auto number = static_cast<int>(job.Progress);
    // Every fourth fight is against a rival. Number 19 gives meeting 4, so fighter 4 % 3 = 1 of
    // the roster takes part, and 4 / 3 = 1 is odd, so this meeting is won. A roster with fewer
    // than three fighters wraps around.
    const int meeting = number / 4;
    const bool isRival = number % 4 == 3;
    const int who = isRival ? meeting % rivals : number;
    const Fighter& own = *roster[static_cast<std::size_t>(who) % roster.size()];
    const auto peers = PeersOf(tx, own);
    // With a single peer, nobody would be left besides the rival, and the remainder below would
    // divide by zero.
    if (peers.size() < 2) return;
    // The first one is the rival.
    const std::int64_t other = peers[isRival ? 0 : 1 + static_cast<std::size_t>(number) % (peers.size() - 1)];
    const bool isLost = meeting / rivals % 2 == 0;
    // Spreads the fights over three hours: number 5 gives 185 % 180 = 5 minutes, which is 300
    // seconds.
    const std::int32_t evening = (number * 37 % 180) * 60;
    // Number 0 lies sixty days back and number 59 one day, so no date is in the future even with
    // the evening added.
    Fights::Remember(tx,
                     {.Red = own.Id,
                      .Blue = other,
                      .Category = FightCategory::QuickFightUnranked,
                      .Date = tx.Now() - (days - number) * day + evening},
                     !isRival ? 0
                     : isLost ? other
                              : own.Id);
    job.IsUnfinished = ++job.Progress < days;
});

}

static const Adds<AccountStart> seasonedAccount([](Player& player, AccountStart& start) {
    if (start.IsSeasoned) past.Plan(player.Tx, player.Tx.Now(), player.Id());
});

namespace {

struct OldLetter {
    InboxMessageType type;
    const char* key;  // names the texts
    std::int32_t age; // in days
    ItemIdCounts gifts{};
    std::vector<std::string> arguments{};
    bool isDone = false; // read, or its gifts claimed
};

// The letters of a seasoned player, some of them unread.
void Write(Player& player) {
    using enum InboxMessageType;
    const std::vector<OldLetter> letters{
        {Reward, "fightclub.reward", 0, {{CurrencyType::Cash, 12000}, {CurrencyType::TournamentTicket, 2}}, {"3"}},
        {ConnectReminder, "ConnectReminder.", 1},
        {Reward, "training.reward", 3, {{CurrencyType::Credits, 25}}, {"11"}, true},
        {PrivateTournamentResult, "privateTournament.Winner", 4, {}, {"Sunday at the Docks", "Ivo Lindqvist"}, true},
        {Reward, "staminaDrinkWeekend.reward", 9, {{CurrencyType::Cash, 8000}}, {"24"}, true}};
    for (const OldLetter& old : letters) {
        Letter letter;
        letter.MessageTypeId = static_cast<std::int32_t>(old.type);
        // The key is a plain prefix, so "ConnectReminder." has to bring its own dot to become
        // "ConnectReminder.Title".
        letter.TitleKey = std::string(old.key) + "Title";
        letter.ContentKey = std::string(old.key) + "Content";
        letter.ContentArguments = old.arguments;
        letter.Sent = player.Server().Now().Ticks - old.age * TimeSpan::TicksPerDay;
        letter.Read = letter.Collected = old.isDone;
        Letters::Send(player.Tx, player.Id(), letter, old.gifts);
    }
}

}

static const Adds<AccountBegun> correspondence([](Player& player, AccountBegun& begun) {
    if (begun.IsSeasoned) Write(player);
});

}
