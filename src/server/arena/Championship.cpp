/*
 * Runs the championship of the highest division with its registration, tickets, points, places and
 * prizes. When an event begins, registered fighters get starting points and tickets. Enter spends
 * a ticket and marks the fighter as a participant, and ChangePoints moves the ratings after a
 * fight. A repeated job computes the points of server-made fighters from their seed and the time
 * that has passed. At the end the tickets expire, that job runs once more for the final standings,
 * and a second later ChampionshipRewards pays the places, crowns the champions and relegates.
 * HasFought decides throughout who has a place at all.
 */
#include "server/arena/Championship.h"

#include "base/core/CustomDate.h"
#include "base/core/RandomGenerator.h"
#include "base/core/Seconds.h"
#include "server/events/EventScores.h"
#include "server/events/GameEvents.h"
#include "server/fighters/Roster.h"
#include "server/fights/Fights.h"
#include "server/fights/Matchmaking.h"
#include "server/foundation/Adds.h"
#include "server/foundation/DiceOf.h"
#include "server/foundation/Jobs.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Report.h"
#include "server/foundation/Transaction.h"
#include "server/people/Growth.h"
#include "server/player/Account.h"
#include "server/player/Letters.h"
#include "server/player/Teams.h"
#include "server/player/Wallet.h"
#include "server/social/Managers.h"
#include "server/store/Ranking.h"
#include "server/tables/Manager.h"
#include "shared/data/Storage.h"
#include "shared/enums/InboxMessageType.h"
#include "shared/enums/Unlocks.h"
#include "shared/messages/Arena.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/GameEventGSI.h"
#include "shared/tables/GameEventMilestoneRewardGSI.h"
#include "shared/tables/GrandChampionPackagesGSI.h"
#include "shared/tables/LeagueDivisionsGSI.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>
#include <cmath>

namespace tolvex::server {

namespace {

using enum GcFighterRegistrationStatus;

constexpr int slotsOfClass = 2; // for each manager
// League fights have the same category. Subject tells them apart: it is the group's id there and 0
// here.
constexpr auto championsFight = FightCategory::QuickFightRanked;

// The last champions, with their data from that time.
struct ChampionsState {
    // Counts from 1, while the number of an event counts from 0.
    std::int32_t Season = 0;
    std::vector<GcWinnerDTO> Winners;
    DESCRIBED(ChampionsState)
};
DESCRIBE(ChampionsState) {
    FIELDS(Season, Winners);
}

std::int32_t Top() {
    return Storage::GetGrid<LeagueDivisionsGSI>()->Highest();
}

// Inside the highest division, a rating is the division's trophies plus the championship points.
// Championship::PointsOf does the reverse.
double RatingOf(std::int32_t points) {
    return Storage::GetGrid<LeagueDivisionsGSI>()->Get(Top())->Trophies + points;
}

// The players' fighters in the highest division; 0 for all weight classes.
std::vector<std::int64_t> PlayersAtTheTop(Transaction& tx, std::uint8_t weightClass = 0) {
    // Returns ids rather than rows, so that callers can change each fighter while they go through
    // the list. Seed 0 leaves out server-made fighters, and the condition on UserId lets callers
    // dereference it.
    std::vector<std::int64_t> ids;
    for (const Fighter* fighter :
         tx.ReadAll<Fighter>("WHERE Role = ? AND Division = ? AND Seed = 0 AND UserId IS NOT NULL ORDER BY Id",
                             FighterRole::User, std::int64_t{Top()}))
        if (weightClass == 0 || fighter->WeightClass == weightClass) ids.push_back(fighter->Id);
    return ids;
}

// Server-made fighters always take part.
void StartAll(Transaction& tx, const EventInstance&) {
    for (const std::int64_t id : PlayersAtTheTop(tx)) {
        Fighter& fighter = *tx.Change<Fighter>(id);
        if (fighter.GcRegistrationStatus != Registered) continue;
        // Registered fighters start equal, whatever rating they had. They still have no place:
        // that takes a first fight, which Enter records.
        fighter.Rating = RatingOf(ConfigHelper::GetInt(ConfigTypes::champion_trophies_start));
        fighter.GrandChampionTickets = ConfigHelper::GetInt(ConfigTypes::champion_tickets_start);
        fighter.TimesLeftToBuyGrandChampionTickets = ConfigHelper::GetInt(ConfigTypes::champion_ticket_purchases);
        Player& owner = tx.PlayerOf(*fighter.UserId);
        Roster::Changed(owner, fighter);
        // The wallet shows the sum over all fighters, so it has to be counted again after each
        // change of a fighter's tickets.
        Championship::CountTickets(owner);
    }
}

// Copies everything by value, so the list of champions keeps showing the fighter as they were when
// they won.
GcWinnerDTO Portray(Transaction& tx, const Fighter& fighter) {
    GcWinnerDTO winner;
    winner.Id = fighter.Id;
    winner.Userid = fighter.UserId.value_or(0);
    winner.WeightClass = fighter.WeightClass;
    if (fighter.Info) {
        winner.Name = fighter.FullName();
        winner.NatonalityId = fighter.Info->NatonalityId;
        winner.Gender = fighter.Info->Gender;
        winner.SkinType = fighter.Info->SkinType;
        winner.AssetIds = fighter.Info->AssetIds;
        winner.AssetColors = fighter.Info->AssetColors;
        winner.Wegiht = fighter.Info->Weight;
        winner.Height = fighter.Info->Height;
        winner.Age = fighter.Info->Age;
    }
    // Crown gives the belt before it calls this, so the new one is included.
    winner.BeltCount = fighter.BeltsOf(championsFight);
    if (const Manager* manager = tx.Read<Manager>(winner.Userid)) {
        winner.ManagerName = manager->ManagerName;
        Teams::Show(tx, manager->TeamId, winner);
    }
    return winner;
}

// Only fighters who have fought in a championship get a place and a prize.
bool HasFought(const Fighter& fighter, const EventInstance& event) {
    // Server-made fighters count as soon as they are in the highest division. Players' fighters
    // need the id of this event, which Enter writes when they spend a ticket. A relegated fighter
    // fails in either case.
    return fighter.Division == Top() && (fighter.Seed != 0 || fighter.LastChampionship == event.Id);
}

// After the end, players register for the next championship.
bool TakesPart(const Fighter& fighter, const EventInstance& event) {
    const bool isRegistered = !event.IsOver && fighter.GcRegistrationStatus == Registered;
    return HasFought(fighter, event) || (fighter.Division == Top() && isRegistered);
}

// The running championship or, in the pause, the last one.
EventInstance Newest(Transaction& tx) {
    const EventInstance* event = NewestEvent(tx, GameEventType::ChampionshipDivision);
    // Before the very first event, a finished one stands in, so that a mere registration doesn't
    // count as taking part.
    return event ? *event : EventInstance{.Id = -1, .IsOver = true};
}

// A fighter with a place comes before those without one.
const Fighter* BestIn(Player& player, const EventInstance& event) {
    const Fighter* best = nullptr;
    // Pairs compare their first part first: a fighter who has fought with a rating of 3000 beats
    // one who hasn't with 5000.
    const auto rank = [&](const Fighter& fighter) { return std::pair(HasFought(fighter, event), fighter.Rating); };
    for (const Fighter* fighter : Roster::All(player))
        if (TakesPart(*fighter, event) && (!best || rank(*fighter) > rank(*best))) best = fighter;
    return best;
}

// Each weight class has its own chests, but every manager opens only those of one class: the class of their best
// fighter when they open the first.
EventScore::Standing StandingOf(Player& player, const EventInstance& event) {
    // Without a fighter who takes part, the standing is empty.
    const Fighter* best = BestIn(player, event);
    if (!best) return {};
    // Once a chest is claimed, its row fixes the weight class for the rest of the event, even if a
    // fighter of another class becomes the best. The score still follows the best fighter.
    const EventParticipant* part = EventScores::Find(player.Tx, event.Id, player.Id());
    if (part && !part->Claimed.empty())
        if (const auto first = Storage::GetGrid<GameEventMilestoneRewardGSI>()->Get(part->Claimed.front()))
            return {best->Rating, first->EventPartition};
    const auto row = Storage::GetGrid<WeightClassGSI>()->Get(best->WeightClass);
    return {best->Rating, row ? row->LocKey : ""};
}

// Server-made fighters have as many fights as a player with all tickets; the better ones win more often.
std::int32_t PointsOf(std::int64_t seed, const EventInstance& event, std::int32_t now) {
    constexpr std::int32_t fights = 22;
    // The dice depend only on the seed and the number of the event, so each call gives the same
    // luck, and the points can be computed again at any time without being stored. Squaring makes
    // high values rarer: luck 0.5 gives 0.3 + 0.48 * 0.25 = 0.42 of the fights won.
    const double luck = DiceOf({seed, event.Number}).NextDouble();
    const double won = 0.3 + 0.48 * luck * luck;
    const double gain = won * ConfigHelper::GetInt(ConfigTypes::champion_trophies_gained) -
                        (1 - won) * ConfigHelper::GetInt(ConfigTypes::champion_trophies_lost);
    // The fights are spread evenly over the event and counted in whole numbers: after a quarter of
    // it, 22 / 4 gives 5 fights, each worth the average gain. The time stops at the end of the
    // event, so later calls return the final points.
    return ConfigHelper::GetInt(ConfigTypes::champion_trophies_start) +
           static_cast<std::int32_t>(static_cast<std::int64_t>(fights) * (std::min(now, event.Ends) - event.Starts) /
                                     std::max(event.Ends - event.Starts, 1) * gain);
}

// The best of all fighters; null if the class is empty.
const Fighter* BestOf(Transaction& tx, std::uint8_t weightClass, const EventInstance& event) {
    // Finds the best fighter of the players first, by their stored rating. On equal ratings the
    // one with the lower id stays.
    const Fighter* best = nullptr;
    for (const std::int64_t id : PlayersAtTheTop(tx, weightClass))
        if (const Fighter* one = tx.Read<Fighter>(id); HasFought(*one, event) && (!best || one->Rating > best->Rating))
            best = one;
    std::vector<std::pair<std::int32_t, std::int64_t>> others;
    // The division of a server-made fighter is only updated when the row is read. This keeps the champions the same
    // after a downtime.
    const auto strong = Storage::GetGrid<LeagueDivisionsGSI>()->Get(Top() + 1);
    // Selects candidates by strength instead of by division, because the stored division may be
    // out of date. The limit is the minimum of the division right below the highest one, whose
    // number is greater by one.
    for (auto rows = tx.GetDatabase().Query("SELECT Id, Seed FROM fighters WHERE Role = 0 AND WeightClass = ?"
                                            " AND SumSkills >= ? AND Seed <> 0",
                                            std::int64_t{weightClass}, std::int64_t{strong ? strong->MinSkills : 0});
         rows.Next();)
        others.emplace_back(-PointsOf(rows.Number(1), event, tx.Now()), rows.Number(0));
    // The points were stored negated, so ascending order puts the highest points first and, among
    // equals, the lowest id.
    std::ranges::sort(others);
    for (const auto& [points, id] : others) {
        // All further candidates have at most these points, so the search can stop once the
        // players' best reaches them. On a tie the player's fighter wins.
        if (best && best->Rating >= RatingOf(-points)) break;
        // Reading the row brings the division up to date, so only now is it clear whether the
        // candidate belongs to the highest one.
        if (const Fighter* one = tx.Read<Fighter>(id); one && HasFought(*one, event)) return one;
    }
    return best;
}

// Gives a belt to the best fighter of each class. The former champions no longer reign.
void Crown(Transaction& tx, const EventInstance& event) {
    // All old titles go before the new ones are given. In the other order, a champion who has
    // defended the title would lose it again. The query finds fighters with any tournament win,
    // and the check below narrows them down to this category.
    for (const Fighter* former : tx.ReadAll<Fighter>(
             "WHERE Role = ? AND json_array_length(Rest, '$.LatestFighterTournamentWins') > 0", FighterRole::User)) {
        const auto reigns = [](const auto& win) { return win->FightCategory == championsFight; };
        if (std::ranges::none_of(former->LatestFighterTournamentWins, reigns)) continue;
        tx.Change<Fighter>(former->Id)->LoseTitle(championsFight);
        Roster::TellOwner(tx, *former);
    }
    auto& champions = tx.World().Get<ChampionsState>();
    // Replaces the whole state, so the former winners vanish from the list. A class without a
    // participant has no entry.
    champions = {.Season = event.Number + 1};
    for (const auto& [weightClass, row] : Storage::GetGrid<WeightClassGSI>()->Values()) {
        const Fighter* best = BestOf(tx, weightClass, event);
        if (!best) continue;
        Fighter& champion = *tx.Change<Fighter>(best->Id);
        champion.Award({.TournamentId = event.Id, .FinishedAt = tx.Now(), .FightCategory = championsFight});
        Roster::TellOwner(tx, champion);
        champions.Winners.push_back(Portray(tx, champion));
        Teams::Won(tx, champion.UserId.value_or(0), HighscoreType::TopTeamGranChampion);
    }
}

// Each participant earns the prize of their own place.
void PayPlaces(Transaction& tx, const EventInstance& event) {
    // Only players' fighters are paid, each on their own, so a manager with several participants
    // gets several prizes. The letter names the fighter.
    for (const std::int64_t id : PlayersAtTheTop(tx)) {
        const Fighter& fighter = *tx.Read<Fighter>(id);
        if (!HasFought(fighter, event)) continue;
        EventScores::Pay(tx, event,
                         {.manager = *fighter.UserId,
                          .place = Championship::PlaceOf(tx, fighter),
                          .letter = "championshipdivision",
                          .fighter = fighter.FullName()});
    }
}

// Leaves ratings and LastChampionship alone, because the rewards that follow still need them for
// the places.
void EndAll(Transaction& tx) {
    for (const std::int64_t id : PlayersAtTheTop(tx)) {
        Fighter& fighter = *tx.Change<Fighter>(id);
        // The status differs from NotRegistered: the fighter has to register again for the next
        // championship and can't do so while it is running.
        if (fighter.GcRegistrationStatus == Registered) fighter.GcRegistrationStatus = PreviouslyRegistered;
        fighter.GrandChampionTickets = fighter.TimesLeftToBuyGrandChampionTickets = 0;
        Player& owner = tx.PlayerOf(*fighter.UserId);
        Roster::Changed(owner, fighter);
        Championship::CountTickets(owner);
    }
}

// Tells all players who have unlocked the championship about the new champions.
const JobKind tellOfChampions("TellOfChampions", [](Transaction& tx, Job& job) {
    // Planned after Crown, so that the season in the letter is already the new one.
    job.ForEachPlayer(tx, [&](Player& player) {
        if (!Features::Has(player, Unlocks::ProfessionalLeague)) return;
        Letters::End(tx, player.Id(), InboxMessageType::GrandChampionUpdate, 0); // it would open the new champions
        Letter letter;
        letter.MessageTypeId = static_cast<std::int32_t>(InboxMessageType::GrandChampionUpdate);
        letter.TitleKey = "championshipdivision.SummaryTitle";
        letter.ContentKey = "championshipdivision.SummaryContent";
        letter.ContentArguments = {std::to_string(tx.World().Get<ChampionsState>().Season)};
        Letters::Send(tx, player.Id(), letter);
    });
});

// Updates the leaderboard places of server-made fighters during the championship.
const JobKind othersFight("ChampionsFight", [](Transaction& tx, Job& job) {
    // The job continues after the last id it has handled, so the rows must come sorted by id.
    const std::string madeUp =
        "SELECT Id FROM fighters WHERE Seed <> 0 AND Division = " + std::to_string(Top()) + " AND Id > ? ORDER BY Id";
    job.ForEach(tx, madeUp, [&](std::int64_t id) {
        auto row = tx.GetDatabase().Query("SELECT Seed, WeightClass FROM fighters WHERE Id = ?", id);
        if (!row.Next()) return;
        const double rating = Championship::RatingOfOthers(tx, row.Number(0));
        // Writes to the database directly and then puts the whole part of the rating into the
        // ranking of the weight class. Both have to change together, or the places wouldn't match
        // the ratings.
        tx.GetDatabase().Run("UPDATE fighters SET Rating = ? WHERE Id = ?", rating, id);
        Ranking::OfClass(tx.GetDatabase(), static_cast<std::uint8_t>(row.Number(1)))
            .Put(id, static_cast<std::int32_t>(rating));
    });
});

// Players' fighters who have lost many points return to the league. Their new points open no chest. Losing all tickets
// of the start doesn't cost the division: otherwise staying at home would be better than fighting.
void Relegate(Transaction& tx, const EventInstance& event) {
    constexpr std::int32_t mayLose = 100; // the text TakesAFight names it
    // If fighters start with 1000 points, those who end below 900 are relegated; exactly 900 is
    // enough to stay.
    const double least = RatingOf(ConfigHelper::GetInt(ConfigTypes::champion_trophies_start) - mayLose);
    const auto divisions = Storage::GetGrid<LeagueDivisionsGSI>();
    const std::int32_t below = divisions->StepsUp(Top(), -1);
    for (const std::int64_t id : PlayersAtTheTop(tx)) {
        const Fighter& seen = *tx.Read<Fighter>(id);
        // Fighters who only watched keep their division, whatever their rating.
        if (!HasFought(seen, event) || seen.Rating >= least) continue;
        Fighter& fighter = *tx.Change<Fighter>(id);
        fighter.PreviousDivision = Top();
        fighter.Division = below;
        // Starts at the bottom of the lower division, with no progress towards the next one.
        fighter.Rating = divisions->Get(below)->Trophies;
        Roster::Changed(tx.PlayerOf(*fighter.UserId), fighter);
    }
}

const JobKind rewardAll("ChampionshipRewards", [](Transaction& tx, Job& job) {
    // Relegation has to come last: HasFought requires the highest division, so a fighter who is
    // relegated too early would get no place and no prize.
    const EventInstance& event = *tx.Read<EventInstance>(job.Subject);
    PayPlaces(tx, event);
    Crown(tx, event);
    Relegate(tx, event);
    tellOfChampions.Plan(tx, tx.Now());
});

// The caller passes the error code, so that a refusal fits the operation that was asked for.
Fighter& FindChampion(Player& player, std::int64_t id, CustomErrorCode refusal) {
    Fighter& fighter = Roster::Find(player, id);
    if (fighter.Division != Top()) throw Refusal(refusal);
    return fighter;
}

// During a championship only fighters who were never registered can join, and nobody can leave.
void ChangeRegistration(Player& player, const ChangeGcRegistrationRequest& request, ChangeGcRegistrationResponse&) {
    constexpr auto refusal = CustomErrorCode::ChangeGcRegistrationFailed;
    Fighter& fighter = FindChampion(player, request.FighterId, refusal);
    const GcFighterRegistrationStatus before = fighter.GcRegistrationStatus;
    const bool isOut = before == NotRegistered || before == NeverRegistered;
    // A request that changes nothing succeeds silently, even during a championship when a real
    // change would be refused.
    if (request.IsRegistered ? before == Registered : isOut) return;
    const bool isOn = Championship::IsOn(player.Tx);
    if (isOn && before != NeverRegistered) throw Refusal(refusal);
    // The fighter in question isn't registered when this count matters, so it covers only others:
    // with two registered in the same weight class, a third is refused.
    const auto taken = std::ranges::count_if(Roster::All(player), [&](const Fighter* other) {
        return other->GcRegistrationStatus == Registered && other->WeightClass == fighter.WeightClass;
    });
    if (request.IsRegistered && taken >= slotsOfClass) throw Refusal(refusal);
    fighter.GcRegistrationStatus = request.IsRegistered ? Registered : NotRegistered;
    // Whoever gets here during a championship is registering for the first time, as leaving was
    // refused or had no effect above. They get the same start as the others got from StartAll.
    if (isOn) {
        fighter.Rating = RatingOf(ConfigHelper::GetInt(ConfigTypes::champion_trophies_start));
        fighter.GrandChampionTickets = ConfigHelper::GetInt(ConfigTypes::champion_tickets_start);
        fighter.TimesLeftToBuyGrandChampionTickets = ConfigHelper::GetInt(ConfigTypes::champion_ticket_purchases);
        Championship::CountTickets(player);
    }
    Roster::Changed(player, fighter);
}

void BuyTicket(Player& player, const BuyChampionshipTicketRequest& request, BuyChampionshipTicketResponse&) {
    constexpr auto refusal = CustomErrorCode::BuyChampionshipTicketFailed;
    Fighter& fighter = FindChampion(player, request.FighterId, refusal);
    const auto package = Storage::GetGrid<GrandChampionPackagesGSI>()->GetTypeData(CurrencyType::ChampionshipTicket);
    // All conditions are checked before the payment, so a refusal costs nothing. The limit counts
    // the tickets of the package: with a limit of 30 and a package of 5, a fighter with 26 is
    // refused.
    if (!package || !Championship::IsOn(player.Tx) || fighter.GcRegistrationStatus != Registered ||
        fighter.TimesLeftToBuyGrandChampionTickets <= 0 ||
        fighter.GrandChampionTickets + package->Value > ConfigHelper::GetInt(ConfigTypes::champion_tickets_limit))
        throw Refusal(refusal);
    Wallet::Pay(player, package->PriceInCountableItems);
    --fighter.TimesLeftToBuyGrandChampionTickets;
    fighter.GrandChampionTickets += static_cast<std::int32_t>(package->Value);
    Roster::Changed(player, fighter);
    Championship::CountTickets(player);
}

// The points may open a chest of the event.
void TellScore(Transaction& tx, const Fighter& fighter) {
    const EventInstance* event = RunningEvent(tx, GameEventType::ChampionshipDivision);
    if (!event || fighter.Seed != 0) return;
    Player& owner = tx.PlayerOf(*fighter.UserId);
    // Sends the score of the owner's best fighter, which may be another one than the fighter who
    // has just fought.
    owner.Changes.EventScoreUpdated.Emplace()[event->Id] = StandingOf(owner, *event).score;
}

// Applies exactly the points that were announced before the fight.
void ChangePoints(Transaction& tx, Fight& fight) {
    // Fights with a Subject belong to a league group, where CountFight handles them.
    if (fight.Subject != 0 || fight.FightResult == FightResult::Tie) return;
    const auto change = [&](bool isRed, double& difference, std::int32_t& trophies) {
        Fighter* fighter = tx.Change<Fighter>(isRed ? fight.RedId : fight.BlueId);
        // There are no points outside the highest division, so that side stays unchanged.
        const auto points = fighter ? Championship::PointsOf(*fighter) : std::nullopt;
        if (!points) return;
        const bool hasWon = fight.FightResult == (isRed ? FightResult::RedWinner : FightResult::BlueWinner);
        // A loss never takes more than the fighter has: with 12 points and a loss of 20, the
        // difference is -12. It is also written into the fight, so the record shows the real
        // change.
        difference = hasWon ? ConfigHelper::GetInt(ConfigTypes::champion_trophies_gained)
                            : std::max<double>(-ConfigHelper::GetInt(ConfigTypes::champion_trophies_lost), -*points);
        fighter->Rating += difference;
        if (!fighter->UserId) return;
        // The manager's trophies change by the same amount, without the fraction.
        trophies = Managers::ChangeTrophies(tx, *fighter->UserId, static_cast<std::int32_t>(difference));
        TellScore(tx, *fighter);
    };
    change(true, fight.RedRankDifference, fight.RedTrophies);
    change(false, fight.BlueRankDifference, fight.BlueTrophies);
}

}

bool Championship::IsOn(Transaction& tx) {
    return RunningEvent(tx, GameEventType::ChampionshipDivision) != nullptr;
}

// Uses the newest event, running or over. Before the first one, server-made fighters have 0
// points.
double Championship::RatingOfOthers(Transaction& tx, std::int64_t seed) {
    const EventInstance* last = NewestEvent(tx, GameEventType::ChampionshipDivision);
    // The full name is needed because Championship has a PointsOf of its own, which hides the one
    // above.
    return RatingOf(last ? ::tolvex::server::PointsOf(seed, *last, tx.Now()) : 0);
}

std::optional<double> Championship::PointsOf(const Fighter& fighter) {
    // No value means that the fighter isn't in the highest division, unlike 0, which means that
    // they have no points left.
    if (fighter.Division != Top()) return std::nullopt;
    return std::max(fighter.Rating - RatingOf(0), 0.0);
}

const Fighter& Championship::FindOpponent(Player& player, const Fighter& fighter) {
    const std::int64_t near = ConfigHelper::GetInt(ConfigTypes::champion_elo_matching_fighter_amount);
    const Ranking ranking = Ranking::OfClass(player.Tx.GetDatabase(), fighter.WeightClass);
    const std::int64_t place = ranking.PlaceOf(fighter.Id);
    const EventInstance event = Newest(player.Tx);
    std::vector<const Fighter*> found;
    // Looks at about four times the wanted number on either side, since the filter below drops
    // many. Places count from 1 and the page from 0: for place 31 and a wanted number of 5, the
    // page has 40 entries from index 10 on. Near the top it starts at 0.
    const std::int64_t from = std::max<std::int64_t>(place - 1 - 4 * near, 0);
    for (const std::int64_t id : ranking.Page(from, 8 * near))
        if (const Fighter* other = player.Tx.Read<Fighter>(id);
            other && other->UserId != player.Id() && TakesPart(*other, event))
            found.push_back(other);
    // Neighbours in the ranking aren't equally close in rating, so the nearest ratings are kept
    // and one of these opponents is chosen.
    std::ranges::stable_sort(found, {}, [&](const Fighter* other) { return std::abs(other->Rating - fighter.Rating); });
    if (std::ssize(found) > near) found.resize(static_cast<std::size_t>(near));
    return OneOf(std::move(found), fighter);
}

std::vector<const Fighter*> Championship::Leaders(Transaction& tx, std::uint8_t weightClass, std::int64_t count) {
    std::vector<const Fighter*> leaders;
    const EventInstance event = Newest(tx);
    const Ranking ranking = Ranking::OfClass(tx.GetDatabase(), weightClass);
    std::int64_t from = 0;
    // Reads page after page, because fighters without a fight are skipped and one page may not
    // yield enough leaders.
    for (auto page = ranking.Page(from, count); !page.empty(); page = ranking.Page(from += count, count))
        for (const std::int64_t id : page) {
            const Fighter* fighter = tx.Read<Fighter>(id);
            // Fighters below the highest division always have fewer points.
            if (!fighter || fighter->Division != Top() || std::ssize(leaders) == count) return leaders;
            if (HasFought(*fighter, event)) leaders.push_back(fighter);
        }
    return leaders;
}

std::int32_t Championship::PlaceOf(Transaction& tx, const Fighter& fighter) {
    const Ranking ranking = Ranking::OfClass(tx.GetDatabase(), fighter.WeightClass);
    const std::int64_t place = ranking.PlaceOf(fighter.Id);
    const EventInstance event = Newest(tx);
    // 0 stands for no place.
    if (!HasFought(fighter, event)) return 0;
    // Subtracts fighters ahead who haven't fought. Only players' fighters can be among them, so the list is short.
    const auto watching = std::ranges::count_if(PlayersAtTheTop(tx, fighter.WeightClass), [&](std::int64_t id) {
        return !HasFought(*tx.Read<Fighter>(id), event) && ranking.PlaceOf(id) < place;
    });
    // For a fighter on ranking place 9 with two ahead who haven't fought, the result is 7.
    return static_cast<std::int32_t>(place - watching);
}

bool Championship::HasRank(Transaction& tx, const Fighter& fighter) {
    const EventInstance* event = RunningEvent(tx, GameEventType::ChampionshipDivision);
    // Only a running championship hides the rank of fighters in the highest division who haven't
    // fought. At other times, and in lower divisions, everyone has one.
    return !event || fighter.Division != Top() || HasFought(fighter, *event);
}

std::int32_t Championship::RankOf(Transaction& tx, const Fighter& fighter) {
    if (!HasRank(tx, fighter)) return 0;
    // The plain place in the ranking of the weight class. Unlike PlaceOf, it doesn't subtract
    // those ahead who haven't fought.
    return static_cast<std::int32_t>(Ranking::OfClass(tx.GetDatabase(), fighter.WeightClass).PlaceOf(fighter.Id));
}

const Fighter* Championship::BestOf(Player& player) {
    return BestIn(player, Newest(player.Tx));
}

std::uint8_t Championship::ClassOf(Player& player) {
    // Falls back in steps: the best participant, then the player's strongest fighter, and finally
    // the first weight class for a player without fighters.
    if (const Fighter* best = BestOf(player)) return best->WeightClass;
    const auto own = Roster::All(player);
    const auto strongest = std::ranges::max_element(own, {}, &Fighter::SumSkills);
    return strongest == own.end() ? Storage::GetGrid<WeightClassGSI>()->Keys().front() : (*strongest)->WeightClass;
}

void Championship::CountTickets(Player& player) {
    std::int32_t tickets = 0;
    for (const Fighter* fighter : Roster::All(player))
        tickets += fighter->GrandChampionTickets;
    // The counts of the fighters are decisive, and the wallet is adjusted to them. If it shows 12
    // while the fighters have 5 and 4, the difference of -3 takes the surplus away.
    const std::int32_t more = tickets - Wallet::Count(player, CurrencyType::ChampionshipTicket);
    if (more != 0) Wallet::Give(player, {{CurrencyType::ChampionshipTicket, more}});
}

void Championship::Enter(Player& player, std::int64_t id) {
    Fighter& fighter = Roster::Find(player, id);
    // Checked before the tickets, so that a fighter who isn't allowed to take part gets a
    // different error than one who has run out of tickets.
    if (!IsOn(player.Tx) || fighter.Division != Top() || fighter.GcRegistrationStatus != Registered)
        throw Refusal(CustomErrorCode::GameModeNotFound);
    if (fighter.GrandChampionTickets <= 0) throw Refusal(CustomErrorCode::InsufficientFunds);
    --fighter.GrandChampionTickets;
    fighter.LastChampionship = Newest(player.Tx).Id; // only those who have fought get a place and a prize
    CountTickets(player);
}

// Creates the champions of the last season for a new world.
const JobKind firstChampions("FirstChampions", [](Transaction& tx, Job&) {
    const DateTime now = CustomDate::ToDateTime(tx.Now());
    for (const auto& [id, row] : Storage::GetGrid<GameEventGSI>()->Values()) {
        if (row->Type != GameEventType::ChampionshipDivision || now < row->StartTime) continue;
        const bool isOn = row->IsOngoing(now);
        // While an event is running, the last finished one is the instance before it, hence the
        // subtraction here and GetPrevInstance below. A negative number means that none has ended
        // yet.
        const int number = row->GetPastEventsCount(now) - (isOn ? 1 : 0);
        if (number < 0) continue;
        const DateTime start = isOn ? row->GetPrevInstance(now) : row->GetMostRecentInstance(now);
        // The event is stored as already over, so Crown can treat it like one that was really
        // played.
        const EventInstance& last =
            tx.Add(EventInstance{.EventId = id,
                                 .Number = number,
                                 .Starts = CustomDate::ToCustomDate(start),
                                 .Ends = CustomDate::ToCustomDate(row->GetMostRecentInstanceEnd(start)),
                                 .IsOver = true});
        Crown(tx, last);
        if (!isOn) othersFight.Plan(tx, tx.Now()); // sets the final standings
    }
});

// The three best fighters of a seasoned player are in the highest division, the others where their strength puts them.
static const Adds<AccountBegun> seasoned([](Player& player, AccountBegun& begun) {
    if (!begun.IsSeasoned) return;
    auto fighters = Roster::All(player);
    // The strongest come first, so the index decides below who gets into the highest division.
    std::ranges::stable_sort(fighters, std::greater(), &Fighter::SumSkills);
    constexpr std::size_t atTheTop = 3;
    for (std::size_t i = 0; i < fighters.size(); ++i) {
        Fighter& fighter = *player.Tx.Change<Fighter>(fighters[i]->Id);
        const Growth::Standing standing = Growth::StandingOf(fighter.SumSkills);
        fighter.Division = fighter.PreviousDivision = i < atTheTop ? Top() : standing.division;
        fighter.Rating = i < atTheTop ? RatingOf(0) : standing.rating;
        // With this status they can register in the pause, but ChangeRegistration refuses them
        // while a championship is running.
        if (i < atTheTop) fighter.GcRegistrationStatus = PreviouslyRegistered;
        Roster::Changed(player, fighter);
    }
});
static const Adds<ServerStart, Transaction> newWorld([](Transaction& tx, ServerStart& start) {
    if (start.IsNewWorld) firstChampions.Plan(tx, tx.Now() + 1);
});

static const EventListener begins(GameEventType::ChampionshipDivision, EventMoment::Begins,
                                  [](Transaction& tx, EventInstance& event) {
                                      StartAll(tx, event);
                                      // The first run comes at once, so the rankings show the
                                      // starting points of server-made fighters from the
                                      // beginning.
                                      othersFight.Repeat(tx, tx.Now(), 6 * hour);
                                  });
static const EventListener ends(GameEventType::ChampionshipDivision, EventMoment::Ends,
                                [](Transaction& tx, EventInstance& event) {
                                    EndAll(tx);
                                    othersFight.Plan(tx, tx.Now()); // sets the final standings
                                    // Runs a second after the standings are updated, because
                                    // places and prizes depend on them.
                                    rewardAll.Plan(tx, tx.Now() + 1, event.Id);
                                });
static const EventScore standing(GameEventType::ChampionshipDivision, StandingOf);
static const FightListener championsFightIsOver(championsFight, FightState::Seen, ChangePoints);

static const Handles changeRegistration(Operations::ChangeGcRegistrationOp, ChangeRegistration);
static const Handles buyTicket(Operations::BuyChampionshipTicketOp, BuyTicket);

static const Adds<AccountEnd> championsAreRenamed([](Player& player, AccountEnd&) {
    // The winners are copies, so a change of the account doesn't reach them and their names have
    // to be replaced here. Their other data stays as it was.
    for (GcWinnerDTO& winner : player.World<ChampionsState>().Winners) {
        if (winner.Userid != player.Id()) continue;
        winner.ManagerName = player.Profile().ManagerName;
        if (const Fighter* fighter = player.Tx.Read<Fighter>(winner.Id)) winner.Name = fighter->FullName();
    }
});

static const Handles winners(Operations::GetGcWinnersOp,
                             [](Player& player, const GetGcWinnersRequest&, GetGcWinnersResponse& response) {
                                 const auto& champions = player.World<ChampionsState>();
                                 response.Season = champions.Season;
                                 response.Winners = Records(champions.Winners);
                             });

}
