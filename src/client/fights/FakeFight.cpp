/*
 * Turns a scripted list of moves into a fight record like those that come from the server. Between
 * plays the moves in order: it finds the move by name, derives the stats of both corners from
 * those of the previous step, and appends the result to a single round. Tutorial feeds it with a
 * script and two fighters from the tutorial assets, and throws if one of them is missing.
 */
#include "client/fights/FakeFight.h"

#include "base/core/Errors.h"
#include "base/core/Json.h"
#include "client/device/resources/AssetsLoader.h"
#include "client/fights/MoveGSIExt.h"
#include "shared/data/Storage.h"
#include "shared/tables/SituationGSI.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(FakeFightMove) {
    FIELDS(Move, Outcome, Agressor, Damage);
}

DESCRIBE(FakeFight, Component) {
    FIELDS(FightID, WinType, leftFighterID, rightFighterID, FightMoves);
}

namespace {

using Corners = std::array<std::shared_ptr<FightStepStatsDTO>, 2>; // left and right

// Compares the name with LocKey exactly, so a difference in case or spelling throws.
RowPointer<MoveGRSI> FindMove(const std::string& name) {
    for (const auto& [id, row] : Storage::GetGrid<MoveGSI>()->Values())
        if (row->LocKey == name) return row;
    throw InvalidOperationError("There is no move " + name);
}

FighterPointer ReadFighter(const std::string& name) {
    const auto text = AssetsLoader::GetTutorialTextAsset(name);
    if (!text) throw InvalidOperationError("There is no fighter " + name);
    return std::make_shared<FighterInfo>(
        std::make_shared<FighterSimpleDTO>(FromJson<FighterSimpleDTO>(Json::Parse(*text))));
}

std::shared_ptr<FightStepStatsDTO> StatsAtStart(const FighterSimpleDTO& fighter, bool isRed) {
    auto stats = std::make_shared<FightStepStatsDTO>();
    stats->IsRed = isRed;
    stats->Energy = fighter.MaxEnergy;
    stats->Health = stats->HealthMax = static_cast<float>(fighter.MaxHealth);
    stats->SituationId = SituationGSI::DefaultSituationId;
    return stats;
}

// Replaces the stats of both corners by those after the move.
std::shared_ptr<FightStepDTO> PlayMove(const FakeFightMove& move, const MoveGRSI& row, bool knocksOut, Corners& now) {
    using MoveGSIExt::GetEndSituation, MoveGSIExt::MoveRole;
    // Earlier steps share ownership of the old stats. Changing those in place would rewrite the
    // steps already recorded, so the move works on copies.
    for (auto& corner : now)
        corner = std::make_shared<FightStepStatsDTO>(*corner);
    FightStepStatsDTO& attacker = *now[move.Agressor ? 1 : 0];
    FightStepStatsDTO& defender = *now[move.Agressor ? 0 : 1];
    attacker.Initiative = true;
    defender.Initiative = false;
    // If the move defines no end situation for this outcome, the fighter stays in the previous
    // one.
    attacker.SituationId = GetEndSituation(row, move.Outcome, MoveRole::Attacker).value_or(attacker.SituationId);
    defender.SituationId = GetEndSituation(row, move.Outcome, MoveRole::Defender).value_or(defender.SituationId);
    const float before = defender.Health;
    // Without a knockout at least 1 health remains, so that nobody is beaten before the end. With
    // 20 health and 30 damage the defender keeps 1; a final knockout leaves 0.
    defender.Health = knocksOut ? 0 : std::max(before - static_cast<float>(move.Damage), 1.F);

    auto step = std::make_shared<FightStepDTO>();
    step->StorageMoveId = static_cast<std::uint8_t>(row.InnerKey());
    step->MoveOutcomeTypeId = static_cast<std::uint8_t>(move.Outcome);
    // The health really lost, not the scripted damage: 19 or 20 in a case of 20 health and 30
    // scripted damage.
    step->Damage = before - defender.Health;
    step->Stats = {now[0], now[1]};
    return step;
}

}

FightWrapper FakeFight::Between(const FighterPointer& left, const FighterPointer& right) const {
    const bool isKnockout = WinType == FightResultTypesEnum::KO || WinType == FightResultTypesEnum::TKO;
    Corners now{StatsAtStart(*left->fighterSimpleDTO(), true), StatsAtStart(*right->fighterSimpleDTO(), false)};
    auto round = std::make_shared<FightRoundDTO>();
    for (const FakeFightMove& move : FightMoves) {
        const auto row = FindMove(move.Move);
        // Compares addresses, which works because the loop variable refers to the element itself.
        // An equal move earlier in the list is not mistaken for the last one.
        const bool isLast = &move == &FightMoves.back();
        const auto step = PlayMove(move, *row, isLast && isKnockout, now);
        step->Step = static_cast<std::int16_t>(round->FightSteps.size() + 1);
        round->Time += MoveGSIExt::GetDurationBasedOnOutcome(*row, move.Outcome);
        round->FightSteps.push_back(step);
    }
    auto fight = std::make_shared<FightDTO>();
    fight->Id = FightID;
    fight->RedId = leftFighterID;
    fight->BlueId = rightFighterID;
    fight->WinTypeId = WinType;
    // A script without moves counts as a win for red.
    fight->FightResult =
        FightMoves.empty() || FightMoves.back().Agressor == 0 ? FightResult::RedWinner : FightResult::BlueWinner;
    fight->Rounds = {std::move(round)};
    return {left, right, fight, FightCategory::QuickFightUnranked, 0, 0, {}, false, 1};
}

FighterPointer FakeFight::TutorialWinner() {
    return ReadFighter("PlayerFighterData");
}

FightWrapper FakeFight::Tutorial() {
    const auto script = AssetsLoader::GetTutorialFakeFight("TutorialCinematicFakeFightData");
    if (!script) throw InvalidOperationError("There is no fight for the tutorial");
    SceneObject* const object = script->Make();
    FightWrapper fight =
        object->GetComponent<FakeFight>()->Between(TutorialWinner(), ReadFighter("OpponentFighterData"));
    object->Destroy();
    return fight;
}

}
