#include "server/people/Opponents.h"

#include "server/disciplines/Disciplines.h"
#include "server/foundation/DiceOf.h"
#include "server/people/Growth.h"
#include "server/people/People.h"
#include "server/people/Schooling.h"
#include "shared/data/Storage.h"
#include "shared/enums/ActivityStateType.h"
#include "shared/enums/AssetEntryType.h"
#include "shared/rules/CampaignHelper.h"
#include "shared/rules/RandomBody.h"
#include "shared/tables/CharactersGSI.h"
#include "shared/tables/ManagerJourneyFightsGSI.h"
#include "shared/tables/OpponentsGSI.h"
#include "shared/tables/TeamChallengeFightersGSI.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace tolvex::server {

namespace {

// First ids: each weight class has a thousand. The ids of story characters are in their table.
constexpr std::int64_t ladder = 910'000;
constexpr std::int64_t bosses = 920'000;
constexpr std::int64_t ofAClass = 1000;

// The strongest have fought and won the most.
void GiveIdAndRecord(Fighter& fighter, std::int64_t id, double level) {
    fighter.Id = fighter.Seed = id;
    Growth::AddFights(fighter, 0, static_cast<std::int32_t>(3 + 3 * level), std::min(0.5 + 0.035 * level, 0.95));
}

Fighter Climber(std::uint8_t weightClass, int stage) {
    // The first opponents know almost as much as a new fighter, but have little health and are soon out of breath. So
    // beginners win, but not without being hit. The next ones have more and more health and energy.
    constexpr std::array health{0.5, 0.5, 0.5, 0.5, 0.5, 0.53, 0.62, 0.7, 0.82};
    constexpr std::array energy{0.2, 0.25, 0.3, 0.4, 0.6, 0.8};
    const bool isBoss = CampaignHelper::IsBossStage(stage);
    RandomGenerator random = DiceOf({Opponents::OnLadder(weightClass, stage)});
    const auto style = static_cast<std::uint8_t>(1 + (stage + weightClass) % 6);
    const double level =
        std::max(0.37 + 0.03 * stage, std::min(0.31 * (stage - 3), 1 + 0.17 * stage)) + (isBoss ? 1 : 0);
    // Weak opponents have no clear style yet.
    const double bent = isBoss ? 0.7 : std::min(0.4, 0.1 + 0.05 * level);
    Fighter fighter = Opponents::Invent(FighterRole::Campaign, People::Invent(random, {.weightClass = weightClass}),
                                        style, level, bent);
    const auto index = static_cast<std::size_t>(stage - 1);
    if (index < health.size()) fighter.MaxHealth = static_cast<std::int32_t>(fighter.MaxHealth * health[index]);
    if (index < energy.size()) fighter.MaxEnergy = static_cast<std::int32_t>(fighter.MaxEnergy * energy[index]);
    GiveIdAndRecord(fighter, Opponents::OnLadder(weightClass, stage), level);
    return fighter;
}

Fighter BossOf(std::uint8_t weightClass, int stage) {
    // Five members with one free attempt a day beat the first boss in two days; a good team of eight beats the last one
    // during the event. A fight takes 1,100 health from the boss with fighters of level 5, and 2,200 with the best.
    constexpr double firstHealth = 11'000, more = 1.093;
    // The style that suits each discipline, because the boss's page tells how they fight.
    constexpr std::array<std::uint8_t, 20> styles{4, 1, 5, 4, 6, 3, 1, 1, 3, 2, 4, 5, 6, 4, 5, 4, 3, 2, 3, 5};
    const std::int32_t discipline = Storage::GetGrid<TeamChallengeFightersGSI>()->Get(stage)->Discipline;
    const double level = 1.2 + 0.72 * stage;
    RandomGenerator random = DiceOf({Opponents::Boss(weightClass, stage)});
    Fighter fighter =
        Opponents::Invent(FighterRole::TeamChallenge, People::Invent(random, {.weightClass = weightClass}),
                          styles.at(discipline - 1), level, 0.7);
    fighter.MaxHealth = static_cast<std::int32_t>(firstHealth * std::pow(more, stage - 1) / 100) * 100;
    GiveIdAndRecord(fighter, Opponents::Boss(weightClass, stage), level);
    return fighter;
}

Fighter Character(const OpponentGRSI& row) {
    Record<FighterInfoDTO> info(std::make_shared<FighterInfoDTO>());
    info->FirstName = row.FirstName;
    info->LastName = row.LastName;
    info->NatonalityId = row.NationalityId;
    info->Age = row.Age;
    info->Height = row.Height;
    info->Weight = row.Weight;
    info->SkinType = static_cast<std::uint8_t>(row.SkinType);
    const auto weightClass = WeightClassGSIExt::GetWeightClass(*Storage::GetGrid<WeightClassGSI>(), row.Weight);
    info->Gender = weightClass->GenderGroupId;
    info->AssetIds.Emplace();
    for (const std::int32_t asset : {row.Hair, row.Beard, row.Shorts})
        if (asset != 0) info->AssetIds.push_back(asset);
    const auto color = static_cast<std::int32_t>(RandomBody::HairColors.at(row.HairColor));
    for (const AssetEntryType type : {AssetEntryType::Hair, AssetEntryType::Beard})
        info->AssetColors[static_cast<std::uint8_t>(type)] = color;
    // From level 5 on they also have cards, which are worth about this share of their level.
    constexpr double cards = 0.1;
    const double level = row.Level < 5 ? row.Level : row.Level * (1 - cards);
    Fighter fighter = Opponents::Invent(FighterRole::Campaign, std::move(info), row.Style, level, 0.6);
    // The first characters have less health, like the opponents that a beginner meets on the ladder at that time.
    constexpr double beginners = 3;
    if (row.Level < beginners) fighter.MaxHealth = static_cast<std::int32_t>(fighter.MaxHealth * 0.7);
    return fighter;
}

// The last opponent of the story is the champion.
void GiveCareer(Fighter& fighter, const OpponentGRSI& row) {
    GiveIdAndRecord(fighter, row.InnerKey(), row.Level);
    Disciplines::Equip(fighter);
    const auto fights = Storage::GetGrid<ManagerJourneyFightsGSI>();
    const auto last = fights->Get(fights->Count());
    const auto champion = last ? Storage::GetGrid<CharactersGSI>()->Get(last->CharacterId) : nullptr;
    if (champion && champion->FighterId == fighter.Id)
        fighter.Award({.FightCategory = FightCategory::QuickFightRanked});
}

}

Fighter Opponents::Invent(FighterRole role, Record<FighterInfoDTO> info, std::uint8_t style, double level,
                          double bent) {
    Fighter fighter;
    fighter.Role = role;
    fighter.Info = std::move(info);
    fighter.ActivityState = static_cast<std::int32_t>(ActivityStateType::Free);
    fighter.FighterBackgroundId = style;
    fighter.GamePlans["Default"] = Schooling::PlanOf(style);
    fighter.Records.Emplace();
    fighter.Teach(Schooling::SkillsAt(level, style, bent));
    return fighter;
}

std::int64_t Opponents::OnLadder(std::uint8_t weightClass, int stage) {
    return ladder + weightClass * ofAClass + stage;
}

std::int64_t Opponents::Boss(std::uint8_t weightClass, int stage) {
    return bosses + weightClass * ofAClass + stage;
}

std::shared_ptr<Fighter> Opponents::Make(std::int64_t id) {
    const auto place = [&](std::int64_t first, std::int64_t mostStages, Fighter (*make)(std::uint8_t, int)) {
        const std::int64_t weightClass = (id - first) / ofAClass;
        const std::int64_t stage = (id - first) % ofAClass;
        const bool isOne = id > first && stage >= 1 && stage <= mostStages && weightClass >= 1 &&
                           weightClass <= Storage::GetGrid<WeightClassGSI>()->Count();
        return isOne ? std::make_shared<Fighter>(make(static_cast<std::uint8_t>(weightClass), static_cast<int>(stage)))
                     : nullptr;
    };
    auto fighter = place(ladder, stages, Climber);
    if (!fighter) fighter = place(bosses, Storage::GetGrid<TeamChallengeFightersGSI>()->Count(), BossOf);
    if (!fighter && id < ladder)
        if (const auto row = Storage::GetGrid<OpponentsGSI>()->Get(static_cast<std::int32_t>(id))) {
            fighter = std::make_shared<Fighter>(Character(*row));
            GiveCareer(*fighter, *row);
        }
    return fighter;
}

void Opponents::Renew(Fighter& fighter) {
    const auto made = Make(fighter.Id);
    if (!made) return;
    made->Records = std::move(fighter.Records);
    made->MoveStatistics = std::move(fighter.MoveStatistics);
    fighter = std::move(*made);
}

}
