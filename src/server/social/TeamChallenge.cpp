/*
 * Runs the event in which a team fights one boss for each weight class and all its members wear
 * down the same health. The team's TeamBoss rows hold stage, damage by manager and who has been
 * paid, while TeamChallengeState holds a player's attempts and the team they are bound to. Find
 * and PartOf bring these up to date for the current event whenever they are used, so no job has to
 * reset them. Players come in through HoldFight and server-made members through an hourly job, and
 * both end in Meet, which books the damage and tells the team. Rewards leave through TakeReward,
 * whether they are claimed, sent to former members or added to a farewell, so that each is paid
 * once.
 */
#include "server/social/TeamChallenge.h"

#include "base/core/RandomGenerator.h"
#include "base/core/Seconds.h"
#include "server/events/EventScores.h"
#include "server/events/GameEvents.h"
#include "server/fighters/Roster.h"
#include "server/fights/Fights.h"
#include "server/foundation/Adds.h"
#include "server/foundation/DiceOf.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Jobs.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Transaction.h"
#include "server/people/Career.h"
#include "server/people/Opponents.h"
#include "server/player/Deeds.h"
#include "server/player/Vip.h"
#include "server/player/Wallet.h"
#include "server/social/Membership.h"
#include "server/social/Voices.h"
#include "server/tables/Manager.h"
#include "server/tables/TeamBoss.h"
#include "server/tables/TeamMember.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"
#include "shared/messages/RedDots.h"
#include "shared/messages/TeamChallenge.h"
#include "shared/rules/TeamChallengeHelper.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>

namespace tolvex::server {

namespace {

// A manager's progress in the newest event.
struct TeamChallengeState {
    // Read this through PartOf, since the stored values may belong to an earlier event or day.
    std::int64_t InstanceId = 0;
    std::int64_t TeamId = 0; // the team for which the manager has fought; only one for each event
    std::int32_t Day = 0;
    std::int32_t Attempts = 0; // on that day
    DESCRIBED(TeamChallengeState)
};
DESCRIBE(TeamChallengeState) {
    FIELDS(InstanceId, TeamId, Day, Attempts);
}

// A boss of a team during an event.
class Boss {
public:
    // Weight class and stage decide which fighter plays the boss, so a row that moves to another
    // stage needs a new Boss.
    Boss(Transaction& tx, const TeamBoss& row)
        : tx(tx), row(row), fighter(*tx.Read<Fighter>(Opponents::Boss(row.WeightClass, row.Stage))) {}

    const TeamBoss& Row() const { return row; }
    std::int64_t Id() const { return fighter.Id; }
    std::string Name() const { return fighter.FullName(); }
    // The damage of all managers is added up, including those who have left the team.
    double Remaining() const { return fighter.MaxHealth - TeamChallengeHelper::Sum(row.Damage); }
    double Share() const { return Remaining() / fighter.MaxHealth; }
    // Damage is fractional, so less than half a point counts as nothing: with 1000 health, 999.6
    // damage beats the boss and 999.4 doesn't.
    bool IsBeaten() const { return Remaining() < 0.5; }
    bool HasPaid(std::int64_t manager) const { return std::ranges::count(row.Rewarded, manager) > 0; }

    // All who are in the team when the boss falls share the victory, even without a fight. Those who join later don't:
    // otherwise everybody would join the best team at the end of each event.
    bool IsFor(std::int64_t manager) const {
        // While the boss stands, it is for everybody. Afterwards, those who have done damage keep
        // their right even if they leave, and others must have joined no later than the moment it
        // fell.
        if (row.BeatenAt == 0 || row.Damage.Contains(manager)) return true;
        const auto* member = tx.ReadFirst<TeamMember>("WHERE TeamId = ? AND UserId = ?", row.TeamId, manager);
        return member && member->Since <= row.BeatenAt;
    }

    // The reward that a manager hasn't received yet. Bosses that aren't beaten pay when the event is over.
    ItemIdCounts RewardOf(Player& player, bool isOver) const {
        const std::int32_t rank = TeamChallengeHelper::RankOf(row.Damage, player.Id());
        const auto stage = TeamChallengeHelper::BossOfStage(row.Stage);
        // An empty result has several causes: already paid, not earned yet, or joined too late.
        // Callers treat them alike.
        if (!stage || HasPaid(player.Id()) || (!IsBeaten() && !isOver) || !IsFor(player.Id())) return {};
        // The health of a beaten boss can be slightly above or below 0, so exactly 0 is passed on.
        return TeamChallengeHelper::GetReward(*stage, rank, IsBeaten() ? 0 : Remaining(), fighter.MaxHealth,
                                              PerksOf(player).MoreTeamCoins());
    }

    std::shared_ptr<TeamChallengeFighterDTO> ShowTo(std::int64_t manager, bool mayFight) const {
        auto shown = std::make_shared<TeamChallengeFighterDTO>();
        static_cast<FighterSimpleDTO&>(*shown) = *Roster::Show(tx, fighter);
        const auto stage = TeamChallengeHelper::BossOfStage(row.Stage);
        shown->StorageId = stage ? stage->InnerKey() : 0;
        shown->Slot = row.WeightClass;
        // Despite its name, this field carries the damage by manager and not the health that is
        // left.
        shown->Health = row.Damage;
        shown->IsForOthers = !IsFor(manager);
        // This is also true while the boss still stands. Whether the reward can be paid yet is
        // decided by RewardOf.
        shown->RewardAvailable = mayFight && !shown->IsForOthers && !HasPaid(manager);
        return shown;
    }

private:
    // The row is a reference and not a copy: Meet changes the damage through the transaction and
    // then expects this object to see it. A Boss mustn't outlive its transaction.
    Transaction& tx;
    const TeamBoss& row;
    const Fighter& fighter;
};

// Returns the team's boss for this event. The row is made when it is first needed and used again
// for later events, so even a request that just looks can write.
Boss Find(Transaction& tx, std::int64_t team, std::uint8_t weightClass, const EventInstance& event) {
    const auto* known = tx.ReadFirst<TeamBoss>("WHERE TeamId = ? AND WeightClass = ?", team, weightClass);
    if (!known) return {tx, tx.Add(TeamBoss{.TeamId = team, .WeightClass = weightClass, .InstanceId = event.Id})};
    if (known->InstanceId == event.Id) return {tx, *known};
    // Must be known before the damage is cleared, because the victory is computed from it.
    const bool isBeaten = Boss(tx, *known).IsBeaten();
    TeamBoss& next = *tx.Change<TeamBoss>(known->Id);
    next.InstanceId = event.Id;
    // A team that has won moves up one stage, up to the last one, and a team that hasn't meets the
    // same stage again. From stage 3 that is 4 or 3.
    next.Stage = std::min(next.Stage + (isBeaten ? 1 : 0), TeamChallengeHelper::LastStage());
    next.BeatenAt = 0;
    next.Damage.Clear();
    // From here on, rewards of the earlier event can't be taken any more. The farewell for the
    // event has to collect them before.
    next.Rewarded.clear();
    return {tx, next};
}

std::vector<const Manager*> MembersOf(Transaction& tx, std::int64_t team) {
    // Managers without a team have TeamId 0. The second condition keeps them from being taken for
    // one large team.
    return tx.ReadAll<Manager>("WHERE TeamId = ? AND TeamId <> 0", team);
}

// Returns the stored state itself, so callers can change it. A new event clears everything,
// including the tie to a team, while a new day clears only the attempts: three attempts on day 100
// become 0 at the first call on day 101.
TeamChallengeState& PartOf(Player& player, const EventInstance& event) {
    auto& part = player.Get<TeamChallengeState>();
    if (part.InstanceId != event.Id) part = {.InstanceId = event.Id};
    if (part.Day != player.Tx.Now() / day) {
        part.Day = player.Tx.Now() / day;
        part.Attempts = 0;
    }
    return part;
}

// Managers who have fought for another team can't start again with this one.
bool MayFight(Player& player, const EventInstance& event) {
    const std::int64_t team = PartOf(player, event).TeamId;
    // 0 means that the manager isn't bound to a team yet in this event. HoldFight and Claim bind
    // them.
    return team == 0 || team == player.Profile().TeamId;
}

void TellTeam(Transaction& tx, const Boss& boss, const EventInstance& event) {
    // Everyone gets a message of their own, because it says whether this member may fight and
    // still has a reward to come.
    for (const Manager* member : MembersOf(tx, boss.Row().TeamId)) {
        if (member->IsMadeUp) continue;
        const bool mayFight = MayFight(tx.PlayerOf(member->Id), event);
        tx.Push(member->Id, CustomEventCode::TeamChallengeUpdated, *boss.ShowTo(member->Id, mayFight));
    }
}

// A server-made team member writes in the chat: always when the boss is beaten, otherwise sometimes after their own
// fight.
void Talk(Transaction& tx, std::int64_t fought, const Boss& boss) {
    std::vector<const Manager*> mates = MembersOf(tx, boss.Row().TeamId);
    // The comparison covers both cases. If the boss is beaten, the one who fought is removed and
    // the others stay. If not, only the one who fought stays. After a player's fight without a
    // victory nobody is left, so nobody speaks.
    std::erase_if(mates,
                  [&](const Manager* mate) { return !mate->IsMadeUp || (mate->Id == fought) == boss.IsBeaten(); });
    RandomGenerator& random = CustomRandom::Random();
    // Without a victory, one fight in three is mentioned.
    if (mates.empty() || (!boss.IsBeaten() && random.Below(3) != 0)) return;
    const auto drawn = static_cast<std::size_t>(random.Below(static_cast<std::int32_t>(mates.size())));
    Voices::TellOfBoss(tx, mates[drawn]->Id, boss.Name(), boss.IsBeaten() ? fought : 0);
}

// Returns the manager's reward, which they can't get again.
ItemIdCounts TakeReward(Player& player, const Boss& boss, bool isOver) {
    // This marks the reward as paid but doesn't hand it out, which is up to the caller. An empty
    // reward leaves no mark, so the manager can still get it once it is earned.
    ItemIdCounts reward = boss.RewardOf(player, isOver);
    if (!reward.empty()) player.Tx.Change<TeamBoss>(boss.Row().Id)->Rewarded.push_back(player.Id());
    return reward;
}

// Former members can't claim their reward, so they get it as soon as they have earned it. A deleted account may have
// begun again.
void PayFormerMembers(Transaction& tx, const Boss& boss, const EventInstance& event, bool isOver) {
    const Team* team = tx.Read<Team>(boss.Row().TeamId);
    // Paying changes the list of those rewarded and not the damage, so the loop over the damage
    // stays valid.
    for (const auto& [id, taken] : boss.Row().Damage) {
        const Manager* manager = tx.Read<Manager>(id);
        if (!team || !manager || manager->IsMadeUp || manager->TeamId == team->Id) continue;
        Player& player = tx.PlayerOf(id);
        if (PartOf(player, event).TeamId == team->Id)
            Membership::SendShare(tx, *team, id, TakeReward(player, boss, isOver));
    }
}

// Runs the fight, for players and server-made managers.
Fights::Held Meet(Transaction& tx, std::int64_t manager, const Fighter& own, const Boss& boss,
                  const EventInstance& event, const OrderedMap<std::uint8_t, std::uint8_t>& plan = {}) {
    // Kept from before the damage is booked, since Remaining changes with it.
    const double before = boss.Remaining();
    const auto held = Fights::HoldNow(tx,
                                      {.Red = own.Id,
                                       .Blue = boss.Id(),
                                       .Category = FightCategory::TeamChallenge,
                                       .Subject = boss.Row().Stage,
                                       .BlueHealth = boss.Share()},
                                      plan);
    // Ends up as the boss's health in the last step that mentions it. If no step does, the boss
    // has lost nothing.
    double left = before;
    for (const auto& round : held.Replay->Rounds)
        for (const auto& step : round->FightSteps)
            for (const auto& stats : step->Stats)
                if (!stats->IsRed) left = stats->Health;
    // From 800 down to 650 is 150 damage. A boss who ends with more health than before counts as
    // 0, so a fight can't undo the damage of others.
    const double taken = std::max(0.0, before - left);
    TeamBoss& row = *tx.Change<TeamBoss>(boss.Row().Id);
    row.Damage[manager] += taken;
    // The time must be set before the team is told, because the message uses it to decide for whom
    // the victory counts. Callers don't let anyone fight a beaten boss, so it isn't overwritten.
    if (boss.IsBeaten()) row.BeatenAt = tx.Now();
    TellTeam(tx, boss, event);
    if (boss.IsBeaten()) PayFormerMembers(tx, boss, event, event.IsOver);
    Talk(tx, manager, boss);
    // Fractions are cut off, so 12.9 counts as 12, and less than one point isn't reported.
    if (taken >= 1)
        Deeds::Report(tx.PlayerOf(manager), QuestAction::DealXDamageToTeamChallengeBosses,
                      static_cast<std::int32_t>(taken));
    return held;
}

// The newest event may already be over. Claims need that, so whoever starts a fight has to check
// IsOver.
const EventInstance& EventOf(Player& player, CustomErrorCode refusal) {
    const EventInstance* event = NewestEvent(player.Tx, GameEventType::TeamChallenge);
    if (!event || player.Profile().TeamId == 0) throw Refusal(refusal);
    return *event;
}

void GetProgress(Player& player, const GetTeamChallengeProgressRequest&, GetTeamChallengeProgressResponse& response) {
    response.Fighters.Emplace();
    const std::int64_t team = player.Profile().TeamId;
    if (team == 0) throw Refusal(CustomErrorCode::GetTeamChallengeProgressFailed);
    const EventInstance* event = NewestEvent(player.Tx, GameEventType::TeamChallenge);
    if (!event) return; // no event has started yet
    response.Attempts = PartOf(player, *event).Attempts;
    response.FightAvailable = MayFight(player, *event);
    const auto members = MembersOf(player.Tx, team);
    for (const std::uint8_t weightClass : Storage::GetGrid<WeightClassGSI>()->Keys()) {
        const Boss boss = Find(player.Tx, team, weightClass, *event);
        response.Fighters.push_back(boss.ShowTo(player.Id(), response.FightAvailable));
        // Lists those who have done damage but are no longer in the team. Someone who has fought
        // several bosses is listed once.
        for (const auto& [manager, taken] : boss.Row().Damage)
            if (!std::ranges::count(members, manager, &Manager::Id) &&
                !std::ranges::count(response.ExcludedUsers, manager))
                response.ExcludedUsers.push_back(manager);
    }
}

void Claim(Player& player, const ClaimTeamChallengeRewardRequest& request, ClaimTeamChallengeRewardResponse&) {
    constexpr auto refusal = CustomErrorCode::ClaimTeamChallengeRewardFailed;
    const EventInstance& event = EventOf(player, refusal);
    if (!MayFight(player, event)) throw Refusal(refusal);
    for (const std::uint8_t weightClass : Storage::GetGrid<WeightClassGSI>()->Keys()) {
        const Boss boss = Find(player.Tx, player.Profile().TeamId, weightClass, event);
        // The request names the boss by its fighter, so the bosses of all weight classes are
        // compared.
        if (boss.Id() != request.FighterId) continue;
        const ItemIdCounts reward = TakeReward(player, boss, event.IsOver);
        if (reward.empty()) throw Refusal(refusal);
        // Claiming binds the manager to the team just as fighting does. Otherwise they could share
        // a victory without a fight and then do the same in another team.
        PartOf(player, event).TeamId = player.Profile().TeamId;
        // Comes after TakeReward, so the boss is shown with its reward already taken.
        player.Tx.Push(player.Id(), CustomEventCode::TeamChallengeUpdated,
                       *boss.ShowTo(player.Id(), true)); // to all devices
        return Wallet::Give(player, reward);
    }
    throw Refusal(refusal);
}

// Lets a server-made team member fight if it is their hour. A team that is larger than others doesn't fight more often.
void Come(Transaction& tx, const Manager& mate, const EventInstance& event) {
    if (!TeamChallenge::ComesAt(mate.Seed, event, tx.Now())) return;
    RandomGenerator& random = CustomRandom::Random();
    const auto members = static_cast<std::int32_t>(MembersOf(tx, mate.TeamId).size());
    // In a team of twice the largest size, a member whose hour has come fights half of the time,
    // so the number of fights expected stays the same.
    if (members > Career::largestTeam && random.Below(members) >= Career::largestTeam) return;
    auto fighters = tx.ReadAll<Fighter>("WHERE UserId = ? AND Role = 0 ORDER BY SumSkills DESC", mate.Id);
    // Draws fighters without repeating one. If the boss of the drawn fighter's weight class is
    // beaten, the fighter is swapped to the end and the range shrinks: with four, index 1 changes
    // places with 3, and the next draw is from 0 to 2. The first boss still standing gets the one
    // fight of this visit.
    for (std::size_t left = fighters.size(); left > 0; --left) {
        const std::size_t one = static_cast<std::size_t>(random.Below(static_cast<std::int32_t>(left)));
        const Boss boss = Find(tx, mate.TeamId, fighters[one]->WeightClass, event);
        if (!boss.IsBeaten()) {
            Meet(tx, mate.Id, *fighters[one], boss, event);
            EventScores::Report(tx.PlayerOf(mate.Id), GameEventTaskType::TeamChallengeFight);
            return;
        }
        std::swap(fighters[one], fighters[left - 1]);
    }
}

const JobKind mates("TeamMatesFight", [](Transaction& tx, Job& job) {
    // Without a running event the job doesn't plan itself again, which ends the series. The next
    // event starts a new one.
    const EventInstance* event = RunningEvent(tx, GameEventType::TeamChallenge);
    if (!event) return;
    // Only server-made managers whose team has at least one player are visited.
    const bool isDone =
        job.ForEach(tx,
                    "SELECT Id FROM managers WHERE IsMadeUp AND TeamId IN"
                    " (SELECT TeamId FROM managers WHERE NOT IsMadeUp AND TeamId <> 0) AND Id > ? ORDER BY Id",
                    [&](std::int64_t mate) { Come(tx, *tx.Read<Manager>(mate), *event); });
    // Counts from the time the job was due and not from now, so delays don't add up and make it
    // miss somebody's hour.
    if (isDone) mates.Plan(tx, job.Due + hour);
});

const JobKind payFormerMembers("PayFormerTeamMates", [](Transaction& tx, Job& job) {
    const EventInstance* event = tx.Read<EventInstance>(job.Subject);
    if (!event) return;
    job.ForEach(tx, "SELECT Id FROM teamBosses WHERE Id > ? ORDER BY Id", [&](std::int64_t id) {
        const TeamBoss& row = *tx.Read<TeamBoss>(id);
        // Rows of other events are passed over: older ones that nobody has touched and those that
        // Find has already moved on.
        if (row.InstanceId == event->Id) PayFormerMembers(tx, Boss(tx, row), *event, true);
    });
});

// Members who haven't fought for the team get nothing, and can still take part for another one.
const Adds<TeamFarewell> bosses([](Player& player, TeamFarewell& farewell) {
    // Takes the team from the farewell and not from the profile. TakeReward marks what is added
    // here, so PayFormerMembers won't send it again. Bosses still standing add nothing during the
    // event and are left for later.
    const EventInstance* event = NewestEvent(player.Tx, GameEventType::TeamChallenge);
    if (!event || PartOf(player, *event).TeamId != farewell.Team) return;
    for (const std::uint8_t weightClass : Storage::GetGrid<WeightClassGSI>()->Keys())
        ItemIdCountArrayExt::AddTo(
            farewell.Rewards, TakeReward(player, Find(player.Tx, farewell.Team, weightClass, *event), event->IsOver));
});

// The next event brings new bosses.
const Adds<EventFarewell> bossesOfEvent([](Player& player, EventFarewell& farewell) {
    const EventInstance* event = NewestEvent(player.Tx, GameEventType::TeamChallenge);
    const std::int64_t team = player.Profile().TeamId;
    // Other than on leaving a team, members who haven't fought are included, as long as they
    // aren't bound to another team.
    if (!event || event->Id != farewell.Event.Id || team == 0 || !MayFight(player, *event)) return;
    for (const std::uint8_t weightClass : Storage::GetGrid<WeightClassGSI>()->Keys())
        ItemIdCountArrayExt::AddTo(farewell.Rewards,
                                   TakeReward(player, Find(player.Tx, team, weightClass, *event), event->IsOver));
});

}

// Pays as if the event were over, so bosses that still stand pay as well. The prefix server::
// picks the helper above, as the plain name would find this function first.
void TeamChallenge::PayFormerMembers(Transaction& tx, std::int64_t team) {
    const EventInstance* event = NewestEvent(tx, GameEventType::TeamChallenge);
    for (const TeamBoss* boss : tx.ReadAll<TeamBoss>("WHERE TeamId = ?", team))
        if (event && boss->InstanceId == event->Id) server::PayFormerMembers(tx, Boss(tx, *boss), *event, true);
}

bool TeamChallenge::ComesAt(std::int64_t seed, const EventInstance& event, std::int32_t time) {
    // The dice depend on manager, day and event, so the answer is the same all day and exactly one
    // hour in 24 fits. Nothing needs to be stored, and the hours differ from day to day.
    return DiceOf({seed, time / day, event.Id}).Below(24) == time % day / hour;
}

// Reads the rows directly and not through Find, so asking neither makes nor resets a boss. Without
// a running event, a team and any fighter are enough.
bool TeamChallenge::HasBossFor(Player& player) {
    const std::int64_t team = player.Profile().TeamId;
    const EventInstance* event = RunningEvent(player.Tx, GameEventType::TeamChallenge);
    if (team == 0 || (event && !MayFight(player, *event))) return false;
    return std::ranges::any_of(Roster::All(player), [&](const Fighter* fighter) {
        const auto* boss = player.Tx.ReadFirst<TeamBoss>("WHERE TeamId = ? AND WeightClass = ?", team,
                                                         std::int64_t{fighter->WeightClass});
        // A boss of an earlier event returns with full health.
        return !boss || !event || boss->InstanceId != event->Id || !Boss(player.Tx, *boss).IsBeaten();
    });
}

void TeamChallenge::HoldFight(Player& player, const FightRequest& request, FightResponse& response) {
    constexpr auto refusal = CustomErrorCode::GameModeNotFound;
    const EventInstance& event = EventOf(player, refusal);
    auto& part = PartOf(player, event);
    const auto most = TeamChallengeHelper::AttemptsPerDay(PerksOf(player).ValueOf(VipRewardType::TeamChallengeAttempt));
    // All refusals come before the payment.
    if (event.IsOver || !MayFight(player, event) || part.Attempts >= most) throw Refusal(refusal);
    // Players who pay for another attempt needn't wait.
    const Fighter& own = Roster::FindFree(player, request.FighterId, FightCategory::TeamChallenge, true);
    const Boss boss = Find(player.Tx, player.Profile().TeamId, own.WeightClass, event);
    if (boss.IsBeaten()) throw Refusal(CustomErrorCode::TeamChallangeBossDead);
    // The player may still see a boss that has since been replaced, so the opponent must be the
    // present one.
    if (boss.Id() != request.OpponentId) throw Refusal(CustomErrorCode::InvalidFighterParameters);
    // The price depends on the attempts already made today, so it must be worked out before they
    // are counted up.
    Wallet::Pay(player, {TeamChallengeHelper::GetFightCost(part.Attempts)});
    ++part.Attempts;
    part.TeamId = player.Profile().TeamId;
    // If a health is set there, it can lower the boss's health but not raise it. The difference is
    // booked as this player's damage: with 900 left and 100 set, 800 is added, and the fight
    // begins at 100.
    if (const auto left = player.Tx.Server().Pulled().bossHealth; left && *left < boss.Remaining())
        player.Tx.Change<TeamBoss>(boss.Row().Id)->Damage[player.Id()] += boss.Remaining() - *left;
    response.Fight = Meet(player.Tx, player.Id(), own, boss, event, Fights::PlanFrom(request.Tactics)).Replay;
    response.CountableItems.Emplace();
    Deeds::Report(player, QuestAction::ParticipateInXTeamChallenges);
}

static const EventListener begins(GameEventType::TeamChallenge, EventMoment::Begins,
                                  [](Transaction& tx, EventInstance&) { mates.Plan(tx, tx.Now() + hour); });
static const EventListener isOver(GameEventType::TeamChallenge, EventMoment::Ends,
                                  [](Transaction& tx, EventInstance& event) {
                                      // The event's id travels as the job's subject, by which the
                                      // job finds the event again.
                                      payFormerMembers.Plan(tx, tx.Now() + 1, event.Id);
                                  });

static const Adds<RedDotNotificationsDataDTO> challengeRedDots([](Player& player, RedDotNotificationsDataDTO& data) {
    std::int32_t rewards = 0, attempts = 0;
    const EventInstance* event = NewestEvent(player.Tx, GameEventType::TeamChallenge);
    if (event && player.Profile().TeamId != 0 && MayFight(player, *event)) {
        // Uses RewardOf and not TakeReward, because counting mustn't mark anything as paid.
        for (const std::uint8_t weightClass : Storage::GetGrid<WeightClassGSI>()->Keys())
            if (!Find(player.Tx, player.Profile().TeamId, weightClass, *event).RewardOf(player, event->IsOver).empty())
                ++rewards;
        // This is a sign and not the number of attempts left: it goes out after the first fight of
        // the day. PartOf has to be asked, since it resets the count on a new day.
        if (!event->IsOver && PartOf(player, *event).Attempts == 0 && TeamChallenge::HasBossFor(player)) attempts = 1;
    }
    data.RedDotNotifications[RedDotType::TeamChallengeRewards] = rewards;
    data.RedDotNotifications[RedDotType::TeamChallengeFreeAttempts] = attempts;
});

static const Handles challengeProgress(Operations::GetTeamChallengeProgressOp, GetProgress);
static const Handles claimChallengeReward(Operations::ClaimTeamChallengeRewardOp, Claim);

}
