/*
 * Runs the weekly tournament, in which every tree is full from the start. When no tree suits a
 * joining fighter, FindTree plants one, fills it with server-made fighters and draws the brackets;
 * TakeOver then swaps one of them for the player's fighter. When stage 1 starts, closeTree begins
 * the tree, and the hooks in `official` set the later rounds and report results. At the start of
 * the next week, newWeek sends out the prizes left over and deletes the old trees, and only then
 * hands out tickets and plans the reminders.
 */
#include "server/tournaments/OfficialWeek.h"

#include "base/core/CustomDate.h"
#include "server/events/EventScores.h"
#include "server/events/GameEvents.h"
#include "server/fighters/Roster.h"
#include "server/foundation/Adds.h"
#include "server/foundation/Jobs.h"
#include "server/foundation/Operations.h"
#include "server/partners/Push.h"
#include "server/people/Rivals.h"
#include "server/player/Account.h"
#include "server/player/Deeds.h"
#include "server/player/Letters.h"
#include "server/player/Teams.h"
#include "server/player/Wallet.h"
#include "server/tournaments/TournamentRewards.h"
#include "server/tournaments/Trees.h"
#include "shared/data/Storage.h"
#include "shared/enums/InboxMessageType.h"
#include "shared/enums/Unlocks.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/FighterActivityHelper.h"
#include "shared/rules/TournamentHelper.h"
#include "shared/tables/TournamentPresetsGSI.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

namespace tolvex::server {

namespace {

constexpr auto officialFight = FightCategory::OfficialTournament;

const TournamentPresetsGRSI& OfficialPreset() {
    return *Storage::GetGrid<TournamentPresetsGSI>()->First(&TournamentPresetsGRSI::FightCategory,
                                                            static_cast<std::int32_t>(officialFight));
}

// The rules work with dates and the server with seconds, so the time is converted there and back.
std::int32_t NoonOf(std::int32_t now, std::int32_t stage) {
    return CustomDate::ToCustomDate(
        TournamentHelper::GetOfficialTournamentFightStart(CustomDate::ToDateTime(now), stage));
}

// Monday is stage 0.
std::int32_t StageStart(std::int32_t now, std::int32_t stage) {
    return CustomDate::ToCustomDate(
        TournamentHelper::GetOfficialTournamentStageStart(CustomDate::ToDateTime(now), stage));
}

// Fighters can be replaced until registration ends.
const JobKind closeTree("CloseOfficialTournament", [](Transaction& tx, Job& job) {
    // The subject is the id of the tree; one that has been deleted is skipped. This runs when
    // stage 1 starts, but the first fights wait for the time in Begins, which FindTree has set to
    // the noon of that day.
    if (Tournament* tree = tx.Change<Tournament>(job.Subject)) Trees::Begin(tx, *tree, tree->Begins);
});

// Finds one of this week's tournaments that has a free place and no other fighter of this player. If there is none,
// creates one and fills it with fighters of server-made managers.
Tournament& FindTree(Player& player, const Fighter& fighter) {
    Transaction& tx = player.Tx;
    // Only trees created since Monday count, because those of the last week may still be waiting
    // for their deletion. The level must match exactly.
    for (const Tournament* tree : tx.ReadAll<Tournament>(
             "WHERE Category = ? AND WeightClass = ? AND FighterLevel = ? AND Created >= ?", officialFight,
             std::int64_t{fighter.WeightClass}, std::int64_t{fighter.Level}, StageStart(tx.Now(), 0))) {
        // All places are always taken, so a free place means an entry that no player owns.
        const auto entries = Trees::EntriesOf(tx, tree->Id);
        if (std::ranges::count(entries, player.Id(), &TournamentEntry::UserId) == 0 &&
            std::ranges::count(entries, false, &TournamentEntry::IsPlayed) > 0)
            return *tx.Change<Tournament>(tree->Id);
    }
    Tournament& tree = Trees::Plant(tx, {.Category = officialFight,
                                         .Participants = OfficialPreset().Participants,
                                         .WeightClass = fighter.WeightClass,
                                         .FighterLevel = fighter.Level,
                                         .Strength = StrengthOf(fighter),
                                         .Begins = NoonOf(tx.Now(), 1)});
    // The tree has to be complete before the draw, and the draw has to come before TakeOver, which
    // reads the bracket of the fighter it replaces.
    if (!Trees::FillUp(tx, tree, tree.Participants)) throw Refusal(CustomErrorCode::JoinTournamentFailed);
    Trees::Draw(tx, tree);
    closeTree.Plan(tx, StageStart(tx.Now(), 1), tree.Id);
    return tree;
}

// Replaces the fighter with the most similar strength.
TournamentEntry& TakeOver(Transaction& tx, Tournament& tree, const Fighter& fighter) {
    // Stays null until the first entry without a player is found, so that this one is accepted at
    // any distance.
    const TournamentEntry* nearest = nullptr;
    std::int32_t distance = 0;
    for (const TournamentEntry* entry : Trees::EntriesOf(tx, tree.Id)) {
        const std::int32_t apart = std::abs(StrengthOf(*tx.Read<Fighter>(entry->FighterId)) - StrengthOf(fighter));
        // For a strength of 500, a fighter with 480 is 20 apart and wins over one with 530, who is
        // 30 apart. If two are equally near, the earlier entry stays.
        if (entry->IsPlayed || (nearest && apart >= distance)) continue;
        nearest = entry;
        distance = apart;
    }
    if (!nearest) throw Refusal(CustomErrorCode::JoinTournamentFailed);
    const TournamentBracket& bracket = *tx.Read<TournamentBracket>(nearest->BracketId);
    // Seeds count from 1 and each bracket has two corners, so the second fighter of seed 3 has
    // corner 2 * 2 + 1 = 5. This must be worked out before the entry leaves the tree.
    const std::int32_t corner = 2 * (bracket.Seed - 1) + (bracket.SecondFighterId == nearest->FighterId ? 1 : 0);
    // The old fighter leaves first, so that the corner is empty and the tree never holds more
    // entries than places.
    Trees::Leave(tx, *nearest);
    TournamentEntry& entry = Trees::Enter(tx, tree, fighter);
    Trees::PutInCorner(tx, tree, entry, corner);
    return entry;
}

// Raises the fighter's counter only if all conditions hold. The flag on the entry later decides
// whether fights and the final place count for the team, even if the limit has been reached by
// then.
void JoinOfficialForTeam(Transaction& tx, TournamentEntry& entry, Fighter& fighter) {
    const auto limit = ConfigHelper::Get(ConfigTypes::fighter_team_official_tournament_joins_limit);
    if (!Teams::IsOnAny(tx, fighter.UserId.value_or(0)) || !RunningEvent(tx, GameEventType::TeamOfficialTournament) ||
        fighter.TeamOfficialTournamentJoins >= limit)
        return;
    ++fighter.TeamOfficialTournamentJoins;
    entry.CountsForTeam = true;
}

// A reward can consist of skill points alone, so both parts are checked. HasReward is also what
// Fell looks at when it sends out prizes that were never collected. The award and the quest are
// for the winner only, but the team event hears of every place.
void EndsForOwner(Player& owner, const Tournament& tree, TournamentEntry& entry, Fighter& fighter) {
    const auto reward = TournamentRewards::For(owner, tree, entry);
    entry.HasReward = !reward.items.empty() || reward.skillPoints > 0;
    if (entry.CountsForTeam) EventScores::Report(owner, GameEventTaskType::OfficialTournamentResult, 1, entry.Place);
    if (entry.Place != 1) return;
    fighter.Award({.TournamentId = tree.Id,
                   .TournamentTier = TournamentTierType::Big,
                   .FinishedAt = owner.Tx.Now(),
                   .FightCategory = officialFight});
    Deeds::Report(owner, QuestAction::WinOfficialTournament);
}

// The stage of the tree picks the day: stage 1 fights on Tuesday and stage 5 on Saturday. Single
// fights are reported only for entries that count for a team.
const TournamentKind
    official({.Category = officialFight,
              .Tier = TournamentTierType::Big,
              .Busy = FighterActivityHelper::Flags(ActivityStateType::OfficialTournament),
              .LockIn = ConfigTypes::official_tournament_watchable_button_duration,
              .NextFights = [](const Tournament& tree, std::int32_t now) { return NoonOf(now, tree.Stage); },
              .Fights =
                  [](Player& owner, const Tournament&, const TournamentEntry& entry) {
                      if (entry.CountsForTeam) EventScores::Report(owner, GameEventTaskType::OfficialTournamentFight);
                  },
              .Ends = EndsForOwner});

// Fills up to the weekly number and doesn't add to it. If that number were 3, a player with 1
// ticket left would get 2, and one with 3 or more would get none and lose none.
void FillTickets(Player& player) {
    const auto most = ConfigHelper::GetInt(ConfigTypes::official_tournament_tickets_per_week);
    const std::int32_t missing = most - Wallet::Count(player, CurrencyType::OfficialTournamentTicket);
    if (missing > 0) Wallet::Give(player, {{CurrencyType::OfficialTournamentTicket, missing}});
}

// Registration is only open on Mondays, so the letter expires after that.
void TellOfTickets(Player& player) {
    Letter letter;
    letter.MessageTypeId = static_cast<std::int32_t>(InboxMessageType::TournmentTicket);
    letter.TitleKey = letter.ContentKey = "WeeklyTournamentTickets";
    letter.Expires = CustomDate::ToDateTime(StageStart(player.Tx.Now(), 1)).Ticks;
    Letters::Send(player.Tx, player.Id(), std::move(letter));
}

const JobKind fillTickets("FillTournamentTickets", [](Transaction& tx, Job& job) {
    job.ForEachPlayer(tx, [](Player& player) {
        // Players who haven't unlocked tournaments get neither tickets nor the letter. The others
        // get the letter even if no ticket was missing.
        if (!Features::Has(player, Unlocks::Tournaments)) return;
        FillTickets(player);
        TellOfTickets(player);
    });
});

// The days of a week. As Monday is stage 0, stage 7 is the start of the next Monday.
constexpr std::int32_t stages = 7;

// Plans reminders for the present week only, so it has to be called again each week.
void CallPlayers(Transaction& tx) {
    const Json::Object toTournaments{{"TournamentId", "0"}};
    Push::Plan(tx, PushMessage::OfficialTournamentRegistrationEnd, StageStart(tx.Now(), 1), toTournaments);
    Push::Plan(tx, PushMessage::OfficialTournamentRewardExpire, StageStart(tx.Now(), stages), toTournaments);
}

// Deletes a tournament of the last week, and sends the prizes that nobody has collected.
void Fell(Transaction& tx, std::int64_t id) {
    for (const TournamentEntry* entry : Trees::EntriesOf(tx, id))
        if (entry->IsPlayed && entry->HasReward) {
            Player& player = tx.PlayerOf(entry->UserId);
            // The prize is worked out from the tournament and the entry, so it must be taken
            // before the tree is felled below.
            const auto prize =
                TournamentRewards::Take(player, *tx.Read<Tournament>(id), *tx.Change<TournamentEntry>(entry->Id));
            EventScores::SendRest(player, GameEventType::OfficialTournament, prize);
        }
    Trees::Fell(tx, id);
}

const JobKind newWeek("NewTournamentWeek", [](Transaction& tx, Job& job) {
    constexpr auto old = "SELECT Id FROM tournaments WHERE Id > ? AND Category = ? AND Created < ? ORDER BY Id";
    const auto fell = [&](std::int64_t id) { Fell(tx, id); };
    // While ForEach returns false there are still trees to delete. Tickets and reminders wait for
    // the last of them, so that they are planned once.
    if (!job.ForEach(tx, old, fell, {static_cast<std::int64_t>(officialFight), tx.Now()})) return;
    fillTickets.Plan(tx, tx.Now());
    CallPlayers(tx);
});

const Adds<ServerStart, Transaction> planWeeks([](Transaction& tx, ServerStart&) {
    const std::int32_t now = tx.Now();
    if (newWeek.IsPlanned(tx)) return;
    // The first run is on the next Monday, then one every seven days. The reminders for the rest
    // of this week are therefore planned right here, and only if the job is new, so a restart
    // doesn't repeat them.
    newWeek.Repeat(tx, StageStart(now, stages), StageStart(now, stages) - StageStart(now, 0));
    CallPlayers(tx);
});

// New accounts would otherwise have no ticket before the next Monday. There is no check for the
// unlock here, so the tickets are ready when tournaments open to the player.
const Adds<AccountBegun> firstTickets([](Player& player, AccountBegun&) { FillTickets(player); });

}

const Tournament& OfficialWeek::Join(Player& player, const Fighter& fighter) {
    Transaction& tx = player.Tx;
    Features::Require(player, Unlocks::Tournaments, CustomErrorCode::JoinTournamentFailed);
    // Stage 0 is the day of registration. Later the trees have begun and nobody can be replaced.
    if (TournamentHelper::GetCurrentOfficialTournamentStage(CustomDate::ToDateTime(tx.Now())) != 0)
        throw Refusal(CustomErrorCode::OfficialTournamentClosed);
    // The setting is not a whole number type, so it is rounded before the comparison with the
    // level.
    if (fighter.Level < std::lround(ConfigHelper::Get(ConfigTypes::min_fighter_level_to_join_official_tournament)))
        throw Refusal(CustomErrorCode::InvalidFighterParameters);
    // FindTree only keeps a player from entering the same tree twice. This keeps one fighter from
    // entering two trees.
    if (FighterActivityHelper::IsInActivity(fighter.ActivityState, ActivityStateType::OfficialTournament))
        throw Refusal(CustomErrorCode::AlreadyInTournament);
    Wallet::Pay(player, OfficialPreset().Fee);
    Tournament& tree = FindTree(player, fighter);
    // TakeOver finds somebody to replace, because FindTree returns either a tree with an entry
    // that no player owns or a new one full of them.
    JoinOfficialForTeam(tx, TakeOver(tx, tree, fighter), *tx.Change<Fighter>(fighter.Id));
    Deeds::Report(player, QuestAction::JoinOfficialTournament);
    return tree;
}

}
