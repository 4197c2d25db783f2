/*
 * Plays fight animations on two fighters taken from the tutorial fight. The drop-downs in `parts`
 * build a key of FightMovesData piece by piece, and GetCurrentMove turns the key and the chosen
 * version into a FightMove. That move is played at once or added to `sequence`; both ways end in
 * PlayMoves, whose running routine is held in `playing`. LateFrame shows the time and freezes the
 * fighters when `stopsAt` is reached. The buttons for gender, weight and skin change the fighters'
 * data and rebuild both through DressFighters.
 */
#include "client/fights/views/MoveStudio.h"

#include "base/core/Format.h"
#include "base/ui/DropDownGrid.h"
#include "base/ui/Label.h"
#include "base/ui/ProgressBar.h"
#include "client/fights/MoveGSIExt.h"
#include "client/fights/views/ArenaFighterOutfitter.h"
#include "client/fights/views/Fight.h"
#include "client/fights/views/FightStudio.h"
#include "shared/data/Storage.h"
#include "shared/enums/GenderType.h"
#include "shared/enums/SkinTypes.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(MoveStudio) {
    d.Base<Component>()
        .Field("parts", &MoveStudio::parts)
        .Field("moment", &MoveStudio::moment)
        .Field("played", &MoveStudio::played)
        .Field("freeCamera", &MoveStudio::freeCamera)
        .Handler("OnPlayMove", &MoveStudio::OnPlayMove)
        .Handler("OnPlayToMoment", &MoveStudio::OnPlayToMoment)
        .Handler("OnAddToPlaySequence", &MoveStudio::OnAddToPlaySequence)
        .Handler("OnPlaySequence", &MoveStudio::OnPlaySequence)
        .Handler("ChangeGender", &MoveStudio::ChangeGender)
        .Handler("ChangeWeightClass", &MoveStudio::ChangeWeightClass)
        .Handler("ChangeSkinType", &MoveStudio::ChangeSkinType)
        .Handler("ToggleFreeCamera", &MoveStudio::ToggleFreeCamera);
}

void MoveStudio::Started() {
    FightStudio::OpenArena("Arena1");
    Fight& fight = Fight::Enter();
    fight.Cameras().Show(AutoArenaCameraControl::Scene::Round);
    fightController = fight.Object().GetComponentInChildren<FightAnimationController>();
    const FightWrapper known = FakeFight::Tutorial();
    left = known.LeftFighter;
    right = known.RightFighter;
    DressFighters();
    for (const auto& part : parts)
        part->Init({}, {this, &MoveStudio::HandleChoice});
    FillChoices();
}

void MoveStudio::DressFighters() {
    // The routine performs moves on the fighters destroyed below, so it has to end first.
    playing.Stop();
    // The fighters are collected before any is destroyed, so that the list of children doesn't
    // change while it is walked. Children without a FighterController stay in the ring.
    std::vector<Ref<SceneObject>> before;
    for (const SceneObject* fighter : fightController->Object().Children())
        if (fighter->GetComponent<FighterController>()) before.emplace_back(const_cast<SceneObject*>(fighter));
    for (const auto& fighter : before)
        fighter->Destroy();
    SceneObject& ring = fightController->Object();
    fightController->Initialize(*OutfitFighter(*left, true, ring), *OutfitFighter(*right, false, ring, left.get()));
}

void MoveStudio::HandleChoice(const ui::DropDownItemData&, bool byPlayer) {
    // Only the player's own choices refill the lists. FillChoices itself sets selections through
    // UpdateContent, and reacting to those could make it call itself again.
    if (byPlayer) FillChoices();
}

// Each part offers what goes with those before it, and keeps its choice where that is still possible.
void MoveStudio::FillChoices() {
    // The key pieces chosen so far, each followed by an underscore: after "A" and "B" this is
    // "A_B_". Each call of `fill` extends it, so the parts must be filled in order.
    std::string chosen;
    const auto fill = [&](ui::DropDownGrid& part, const std::vector<std::string>& names) {
        std::vector<ui::DropDownItemData> values;
        for (const std::string& name : names)
            values.push_back({name, name});
        const auto* const before = part.GetSelectedValue();
        // The ID is copied because `before` points to an entry of the part, and UpdateContent
        // replaces the entries.
        const std::string kept = before ? before->id : "";
        part.UpdateContent(std::move(values), kept);
        chosen += part.GetSelectedValue() ? part.GetSelectedValue()->id + "_" : "";
    };
    const auto& all = AnimationMoveList::data().FightMovesData;
    // The last part is left out, as it holds the version and not a piece of the key.
    for (std::size_t i = 0; i + 1 < parts.size(); ++i) {
        std::vector<std::string> names;
        for (const auto& [key, entry] : all) {
            // Cuts the key after the piece that follows the chosen ones. With "A_" chosen, the key
            // "A_B_C" becomes "A_B_C_", is cut to "A_B" and offers "B". The added underscore lets
            // the last piece of a key end like the others.
            const std::string next = (key + "_").substr(0, (key + "_").find('_', chosen.size()));
            // The prefix is tested first, because substr would throw on a string shorter than
            // `chosen`. The count keeps a piece that many keys share from being listed twice.
            if (next.starts_with(chosen) && std::ranges::count(names, next.substr(chosen.size())) == 0)
                names.push_back(next.substr(chosen.size()));
        }
        std::ranges::sort(names);
        fill(*parts[i], names);
    }
    const FightMoveData* const entry = all.Find(PickedKey());
    std::vector<std::string> versions;
    // Versions are numbered from 0, so three animations give "0", "1" and "2". If the key has no
    // entry, the list stays empty.
    for (std::size_t i = 0; entry && i < entry->Anims.size(); ++i)
        versions.push_back(std::to_string(i));
    fill(*parts.back(), versions);
}

std::string MoveStudio::PickedKey() const {
    std::string key;
    // Joins the pieces with underscores between them but none at the end, unlike `chosen` above,
    // because this has to equal a whole key.
    for (std::size_t i = 0; i + 1 < parts.size(); ++i)
        if (const auto* const value = parts[i]->GetSelectedValue()) key += (key.empty() ? "" : "_") + value->id;
    return key;
}

FightMove MoveStudio::GetCurrentMove() const {
    const FightMoveData* const entry = AnimationMoveList::data().FightMovesData.Find(PickedKey());
    const auto row = entry ? Storage::GetGrid<MoveGSI>()->Get(entry->Move()) : nullptr;
    // An empty move is returned if the key has no entry or its move has no row in the grid.
    // PlayMoves passes over moves without animations.
    if (!row) return {};
    constexpr std::uint8_t knockedOut = 3;
    const auto* const version = parts.back()->GetSelectedValue();
    // Without a chosen version, or with one that isn't a number, variation 0 is used.
    const auto& shown = entry->GetAnimationVariation(version ? version->IdAs<std::int32_t>().value_or(0) : 0);
    return {.offensiveMoveName = shown.AttackerAnimName(),
            .defensiveMoveName = shown.DefenderAnimName(),
            .animationDuration = shown.Length,
            .duration = MoveGSIExt::GetDurationBasedOnOutcome(*row, entry->Outcome()),
            .impactTime = shown.ImpactTime,
            .startSituation = entry->StartSituation(),
            .endSituation = entry->EndSituation(),
            .knocksOut = entry->EndSituation() == knockedOut};
}

// The moves are taken by value because the routine goes on after the call returns, and `sequence`
// may grow while it plays.
Routine MoveStudio::PlayMoves(std::vector<FightMove> moves) {
    fightController->Reset();
    for (const FightMove& move : moves) {
        if (!move.ContainsMovesAnimations()) continue;
        fightController->PerformMove(move);
        // Normally the next move starts after the fight's duration for this one, even if the
        // animation is longer. With an animation of 4 s and a duration of 2.5 s, that is after 2.5
        // s; a knockout is shown for the full 4 s.
        co_await Seconds(move.knocksOut ? move.animationDuration : move.duration);
    }
}

void MoveStudio::OnPlayMove() {
    stopsAt.reset();
    playing.Stop();
    playing = StartRoutine(PlayMoves({GetCurrentMove()}));
}

void MoveStudio::OnPlayToMoment() {
    OnPlayMove();
    // This must follow OnPlayMove, which clears `stopsAt` so that a move normally plays to its
    // end.
    stopsAt = moment->Value();
}

void MoveStudio::OnAddToPlaySequence() {
    sequence.push_back(GetCurrentMove());
}

void MoveStudio::OnPlaySequence() {
    stopsAt.reset();
    playing.Stop();
    playing = StartRoutine(PlayMoves(sequence));
}

void MoveStudio::ChangeGender() {
    // Each fighter is switched separately, so a mixed pair stays mixed. A value other than Female
    // becomes Female.
    for (const FighterPointer& fighter : {left, right}) {
        auto& gender = fighter->fighterSimpleDTO()->Info->Gender;
        gender = static_cast<std::uint8_t>(
            gender == static_cast<std::uint8_t>(GenderType::Female) ? GenderType::Male : GenderType::Female);
    }
    DressFighters();
}

void MoveStudio::ChangeWeightClass() {
    constexpr std::array kilograms{56.F, 60.F, 65.F, 70.F, 77.F, 84.F, 93.F, 120.F};
    for (const FighterPointer& fighter : {left, right}) {
        float& weight = fighter->fighterSimpleDTO()->Info->Weight;
        // Finds the first limit above the present weight: both 70 and 72 lead to 77. From 120
        // there is none, so it starts over at 56.
        const auto* const next = std::ranges::upper_bound(kilograms, weight);
        weight = next == kilograms.end() ? kilograms.front() : *next;
    }
    DressFighters();
}

void MoveStudio::ChangeSkinType() {
    const auto count = static_cast<int>(Enumeration::Values<SkinTypes>().size());
    for (const FighterPointer& fighter : {left, right}) {
        auto& skin = fighter->fighterSimpleDTO()->Info->SkinType;
        // Keeps the value between 1 and `count`. With four types, 3 becomes 4, and 4 becomes 4 % 4
        // + 1 = 1.
        skin = static_cast<std::uint8_t>(skin % count + 1);
    }
    DressFighters();
}

void MoveStudio::ToggleFreeCamera() {
    freeCamera->SetActive(!freeCamera->ActiveSelf());
}

void MoveStudio::LateFrame() {
    if (!fightController) return;
    auto* const animator = fightController->Fighter(true).GetComponent<Animator>();
    const AnimatorStateInfo state = animator->CurrentState();
    // The normalized time can run past 1 after the animation has ended, so it is capped. A share
    // of 0.25 of a 2 s animation shows as 0.50 / 2.00 s.
    const float share = std::min(state.normalizedTime, 1.F);
    played->SetText(Format("{0:0.00} / {1:0.00} s", share * state.length, state.length));
    // One fighter's animator is the clock for both, so they freeze in the same frame. `stopsAt` is
    // a share of the animation and not a number of seconds.
    if (!stopsAt || share < *stopsAt) return;
    for (const bool player : {true, false})
        fightController->Fighter(player).GetComponent<Animator>()->speed = 0;
}

}
