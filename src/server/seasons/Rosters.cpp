/*
 * Keeps the rows that say which fighters a team has in a season and moves them between Available,
 * Accepted and Assigned. Decide handles the wishes of players according to the phase, while Visit
 * and Complete act for server-made managers and fill what is left open. Choose picks one fighter
 * per weight class for a matchup. Single changes of status go through Change, which stores the
 * status, lets Mark copy it into the activity flags of a player's fighter and tells the team. The
 * row and those flags have to agree, so a new path that changes or removes rows must call Mark as
 * well.
 */
#include "server/seasons/Rosters.h"

#include "server/events/GameEvents.h"
#include "server/fighters/Roster.h"
#include "server/foundation/DiceOf.h"
#include "server/foundation/Operations.h"
#include "server/player/Teams.h"
#include "server/seasons/Matchups.h"
#include "server/seasons/SeasonClock.h"
#include "server/tables/Manager.h"
#include "shared/data/Storage.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/FighterActivityHelper.h"
#include "shared/rules/TeamVsTeamHelper.h"
#include "shared/tables/FightCategoryGatingGSI.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <map>
#include <set>

namespace tolvex::server {

namespace {

using enum TeamVsTeamFighterStatus;
// Visits are counted from 0, so the last one of a stage is 3.
constexpr std::int32_t visitsOfAStage = 4;
// No roll can exceed this, so OfferTheirs holds nobody back.
constexpr std::int32_t allVisits = std::numeric_limits<std::int32_t>::max();

// The limit applies to each weight class of a team, not to the whole roster.
std::int32_t MostAccepted() {
    return ConfigHelper::GetInt(ConfigTypes::accepted_fighters_in_passive_roster_max_count);
}

// An assigned fighter still takes up one of the accepted places.
bool IsAccepted(const SeasonFighter* row) {
    return row->Status == Accepted || row->Status == Assigned;
}

// The fixed order lets the stable sort in Accept settle equal strengths by the lower row id.
std::vector<const SeasonFighter*> InClass(Transaction& tx, std::int64_t team, std::uint8_t weightClass) {
    return tx.ReadAll<SeasonFighter>("WHERE TeamId = ? AND WeightClass = ? ORDER BY Id", team, weightClass);
}

// Reads only the strengths, since loading whole fighters would be slow.
std::map<std::int64_t, std::int32_t> StrengthsOf(Transaction& tx, std::int64_t team) {
    // The query reads the table directly, so Write comes first. Fighters it doesn't find are
    // missing from the map, and the callers count them as 0.
    tx.Write();
    std::map<std::int64_t, std::int32_t> strengths;
    for (auto rows = tx.GetDatabase().Query("SELECT Id, SumSkills FROM fighters WHERE Id IN"
                                            " (SELECT FighterId FROM seasonFighters WHERE TeamId = ?)",
                                            team);
         rows.Next();)
        strengths[rows.Number(0)] = static_cast<std::int32_t>(rows.Number(1));
    return strengths;
}

// The status is passed separately because DecideAsOwner announces Unavailable while the row still
// holds the old one. Nothing is sent for teams without players or for fighters who no longer
// exist.
void Tell(Transaction& tx, const SeasonFighter& row, TeamVsTeamFighterStatus status) {
    const auto players = Teams::PlayersOf(tx, row.TeamId);
    if (players.empty()) return;
    auto shown = Rosters::Show(tx, row);
    if (!shown) return;
    shown->Status = status;
    tx.Push(players, CustomEventCode::TeamVsTeamRosterChanged, TeamVsTeamRosterChangedDTO{row.FighterId, shown});
}

void Offer(Transaction& tx, const Fighter& fighter, std::int64_t team) {
    // The fighter must not have a row yet; both callers check this. Changed also protects the new
    // row from Clear, which removes those from before the season.
    const SeasonFighter& row = tx.Add(SeasonFighter{.FighterId = fighter.Id,
                                                    .TeamId = team,
                                                    .UserId = fighter.UserId.value_or(0),
                                                    .WeightClass = fighter.WeightClass,
                                                    .Changed = tx.Now()});
    Tell(tx, row, Available);
}

void DecideAsOwner(Player& player, std::int64_t fighterId, TeamVsTeamFighterStatus status) {
    constexpr auto refusal = CustomErrorCode::ChangeTeamVsTeamFighterStatusFailed;
    Transaction& tx = player.Tx;
    const Fighter& fighter = Roster::Find(player, fighterId);
    const std::int64_t team = player.Profile().TeamId;
    const SeasonFighter* row = Rosters::Find(tx, fighterId);
    if (status == Unavailable) {
        if (!row) throw Refusal(refusal);
        // Has to come before the removal, since the message is built from the row.
        Tell(tx, *row, Unavailable);
        return tx.Remove<SeasonFighter>(row->Id);
    }
    // A manager may offer one fighter in each weight class, so another of his in this class leads
    // to a refusal. So do a missing team, an existing row and too low a level.
    const auto rivals = InClass(tx, team, fighter.WeightClass);
    if (status != Available || team == 0 || row || fighter.Level < Rosters::LowestLevel() ||
        std::ranges::count(rivals, player.Id(), &SeasonFighter::UserId) > 0)
        throw Refusal(refusal);
    Offer(tx, fighter, team);
}

// Server-made managers offer their fighters at different times, but at once if the team has none in the weight class.
void OfferTheirs(Transaction& tx, std::int64_t team, std::int32_t visit) {
    // With three registration stages, this makes 12 visits over which the offers are spread.
    const std::int32_t visits = visitsOfAStage * TeamVsTeamHelper::GetStagesInPhase(TeamVsTeamPhase::Registration);
    for (const TeamMember* member : Teams::MembersOf(tx, team)) {
        if (!tx.Read<Manager>(member->UserId)->IsMadeUp) continue;
        std::uint8_t before = 0;
        // Without the plus, SQLite would use the index that sorts the fighters of all managers by weight class.
        for (const Fighter* fighter :
             tx.ReadAll<Fighter>("WHERE UserId = ? AND +Role = ? AND Level >= ? ORDER BY WeightClass, SumSkills DESC",
                                 member->UserId, FighterRole::User, Rosters::LowestLevel())) {
            // The rows come sorted by class and then by strength, so only the first of each class
            // passes: of classes 1, 1, 2 the first and the third. The exchange remembers the class
            // in the same step.
            if (std::exchange(before, fighter->WeightClass) == fighter->WeightClass) continue;
            const auto offered = InClass(tx, team, fighter->WeightClass);
            if (std::ranges::count(offered, member->UserId, &SeasonFighter::UserId) > 0) continue;
            // The dice are made from the fighter's id alone, so each visit sees the same roll. A
            // roll of 7 leads to an offer at visit 7, or at the next one if that was missed.
            if (offered.empty() || DiceOf({fighter->Id}).Below(visits) <= visit) Offer(tx, *fighter, team);
        }
    }
}

// Accepts up to `count` fighters in each class, the strongest first.
void Accept(Transaction& tx, std::int64_t team, std::int32_t count) {
    const auto strengths = StrengthsOf(tx, team);
    for (const std::uint8_t weightClass : Storage::GetGrid<WeightClassGSI>()->Keys()) {
        auto offered = InClass(tx, team, weightClass);
        std::ranges::stable_sort(offered, std::greater(), [&](const SeasonFighter* row) {
            const auto strength = strengths.find(row->FighterId);
            return strength == strengths.end() ? 0 : strength->second;
        });
        // Counts the fighters who already have a place. They keep it even if a stronger one has
        // been offered since.
        auto accepted = std::ranges::count_if(offered, IsAccepted);
        for (const SeasonFighter* row : offered)
            if (row->Status == Available && accepted < count) {
                // The row is read-only, so a changeable one is fetched by its id. Change also
                // tells the team, which lets players watch the decisions.
                Rosters::Change(tx, *tx.Change<SeasonFighter>(row->Id), Accepted);
                ++accepted;
            }
    }
}

// For teams without players: nobody sees the single decisions, only the result.
void AcceptAtOnce(Transaction& tx, std::int64_t team) {
    // Numbers the fighters of all full members within each weight class by skills, then by id, and
    // keeps the first ?7. Rows that are replaced start again with full health and no rest. CROSS
    // JOIN makes SQLite go through the members first and then look up their fighters. Neither Mark
    // nor Tell is needed, because they do nothing for server-made managers and teams without
    // players.
    constexpr auto best =
        "INSERT OR REPLACE INTO seasonFighters (FighterId, TeamId, UserId, WeightClass, Status, Health, Rests, Changed, Rest)"
        " SELECT Id, ?1, UserId, WeightClass, ?2, 1, 0, ?3, '{}' FROM (SELECT f.Id, f.UserId, f.WeightClass,"
        " ROW_NUMBER() OVER (PARTITION BY f.WeightClass ORDER BY f.SumSkills DESC, f.Id) AS Place"
        " FROM teamMembers t CROSS JOIN fighters f ON f.UserId = t.UserId WHERE t.TeamId = ?1 AND t.Level <> ?4 AND +f.Role = ?5"
        " AND f.Level >= ?6) WHERE Place <= ?7";
    tx.Write();
    tx.GetDatabase().Run(best, team, Accepted, tx.Now(), TeamMembershipLevel::Pending, FighterRole::User,
                         Rosters::LowestLevel(), MostAccepted());
}

}

std::int32_t Rosters::LowestLevel() {
    const auto gate = Storage::GetGrid<FightCategoryGatingGSI>()->Get(FightCategory::TeamVsTeam);
    // Without an entry for this category, every fighter from level 1 may take part.
    return gate ? gate->MinFighterLevel : 1;
}

// Team 0 gives an empty list, so fighters without a team are never treated as one roster.
std::vector<const SeasonFighter*> Rosters::Of(Transaction& tx, std::int64_t team) {
    return tx.ReadAll<SeasonFighter>("WHERE TeamId = ? AND TeamId <> 0 ORDER BY WeightClass, Id", team);
}

const SeasonFighter* Rosters::Find(Transaction& tx, std::int64_t fighter) {
    return tx.ReadFirst<SeasonFighter>("WHERE FighterId = ?", fighter);
}

// During registration, owners decide about their own fighters. In approval, officers accept or
// reject them, and afterwards officers set the lineup. Whatever isn't allowed in the phase is
// refused.
void Rosters::Decide(Player& player, const SeasonClock& clock, std::int64_t fighter, TeamVsTeamFighterStatus status) {
    constexpr auto refusal = CustomErrorCode::ChangeTeamVsTeamFighterStatusFailed;
    Transaction& tx = player.Tx;
    const TeamVsTeamPhase phase = clock.PhaseAt(tx.Now());
    if (phase == TeamVsTeamPhase::Registration) {
        // In the first moments of a season, the team may still have its old roster.
        Clear(tx, player.Profile().TeamId, clock.Event());
        return DecideAsOwner(player, fighter, status);
    }
    const SeasonFighter* found = Find(tx, fighter);
    if (phase == TeamVsTeamPhase::None || !found || found->TeamId != player.Profile().TeamId ||
        !Teams::IsOfficer(tx, found->TeamId, player.Id()))
        throw Refusal(refusal);
    SeasonFighter& row = *tx.Change<SeasonFighter>(found->Id);
    const TeamVsTeamFighterStatus before = row.Status;
    if (phase == TeamVsTeamPhase::Approval) {
        // Only matters for accepting: with a limit of 3 and three accepted fighters, a fourth is
        // refused, but one of the three can still be sent back.
        const bool isRoom =
            std::ranges::count_if(InClass(tx, row.TeamId, row.WeightClass), IsAccepted) < MostAccepted();
        if (!(before == Available && status == Accepted && isRoom) && !(before == Accepted && status == Available))
            throw Refusal(refusal);
        return Change(tx, row, status);
    }
    // After this time the lineup is fixed, and a change would no longer match what both teams have
    // been shown.
    if (!Matchups::MayChoose(tx, clock, row.TeamId)) throw Refusal(refusal);
    // A resting fighter can't be assigned, since ChosenOf would pass over him and leave the place
    // empty.
    if (before == Accepted && status == Assigned && row.Rests == 0) return Assign(tx, row);
    if (before != Assigned || status != Accepted) throw Refusal(refusal);
    // Takes the fighter out of the lineup without a replacement. If the place is still empty when
    // Choose runs, it fills it.
    Change(tx, row, status);
}

void Rosters::Visit(Transaction& tx, std::int64_t team, const SeasonClock& clock, std::int32_t stage,
                    std::int32_t visit) {
    const TeamVsTeamPhase phase = TeamVsTeamHelper::GetPhase(stage);
    // Numbers the visits through the whole registration: stage 2, visit 1 is 2 * 4 + 1 = 9.
    if (phase == TeamVsTeamPhase::Registration) return OfferTheirs(tx, team, stage * visitsOfAStage + visit);
    if (phase == TeamVsTeamPhase::Approval) {
        OfferTheirs(tx, team, allVisits); // the team's first player may have joined after registration
        // Each visit opens one more place in every class: none at visit 0, one at visit 1, up to
        // the limit. Teams led by a player decide for themselves.
        if (!Teams::IsLedByPlayer(tx, team)) Accept(tx, team, std::min(visit, MostAccepted()));
        return;
    }
    // Leaves the choice to the players until the last visit of the stage.
    if (visit + 1 == visitsOfAStage && Matchups::MayChoose(tx, clock, team)) Choose(tx, team);
}

bool Rosters::Complete(Transaction& tx, std::int64_t team) {
    // Returns true if every weight class has at least one accepted fighter in the end. Teams
    // without players get only accepted ones here; their lineup is set when Choose runs for a
    // matchup.
    if (Teams::PlayersOf(tx, team).empty()) {
        AcceptAtOnce(tx, team);
    } else {
        OfferTheirs(tx, team, allVisits); // the team's first player may have joined after the last visit
        Choose(tx, team);                 // fighters whom the officers have accepted come before substitutes
        Accept(tx, team, MostAccepted());
    }
    // A set, because several accepted fighters of one class cover it only once.
    std::set<std::uint8_t> classes;
    for (const SeasonFighter* row : Of(tx, team))
        if (IsAccepted(row)) classes.insert(row->WeightClass);
    return std::ssize(classes) == Storage::GetGrid<WeightClassGSI>()->Count();
}

// Picks the best rested fighter of each class. In a team with players, an assigned fighter who can
// fight keeps his place; in other teams a better one replaces him.
void Rosters::Choose(Transaction& tx, std::int64_t team) {
    const bool isPlayed = !Teams::PlayersOf(tx, team).empty();
    const auto strengths = StrengthsOf(tx, team);
    const auto worth = [&](const SeasonFighter* row) {
        const auto strength = strengths.find(row->FighterId);
        // Lost health costs up to half the worth: 400 at health 0.5 counts as 400 * 0.75 = 300, so
        // a healthy fighter with 320 is preferred.
        return strength == strengths.end() ? 0 : strength->second * (0.5 + 0.5 * row->Health);
    };
    std::map<std::uint8_t, const SeasonFighter*> chosen;
    const auto rows = Of(tx, team);
    for (const SeasonFighter* row : rows) {
        // A reference into the map, so setting it stores the choice. The entry starts as null and
        // stays so if nobody in the class can fight, which is why the loop below checks it.
        const SeasonFighter*& best = chosen[row->WeightClass];
        if (!IsAccepted(row) || row->Rests > 0 || (isPlayed && best && best->Status == Assigned)) continue;
        // The last condition lets the players' choice win over a stronger fighter who came earlier
        // in the list; the check above then keeps later ones from replacing it.
        if (!best || worth(row) > worth(best) || (isPlayed && row->Status == Assigned)) best = row;
    }
    for (const auto& [weightClass, best] : chosen)
        if (best && best->Status != Assigned) Assign(tx, *tx.Change<SeasonFighter>(best->Id));
}

void Rosters::Change(Transaction& tx, SeasonFighter& row, TeamVsTeamFighterStatus status) {
    // The status must be set before Mark, which derives the flags from the row.
    row.Status = status;
    row.Changed = tx.Now();
    Mark(tx, row);
    Tell(tx, row, status);
}

// Keeps at most one assigned fighter in each class, on which ChosenOf relies when it takes the
// first it finds. The one before goes back to the accepted.
void Rosters::Assign(Transaction& tx, SeasonFighter& row) {
    for (const SeasonFighter* other : InClass(tx, row.TeamId, row.WeightClass))
        if (other->Status == Assigned && other->Id != row.Id)
            Change(tx, *tx.Change<SeasonFighter>(other->Id), Accepted);
    Change(tx, row, Assigned);
}

static double RecoveredPart() {
    // Beyond 1, a recovery would lift fighters above full health, and below 0 it would wound them.
    return std::clamp(static_cast<double>(ConfigHelper::Get(ConfigTypes::tvt_health_regen)), 0.0, 1.0);
}

// Heals a part of what is missing: 0.6 with a part of 0.25 becomes 0.6 + 0.4 * 0.25 = 0.7. Recover
// does the same sum in SQL, and the two must stay alike, because HealthAtStart uses this one to
// look ahead.
double Rosters::Recovered(double health) {
    return health + (1 - health) * RecoveredPart();
}

void Rosters::Recover(Transaction& tx) {
    tx.GetDatabase().Run("UPDATE seasonFighters SET Health = Health + (1 - Health) * ? WHERE Health < 1",
                         RecoveredPart());
}

void Rosters::Mark(Transaction& tx, const SeasonFighter& row, bool isLocked) {
    using enum ActivityStateType;
    const Manager* owner = tx.Read<Manager>(row.UserId);
    // Only fighters of real players carry these flags.
    if (!owner || owner->IsMadeUp) return;
    const Fighter* seen = tx.Read<Fighter>(row.FighterId);
    // The fighter may be gone or have another owner by now; then the row no longer speaks for him.
    if (!seen || seen->UserId != row.UserId) return;
    // Clears all three flags first and sets them anew from the row, so a call without isLocked
    // also unlocks. Available and Unavailable set none, which is how Drop, Clear and Release free
    // a fighter.
    std::int32_t busy = seen->ActivityState & ~FighterActivityHelper::Flags(TvTLockIn, TvTActive, TvTPassive);
    if (row.Status == Accepted) busy |= FighterActivityHelper::Flags(TvTPassive);
    if (row.Status == Assigned) busy |= FighterActivityHelper::Flags(TvTActive);
    if (isLocked) busy |= FighterActivityHelper::Flags(TvTLockIn);
    // Saves writing the fighter and telling the owner when nothing has changed.
    if (busy == seen->ActivityState) return;
    Fighter& fighter = *tx.Change<Fighter>(row.FighterId);
    fighter.ActivityState = busy;
    Roster::Changed(tx.PlayerOf(row.UserId), fighter);
}

void Rosters::Drop(Transaction& tx, std::int64_t fighter) {
    const SeasonFighter* found = Find(tx, fighter);
    if (!found) return;
    // A copy, because Mark and the message still need the values after the row is removed.
    SeasonFighter row = *found;
    tx.Remove<SeasonFighter>(row.Id);
    row.Status = Unavailable;
    Mark(tx, row);
    const auto players = Teams::PlayersOf(tx, row.TeamId);
    if (!players.empty())
        tx.Push(players, CustomEventCode::TeamVsTeamRosterFighterRemoved,
                TeamVsTeamRosterChangedDTO{row.FighterId, {}});
    const EventInstance* season = RunningEvent(tx, GameEventType::TeamVsTeam);
    const TeamMatchup* next = season ? Matchups::NextOf(tx, season->Id, row.TeamId) : nullptr;
    // The lineup of the next matchup may have lost this fighter, so those who can see it load it
    // again.
    if (next) Matchups::Tell(tx, *next);
}

void Rosters::Clear(Transaction& tx, std::int64_t team, const EventInstance& season) {
    if (!ConfigHelper::GetBool(ConfigTypes::tvt_clear_on_start)) return;
    for (const SeasonFighter* seen : Of(tx, team)) {
        // Rows changed since the season began belong to the new roster, so calling this again
        // during registration does no harm.
        if (seen->Changed >= season.Starts) continue;
        // The copy carries Unavailable to Mark, which clears the flags of the fighter.
        SeasonFighter row = *seen;
        row.Status = Unavailable;
        Mark(tx, row);
        tx.Remove<SeasonFighter>(row.Id);
    }
}

void Rosters::Release(Transaction& tx, std::int64_t team) {
    if (Teams::PlayersOf(tx, team).empty()) return;
    for (const SeasonFighter* seen : Of(tx, team)) {
        SeasonFighter& row = *tx.Change<SeasonFighter>(seen->Id);
        // Must come before the Mark below, since Change sets the flag for accepted fighters, which
        // is then cleared.
        if (row.Status == Assigned) Change(tx, row, Accepted);
        // Only the copy becomes Unavailable: the fighter is free for other things, while his row
        // stays in the roster.
        SeasonFighter free = row;
        free.Status = Unavailable;
        Mark(tx, free);
    }
}

bool Rosters::IsNeeded(Transaction& tx, std::int64_t manager) {
    return tx.ReadFirst<SeasonFighter>("WHERE UserId = ? AND Status = ?", manager, Assigned) != nullptr;
}

bool Rosters::MustKeepSkills(Transaction& tx, const Fighter& fighter) {
    // The answer depends on the activity flags, so it is only right while Mark keeps them up to
    // date.
    return TeamVsTeamHelper::MustKeepSkills(fighter.MaxSumSkills, fighter.ActivityState, SeasonClock::PhaseNow(tx));
}

// Shows a fighter with full health, whether or not he has a row. Without a manager, the name stays
// unset.
Record<TeamVsTeamFighterDTO> Rosters::Show(Transaction& tx, const Fighter& fighter, TeamVsTeamFighterStatus status) {
    Record<TeamVsTeamFighterDTO> shown(std::make_shared<TeamVsTeamFighterDTO>());
    shown->Fighter = Roster::Show(tx, fighter);
    shown->Slot = fighter.WeightClass;
    shown->Status = status;
    shown->Hp = fighter.MaxHealth;
    if (const Manager* manager = fighter.UserId ? tx.Read<Manager>(*fighter.UserId) : nullptr)
        shown->ManagerName = manager->ManagerName;
    return shown;
}

Record<TeamVsTeamFighterDTO> Rosters::Show(Transaction& tx, const SeasonFighter& row) {
    const Fighter* fighter = tx.Read<Fighter>(row.FighterId);
    if (!fighter) return {};
    auto shown = Show(tx, *fighter, row.Status);
    // Replaces the full health by what the row says: 250 at 0.6 shows as 150.
    shown->Hp = static_cast<std::int32_t>(std::lround(fighter->MaxHealth * row.Health));
    shown->Cooldown = row.Rests;
    shown->LastSignificantUpdate = row.Changed;
    return shown;
}

}
