/*
 * Finds, shows and develops the fighters of a player. Callers get a writable fighter from Find or
 * FindAny, change it, and then call Changed, which reports a fresh copy made by Show. The level
 * follows from the highest sum of skills reached, and Rise updates what depends on it once skills
 * have changed. Stamina is stored as a value with a date, and SpendStamina brings both up to date.
 * The hooks at the end create the first fighters of an account and put the roster into the login
 * answer.
 */
#include "server/fighters/Roster.h"

#include "base/core/CustomDate.h"
#include "base/core/RandomGenerator.h"
#include "base/core/Seconds.h"
#include "server/disciplines/Disciplines.h"
#include "server/fighters/Recruits.h"
#include "server/foundation/Adds.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Report.h"
#include "server/foundation/Transaction.h"
#include "server/people/People.h"
#include "server/player/Account.h"
#include "server/player/Deeds.h"
#include "server/player/Teams.h"
#include "server/player/Vip.h"
#include "server/shop/Shop.h"
#include "server/tables/Manager.h"
#include "shared/data/Storage.h"
#include "shared/enums/ActivityStateType.h"
#include "shared/enums/Unlocks.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/FighterProgress.h"
#include "shared/messages/Login.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/FighterActivityHelper.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/TacticConstants.h"
#include "shared/tables/FightCategoryGatingGSI.h"
#include "shared/tables/StaminaLevelCapGSI.h"
#include "shared/tables/TalentV2RarityGSI.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>
#include <array>

namespace tolvex::server {

// Fighters of either kind, roster or gladiator, as long as they belong to the player. The owner is
// checked on a read-only row before the row is opened for changes. An unknown id and another
// player's fighter give the same error.
Fighter& Roster::FindAny(Player& player, std::int64_t fighterId) {
    const Fighter* seen = player.Tx.Read<Fighter>(fighterId);
    if (!seen || seen->UserId != player.Id()) throw Refusal(CustomErrorCode::InvalidFighterParameters);
    return *player.Tx.Change<Fighter>(fighterId);
}

// Like FindAny, but refuses gladiators.
Fighter& Roster::Find(Player& player, std::int64_t fighterId) {
    Fighter& fighter = FindAny(player, fighterId);
    if (fighter.Role != FighterRole::User) throw Refusal(CustomErrorCode::InvalidFighterParameters);
    return fighter;
}

const Fighter& Roster::FindFree(Player& player, std::int64_t fighterId, FightCategory category, bool mayRest) {
    const Fighter& fighter = Find(player, fighterId);
    // A category without a row here is open to fighters of every level.
    const auto gate = Storage::GetGrid<FightCategoryGatingGSI>()->Get(category);
    if (gate && FighterSkillHelper::GetFighterLevel(fighter.MaxSumSkills) < gate->MinFighterLevel)
        throw Refusal(CustomErrorCode::InvalidFighterParameters);
    // A set of flags, so resting and being locked are tested separately. `mayRest` lifts only the
    // first test; a locked fighter is refused either way.
    const std::int32_t state = fighter.ActivityState;
    if (!mayRest && FighterActivityHelper::IsResting(state)) throw Refusal(CustomErrorCode::FighterIsResting);
    if (FighterActivityHelper::IsActivityLocked(state)) throw Refusal(CustomErrorCode::FighterIsActivityLocked);
    return fighter;
}

std::vector<const Fighter*> Roster::All(Player& player) {
    return player.Tx.ReadAll<Fighter>("WHERE UserId = ? AND Role = ? ORDER BY Id", player.Id(), FighterRole::User);
}

// A fighter's column for the weight class is only up to date after they were written.
WeightClassHelper::Amounts Roster::AmountsByClass(Player& player) {
    const auto classes = Storage::GetGrid<WeightClassGSI>();
    WeightClassHelper::Amounts amounts;
    for (const Fighter* fighter : All(player))
        ++amounts[WeightClassGSIExt::GetWeightClassId(*classes, fighter->Info->Weight)];
    return amounts;
}

// Does not ask who owns the fighter, so it suits looking at others; changes go through Find.
const Fighter& Roster::Get(Player& player, std::int64_t fighterId) {
    if (const Fighter* seen = player.Tx.Read<Fighter>(fighterId)) return *seen;
    throw Refusal(CustomErrorCode::InvalidFighterParameters);
}

// Takes a picture of the fighter at this moment, so call it after the last change. Otherwise the
// player is told old values.
void Roster::Changed(Player& player, const Fighter& fighter) {
    Report<FighterSimpleDTO>(player.Changes.ChangedFighters, *Show(player.Tx, fighter), &FighterSimpleDTO::Id);
}

void Roster::TellOwner(Transaction& tx, const Fighter& fighter) {
    // For code that has no player at hand, such as when the owner is not the one asking. Fighters
    // without an owner or with a nonzero Seed are passed over.
    if (fighter.Seed == 0 && fighter.UserId) Changed(tx.PlayerOf(*fighter.UserId), fighter);
}

namespace {

// Null if the table has no row for the level; each caller has its own fallback.
RowPointer<StaminaLevelCapGRSI> StaminaAt(std::uint8_t level) {
    return Storage::GetGrid<StaminaLevelCapGSI>()->First(&StaminaLevelCapGRSI::FighterLevel, level);
}

}

void Roster::Rise(Player& player, Fighter& fighter) {
    // Must be read before the sum below is raised, or no level-up would be noticed.
    const std::uint8_t before = FighterSkillHelper::GetFighterLevel(fighter.MaxSumSkills);
    // A sum that falls from 500 to 480 keeps 500 here, so the level does not drop.
    fighter.MaxSumSkills = std::max(fighter.MaxSumSkills, fighter.SumSkills);
    fighter.LimitLevel();
    // Updated even without a new level, as the code above the return runs for every change of
    // skills.
    fighter.MaxHealth = fighter.FullHealth();
    const std::uint8_t level = FighterSkillHelper::GetFighterLevel(fighter.MaxSumSkills);
    if (level == before) return;
    Deeds::RaisedLevel(player, before, level);
    Shop::OfferDealForNewLevel(player);
    fighter.TeamFightClubJoins = fighter.TeamOfficialTournamentJoins = 0;
    // A negative cost adds stamina: a reward of 20 is passed as -20. MaxSumSkills is already
    // raised, so the row of the new level applies.
    SpendStamina(player.Tx, fighter, -ConfigHelper::GetInt(ConfigTypes::Level_up_stamina_reward));
    if (const auto stamina = StaminaAt(level)) fighter.MaxStaminaCap = stamina->MaxStamina;
    // Not at each level: low skills are cheap to train, so fighters who begin again and again would rise too fast.
    constexpr std::uint8_t levelsBetweenResets = 5;
    // Whole-number division finds a crossed multiple of 5: from 9 to 10 it goes from 1 to 2, and
    // from 10 to 11 it stays 2. A jump from 9 to 11 counts too.
    if (level / levelsBetweenResets > before / levelsBetweenResets &&
        level >= ConfigHelper::Get(ConfigTypes::min_fighter_level_to_show_mental_reset))
        fighter.FreeFighterResetExpireDate = player.Tx.Now() + day;
    // After a level-up, each talent can be changed once for free.
    for (const auto& talent : fighter.FighterTalents.Emplace())
        if (talent->TalentId != 0) talent->FreeChange = 1;
}

namespace {

StaminaBonuses StaminaBonusesOf(Player& owner) {
    const Manager* const manager = owner.Tx.Read<Manager>(owner.Id());
    // Made-up managers and players without a manager get no bonuses.
    if (!manager || manager->IsMadeUp) return {};
    StaminaBonuses bonuses = PerksOf(owner).ForStamina();
    bonuses.AreEventsUnlocked = Features::Has(owner, Unlocks::GameEvents);
    return bonuses;
}

}

double Roster::StaminaCap(Player& owner, std::uint8_t level) {
    const auto row = StaminaAt(level);
    // 100 is the cap for a level that the table does not have.
    return row ? row->GetStaminaCap(StaminaBonusesOf(owner)) : 100;
}

bool Roster::SpendStamina(Transaction& tx, Fighter& fighter, std::int32_t cost) {
    const auto row = StaminaAt(FighterSkillHelper::GetFighterLevel(fighter.MaxSumSkills));
    const DateTime since = CustomDate::ToDateTime(fighter.StaminaRecalculationDate);
    Player* const owner = fighter.UserId ? &tx.PlayerOf(*fighter.UserId) : nullptr;
    const StaminaBonuses bonuses = owner ? StaminaBonusesOf(*owner) : StaminaBonuses();
    const Cohorts cohorts = owner ? owner->Get<AccountState>().Cohorts : Cohorts();
    // Nothing runs in the background: the current value is worked out from the last one, the time
    // since then and the owner's present bonuses. Without a row for the level, the last value
    // stands.
    const double stamina =
        row ? row->GetStaminaValue(fighter.LastStaminaValue, since, bonuses, cohorts) : fighter.LastStaminaValue;
    // Nothing is written on failure, so recovery goes on from the old date.
    if (stamina < cost) return false;
    // Value and date belong together; with an old date, the same time would be counted again. If
    // 40 has recovered to 55, a cost of 20 stores 35 as of now, and a cost of 60 fails.
    fighter.LastStaminaValue = stamina - cost;
    fighter.StaminaRecalculationDate = tx.Now();
    return true;
}

namespace {

Record<RestingFighterDTO> RestOf(const Fighter& fighter) {
    return std::make_shared<RestingFighterDTO>(RestingFighterDTO{fighter.Id, fighter.RestsUntil});
}

}

void Roster::Rest(Player& player, Fighter& fighter, std::int32_t seconds) {
    fighter.RestsUntil = player.Tx.Now() + seconds;
    // Sets one flag and keeps the others, so a fighter can be resting and locked at once.
    fighter.ActivityState |= static_cast<std::int32_t>(ActivityStateType::Resting);
    player.Changes.AddedRestingFighters.Emplace().push_back(RestOf(fighter));
}

Schooling::Plan Roster::PlanOf(const Fighter& fighter, std::string_view name) {
    // Starts with the tactics that suit the skills, then puts the player's changes on top. If the
    // skills give tactic 3 a value of 20 and tactic 4 a value of 30, a change of tactic 3 to 50
    // results in 50 and 30.
    Schooling::Plan plan = Schooling::PlanFor(fighter.Skills);
    const Schooling::Plan* changed = fighter.GamePlans.Find(std::string(name));
    // A plan without changes of its own takes those of the default plan. The two are not mixed: a
    // plan with its own changes ignores the default ones.
    if (!changed) changed = fighter.GamePlans.Find(std::string(TacticConstants::Default));
    if (changed)
        for (const auto& [tactic, points] : *changed)
            plan[tactic] = points;
    return plan;
}

void Roster::OpenTalentSlots(Fighter& fighter) {
    auto& slots = fighter.FighterTalents.Emplace();
    const std::uint8_t level = FighterSkillHelper::GetFighterLevel(fighter.MaxSumSkills);
    for (const auto& [rarity, row] : Storage::GetGrid<TalentV2RarityGSI>()->Values()) {
        const auto slot = static_cast<std::uint8_t>(rarity);
        // One slot for each rarity that the level has reached. Slots that exist are skipped, so
        // calling this again adds none and keeps the talents in them.
        if (row->FighterLevel > level || std::ranges::count(slots, slot, &FighterTalentDTO::TalentSlot)) continue;
        auto opened = std::make_shared<FighterTalentDTO>();
        opened->TalentSlot = slot;
        opened->FighterId = fighter.Id;
        slots.push_back(std::move(opened));
    }
}

Record<FighterSimpleDTO> Roster::Show(Transaction& tx, const Fighter& fighter) {
    // Missing slots are opened on the copy alone, so showing a fighter changes nothing that is
    // stored.
    Fighter copy = fighter;
    OpenTalentSlots(copy);
    Disciplines::OpenSlots(copy);
    Record<FighterSimpleDTO> shown(std::make_shared<FighterSimpleDTO>(std::move(copy)));
    // Without an owner or their manager, the entry goes out with no gym, team or recalculated
    // stamina cap.
    const Manager* manager = fighter.UserId ? tx.Read<Manager>(*fighter.UserId) : nullptr;
    if (!manager) return shown;
    shown->Association = manager->GymName;
    // The cap includes the owner's present bonuses, so it can differ from the stored one. Fighters
    // of made-up managers show the stored cap.
    if (!manager->IsMadeUp)
        shown->MaxStaminaCap =
            StaminaCap(tx.PlayerOf(*fighter.UserId), FighterSkillHelper::GetFighterLevel(fighter.MaxSumSkills));
    Teams::Show(tx, manager->TeamId, *shown);
    return shown;
}

Fighter& Roster::AddFighter(Player& player, std::uint8_t weightClass, int skillPoints) {
    auto& random = CustomRandom::Random();
    const std::uint8_t style = Schooling::DrawStyle(random);
    // The same style shapes the skills and is stored with the fighter. This calls Sign directly,
    // so room, open classes and names are not checked.
    return Recruits::Sign(player, People::Invent(random, {.weightClass = weightClass, .isRecruit = true}),
                          Schooling::FightSkills(skillPoints, style, 0.5), style);
}

// Three fighters of a seasoned player are as strong as their opponents in the championship.
static const Adds<AccountStart> firstFighters([](Player& player, AccountStart& start) {
    // Positions in the loop below, not weight classes: 5, 7 and 8 fall into classes 6, 8 and 1.
    constexpr std::array champions{5, 7, 8};
    constexpr double championsLevel = 18.5;
    const int count = start.IsSeasoned ? 9 : start.IsTutorialDone ? 2 : 0;
    // A seasoned player gets classes 1 to 8 and then 1 again, with 900 points for the first
    // fighter and 2020 for the ninth. After just the tutorial, there are two fighters in classes 3
    // and 4 with 40 points each.
    for (int i = 0; i < count; ++i) {
        Fighter& fighter = Roster::AddFighter(player, static_cast<std::uint8_t>(start.IsSeasoned ? 1 + i % 8 : 3 + i),
                                              start.IsSeasoned ? 900 + 140 * i : 40);
        if (std::ranges::count(champions, i) == 0) continue;
        const auto style = static_cast<std::uint8_t>(fighter.FighterBackgroundId);
        fighter.Teach(Schooling::SkillsAt(championsLevel, style, 0.4));
        // Sign has already reported this fighter with the weaker skills, so the new ones have to
        // be reported again.
        Roster::Changed(player, fighter);
    }
});

static const Adds<LoginBatchResponse> fighters([](Player& player, LoginBatchResponse& response) {
    response.Fighters.Emplace();
    response.RestingFighters.Emplace();
    for (const Fighter* fighter : Roster::All(player)) {
        response.Fighters.push_back(Roster::Show(player.Tx, *fighter));
        // Goes by the time and not by the Resting flag, so a rest that is already over is left
        // out.
        if (fighter->RestsUntil > player.Tx.Now()) response.RestingFighters.push_back(RestOf(*fighter));
    }
});

}
