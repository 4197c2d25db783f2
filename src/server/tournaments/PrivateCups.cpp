/*
 * Runs tournaments with rules chosen by their host, who is a player or a server-made manager. Each
 * cup is a row that holds the terms and the money, and it points to a tree that holds the entries
 * and fights. Create plants the tree and plans two jobs: one lets server-made managers drift in,
 * the other deletes the cup if nobody starts it. Start fills the tree, fixes the prize and begins
 * the fights; Won pays the pot and plans the deletion. The pot must always match the money still
 * owed, because Delete pays back what it finds there.
 */
#include "server/tournaments/PrivateCups.h"

#include "base/core/CustomDate.h"
#include "base/core/RandomGenerator.h"
#include "base/core/Seconds.h"
#include "server/fighters/Roster.h"
#include "server/foundation/Adds.h"
#include "server/foundation/Jobs.h"
#include "server/foundation/Operations.h"
#include "server/player/Account.h"
#include "server/player/Letters.h"
#include "server/player/Relations.h"
#include "server/player/Wallet.h"
#include "server/tables/Manager.h"
#include "server/tournaments/Trees.h"
#include "shared/data/Storage.h"
#include "shared/enums/InboxMessageType.h"
#include "shared/enums/Unlocks.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/FighterActivityHelper.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/TournamentHelper.h"
#include "shared/tables/FightCategoryGatingGSI.h"

#include <algorithm>
#include <cmath>
#include <set>

namespace tolvex::server {

// The credits that server-made managers have paid for the prizes of a player's tournaments. They win them back from the
// player, and save a little every day. Without a limit, a strong player could earn any number of credits from them.
// Players who never pay earn about 90 credits a day, so a twentieth of this is only a small extra.
struct GuestPurseState {
    // A purse that is used up needs 100 / 4 = 25 days to recover by savings alone.
    static constexpr std::int32_t Full = 100;
    static constexpr std::int32_t DailySavings = 4;

    // Between 0 and Full: GuestsPartOf never offers more than the rest, and savings and winnings
    // stop at 0.
    std::int32_t Spent = 0;
    // The day on which the savings were last counted, as a number of whole days.
    std::int32_t Day = 0;

    DESCRIBED(GuestPurseState)
};
DESCRIBE(GuestPurseState) {
    FIELDS(Spent, Day);
}

namespace {

constexpr auto privateFight = FightCategory::PrivateTournament;
constexpr std::int32_t toPrepare = 5 * minute; // from the start of the tournament to the first fights

const PrivateTournament* CupOf(Transaction& tx, std::int64_t tournament) {
    return tx.ReadFirst<PrivateTournament>("WHERE TournamentId = ?", tournament);
}

// An id without a manager counts as made up too, so neither money nor messages go there.
bool IsMadeUp(Transaction& tx, std::int64_t manager) {
    const Manager* seen = tx.Read<Manager>(manager);
    return !seen || seen->IsMadeUp;
}

// Skips amounts of zero or less and managers who aren't players, so callers can pass any
// participant without a check.
void Pay(Transaction& tx, std::int64_t manager, std::int32_t credits) {
    if (credits > 0 && !IsMadeUp(tx, manager)) Wallet::Give(tx.PlayerOf(manager), {{CurrencyType::Credits, credits}});
}

// Only players create tournaments with entry fees.
GuestPurseState& PurseFor(Transaction& tx, const PrivateTournament& cup) {
    auto& purse = tx.PlayerOf(cup.UserId).Get<GuestPurseState>();
    const std::int32_t today = tx.Now() / day;
    // Savings are only counted when somebody asks for the purse. With 50 spent and three days
    // since the last time, 50 - 4 * 3 = 38 remain. A second call on the same day changes nothing,
    // so it does no harm that showing a prize comes through here.
    purse.Spent = std::max(purse.Spent - GuestPurseState::DailySavings * (today - purse.Day), 0);
    purse.Day = today;
    return purse;
}

// The part of the prize that server-made managers pay, if they take all places that no player has taken.
std::int32_t GuestsPartOf(Transaction& tx, const PrivateTournament& cup) {
    if (!cup.SplitReward || cup.Status != TournamentState::Recruitment) return 0;
    // Players who have deleted their account have paid too.
    const auto players =
        std::ranges::count_if(Trees::EntriesOf(tx, cup.TournamentId),
                              [&](const TournamentEntry* entry) { return !IsMadeUp(tx, entry->UserId); });
    // Takes all places without a player as guests. For a fee of 13, 8 places and 3 players, the 5
    // guests would pay 65; if the purse has 60 of its 100 spent, they pay only 40.
    const std::int32_t guests = TournamentHelper::GetParticipantCount(cup.Stages) - static_cast<std::int32_t>(players);
    return std::min(cup.Fee * guests, GuestPurseState::Full - PurseFor(tx, cup).Spent);
}

// The prize, if the tournament began now.
std::int32_t PrizeOf(Transaction& tx, const PrivateTournament& cup) {
    // After the start the prize is fixed in ActualReward. The pot can't serve for that, because
    // Won empties it.
    return cup.Status == TournamentState::Recruitment ? cup.Pot + GuestsPartOf(tx, cup) : cup.ActualReward;
}

// The creator, the invited managers and the participants. Invited managers who ignore the creator hear nothing.
std::vector<std::int64_t> Concerned(Transaction& tx, const PrivateTournament& cup) {
    // A set, because the host may also take part and invited managers may have joined already.
    std::set<std::int64_t> managers{cup.UserId};
    for (const std::int64_t invited : cup.InvitedUserIds)
        if (!Relations::Ignores(tx, invited, cup.UserId)) managers.insert(invited);
    // Whoever has joined is told in any case, even if they ignore the host.
    for (const TournamentEntry* entry : Trees::EntriesOf(tx, cup.TournamentId))
        managers.insert(entry->UserId);
    std::erase_if(managers, [&](std::int64_t manager) { return IsMadeUp(tx, manager); });
    return {managers.begin(), managers.end()};
}

// The time at which the tournament is called off if nobody has started it.
std::int32_t EndOfSignUp(const PrivateTournament& cup) {
    const auto waits = ConfigHelper::GetTimeSpan(ConfigTypes::private_tournament_expiration_time);
    return cup.Created + static_cast<std::int32_t>(waits.TotalSeconds());
}

// Finds the letters by their type and the id of the cup, which Invite has put into them.
void EndInvitations(Transaction& tx, const PrivateTournament& cup) {
    for (const std::int64_t manager : cup.InvitedUserIds)
        Letters::End(tx, manager, InboxMessageType::PrivateTournamentInvite, cup.Id);
}

// The recipients are worked out at the time of the call. If somebody who leaves or a cup that is
// deleted should still be announced to them, this has to come before the removal.
void Tell(Transaction& tx, const PrivateTournament& cup, CustomEventCode code, std::optional<std::int64_t> fighter = {},
          std::optional<std::int64_t> user = {}) {
    tx.Push<PrivateTournamentEventDTO>(Concerned(tx, cup), code, {cup.Id, fighter, user});
}

// Tells the players why their tournament is gone, except a host who has called it off.
void Explain(Transaction& tx, const PrivateTournament& cup, bool byHost) {
    Letter letter;
    letter.TitleKey = "privateTournament.CalledOffTitle";
    letter.ContentKey = byHost ? "privateTournament.CalledOffByHost" : "privateTournament.CalledOffContent";
    letter.ContentArguments = {cup.Name};
    // Invited managers who haven't joined get no letter, since they have lost nothing.
    std::set<std::int64_t> managers{cup.UserId};
    for (const TournamentEntry* entry : Trees::EntriesOf(tx, cup.TournamentId))
        managers.insert(entry->UserId);
    if (byHost) managers.erase(cup.UserId);
    for (const std::int64_t manager : managers)
        Letters::Send(tx, manager, letter);
}

// Serves two cases: sign-up has run out, or the result has been shown long enough. Only the first
// needs an explanation, and Delete then returns the fees or the prize.
const JobKind forget("ForgetPrivateTournament", [](Transaction& tx, Job& job) {
    PrivateTournament* cup = tx.Change<PrivateTournament>(job.Subject);
    if (!cup) return;
    if (cup->Status == TournamentState::Recruitment) Explain(tx, *cup, false);
    PrivateCups::Delete(tx, *cup);
});

// The guests of a deleted account get their fees back at once.
const Adds<AccountEnd> hostLeaves([](Player& player, AccountEnd&) {
    PrivateTournament* cup = PrivateCups::OwnOf(player.Tx, player.Id());
    // A tournament that has already started is left alone here.
    if (cup && cup->Status == TournamentState::Recruitment) PrivateCups::CallOff(player.Tx, *cup);
});

// Server-made managers also join on their own. They keep a place free for the host and for each invited player, but not
// more than half of all places, so that the host can start. The game tells hosts only when their tournament is full.
// So the places are kept free for less than a day if the host takes part.
const JobKind somebodyComes("SomebodyJoinsPrivateTournament", [](Transaction& tx, Job& job) {
    const PrivateTournament* cup = tx.Read<PrivateTournament>(job.Subject);
    // Returning without a new plan ends the arrivals for a cup that has started or is gone.
    if (!cup || cup->Status != TournamentState::Recruitment) return;
    const Tournament& tree = *tx.Read<Tournament>(cup->TournamentId);
    const auto entries = Trees::EntriesOf(tx, tree.Id);
    const auto isMissing = [&](std::int64_t player) {
        return std::ranges::count(entries, player, &TournamentEntry::UserId) == 0;
    };
    // Concerned leaves out server-made managers, so only real players are waited for. With 8
    // places, a host and two invited players who are all missing, guests take up to 5 places. With
    // six invited they would leave only one, so half of the places, 4, is the limit.
    auto awaited = std::ranges::count_if(Concerned(tx, *cup), isMissing);
    // After 20 hours the places are given away, but only if the host is a player and has already
    // joined.
    if (tx.Now() >= cup->Created + 20 * hour && !isMissing(cup->UserId) && !IsMadeUp(tx, cup->UserId)) awaited = 0;
    if (std::ssize(entries) < std::max(tree.Participants - awaited, tree.Participants / 2L) &&
        Trees::FillUp(tx, tree, 1)) {
        // The entry just added by FillUp is taken to be the last one in the list.
        const TournamentEntry& last = *Trees::EntriesOf(tx, tree.Id).back();
        Tell(tx, *cup, CustomEventCode::PrivateTournamentJoined, last.FighterId, last.UserId);
    }
    // Half of the places are taken within two hours.
    somebodyComes.Plan(tx, tx.Now() + std::min(20 * minute, 4 * hour / tree.Participants), cup->Id);
});

// Real players answer for themselves, so they are passed over. A server-made manager without a
// suitable free fighter stays away without any message.
void Answer(Transaction& tx, const PrivateTournament& cup, std::int64_t guest) {
    if (!IsMadeUp(tx, guest)) return;
    if (const Fighter* fighter = PrivateCups::FindEntrant(tx, cup, guest)) PrivateCups::Join(tx, cup, *fighter);
}

// Seconds between two answers, so that three guests invited together answer after 40, 80 and 120
// seconds.
constexpr std::int32_t toAnswer = 40;

const JobKind guestAnswers("GuestAnswersInvitation", [](Transaction& tx, Job& job) {
    PrivateTournament* cup = tx.Change<PrivateTournament>(job.Subject);
    if (!cup || cup->Status != TournamentState::Recruitment || cup->Answered >= std::ssize(cup->InvitedUserIds)) return;
    // Answered is the index of the next manager to ask and also moves past real players. The list
    // of invited managers must therefore only grow at its end.
    Answer(tx, *cup, cup->InvitedUserIds[static_cast<std::size_t>(cup->Answered++)]);
    if (cup->Answered < std::ssize(cup->InvitedUserIds)) guestAnswers.Plan(tx, tx.Now() + toAnswer, cup->Id);
});

// The creator and invited managers can watch without a fighter of their own.
std::vector<std::int64_t> Listeners(Transaction& tx, const Tournament& tree) {
    const PrivateTournament* cup = CupOf(tx, tree.Id);
    return cup ? Concerned(tx, *cup) : std::vector<std::int64_t>();
}

// Stage 3 with a pause of an hour is due two hours after the first fights. If that time has
// passed, or there is no pause, the fights come one minute from now.
std::int32_t NextFights(const Tournament& tree, std::int32_t now) {
    return std::max(tree.Begins + (tree.Stage - 1) * tree.Pause, now + minute);
}

void Won(Transaction& tx, const Tournament& tree, const TournamentEntry& winner) {
    const PrivateTournament* found = CupOf(tx, tree.Id);
    if (!found) return;
    PrivateTournament& cup = *tx.Change<PrivateTournament>(found->Id);
    cup.Status = TournamentState::Finished;
    // Does nothing if a server-made manager has won. In that case the pot goes back into the purse
    // for this host below, which never recovers beyond its full size: with 60 spent and a pot of
    // 80, 0 remain spent.
    Pay(tx, winner.UserId, cup.Pot);
    if (cup.SplitReward && IsMadeUp(tx, winner.UserId)) {
        GuestPurseState& purse = PurseFor(tx, cup);
        purse.Spent = std::max(purse.Spent - cup.Pot, 0);
    }
    // The pot has been paid out. Anything left here would be paid a second time when the cup is
    // deleted.
    cup.Pot = 0;
    const Fighter* fighter = tx.Read<Fighter>(winner.FighterId);
    Letter letter;
    letter.MessageTypeId = static_cast<std::int32_t>(InboxMessageType::PrivateTournamentResult);
    letter.TitleKey = "privateTournament.WinnerTitle";
    letter.ContentKey = "privateTournament.WinnerContent";
    letter.ContentArguments = {cup.Name, fighter ? fighter->FullName() : ""};
    letter.AssociatedId = cup.Id;
    for (const std::int64_t manager : Concerned(tx, cup))
        Letters::Send(tx, manager, letter);
    // This setting is in minutes. Until then players can still look at the result.
    const auto stays = ConfigHelper::GetInt(ConfigTypes::private_tournament_delete_delay);
    forget.Plan(tx, tx.Now() + stays * minute, cup.Id);
}

// There are no hooks for single fights or for fighters who are out, because only the winner gets
// something here, through Won.
const TournamentKind cups({.Category = privateFight,
                           .Tier = TournamentTierType::Small,
                           .Busy = FighterActivityHelper::Flags(ActivityStateType::PrivateTournament),
                           .LockIn = ConfigTypes::private_tournament_watchable_button_duration,
                           .Listeners = Listeners,
                           .NextFights = NextFights,
                           .Won = Won});

// The middle of a level, in skill points.
std::int32_t TypicalStrengthOf(std::int32_t level) {
    const auto most = [](std::int32_t of) {
        // There is no level below 1, so level 1 lies between 0 and its own maximum. If levels 2
        // and 3 ended at 40 and 60 points, level 3 would get 50.
        return of < 1 ? 0 : FighterSkillHelper::GetMaxSkillPointsForLevel(static_cast<std::uint8_t>(of));
    };
    return (most(level - 1) + most(level)) / 2;
}

}

// Takes the terms from `wanted` and sets the id of the tree, the time, the status, the fee and the
// pot itself. No wallet is charged here. For a split prize of 100 and 8 places the fee is (100 +
// 7) / 8 = 13, which makes 104 in all.
PrivateTournament& PrivateCups::Create(Transaction& tx, PrivateTournament wanted) {
    const Tournament& tree = Trees::Plant(tx, {.Category = privateFight,
                                               .Participants = TournamentHelper::GetParticipantCount(wanted.Stages),
                                               .WeightClass = wanted.Weightclass,
                                               .FighterLevel = wanted.Level,
                                               .Strength = TypicalStrengthOf(wanted.Level),
                                               .Pause = wanted.Duration});
    wanted.TournamentId = tree.Id;
    wanted.Created = tx.Now();
    wanted.Status = TournamentState::Recruitment;
    // All participants pay the same fee, rounded up so that the prize is not less than announced.
    wanted.Fee = wanted.SplitReward ? (wanted.Reward + tree.Participants - 1) / tree.Participants : 0;
    // A prize given by the host is in the pot at once and goes back to the host if the tournament
    // is deleted before its end. A split prize grows with each player who joins.
    wanted.Pot = wanted.SplitReward ? 0 : wanted.Reward;
    if (const Manager* manager = tx.Read<Manager>(wanted.UserId)) wanted.CreatorName = manager->ManagerName;
    PrivateTournament& cup = tx.Add(std::move(wanted));
    constexpr std::int32_t first = 2 * minute;
    somebodyComes.Plan(tx, tx.Now() + first, cup.Id);
    // Start cancels this job, and Won plans it again for the finished tournament.
    forget.Plan(tx, EndOfSignUp(cup), cup.Id);
    Tell(tx, cup, CustomEventCode::PrivateTournamentJoined); // for the creator's other devices
    return cup;
}

// Finished tournaments don't count, so a host can open a new one while the last result can still
// be seen.
PrivateTournament* PrivateCups::OwnOf(Transaction& tx, std::int64_t manager) {
    const PrivateTournament* found = tx.ReadFirst<PrivateTournament>(
        "WHERE UserId = ? AND Status <> ? ORDER BY Id DESC", manager, TournamentState::Finished);
    return found ? tx.Change<PrivateTournament>(found->Id) : nullptr;
}

bool PrivateCups::IsFull(Transaction& tx, const PrivateTournament& cup) {
    return std::ssize(Trees::EntriesOf(tx, cup.TournamentId)) >= TournamentHelper::GetParticipantCount(cup.Stages);
}

// Returns null if the cup is full, if this manager already takes part, or if no fighter suits.
// Fighters with an unfinished entry in any tournament are left out by the query. The level must be
// equal, and weight class 0 admits everyone.
const Fighter* PrivateCups::FindEntrant(Transaction& tx, const PrivateTournament& cup, std::int64_t guest) {
    if (IsFull(tx, cup) ||
        std::ranges::count(Trees::EntriesOf(tx, cup.TournamentId), guest, &TournamentEntry::UserId) > 0)
        return nullptr;
    for (const Fighter* fighter : tx.ReadAll<Fighter>("WHERE UserId = ? AND Role = ? AND Id NOT IN (SELECT FighterId"
                                                      " FROM tournamentEntries WHERE IsOver = 0) ORDER BY Id",
                                                      guest, FighterRole::User))
        if (fighter->Level == cup.Level && (cup.Weightclass == 0 || cup.Weightclass == fighter->WeightClass))
            return fighter;
    return nullptr;
}

// Doesn't check whether the fighter suits or a place is free; FindEntrant does that.
void PrivateCups::Join(Transaction& tx, const PrivateTournament& cup, const Fighter& fighter) {
    Trees::Enter(tx, *tx.Read<Tournament>(cup.TournamentId), fighter);
    // Only books the fee and doesn't touch the wallet, so the fee must have been charged by the
    // caller. Server-made managers add nothing now, because their part comes from the purse at the
    // start.
    if (!IsMadeUp(tx, fighter.UserId.value_or(0))) tx.Change<PrivateTournament>(cup.Id)->Pot += cup.Fee;
    Tell(tx, cup, CustomEventCode::PrivateTournamentJoined, fighter.Id, fighter.UserId);
}

void PrivateCups::Leave(Transaction& tx, const PrivateTournament& cup, std::int64_t manager) {
    for (const TournamentEntry* entry : Trees::EntriesOf(tx, cup.TournamentId)) {
        if (entry->UserId != manager) continue;
        const std::int64_t fighter = entry->FighterId;
        // Told before the entry is removed, so that the one who leaves hears of it too. The entry
        // isn't used after its removal, which is why the fighter's id was kept.
        Tell(tx, cup, CustomEventCode::PrivateTournamentLeft, fighter, manager);
        Trees::Leave(tx, *entry);
        tx.Change<PrivateTournament>(cup.Id)->Pot -= cup.Fee;
        // Ends the loop at once, since a manager has just one entry and the list has changed.
        return Pay(tx, manager, cup.Fee);
    }
}

void PrivateCups::Invite(Transaction& tx, PrivateTournament& cup, std::int64_t manager) {
    auto& invited = cup.InvitedUserIds.Emplace();
    // A second invitation changes nothing, so nobody gets two letters or answers twice.
    if (std::ranges::count(invited, manager) > 0) return;
    invited.push_back(manager);
    if (IsMadeUp(tx, manager)) {
        // One job works through the whole list. If it is already planned, it will reach this
        // manager too.
        if (!guestAnswers.IsPlanned(tx, cup.Id)) guestAnswers.Plan(tx, tx.Now() + toAnswer, cup.Id);
        return;
    }
    Letter letter;
    letter.FromId = cup.UserId;
    letter.MessageTypeId = static_cast<std::int32_t>(InboxMessageType::PrivateTournamentInvite);
    letter.TitleKey = "privateTournament.InviteTitle";
    letter.ContentKey = "privateTournament.InviteContent";
    // The text refers to these by position, so their order must stay the same. The duration is
    // given in minutes.
    letter.ContentArguments = {cup.CreatorName,
                               cup.Name,
                               std::to_string(TournamentHelper::GetParticipantCount(cup.Stages)),
                               std::to_string(cup.Level),
                               std::to_string(cup.Duration / minute),
                               std::to_string(cup.Weightclass),
                               std::to_string(cup.Reward)};
    letter.AssociatedId = cup.Id;
    letter.Expires = CustomDate::ToDateTime(EndOfSignUp(cup)).Ticks;
    Letters::Send(tx, manager, letter);
}

void PrivateCups::Start(Transaction& tx, PrivateTournament& cup) {
    Tournament& tree = *tx.Change<Tournament>(cup.TournamentId);
    // May be zero if the cup is already full.
    const auto missing = tree.Participants - static_cast<std::int32_t>(Trees::EntriesOf(tx, tree.Id).size());
    if (!Trees::FillUp(tx, tree, missing)) throw Refusal(CustomErrorCode::StartPrivateTournamentFailed);
    // Must come before the status changes, because the guests' part is 0 for a tournament that
    // isn't recruiting.
    const std::int32_t more = GuestsPartOf(tx, cup);
    // The purse belongs to a player, so it is only touched if guests really pay. Server-made hosts
    // charge no fees and never get here.
    if (more > 0) PurseFor(tx, cup).Spent += more;
    cup.ActualReward = cup.Pot += more;
    cup.Status = TournamentState::Ongoing;
    somebodyComes.Cancel(tx, cup.Id);
    forget.Cancel(tx, cup.Id);
    EndInvitations(tx, cup);
    // The draw needs all entries, and the fights need the draw.
    Trees::Draw(tx, tree);
    Trees::Begin(tx, tree, tx.Now() + toPrepare);
    Tell(tx, cup, CustomEventCode::PrivateTournamentStarted);
}

void PrivateCups::CallOff(Transaction& tx, PrivateTournament& cup) {
    Explain(tx, cup, true);
    Delete(tx, cup);
}

void PrivateCups::Delete(Transaction& tx, PrivateTournament& cup) {
    // Comes first, while the participants can still be found through their entries.
    Tell(tx, cup, CustomEventCode::PrivateTournamentDeleted);
    // Each player gets the same fee back, and Pay skips the server-made managers. After a finished
    // tournament the pot is 0, so nobody is paid by either branch.
    if (cup.SplitReward && cup.Pot > 0)
        for (const TournamentEntry* entry : Trees::EntriesOf(tx, cup.TournamentId))
            Pay(tx, entry->UserId, cup.Fee);
    else
        Pay(tx, cup.UserId, cup.Pot);
    somebodyComes.Cancel(tx, cup.Id);
    forget.Cancel(tx, cup.Id);
    EndInvitations(tx, cup);
    // Takes the entries away, so refunds and messages must be done by now. The caller must not use
    // the cup after its row has been removed below.
    Trees::Fell(tx, cup.TournamentId);
    tx.Remove<PrivateTournament>(cup.Id);
}

Record<PrivateTournamentDTO> PrivateCups::Show(Transaction& tx, const PrivateTournament& cup) {
    // Copies only the part that clients know, without the pot and the count of answers.
    auto shown = std::make_shared<PrivateTournamentDTO>(cup);
    // Replaces the stored value, so that during sign-up players see the prize as it would be now.
    shown->ActualReward = PrizeOf(tx, cup);
    shown->Fighters.Emplace();
    // Entries whose fighter no longer exists are left out.
    for (const TournamentEntry* entry : Trees::EntriesOf(tx, cup.TournamentId))
        if (const Fighter* fighter = tx.Read<Fighter>(entry->FighterId))
            shown->Fighters.push_back(Roster::Show(tx, *fighter));
    return shown;
}

namespace {

constexpr std::int32_t hostPrize = 10; // small, since nobody pays for it

// Starts the tournament only after the invited player has joined.
const JobKind startHosted("StartHostedTournament", [](Transaction& tx, Job& job) {
    PrivateTournament* cup = tx.Change<PrivateTournament>(job.Subject);
    if (!cup || cup->Status != TournamentState::Recruitment) return;
    // Server-made fighters join in the meantime, so a look at the number of entries wouldn't tell
    // whether the player has come.
    if (std::ranges::any_of(Trees::EntriesOf(tx, cup->TournamentId), &TournamentEntry::IsPlayed))
        PrivateCups::Start(tx, *cup);
    else
        startHosted.Plan(tx, tx.Now() + hour, cup->Id);
});

// Uses the level and weight class of the guest's fighter, so that at least this one fits. The
// prize is set without a split, so joining is free.
void Host(Transaction& tx, std::int64_t host, std::int64_t guest, const Fighter& suits) {
    PrivateTournament cup;
    cup.UserId = host;
    cup.Name = tx.Read<Manager>(host)->GymName;
    cup.Level = suits.Level;
    cup.Weightclass = suits.WeightClass;
    cup.Reward = hostPrize;
    cup.Stages = 3;
    cup.Duration = hour;
    PrivateTournament& created = PrivateCups::Create(tx, std::move(cup));
    PrivateCups::Invite(tx, created, guest);
    startHosted.Plan(tx, tx.Now() + hour, created.Id);
}

void InviteSomewhere(Transaction& tx, std::int64_t guest) {
    Player& player = tx.PlayerOf(guest);
    auto fighters = Roster::All(player);
    const auto gate = Storage::GetGrid<FightCategoryGatingGSI>()->Get(privateFight);
    // Without a row for this category there is no lowest level.
    std::erase_if(fighters, [&](const Fighter* fighter) { return gate && fighter->Level < gate->MinFighterLevel; });
    if (fighters.empty() || !Features::Has(player, Unlocks::PrivateTournament)) return;
    auto known = tx.GetDatabase().Query("SELECT min(Id), max(Id) FROM managers WHERE IsMadeUp");
    // The query gives one row even if there are no server-made managers; the highest id then reads
    // as 0.
    if (!known.Next() || known.Number(1) == 0) return;
    RandomGenerator& random = CustomRandom::Random();
    const auto from = static_cast<std::int32_t>(known.Number(0)), to = static_cast<std::int32_t>(known.Number(1));
    // The upper bound is exclusive, hence the added 1. Ids between the two ends may be unused or
    // belong to players, or the host may be busy with another cup. Then this player simply gets no
    // invitation today.
    const Manager* host = tx.Read<Manager>(random.Between(from, to + 1));
    if (!host || !host->IsMadeUp || PrivateCups::OwnOf(tx, host->Id)) return;
    Host(tx, host->Id, guest,
         *fighters[static_cast<std::size_t>(random.Between(0, static_cast<int>(fighters.size())))]);
}

// Once a day, invites every recently active player to a tournament that suits one of their fighters.
const JobKind inviteAll(
    "InviteToPrivateTournaments",
    [](Transaction& tx, Job& job) {
        // ForEach supplies the first Id and the list the second value, so only players seen within
        // the last three days are chosen.
        job.ForEach(tx, "SELECT Id FROM managers WHERE Id > ? AND IsMadeUp = 0 AND LastSeen >= ? ORDER BY Id",
                    [&](std::int64_t id) { InviteSomewhere(tx, id); }, {tx.Now() - 3 * day});
    },
    JobKind::Missed::OnlyTheLast);

const Adds<ServerStart, Transaction> planInviting([](Transaction& tx, ServerStart&) {
    // The first run comes an hour after the start of the server. If a run is already planned, a
    // restart leaves it as it is.
    if (!inviteAll.IsPlanned(tx)) inviteAll.Repeat(tx, tx.Now() + hour, day);
});

}

}
