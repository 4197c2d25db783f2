/*
 * Keeps the fighters of a player: finds them, makes new ones and reports what has changed. Find
 * hands out a record that may be changed, while See and All are for reading. Whoever changes a
 * fighter calls Changed afterwards, because it copies his state at that moment into the answer.
 * The handlers below give a new account its first fighters, part them from an account that ends,
 * and list them at login.
 */
#include "server/operations/Roster.h"

#include "base/core/RandomGenerator.h"
#include "server/Adds.h"
#include "server/Operations.h"
#include "server/Transaction.h"
#include "server/operations/Report.h"
#include "shared/data/Storage.h"
#include "shared/enums/ActivityStateType.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/Login.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/GameBalanceHandler.h"
#include "shared/tables/NameGeneratorGSI.h"
#include "shared/tables/NationalityGSI.h"
#include "shared/tables/StaminaLevelCapGSI.h"
#include "shared/tables/WeightClassGSI.h"

namespace tolvex::server {

Fighter& Roster::Find(Player& player, std::int64_t fighterId) {
    // Ownership is checked on the read-only record first, so somebody else's fighter is never
    // opened for a change. One whose UserId was reset belongs to nobody and is refused too.
    const Fighter* seen = player.Work.See<Fighter>(fighterId);
    if (!seen || seen->UserId != player.Id()) throw Refusal(CustomErrorCode::InvalidFighterParameters);
    return *player.Work.Change<Fighter>(fighterId);
}

std::vector<const Fighter*> Roster::All(Player& player) {
    return player.Work.SeeAll<Fighter>("WHERE UserId = ? ORDER BY Id", player.Id());
}

const Fighter& Roster::See(Player& player, std::int64_t fighterId) {
    if (const Fighter* seen = player.Work.See<Fighter>(fighterId)) return *seen;
    throw Refusal(CustomErrorCode::InvalidFighterParameters);
}

// A second call in the same answer replaces the first entry with that Id, so the client gets one
// entry with the latest state.
void Roster::Changed(Player& player, const Fighter& fighter) {
    Report<FighterSimpleDTO>(player.Changes.ChangedFighters, fighter, &FighterSimpleDTO::Id);
}

namespace {

// Somebody who might have come in from the street.
std::shared_ptr<FighterInfoDTO> Invent(std::uint8_t weightClass) {
    auto& random = CustomRandom::Random();
    const auto& nationalities = *Storage::GetGrid<NationalityGSI>();
    const auto& names = *Storage::GetGrid<NameGeneratorGSI>();
    const auto& classes = *Storage::GetGrid<WeightClassGSI>();
    const auto weights = WeightClassGSIExt::GetWeightClassRange(classes, weightClass);

    auto info = std::make_shared<FighterInfoDTO>();
    // Draws again until the nationality is a valid one; the table must have at least one, or this
    // would not end. The names below depend on the nationality and the gender, so both are set
    // first.
    do
        info->NatonalityId = static_cast<std::uint8_t>(random.Between(1, nationalities.Count() + 1));
    while (!nationalities.Get(info->NatonalityId)->IsValidNationality());
    info->Gender = classes.Get(weightClass)->GenderGroupId;
    info->FirstName = names.GeneratePartialName(info->NatonalityId, info->Gender, 1);
    info->LastName = names.GeneratePartialName(info->NatonalityId, info->Gender, 3);
    info->Age = static_cast<std::uint8_t>(random.Between(19, 31));
    info->Weight = static_cast<float>(random.Between(weights.FromWeight + 1, weights.ToWeight + 1));
    // Height follows from weight, with the fraction cut off: 70 gives 185, and 77 gives 188. The
    // result fits its byte for weights below 212.
    info->Height = static_cast<std::uint8_t>(150 + info->Weight / 2);
    info->SkinType = static_cast<std::uint8_t>(random.Between(1, 7));
    return info;
}

}

// The level comes from the skill points, and health and stamina come from the level. Without a row
// for that level, the stamina cap is 100.
Fighter& Roster::AddFighter(Player& player, std::uint8_t weightClass, int skillPoints) {
    constexpr int baseStat = 10; // of agility, condition and strength
    const std::uint8_t level = FighterSkillHelper::GetFighterLevel(skillPoints);
    const auto stamina = Storage::GetGrid<StaminaLevelCapGSI>()->First(&StaminaLevelCapGRSI::FighterLevel, level);

    Fighter fighter;
    fighter.Info = Invent(weightClass);
    fighter.IsRecruited = true;
    fighter.UserId = player.Id();
    fighter.ActivityState = static_cast<std::int32_t>(ActivityStateType::Free);
    fighter.SumSkills = fighter.MaxSumSkills = skillPoints;
    fighter.SumBaseStats = 3 * baseStat;
    fighter.Skills = EvenSkills(fighter.SumSkills, fighter.SumBaseStats);
    fighter.MaxHealth = GameBalanceHandler::GetFighterMaxHealth(level, baseStat);
    fighter.MaxEnergy = 100;
    fighter.MaxStaminaCap = fighter.LastStaminaValue = stamina ? stamina->MaxStamina : 100;
    fighter.StaminaRecalculationDate = player.Work.Now();
    fighter.Records.Give();
    // The local fighter is moved away here, so from now on the added record is the one to use.
    Fighter& added = player.Work.Add(std::move(fighter));
    Changed(player, added);
    return added;
}

// A newcomer gets two fighters, of classes 3 and 4, with 60 points each. A seasoned account gets
// nine, of classes 1 to 8 and then 1 again, with points from 900 up to 2020 (900 + 140 * 8).
static const Adds<AccountStart> firstFighters([](Player& player, AccountStart& start) {
    for (int i = 0; i < (start.IsSeasoned ? 9 : 2); ++i)
        Roster::AddFighter(player, static_cast<std::uint8_t>(start.IsSeasoned ? 1 + i % 8 : 3 + i),
                           start.IsSeasoned ? 900 + 140 * i : 60);
});

// They leave; whoever fought them finds them in his history.
static const Adds<AccountEnd> fightersLeave([](Player& player, AccountEnd&) {
    for (const Fighter* seen : Roster::All(player)) {
        auto& fighter = *player.Work.Change<Fighter>(seen->Id);
        // Without a UserId, neither Find nor All gives him to a player any more. Deleted replaces
        // the whole activity state, including a training flag.
        fighter.UserId.reset();
        fighter.ActivityState = static_cast<std::int32_t>(ActivityStateType::Deleted);
    }
});

static const Adds<LoginBatchResponse> fighters([](Player& player, LoginBatchResponse& response) {
    response.Fighters.Give();
    for (const Fighter* fighter : Roster::All(player))
        response.Fighters.push_back(std::make_shared<FighterSimpleDTO>(*fighter));
    response.RestingFighters.Give();
});

}
