#include "server/fighters/Roster.h"

#include "base/core/CustomDate.h"
#include "base/core/RandomGenerator.h"
#include "base/core/Seconds.h"
#include "server/arena/ArenaLeague.h"
#include "server/combat/FightRules.h"
#include "server/disciplines/Disciplines.h"
#include "server/fighters/Recruits.h"
#include "server/foundation/Adds.h"
#include "server/foundation/DiceOf.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Report.h"
#include "server/foundation/Transaction.h"
#include "server/people/People.h"
#include "server/people/Schooling.h"
#include "server/people/Teams.h"
#include "server/player/Account.h"
#include "server/player/Deeds.h"
#include "server/player/Vip.h"
#include "server/shop/Shop.h"
#include "server/tables/Manager.h"
#include "server/training/Training.h"
#include "shared/data/Storage.h"
#include "shared/enums/ActivityStateType.h"
#include "shared/enums/AllSkillsEnum.h"
#include "shared/enums/Unlocks.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/FighterProgress.h"
#include "shared/messages/Login.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/FighterActivityHelper.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/GameBalanceHandler.h"
#include "shared/tables/FightCategoryGatingGSI.h"
#include "shared/tables/FighterStatisticGSI.h"
#include "shared/tables/SkillGSI.h"
#include "shared/tables/StaminaLevelCapGSI.h"
#include "shared/tables/TalentV2RarityGSI.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace tolvex::server {

Fighter& Roster::FindAny(Player& player, std::int64_t fighterId) {
    const Fighter* seen = player.Tx.Read<Fighter>(fighterId);
    if (!seen || seen->UserId != player.Id()) throw Refusal(CustomErrorCode::InvalidFighterParameters);
    return *player.Tx.Change<Fighter>(fighterId);
}

Fighter& Roster::Find(Player& player, std::int64_t fighterId) {
    Fighter& fighter = FindAny(player, fighterId);
    if (fighter.Role != FighterRole::User) throw Refusal(CustomErrorCode::InvalidFighterParameters);
    return fighter;
}

const Fighter& Roster::FindFree(Player& player, std::int64_t fighterId, FightCategory category, bool mayRest) {
    const Fighter& fighter = Find(player, fighterId);
    const auto gate = Storage::GetGrid<FightCategoryGatingGSI>()->Get(category);
    if (gate && FighterSkillHelper::GetFighterLevel(fighter.MaxSumSkills) < gate->MinFighterLevel)
        throw Refusal(CustomErrorCode::InvalidFighterParameters);
    const std::int32_t state = fighter.ActivityState;
    if (!mayRest && FighterActivityHelper::IsResting(state)) throw Refusal(CustomErrorCode::FighterIsResting);
    if (FighterActivityHelper::IsActivityLocked(state)) throw Refusal(CustomErrorCode::FighterIsActivityLocked);
    const bool hasLevels = category == FightCategory::FightClub || category == FightCategory::OfficialTournament ||
                           category == FightCategory::PrivateTournament;
    if (hasLevels && OutgrowsLevel(player, fighter)) throw Refusal(CustomErrorCode::InvalidFighterParameters);
    return fighter;
}

std::vector<const Fighter*> Roster::All(Player& player) {
    return player.Tx.ReadAll<Fighter>("WHERE UserId = ? AND Role = ? ORDER BY Id", player.Id(), FighterRole::User);
}

const Fighter& Roster::Get(Player& player, std::int64_t fighterId) {
    if (const Fighter* seen = player.Tx.Read<Fighter>(fighterId)) return *seen;
    throw Refusal(CustomErrorCode::InvalidFighterParameters);
}

void Roster::Changed(Player& player, const Fighter& fighter) {
    Report<FighterSimpleDTO>(player.Changes.ChangedFighters, *Show(player.Tx, fighter), &FighterSimpleDTO::Id);
}

void Roster::TellOwner(Transaction& tx, const Fighter& fighter) {
    if (fighter.Seed == 0 && fighter.UserId) Changed(tx.PlayerOf(*fighter.UserId), fighter);
}

namespace {

RowPointer<StaminaLevelCapGRSI> StaminaAt(std::uint8_t level) {
    return Storage::GetGrid<StaminaLevelCapGSI>()->First(&StaminaLevelCapGRSI::FighterLevel, level);
}

std::int32_t HealthOf(const Fighter& fighter) {
    const std::int32_t* condition = fighter.Skills.Find(static_cast<std::uint8_t>(AllSkillsEnum::Condition));
    return GameBalanceHandler::GetFighterMaxHealth(FighterSkillHelper::GetFighterLevel(fighter.MaxSumSkills),
                                                   condition ? *condition : 0);
}

}

void Roster::Rise(Player& player, Fighter& fighter) {
    const std::uint8_t before = FighterSkillHelper::GetFighterLevel(fighter.MaxSumSkills);
    fighter.MaxSumSkills = std::max(fighter.MaxSumSkills, fighter.SumSkills);
    fighter.MaxHealth = HealthOf(fighter);
    const std::uint8_t level = FighterSkillHelper::GetFighterLevel(fighter.MaxSumSkills);
    if (level == before) return;
    Deeds::RaisedLevel(player, before, level);
    Shop::OfferDealForNewLevel(player);
    fighter.TeamFightClubJoins = fighter.TeamOfficialTournamentJoins = 0;
    SpendStamina(player.Tx, fighter, -ConfigHelper::GetInt(ConfigTypes::Level_up_stamina_reward));
    if (const auto stamina = StaminaAt(level)) fighter.MaxStaminaCap = stamina->MaxStamina;
    // Not at each level: low skills are cheap to train, so fighters who begin again and again would rise too fast.
    constexpr std::uint8_t levelsBetweenResets = 5;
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
    if (!manager || manager->IsMadeUp) return {};
    StaminaBonuses bonuses = PerksOf(owner).ForStamina();
    bonuses.AreEventsUnlocked = Features::Has(owner, Unlocks::GameEvents);
    return bonuses;
}

}

double Roster::StaminaCap(Player& owner, std::uint8_t level) {
    const auto row = StaminaAt(level);
    return row ? row->GetStaminaCap(StaminaBonusesOf(owner)) : 100;
}

bool Roster::SpendStamina(Transaction& tx, Fighter& fighter, std::int32_t cost) {
    const auto row = StaminaAt(FighterSkillHelper::GetFighterLevel(fighter.MaxSumSkills));
    const DateTime since = CustomDate::ToDateTime(fighter.StaminaRecalculationDate);
    Player* const owner = fighter.UserId ? &tx.PlayerOf(*fighter.UserId) : nullptr;
    const StaminaBonuses bonuses = owner ? StaminaBonusesOf(*owner) : StaminaBonuses();
    const Cohorts cohorts = owner ? owner->Get<AccountState>().Cohorts : Cohorts();
    const double stamina =
        row ? row->GetStaminaValue(fighter.LastStaminaValue, since, bonuses, cohorts) : fighter.LastStaminaValue;
    if (stamina < cost) return false;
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
    fighter.ActivityState |= static_cast<std::int32_t>(ActivityStateType::Resting);
    player.Changes.AddedRestingFighters.Emplace().push_back(RestOf(fighter));
}

void Roster::CountResult(Fighter& fighter, FightResultStatisticTypesEnum kind, std::int32_t count) {
    auto& records = fighter.Records.Emplace();
    if (records.empty()) records.push_back(std::make_shared<FighterStatisticsSimpleDTO>());
    auto& results = records.front()->FightResultStatistics.Emplace();
    auto held = std::ranges::find_if(results, [&](const auto& result) { return result->ResultType == kind; });
    if (held == results.end()) {
        auto result = std::make_shared<FighterResultStatisticDTO>();
        result->FighterId = fighter.Id;
        result->ResultType = kind;
        held = results.insert(results.end(), std::move(result));
    }
    (*held)->Value += count;
}

void Roster::CountMoves(Fighter& fighter, const FighterMoveStatisticDTO& more) {
    auto& counts = fighter.MoveStatistics;
    auto known = std::ranges::find_if(counts, [&](const FighterMoveStatisticDTO& count) {
        return count.SkillId == more.SkillId && count.SituationId == more.SituationId &&
               count.IsDefended == more.IsDefended;
    });
    if (known == counts.end()) {
        counts.push_back(more);
        counts.back().FighterId = fighter.Id;
    } else {
        known->Successes += more.Successes;
        known->Failures += more.Failures;
    }
}

void Roster::OpenTalentSlots(Fighter& fighter) {
    auto& slots = fighter.FighterTalents.Emplace();
    const std::uint8_t level = FighterSkillHelper::GetFighterLevel(fighter.MaxSumSkills);
    for (const auto& [rarity, row] : Storage::GetGrid<TalentV2RarityGSI>()->Values()) {
        const auto slot = static_cast<std::uint8_t>(rarity);
        if (row->FighterLevel > level || std::ranges::count(slots, slot, &FighterTalentDTO::TalentSlot)) continue;
        auto opened = std::make_shared<FighterTalentDTO>();
        opened->TalentSlot = slot;
        opened->FighterId = fighter.Id;
        slots.push_back(std::move(opened));
    }
}

Record<FighterSimpleDTO> Roster::Show(Transaction& tx, const Fighter& fighter) {
    Fighter copy = fighter;
    OpenTalentSlots(copy);
    Disciplines::OpenSlots(copy);
    Record<FighterSimpleDTO> shown(std::make_shared<FighterSimpleDTO>(std::move(copy)));
    const Manager* manager = fighter.UserId ? tx.Read<Manager>(*fighter.UserId) : nullptr;
    if (!manager) return shown;
    shown->Association = manager->GymName;
    if (!manager->IsMadeUp)
        shown->MaxStaminaCap =
            StaminaCap(tx.PlayerOf(*fighter.UserId), FighterSkillHelper::GetFighterLevel(fighter.MaxSumSkills));
    Teams::Show(tx, manager->TeamId, *shown);
    return shown;
}

void Roster::Teach(Fighter& fighter, OrderedMap<std::uint8_t, std::int32_t> skills) {
    const auto& table = *Storage::GetGrid<SkillGSI>();
    const auto sumOf = [&](const std::vector<std::uint8_t>& ids) {
        std::int32_t sum = 0;
        for (const std::uint8_t id : ids)
            if (const std::int32_t* points = skills.Find(id)) sum += *points;
        return sum;
    };
    fighter.SumSkills = sumOf(SkillGSIExt::FightSkills(table));
    fighter.MaxSumSkills = std::max(fighter.MaxSumSkills, fighter.SumSkills);
    fighter.SumBaseStats = sumOf(SkillGSIExt::BaseSkills(table));
    fighter.Skills = std::move(skills);

    const auto stamina = StaminaAt(FighterSkillHelper::GetFighterLevel(fighter.MaxSumSkills));
    fighter.MaxHealth = HealthOf(fighter);
    fighter.MaxEnergy = 100;
    fighter.MaxStaminaCap = fighter.LastStaminaValue = stamina ? stamina->MaxStamina : 100;
}

namespace {

// Fighters mostly use their best skills, with some personal preferences, and have to defend against everything.
void AddMoves(Fighter& fighter, std::int32_t from, std::int32_t to, double won) {
    constexpr double triesInAFight = 20;
    const auto& table = *Storage::GetGrid<FighterStatisticGSI>();
    RandomGenerator habits = DiceOf({fighter.Seed});
    for (const auto& [id, row] : table.Values()) {
        const std::int32_t* points = fighter.Skills.Find(row->SkillId);
        const double known = points ? static_cast<double>(*points) / std::max(fighter.SumSkills, 1) : 0;
        const double part = row->IsDefended ? 1.0 / static_cast<double>(table.Values().Size()) : known;
        const double tries = triesInAFight * part * (0.7 + 0.6 * habits.NextDouble());
        const double works = 0.15 + 0.4 * won + 0.25 * habits.NextDouble();
        const std::int32_t all = static_cast<std::int32_t>(to * tries) - static_cast<std::int32_t>(from * tries);
        const auto worked = static_cast<std::int32_t>(all * works);
        if (all > 0)
            Roster::CountMoves(fighter, {.Failures = all - worked,
                                         .SkillId = row->SkillId,
                                         .SituationId = SituationIds::standing,
                                         .Successes = worked,
                                         .IsDefended = row->IsDefended});
    }
}

}

void Roster::AddFights(Fighter& fighter, std::int32_t from, std::int32_t to, double won) {
    using enum FightResultStatisticTypesEnum;
    std::int32_t allWins = 0;
    const auto add = [&](FightResultStatisticTypesEnum kind, double part) {
        const auto count = static_cast<std::int32_t>(to * part) - static_cast<std::int32_t>(from * part);
        if (count > 0) CountResult(fighter, kind, count);
        return count;
    };
    for (const auto& [kind, part] : {std::pair(KO, 0.22), {TKO, 0.12}, {Submission, 0.16}, {Points, 0.5}})
        allWins += add(kind, won * part);
    if (allWins > 0) CountResult(fighter, Win, allWins);
    AddMoves(fighter, from, to, won);
    add(Lose, 1 - won);
}

Fighter& Roster::AddFighter(Player& player, std::uint8_t weightClass, int skillPoints) {
    auto& random = CustomRandom::Random();
    const std::uint8_t style = Schooling::DrawStyle(random);
    return Recruits::Sign(player, People::Invent(random, {.weightClass = weightClass}),
                          Schooling::FightSkills(skillPoints, style, 0.5), style);
}

// Three fighters of a seasoned player are as strong as their opponents in the championship.
static const Adds<AccountStart> firstFighters([](Player& player, AccountStart& start) {
    constexpr std::array champions{5, 7, 8};
    constexpr double championsLevel = 18.5;
    const int count = start.IsSeasoned ? 9 : start.IsTutorialDone ? 2 : 0;
    for (int i = 0; i < count; ++i) {
        Fighter& fighter = Roster::AddFighter(player, static_cast<std::uint8_t>(start.IsSeasoned ? 1 + i % 8 : 3 + i),
                                              start.IsSeasoned ? 900 + 140 * i : 40);
        if (std::ranges::count(champions, i) == 0) continue;
        const auto style = static_cast<std::uint8_t>(fighter.FighterBackgroundId);
        Roster::Teach(fighter, Schooling::SkillsAt(championsLevel, style, 0.4));
        Roster::Changed(player, fighter);
    }
});

// The fighters leave the account, but stay in the fight history of others.
static const Adds<AccountEnd> fightersLeave([](Player& player, AccountEnd&) {
    for (const Fighter* seen : Roster::All(player)) {
        auto& fighter = *player.Tx.Change<Fighter>(seen->Id);
        ArenaLeague::Leave(player.Tx, fighter.Id);
        fighter.UserId.reset();
        fighter.ActivityState = static_cast<std::int32_t>(ActivityStateType::Deleted);
    }
});

static const Adds<LoginBatchResponse> fighters([](Player& player, LoginBatchResponse& response) {
    response.Fighters.Emplace();
    response.RestingFighters.Emplace();
    for (const Fighter* fighter : Roster::All(player)) {
        response.Fighters.push_back(Roster::Show(player.Tx, *fighter));
        if (fighter->RestsUntil > player.Tx.Now()) response.RestingFighters.push_back(RestOf(*fighter));
    }
});

}
