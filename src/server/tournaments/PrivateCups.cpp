#include "server/tournaments/PrivateCups.h"

#include "base/core/CustomDate.h"
#include "server/Adds.h"
#include "server/Jobs.h"
#include "server/Operations.h"
#include "server/operations/Account.h"
#include "server/operations/Letters.h"
#include "server/operations/Roster.h"
#include "server/operations/Wallet.h"
#include "server/tables/Manager.h"
#include "server/tournaments/Trees.h"
#include "server/world/Dice.h"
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

namespace {

constexpr auto privateFight = FightCategory::PrivateTournament;
constexpr std::int32_t minute = 60, hour = 60 * minute, day = 24 * hour;
constexpr std::int32_t toPrepare = 5 * minute; // from the start of the tournament to the first fights

const PrivateTournament* CupOf(Transaction& work, std::int64_t tournament) {
    const auto found = work.SeeAll<PrivateTournament>("WHERE TournamentId = ?", tournament);
    return found.empty() ? nullptr : found.front();
}

bool IsMadeUp(Transaction& work, std::int64_t manager) {
    const Manager* seen = work.See<Manager>(manager);
    return !seen || seen->IsMadeUp;
}

void Pay(Transaction& work, std::int64_t manager, std::int32_t credits) {
    if (credits > 0 && !IsMadeUp(work, manager))
        Wallet::Give(work.PlayerOf(manager), {{CurrencyType::Credits, credits}});
}

// The creator, the invited managers and the participants.
std::vector<std::int64_t> Concerned(Transaction& work, const PrivateTournament& cup) {
    std::set<std::int64_t> managers{cup.UserId};
    managers.insert(cup.InvitedUserIds.begin(), cup.InvitedUserIds.end());
    for (const TournamentEntry* entry : Trees::EntriesOf(work, cup.TournamentId))
        managers.insert(entry->UserId);
    std::erase_if(managers, [&](std::int64_t manager) { return IsMadeUp(work, manager); });
    return {managers.begin(), managers.end()};
}

// The time at which the tournament is called off if nobody has started it.
std::int32_t EndOfSignUp(const PrivateTournament& cup) {
    const auto waits = ConfigHelper::GetTimeSpan(ConfigTypes::private_tournament_expiration_time);
    return cup.Created + static_cast<std::int32_t>(waits.TotalSeconds());
}

void EndInvitations(Transaction& work, const PrivateTournament& cup) {
    for (const std::int64_t manager : cup.InvitedUserIds)
        Letters::End(work, manager, InboxMessageType::PrivateTournamentInvite, cup.Id);
}

void Tell(Transaction& work, const PrivateTournament& cup, CustomEventCode code,
          std::optional<std::int64_t> fighter = {}, std::optional<std::int64_t> user = {}) {
    work.Push<PrivateTournamentEventDTO>(Concerned(work, cup), code, {cup.Id, fighter, user});
}

const JobKind forget("ForgetPrivateTournament", [](Transaction& work, Job& job) {
    if (PrivateTournament* cup = work.Change<PrivateTournament>(job.Subject)) PrivateCups::Delete(work, *cup);
});

// Server-made managers also join on their own, but only if there is no entry fee. One place stays free for a friend.
const JobKind somebodyComes("SomebodyJoinsPrivateTournament", [](Transaction& work, Job& job) {
    const PrivateTournament* cup = work.See<PrivateTournament>(job.Subject);
    if (!cup || cup->Status != TournamentState::Recruitment || cup->SplitReward) return;
    const Tournament& tree = *work.See<Tournament>(cup->TournamentId);
    if (std::ssize(Trees::EntriesOf(work, tree.Id)) < tree.Participants - 1 && Trees::FillUp(work, tree, 1)) {
        const TournamentEntry& last = *Trees::EntriesOf(work, tree.Id).back();
        Tell(work, *cup, CustomEventCode::PrivateTournamentJoined, last.FighterId, last.UserId);
    }
    constexpr std::int32_t pause = 20 * minute;
    somebodyComes.Plan(work, work.Now() + pause, cup->Id);
});

// Server-made managers join if they have a suitable fighter.
void Answer(Transaction& work, const PrivateTournament& cup, std::int64_t guest) {
    if (!IsMadeUp(work, guest) || PrivateCups::IsFull(work, cup) ||
        std::ranges::count(Trees::EntriesOf(work, cup.TournamentId), guest, &TournamentEntry::UserId) > 0)
        return;
    for (const Fighter* fighter : work.SeeAll<Fighter>("WHERE UserId = ? AND Role = ? AND Id NOT IN (SELECT FighterId"
                                                       " FROM tournamentEntries WHERE IsOver = 0) ORDER BY Id",
                                                       guest, FighterRole::User))
        if (fighter->Level == cup.Level && (cup.Weightclass == 0 || cup.Weightclass == fighter->WeightClass))
            return PrivateCups::Join(work, cup, *fighter);
}

constexpr std::int32_t toAnswer = 40;

const JobKind guestAnswers("GuestAnswersInvitation", [](Transaction& work, Job& job) {
    PrivateTournament* cup = work.Change<PrivateTournament>(job.Subject);
    if (!cup || cup->Status != TournamentState::Recruitment || cup->Answered >= std::ssize(cup->InvitedUserIds)) return;
    Answer(work, *cup, cup->InvitedUserIds[static_cast<std::size_t>(cup->Answered++)]);
    if (cup->Answered < std::ssize(cup->InvitedUserIds)) guestAnswers.Plan(work, work.Now() + toAnswer, cup->Id);
});

// The creator and invited managers can watch without a fighter of their own.
std::vector<std::int64_t> Listeners(Transaction& work, const Tournament& tree) {
    const PrivateTournament* cup = CupOf(work, tree.Id);
    return cup ? Concerned(work, *cup) : std::vector<std::int64_t>();
}

std::int32_t NextFights(const Tournament& tree, std::int32_t now) {
    return std::max(tree.Begins + (tree.Stage - 1) * tree.Pause, now + minute);
}

void Won(Transaction& work, const Tournament& tree, const TournamentEntry& winner) {
    const PrivateTournament* found = CupOf(work, tree.Id);
    if (!found) return;
    PrivateTournament& cup = *work.Change<PrivateTournament>(found->Id);
    cup.Status = TournamentState::Finished;
    Pay(work, winner.UserId, cup.Pot);
    cup.Pot = 0;
    const Fighter* fighter = work.See<Fighter>(winner.FighterId);
    Letter letter;
    letter.MessageTypeId = static_cast<std::int32_t>(InboxMessageType::PrivateTournamentResult);
    letter.TitleKey = "privateTournament.WinnerTitle";
    letter.ContentKey = "privateTournament.WinnerContent";
    letter.ContentArguments = {
        cup.Name, fighter && fighter->Info ? fighter->Info->FirstName + " " + fighter->Info->LastName : ""};
    letter.AssociatedId = cup.Id;
    for (const std::int64_t manager : Concerned(work, cup))
        Letters::Send(work, manager, letter);
    const auto stays = static_cast<std::int32_t>(ConfigHelper::Get(ConfigTypes::private_tournament_delete_delay));
    forget.Plan(work, work.Now() + stays * minute, cup.Id);
}

const TournamentKind cups({.Category = privateFight,
                           .Tier = TournamentTierType::Small,
                           .Busy = FighterActivityHelper::Flags(ActivityStateType::PrivateTournament),
                           .LockIn = ConfigTypes::private_tournament_watchable_button_duration,
                           .Listeners = Listeners,
                           .NextFights = NextFights,
                           .Won = Won});

// The middle of a level, in skill points.
std::int32_t StrengthOf(std::int32_t level) {
    const auto most = [](std::int32_t of) {
        return of < 1 ? 0 : FighterSkillHelper::GetMaxSkillPointsForLevel(static_cast<std::uint8_t>(of));
    };
    return (most(level - 1) + most(level)) / 2;
}

}

PrivateTournament& PrivateCups::Create(Transaction& work, PrivateTournament wanted) {
    const Tournament& tree = Trees::Plant(work, {.Category = privateFight,
                                                 .Participants = TournamentHelper::GetParticipantCount(wanted.Stages),
                                                 .WeightClass = wanted.Weightclass,
                                                 .FighterLevel = wanted.Level,
                                                 .Strength = StrengthOf(wanted.Level),
                                                 .Pause = wanted.Duration});
    wanted.TournamentId = tree.Id;
    wanted.Created = work.Now();
    wanted.Status = TournamentState::Recruitment;
    // All participants pay the same fee, rounded up so that the prize is never less than announced.
    wanted.Fee = wanted.SplitReward ? (wanted.Reward + tree.Participants - 1) / tree.Participants : 0;
    wanted.ActualReward = wanted.Pot = wanted.SplitReward ? 0 : wanted.Reward;
    if (const Manager* manager = work.See<Manager>(wanted.UserId)) wanted.CreatorName = manager->ManagerName;
    PrivateTournament& cup = work.Add(std::move(wanted));
    constexpr std::int32_t first = 2 * minute;
    somebodyComes.Plan(work, work.Now() + first, cup.Id);
    forget.Plan(work, EndOfSignUp(cup), cup.Id);
    return cup;
}

PrivateTournament* PrivateCups::OwnOf(Transaction& work, std::int64_t manager) {
    const auto found = work.SeeAll<PrivateTournament>("WHERE UserId = ? AND Status <> ? ORDER BY Id DESC LIMIT 1",
                                                      manager, TournamentState::Finished);
    return found.empty() ? nullptr : work.Change<PrivateTournament>(found.front()->Id);
}

bool PrivateCups::IsFull(Transaction& work, const PrivateTournament& cup) {
    return std::ssize(Trees::EntriesOf(work, cup.TournamentId)) >= TournamentHelper::GetParticipantCount(cup.Stages);
}

void PrivateCups::Join(Transaction& work, const PrivateTournament& cup, const Fighter& fighter) {
    Trees::Enter(work, *work.See<Tournament>(cup.TournamentId), fighter);
    if (cup.SplitReward) {
        PrivateTournament& paid = *work.Change<PrivateTournament>(cup.Id);
        paid.Pot += cup.Fee;
        paid.ActualReward = paid.Pot;
    }
    Tell(work, cup, CustomEventCode::PrivateTournamentJoined, fighter.Id, fighter.UserId);
}

void PrivateCups::Leave(Transaction& work, const PrivateTournament& cup, std::int64_t manager) {
    for (const TournamentEntry* entry : Trees::EntriesOf(work, cup.TournamentId)) {
        if (entry->UserId != manager) continue;
        const std::int64_t fighter = entry->FighterId;
        Tell(work, cup, CustomEventCode::PrivateTournamentLeft, fighter, manager);
        Trees::Leave(work, *entry);
        if (!cup.SplitReward) return;
        PrivateTournament& paid = *work.Change<PrivateTournament>(cup.Id);
        paid.Pot -= cup.Fee;
        paid.ActualReward = paid.Pot;
        return Pay(work, manager, cup.Fee);
    }
}

void PrivateCups::Invite(Transaction& work, PrivateTournament& cup, std::int64_t manager) {
    auto& invited = cup.InvitedUserIds.Give();
    if (std::ranges::count(invited, manager) > 0) return;
    invited.push_back(manager);
    // Server-made managers have no credits for a fee.
    if (IsMadeUp(work, manager)) {
        if (!cup.SplitReward && !guestAnswers.IsPlanned(work, cup.Id))
            guestAnswers.Plan(work, work.Now() + toAnswer, cup.Id);
        return;
    }
    Letter letter;
    letter.MessageTypeId = static_cast<std::int32_t>(InboxMessageType::PrivateTournamentInvite);
    letter.TitleKey = "privateTournament.InviteTitle";
    letter.ContentKey = "privateTournament.InviteContent";
    letter.ContentArguments = {cup.CreatorName,
                               cup.Name,
                               std::to_string(TournamentHelper::GetParticipantCount(cup.Stages)),
                               std::to_string(cup.Level),
                               std::to_string(cup.Duration / minute),
                               std::to_string(cup.Weightclass),
                               std::to_string(cup.Reward)};
    letter.AssociatedId = cup.Id;
    letter.Expires = CustomDate::ToDateTime(EndOfSignUp(cup)).Ticks;
    Letters::Send(work, manager, letter);
}

void PrivateCups::Start(Transaction& work, PrivateTournament& cup) {
    Tournament& tree = *work.Change<Tournament>(cup.TournamentId);
    const auto missing = tree.Participants - static_cast<std::int32_t>(Trees::EntriesOf(work, tree.Id).size());
    if (!Trees::FillUp(work, tree, missing)) throw Refusal(CustomErrorCode::StartPrivateTournamentFailed);
    cup.Status = TournamentState::Ongoing;
    somebodyComes.Cancel(work, cup.Id);
    forget.Cancel(work, cup.Id);
    EndInvitations(work, cup);
    Trees::Draw(work, tree);
    Trees::Begin(work, tree, work.Now() + toPrepare);
    Tell(work, cup, CustomEventCode::PrivateTournamentStarted);
}

void PrivateCups::Delete(Transaction& work, PrivateTournament& cup) {
    Tell(work, cup, CustomEventCode::PrivateTournamentDeleted);
    if (cup.SplitReward && cup.Pot > 0)
        for (const TournamentEntry* entry : Trees::EntriesOf(work, cup.TournamentId))
            Pay(work, entry->UserId, cup.Fee);
    else
        Pay(work, cup.UserId, cup.Pot);
    somebodyComes.Cancel(work, cup.Id);
    forget.Cancel(work, cup.Id);
    EndInvitations(work, cup);
    Trees::Fell(work, cup.TournamentId);
    work.Remove<PrivateTournament>(cup.Id);
}

Record<PrivateTournamentDTO> PrivateCups::Show(Transaction& work, const PrivateTournament& cup) {
    auto shown = std::make_shared<PrivateTournamentDTO>(cup);
    shown->Fighters.Give();
    for (const TournamentEntry* entry : Trees::EntriesOf(work, cup.TournamentId))
        if (const Fighter* fighter = work.See<Fighter>(entry->FighterId))
            shown->Fighters.push_back(Roster::Show(work, *fighter));
    return shown;
}

namespace {

constexpr std::int32_t hostPrize = 10; // small, since nobody pays for it

// Starts the tournament only after the invited player has joined.
const JobKind startHosted("StartHostedTournament", [](Transaction& work, Job& job) {
    PrivateTournament* cup = work.Change<PrivateTournament>(job.Subject);
    if (!cup || cup->Status != TournamentState::Recruitment) return;
    if (std::ranges::any_of(Trees::EntriesOf(work, cup->TournamentId), &TournamentEntry::IsPlayed))
        PrivateCups::Start(work, *cup);
    else
        startHosted.Plan(work, work.Now() + hour, cup->Id);
});

void Host(Transaction& work, std::int64_t host, std::int64_t guest, const Fighter& suits) {
    PrivateTournament cup;
    cup.UserId = host;
    cup.Name = work.See<Manager>(host)->GymName;
    cup.Level = suits.Level;
    cup.Weightclass = suits.WeightClass;
    cup.Reward = hostPrize;
    cup.Stages = 3;
    cup.Duration = hour;
    PrivateTournament& created = PrivateCups::Create(work, std::move(cup));
    PrivateCups::Invite(work, created, guest);
    startHosted.Plan(work, work.Now() + 6 * hour, created.Id);
}

void InviteSomewhere(Transaction& work, std::int64_t guest) {
    Player& player = work.PlayerOf(guest);
    auto fighters = Roster::All(player);
    const auto gate = Storage::GetGrid<FightCategoryGatingGSI>()->Get(privateFight);
    std::erase_if(fighters, [&](const Fighter* fighter) { return gate && fighter->Level < gate->MinFighterLevel; });
    const auto unlock = static_cast<std::int32_t>(Unlocks::PrivateTournament);
    if (fighters.empty() || std::ranges::count(player.Get<AccountState>().Unlocks, unlock) == 0) return;
    auto known = work.Rows().Query("SELECT min(Id), max(Id) FROM managers WHERE IsMadeUp");
    if (!known.Next() || known.Number(1) == 0) return;
    RandomGenerator dice = DiceOf({guest, work.Now()});
    const auto from = static_cast<std::int32_t>(known.Number(0)), to = static_cast<std::int32_t>(known.Number(1));
    const Manager* host = work.See<Manager>(dice.Between(from, to + 1));
    if (!host || !host->IsMadeUp || PrivateCups::OwnOf(work, host->Id)) return;
    Host(work, host->Id, guest,
         *fighters[static_cast<std::size_t>(dice.Between(0, static_cast<int>(fighters.size())))]);
}

// Once a day, invites every recently active player to a tournament that suits one of their fighters.
const JobKind inviteAll(
    "InviteToPrivateTournaments",
    [](Transaction& work, Job& job) {
        const std::string lately =
            "SELECT Id FROM managers WHERE IsMadeUp = 0 AND LastSeen >= " + std::to_string(work.Now() - 3 * day) +
            " AND Id > ? ORDER BY Id";
        job.ForEach(work, lately, [&](std::int64_t id) { InviteSomewhere(work, id); });
    },
    JobKind::Missed::OnlyTheLast);

const Adds<ServerStart, Transaction> planInviting([](Transaction& work, ServerStart&) {
    if (!inviteAll.IsPlanned(work)) inviteAll.Repeat(work, work.Now() + hour, day);
});

}

}
