/*
 * Answers the client's requests about timed events: it lists them with the player's score and task
 * counts, pays milestone and stage rewards, and sells fight club tickets. A claim passes
 * HasRewards, which checks the time; a milestone claim also passes HasReached, which checks the
 * standing that EventScore::Of gives. What was claimed is kept in the player's EventParticipant
 * entry, which TakeRest shares with the claim handlers so that nothing is paid twice. When an
 * event ends, sendRest is planned for the moment at which claiming closes, and it sends what is
 * left by letter. Tickets have their own state for each player, which is tied to one event's id.
 */
#include "base/core/CustomDate.h"
#include "server/events/EventScores.h"
#include "server/events/GameEvents.h"
#include "server/foundation/Adds.h"
#include "server/foundation/Jobs.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Transaction.h"
#include "server/gladiator/Gladiators.h"
#include "server/player/Account.h"
#include "server/player/Bonuses.h"
#include "server/player/Wallet.h"
#include "server/quests/Today.h"
#include "server/social/Membership.h"
#include "shared/data/Storage.h"
#include "shared/enums/Unlocks.h"
#include "shared/messages/GameEvents.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/UserBonuses.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/GameEventHelper.h"
#include "shared/tables/GameEventGSI.h"
#include "shared/tables/GameEventMilestoneRewardGSI.h"
#include "shared/tables/GameEventTaskGSI.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>
#include <array>

namespace tolvex::server {

namespace {

// Tickets for the weight classes of the fight club event.
struct EventTicketsState {
    std::int64_t Event = 0; // the event for which they were bought
    // Counts bought tickets only, not the free first ones. It also selects the next price, so it
    // has to start from 0 in each new event.
    std::int32_t Bought = 0;
    DESCRIBED(EventTicketsState)
};
DESCRIBE(EventTicketsState) {
    FIELDS(Event, Bought);
}

// Event times are whole seconds in 32 bits, so spans are cut to the same type before they are
// added to them. A span below one second becomes 0.
std::int32_t SecondsOf(TimeSpan span) {
    return static_cast<std::int32_t>(span.TotalSeconds());
}

Record<GameEventInstanceDTO> Show(Player& player, const EventInstance& event) {
    Record<GameEventInstanceDTO> shown(std::make_shared<GameEventInstanceDTO>());
    shown->Id = event.Id;
    shown->GameEventId = event.EventId;
    shown->Instance = event.Number;
    // Run numbers are shown one higher than they are stored, so run 0 is season 1. ClaimMilestone
    // picks the clothes of a season with the same sum.
    shown->Season = event.Number + 1;
    shown->StartDate = event.Starts;
    shown->EndDate = event.Ends;
    shown->StartHandled = true;
    // Not only true after a change of team: it also holds for a member who joined the team after
    // the start and has no points yet.
    shown->TeamChanged = EventScores::HasNoShare(player, event);
    const EventScore::Standing standing = EventScore::Of(player, event);
    shown->Score = standing.score;
    shown->EventPartition = standing.partition;
    auto& counts = shown->TaskCounts.Emplace();
    auto& resets = shown->TaskResetTimes.Emplace();
    // Listing events must not make the player join them, so this uses Find, which may give null,
    // and not PartOf, which would add an entry.
    const EventParticipant* part = EventScores::Find(player.Tx, event.Id, player.Id());
    // Outside the event, the time is held at its nearest edge, so the distance from the start
    // can't become negative below.
    const std::int32_t now = std::clamp(player.Tx.Now(), event.Starts, event.Ends);
    for (const auto& [id, row] : Storage::GetGrid<GameEventTaskGSI>()->Values()) {
        if (row->EventId != event.EventId) continue;
        // At least one second, because the next line divides by it.
        const std::int32_t length = std::max(SecondsOf(row->Period), 1);
        // The integer division drops the part of the period that has passed. With a start of 1000,
        // a length of 300 and the time 1750, 750 / 300 gives 2, so the period began at 1600 and
        // the next one is shown for 1900.
        const std::int32_t began = event.Starts + (now - event.Starts) / length * length;
        // A stored count holds only for the period stored with it. CountOf clears an old count
        // when the player next does the task, so until then it has to be shown as 0 here.
        const std::int32_t* counted =
            part && part->Periods.Find(id) && *part->Periods.Find(id) == began ? part->Counts.Find(id) : nullptr;
        counts[id] = counted ? std::min(*counted, row->Limit) : 0; // an update may have lowered the limit
        resets[id] = began + length;
    }
    // Set before the early return, so that players without an entry get empty lists and not
    // missing ones.
    shown->ClaimedMilestones.Emplace();
    shown->ClaimedPremiumMilestones.Emplace();
    if (!part) return shown;
    // In team events this is the id of the team for which the points were made, not a
    // leaderboard's number.
    shown->ParticipantPartition = part->Board;
    shown->ClaimedMilestones = part->Claimed;
    shown->ClaimedPremiumMilestones = part->ClaimedPremium;
    for (const auto& [stage, items] : part->StageRewards)
        shown->StageRewards.Emplace()[stage] = CountableItemDTO::FromItemIdCountArray(items);
    return shown;
}

// Returns events that are running, ended recently or begin soon. The last kind has no instance yet.
void ShowAll(Player& player, const GetGameEventStatusRequest& request, GetGameEventStatusResponse& response) {
    response.Instances.Emplace();
    const std::int32_t now = player.Tx.Now();
    // Runs that are asked for by id are shown whatever their age, and ids without a run are left
    // out. Announcements are not added in this case.
    if (!request.IncludeInstances.IsMissing()) {
        for (const std::int64_t id : FewOf(request.IncludeInstances))
            if (const EventInstance* event = player.Tx.Read<EventInstance>(id))
                response.Instances.push_back(Show(player, *event));
        return;
    }
    for (const auto& [id, row] : Storage::GetGrid<GameEventGSI>()->Values()) {
        if (row->IsDisabled) continue;
        // Running events are found too, as their end lies ahead. If an event is shown for 600
        // seconds after its end and the time is 10000, the run must have ended at 9400 or later.
        const auto* last = player.Tx.ReadFirst<EventInstance>("WHERE EventId = ? AND Ends >= ? ORDER BY Ends DESC", id,
                                                              now - SecondsOf(row->ShowAfterDuration));
        const bool isOn = last && !last->IsOver;
        if (last) response.Instances.push_back(Show(player, *last));
        const std::int32_t next = CustomDate::ToCustomDate(row->GetNextInstance(CustomDate::ToDateTime(now)));
        // An event is announced only while no run of it is on and its next start is ahead and near
        // enough. With 3600 seconds in advance, a run that starts at 9000 is listed from 5400 on.
        if (isOn || next <= now || next - SecondsOf(row->ShowInAdvanceDuration) > now) continue;
        // The client treats an announced season as started, so it is only listed together with the previous one.
        if (row->Type == GameEventType::TeamVsTeam && !last) continue;
        Record<GameEventInstanceDTO> soon(std::make_shared<GameEventInstanceDTO>());
        soon->GameEventId = id;
        // The number of the last season. The client adds one until the next season begins.
        soon->Season = row->GetPastEventsCount(CustomDate::ToDateTime(next));
        soon->StartDate = next;
        soon->EndDate = next + SecondsOf(row->Duration);
        response.Instances.push_back(std::move(soon));
    }
}

// Rewards can be claimed as long as the event is listed, but no longer when the next season begins.
bool HasRewards(const Transaction& tx, const EventInstance& event) {
    // An event that is no longer in the tables pays nothing.
    const auto row = Storage::GetGrid<GameEventGSI>()->Get(event.EventId);
    return row && tx.Now() < event.Ends + SecondsOf(row->ShowAfterDuration);
}

// The score alone is not enough: members without a share in their team's points may not claim, and
// milestones of another partition don't count. A score equal to the requirement is enough.
bool HasReached(const EventScore::Standing& standing, const GameEventMilestoneRewardGRSI& milestone) {
    return standing.mayClaim && standing.score >= milestone.Requirement &&
           standing.partition == milestone.EventPartition;
}

// Takes everything that the player has earned in an event and not collected.
ItemIdCounts TakeRest(Player& player, const EventInstance& event) {
    ItemIdCounts rest;
    // Read once before the loop. Points that the reports below may add to this same event don't
    // open further milestones in this call.
    const EventScore::Standing standing = EventScore::Of(player, event);
    for (const auto& [milestone, row] : Storage::GetGrid<GameEventMilestoneRewardGSI>()->Values()) {
        if (row->EventId != event.EventId || !HasReached(standing, *row)) continue;
        // This may add an entry, which is needed for team members who never scored themselves: the
        // team's sum can reach a milestone without them, and the claim must be written somewhere.
        auto& claimed = EventScores::PartOf(player, event).Claimed;
        if (std::ranges::count(claimed, milestone) > 0) continue;
        claimed.push_back(milestone);
        ItemIdCountArrayExt::AddTo(rest, Gladiators::RewardFor(player, row->ItemContents));
        EventScores::Report(player, GameEventTaskType::EventMilestoneClaim);
    }
    // Looked up only after the loop, because the loop may just have added the entry.
    const EventParticipant* part = EventScores::Find(player.Tx, event.Id, player.Id());
    if (!part || part->StageRewards.Empty()) return rest;
    for (const auto& [stage, items] : part->StageRewards)
        ItemIdCountArrayExt::AddTo(rest, items);
    // Cleared after the items were added to the result, so that a second call finds nothing to
    // hand out.
    player.Tx.Change<EventParticipant>(part->Id)->StageRewards.Clear();
    return rest;
}

// Players who haven't taken part with the team get nothing, and can still take part with another one.
const Adds<TeamFarewell> ofTeamEvents([](Player& player, TeamFarewell& farewell) {
    for (const auto& [id, type] : Storage::GetGrid<GameEventGSI>()->Values()) {
        const auto* event = player.Tx.ReadFirst<EventInstance>("WHERE EventId = ? ORDER BY Ends DESC", id);
        // TeamVsTeam has team scope too, but IsForTeams is false for it, so it needs no entry. For
        // the others the entry is checked first, because TakeRest could otherwise create one that
        // ties the player to the team they are leaving.
        if (type->Scope != GameEventScope::Team || !event || !HasRewards(player.Tx, *event) ||
            (EventScores::IsForTeams(*event) && !EventScores::Find(player.Tx, event->Id, player.Id())))
            continue;
        ItemIdCountArrayExt::AddTo(farewell.Rewards, TakeRest(player, *event));
    }
});

// Puts the uncollected rewards into the farewell that sendRest starts. They are added to what is
// already there, not set.
const Adds<EventFarewell> ofEvent([](Player& player, EventFarewell& farewell) {
    ItemIdCountArrayExt::AddTo(farewell.Rewards, TakeRest(player, farewell.Event));
});

// Sends players what they haven't collected in time. If the next run begins in the same second, this job is still the
// first, because it was planned before.
const JobKind sendRest("SendEventRewards", [](Transaction& tx, Job& job) {
    const EventInstance* event = tx.Read<EventInstance>(job.Subject);
    if (!event) return;
    job.ForEachPlayer(tx, [&](Player& player) {
        // Players who haven't come since the start are passed over before anything is worked out,
        // even if their team's score has reached a milestone.
        if (!Today::HasComeSince(player, event->Starts)) return;
        EventFarewell farewell{.Event = *event};
        Adds<EventFarewell>::To(player, farewell);
        EventScores::SendRest(player, EventTypeOf(*event), farewell.Rewards);
    });
});

void ClaimMilestone(Player& player, const ClaimGameEventMilestoneRequest& request,
                    ClaimGameEventMilestoneResponse& response) {
    constexpr auto refusal = CustomErrorCode::ClaimGameEventMilestoneFailed;
    const EventInstance* event = player.Tx.Read<EventInstance>(request.EventInstanceId);
    const auto row = Storage::GetGrid<GameEventMilestoneRewardGSI>()->Get(request.Milestone);
    const auto type = event ? Storage::GetGrid<GameEventGSI>()->Get(event->EventId) : nullptr;
    // The milestone must belong to the same event as the run. Otherwise a score in one event could
    // claim the milestones of another.
    if (!type || !row || row->EventId != event->EventId || !HasRewards(player.Tx, *event)) throw Refusal(refusal);
    // Both sides of a milestone have the same requirement; the premium side also needs the unlock.
    if (!HasReached(EventScore::Of(player, *event), *row) ||
        (request.IsPremium && !Features::Has(player, Unlocks::SeasonalFightPass)))
        throw Refusal(refusal);
    EventParticipant& part = EventScores::PartOf(player, *event);
    // Each side has its own list, so one milestone can be claimed once as a normal and once as a
    // premium reward.
    auto& claimed = request.IsPremium ? part.ClaimedPremium : part.Claimed;
    if (std::ranges::count(claimed, request.Milestone) > 0) throw Refusal(CustomErrorCode::ItemAlreadyClaimed);
    claimed.push_back(request.Milestone);
    response.CountableItems = Wallet::Reward(
        player, Gladiators::RewardFor(player, request.IsPremium ? row->PremiumItemContents : row->ItemContents));
    if (request.IsPremium && !row->PremiumAssetContents.empty())
        response.AssetContents = Bonuses::GiveClothes(player, row->PremiumClothesOf(event->Number + 1));
    // Only the normal side is reported, so claiming both sides of a milestone counts once for the
    // task. Claims in the fight pass don't count at all.
    if (!request.IsPremium && type->Type != GameEventType::SeasonalFightPass)
        EventScores::Report(player, GameEventTaskType::EventMilestoneClaim);
}

void ClaimStage(Player& player, const ClaimGameEventStageRewardRequest& request, ClaimGameEventStageRewardResponse&) {
    constexpr auto refusal = CustomErrorCode::ClaimGameEventStageRewardFailed;
    const EventInstance* event = player.Tx.Read<EventInstance>(request.InstanceId);
    if (!event || !HasRewards(player.Tx, *event)) throw Refusal(refusal);
    // If the player had no entry, PartOf adds one without stage rewards, and the request is
    // refused below with the same code as a second claim.
    auto& waiting = EventScores::PartOf(player, *event).StageRewards;
    const ItemIdCounts* items = waiting.Find(request.Stage);
    if (!items) throw Refusal(CustomErrorCode::ItemAlreadyClaimed);
    // Given before the erase, because items points into the map from which the stage is removed.
    Wallet::Give(player, *items);
    waiting.Erase(request.Stage);
}

// Everybody can enter once in each weight class without buying a ticket. Tickets of earlier events don't add up.
void GiveFirstTickets(Player& player) {
    // Fills each kind up to one ticket, so players who still hold one get nothing.
    for (const std::uint8_t weightClass : Storage::GetGrid<WeightClassGSI>()->Keys())
        if (const auto ticket = GameEventHelper::GetTicketType(weightClass); Wallet::Count(player, ticket) == 0)
            Wallet::Give(player, {{ticket, 1}});
}

const JobKind firstTickets("GiveFightClubEventTickets",
                           [](Transaction& tx, Job& job) { job.ForEachPlayer(tx, GiveFirstTickets); });

// Each ticket costs more than the one before, up to a limit.
void BuyTicket(Player& player, const BuyFightClubEventWeightclassTicketRequest& request,
               BuyFightClubEventWeightclassTicketResponse& response) {
    using enum ConfigTypes;
    constexpr auto refusal = CustomErrorCode::BuyFightClubEventWeightclassTicketFailed;
    // Indexed by the number of tickets already bought in this event. The last price holds for all
    // further ones.
    constexpr std::array prices{firstWeightclassticketPrice, secondWeightclassticketPrice, thirdWeightclassticketPrice,
                                maxWeightclassticketPrice};
    const EventInstance* event = RunningEvent(player.Tx, GameEventType::Fightclub);
    if (!event || request.WeightClass < 1 || request.WeightClass > 8) throw Refusal(refusal);
    auto& tickets = player.Get<EventTicketsState>();
    // The first purchase in a new event drops the old state, which sets the count back to 0.
    if (tickets.Event != event->Id) tickets = {.Event = event->Id};
    if (tickets.Bought >= ConfigHelper::GetInt(weightclassTicketPurchaseMax)) throw Refusal(refusal);
    // With four prices, 0 tickets bought gives the first price and 2 the third, while 3, 4 or more
    // all stay at index 3.
    const auto step = std::min<std::size_t>(static_cast<std::size_t>(tickets.Bought), prices.size() - 1);
    Wallet::Pay(player, {{static_cast<CurrencyType>(ConfigHelper::Get(weightclassTicketPurchaseCurrency)),
                          ConfigHelper::GetInt(prices[step])}});
    Wallet::Give(player, {{GameEventHelper::GetTicketType(request.WeightClass), 1}});
    // Raised only now, since the price above depends on the count without this ticket. The
    // response includes it.
    response.FightClubEventTicketPurchases = ++tickets.Bought;
    Bonuses::Changed(player).PurchasedWeightclassTickets = tickets.Bought;
}

}

static const Handles status(Operations::GetGameEventStatusOp, ShowAll);
static const Handles milestone(Operations::ClaimGameEventMilestoneOp, ClaimMilestone);
static const Handles stage(Operations::ClaimGameEventStageRewardOp, ClaimStage);
static const Handles ticket(Operations::BuyFightClubEventWeightclassTicketOp, BuyTicket);

// The fight pass has no time after its end, and sends its rewards itself.
static const EventListener rewardsClose(EventMoment::Ends, [](Transaction& tx, EventInstance& event) {
    const std::int32_t open = SecondsOf(Storage::GetGrid<GameEventGSI>()->Get(event.EventId)->ShowAfterDuration);
    // HasRewards turns false in this very second. If an event ends at 5000 and stays open for 600
    // seconds, claims are accepted up to 5599 and the letters are due at 5600.
    if (open > 0) sendRest.Plan(tx, event.Ends + open, event.Id);
});
static const EventListener fightClubBegins(GameEventType::Fightclub, EventMoment::Begins,
                                           [](Transaction& tx, EventInstance&) { firstTickets.Plan(tx, tx.Now()); });
// Accounts that begin while the event is running come after the job that was planned at its start,
// so they get their first tickets here.
static const Adds<AccountBegun> ticketsOfNewcomers([](Player& player, AccountBegun&) {
    if (RunningEvent(player.Tx, GameEventType::Fightclub)) GiveFirstTickets(player);
});

// The state isn't reset at login. A count from another event is shown as 0 and is replaced by the
// next purchase.
static const Adds<LoginBatchResponse> tickets([](Player& player, LoginBatchResponse& response) {
    const EventInstance* event = RunningEvent(player.Tx, GameEventType::Fightclub);
    const auto& bought = player.Get<EventTicketsState>();
    response.PurchasedWeightclassTickets = event && event->Id == bought.Event ? bought.Bought : 0;
});

}
