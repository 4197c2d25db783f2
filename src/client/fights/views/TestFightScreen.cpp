/*
 * Runs a small studio in which a move is picked, played and measured on two fighters. Choices in
 * the drop-downs pass through CheckValidation, which narrows each list by the ones before it;
 * GetCurrentMove turns the result into a motion and a matching fight step, and the PlayMoves
 * routine performs them. The fighters' data is edited in place and takes effect through
 * ResetFighters. The optional stopsAt, a share of the animation like the impact time, links the
 * play buttons, PlayMoves and LateFrame, which freezes the picture there.
 */
#include "client/fights/views/TestFightScreen.h"

#include "base/core/Format.h"
#include "base/core/Text.h"
#include "base/ui/Button.h"
#include "base/ui/DropDownGrid.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/ProgressBar.h"
#include "base/ui/Toggle.h"
#include "client/device/audio/AudioManager.h"
#include "client/fights/AnimationImpactJSONEventHandler.h"
#include "client/fights/MoveCoverage.h"
#include "client/fights/MoveGSIExt.h"
#include "client/fights/views/ArenaFighterOutfitter.h"
#include "client/fights/views/Fight.h"
#include "client/fights/views/FightStudio.h"
#include "client/foundation/Constant.h"
#include "client/widgets/ButtonText.h"
#include "shared/data/Storage.h"
#include "shared/enums/GenderType.h"
#include "shared/enums/SkinTypes.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(MoveKeyRow, ui::ListRow) {
    FIELDS(key);
}
DESCRIBE(MoveKeyList, Component) {
    FIELDS(title, keys);
}
DESCRIBE(TestFightScreen, Component) {
    FIELDS(parts, moment, playMoveToValue, animationLength, played, useRealFightBlendTimes, savedImpactTimeText,
           coverage, coverageLists, freeCamera, whoButton);
    HANDLERS(OnPlayMove, OnPlayFirstFrame, OnAddToPlaySequence, OnPlaySequence, OnSaveImpact, OnGetAllMoveCombinations,
             OnBackFromAnimationsScreen, OnToggleBlendTimes, OnPlayMoveToSliderChanged, ChangeGender, ChangeFighter,
             ChangeWeightClass, ChangeSkinType, ToggleFreeCamera);
}

void MoveKeyRow::Fill(const std::string& shown) {
    key->SetText(Text::Replace(shown, "_", "_\u200B")); // allows line breaks in long keys
}

void MoveKeyList::Show(const std::string& about, const std::vector<std::string>& moves) {
    title->SetText(Format("{0}: {1}", about, moves.size()));
    keys->Show(moves);
}

// The order counts: the controller is looked up inside the entered Fight, ResetFighters needs it
// and both fighters, and the drop-downs get their callback before CheckValidation fills them.
void TestFightScreen::Started() {
    FightStudio::OpenArena("Arena1");
    Fight& fight = Fight::Enter();
    fight.Cameras().Show(AutoArenaCameraControl::Scene::Round);
    AudioManager::Instance().SetSituation(AudioSituation::Fight);
    fightController = fight.Object().GetComponentInChildren<FightAnimationController>();
    const FightWrapper known = FakeFight::Tutorial();
    left = known.LeftFighter;
    right = known.RightFighter;
    ResetFighters();
    for (const auto& part : parts)
        part->Init({}, {this, &TestFightScreen::HandleChoice});
    CheckValidation();
}

void TestFightScreen::ResetFighters() {
    // Stops a running move first, since its routine would go on using fighters that are destroyed
    // below.
    playing.Stop();
    // Collects the fighters before destroying them, so the child list isn't changed while it is
    // being walked.
    std::vector<Ref<SceneObject>> before;
    for (const SceneObject* fighter : fightController->Object().Children())
        if (fighter->GetComponent<FighterController>()) before.emplace_back(const_cast<SceneObject*>(fighter));
    for (const auto& fighter : before)
        fighter->Destroy();
    SceneObject& ring = fightController->Object();
    sounds.emplace(*left, *right);
    fightController->Initialize(*OutfitFighter(*left, true, ring), *OutfitFighter(*right, false, ring, left.get()));
}

void TestFightScreen::HandleChoice(const ui::DropDownItemData&, bool byPlayer) {
    // Reacts to the player only; otherwise a selection set by CheckValidation's own refill could
    // start it again.
    if (byPlayer) CheckValidation();
}

// Each part offers only values that match the previous parts, and keeps its choice if possible.
void TestFightScreen::CheckValidation() {
    // The beginning of the key as chosen so far, with a trailing underscore, such as A_B_ after
    // two parts.
    std::string chosen;
    const auto fill = [&](ui::DropDownGrid& part, const std::vector<std::string>& names) {
        std::vector<ui::DropDownItemData> values;
        for (const std::string& name : names)
            values.push_back({name, name});
        const auto* const before = part.GetSelectedValue();
        const std::string kept = before ? before->id : "";
        part.UpdateContent(std::move(values), kept);
        // Reads the selection again, because the previous value may no longer be on offer.
        chosen += part.GetSelectedValue() ? part.GetSelectedValue()->id + "_" : "";
    };
    const auto& all = AnimationMoveList::data().FightMovesData;
    // The last drop-down is left out here: it holds the variation, not a part of the key.
    for (std::size_t i = 0; i + 1 < parts.size(); ++i) {
        std::vector<std::string> names;
        for (const auto& [key, entry] : all) {
            // Cuts the key off after the part that follows the chosen beginning. For key A_B_C and
            // chosen A_, the search from position 2 finds the underscore at 3, next is A_B, and B
            // is offered. Keys that begin differently fail the test below, and count drops
            // repeats.
            const std::string next = (key + "_").substr(0, (key + "_").find('_', chosen.size()));
            if (next.starts_with(chosen) && std::ranges::count(names, next.substr(chosen.size())) == 0)
                names.push_back(next.substr(chosen.size()));
        }
        std::ranges::sort(names);
        fill(*parts[i], names);
    }
    const FightMoveData* const entry = all.Find(GetFullMoveName());
    std::vector<std::string> versions;
    for (std::size_t i = 0; entry && i < entry->Anims.size(); ++i)
        versions.push_back(std::to_string(i));
    fill(*parts.back(), versions);
    RefreshSavedImpactText();
}

void TestFightScreen::RefreshSavedImpactText() {
    const FightMove move = GetCurrentMove().motion;
    animationLength->SetText(Format("Length: {0:0.000} s", move.animationDuration));
    const auto saved = AnimationImpactJSONEventHandler::Get().GetImpactTime(move.offensiveMoveName);
    // Only the wording depends on the lookup: impactTime already contains the saved value if there
    // is one.
    savedImpactTimeText->SetText(Format(saved ? "Saved impact: {0:F3}" : "Impact: {0:F3}", move.impactTime));
}

void TestFightScreen::OnSaveImpact() {
    const FightMove move = GetCurrentMove().motion;
    if (!move.ContainsMovesAnimations()) return;
    // Stored under the attacker's animation name, so it applies to each move that uses this
    // animation.
    AnimationImpactJSONEventHandler::Get().SaveImpactData(move.offensiveMoveName, moment->Value());
    RefreshSavedImpactText();
}

void TestFightScreen::OnGetAllMoveCombinations() {
    coverage->SetActive(true);
    const MoveCoverage found = MoveCoverage::Check();
    coverageLists.at(0)->Show("Moves without a motion", found.movesWithoutMotion);
    coverageLists.at(1)->Show("Motions without a move", found.motionsWithoutMove);
    coverageLists.at(2)->Show("Motions", found.motions);
    coverageLists.at(3)->Show("Moves", found.moves);
}

void TestFightScreen::OnBackFromAnimationsScreen() {
    coverage->SetActive(false);
}

std::string TestFightScreen::GetFullMoveName() const {
    std::string key;
    for (std::size_t i = 0; i + 1 < parts.size(); ++i)
        if (const auto* const value = parts[i]->GetSelectedValue()) key += (key.empty() ? "" : "_") + value->id;
    return key;
}

TestFightScreen::ChosenMove TestFightScreen::GetCurrentMove() const {
    const FightMoveData* const entry = AnimationMoveList::data().FightMovesData.Find(GetFullMoveName());
    const auto row = entry ? Storage::GetGrid<MoveGSI>()->Get(entry->Move()) : nullptr;
    // A key without an entry or table row yields an empty move, whose step is null. PlayMoves
    // passes over moves without animations before it touches the step.
    if (!row) return {};
    const auto* const version = parts.back()->GetSelectedValue();
    const auto& shown = entry->GetAnimationVariation(version ? version->IdAs<std::int32_t>().value_or(0) : 0);
    const bool knocksOut = entry->EndSituation() == MoveGSIExt::KnockedOut;
    const FightMove motion{
        .offensiveMoveName = shown.AttackerAnimName(),
        .defensiveMoveName = shown.DefenderAnimName(),
        .animationDuration = shown.Length,
        .duration = MoveGSIExt::GetDurationBasedOnOutcome(*row, entry->Outcome()),
        .impactTime =
            AnimationImpactJSONEventHandler::Get().GetImpactTime(shown.AttackerAnimName()).value_or(shown.ImpactTime),
        .startSituation = entry->StartSituation(),
        .endSituation = entry->EndSituation(),
        .knocksOut = knocksOut,
    };
    // The sounds work from a recorded step, so a temporary object hosts a FakeFight that builds a
    // fight of just this move. The object is needed only until the record exists.
    SceneObject* const script = SceneObject::Make("Script");
    auto* const fight = script->AddComponent<FakeFight>();
    fight->WinType = knocksOut ? FightResultTypesEnum::KO : FightResultTypesEnum::Points;
    fight->FightMoves = {{row->LocKey, entry->Outcome(), 0, row->BasicDamage}};
    const FightWrapper record = fight->Between(left, right);
    script->Destroy();
    return {motion, std::make_shared<FightStep>(*record.FightData->Rounds.front()->FightSteps.front(), left->ID(),
                                                right->ID())};
}

// Takes the list by value, because a coroutine outlives the call: OnPlayMove passes a temporary,
// and the sequence may grow during playback.
Routine TestFightScreen::PlayMoves(std::vector<ChosenMove> moves) {
    fightController->Reset();
    for (const auto& [move, step] : moves) {
        if (!move.ContainsMovesAnimations()) continue;
        fightController->PerformMove(move);
        co_await Seconds(move.Impact());
        // Stopping before the impact means no hit: with stopsAt at 0.3 and an impact at 0.45,
        // neither the sound nor the knockout follows.
        if (!stopsAt || *stopsAt >= move.impactTime) {
            sounds->ProceedFightStep(*step);
            fightController->Fighter(false).isOut = move.knocksOut;
        }
        // The time up to the impact has passed already: a duration of 2 s with the impact at 0.8 s
        // waits another 1.2 s. A knockout plays its animation to the end instead.
        co_await Seconds((move.knocksOut ? move.animationDuration : move.duration) - move.Impact());
    }
}

void TestFightScreen::OnPlayMove() {
    stopsAt.reset();
    playing.Stop();
    playing = StartRoutine(PlayMoves({GetCurrentMove()}));
}

void TestFightScreen::OnPlayFirstFrame() {
    useRealFightBlendTimes->SetValue(false); // otherwise it would stop between two animations
    OnPlayMove();
    // Set last, because OnPlayMove clears it.
    stopsAt = moment->Value();
}

void TestFightScreen::OnAddToPlaySequence() {
    // Stores the move as it is now; later choices don't alter it, and playing the sequence doesn't
    // empty it.
    sequence.push_back(GetCurrentMove());
}

void TestFightScreen::OnPlaySequence() {
    stopsAt.reset();
    playing.Stop();
    playing = StartRoutine(PlayMoves(sequence));
}

void TestFightScreen::OnToggleBlendTimes() {
    // A new object supplies the default times, since the shared settings may hold the zeros from
    // switching off.
    const Constant::AnimationSettings usual;
    const bool blends = useRealFightBlendTimes->Value();
    Constant::Animations().UpdateBlendTimes(blends ? usual.FightBlendAnimationsDuration : 0,
                                            blends ? usual.FightNormalizedAnimationBlendTime : 0);
}

void TestFightScreen::OnPlayMoveToSliderChanged() {
    playMoveToValue->SetText(Format("{0:F3}", moment->Value()));
}

void TestFightScreen::ChangeGender() {
    for (const FighterPointer& fighter : Changed()) {
        auto& gender = fighter->fighterSimpleDTO()->Info->Gender;
        gender = static_cast<std::uint8_t>(
            gender == static_cast<std::uint8_t>(GenderType::Female) ? GenderType::Male : GenderType::Female);
    }
    ResetFighters();
}

void TestFightScreen::ChangeFighter() {
    constexpr std::array names{"Both", "Red", "Blue"};
    // Cycles through 0, 1, 2 and back to 0. The names must keep the order of Who, in which red is
    // left.
    who = static_cast<Who>((static_cast<std::size_t>(who) + 1) % names.size());
    SetButtonText(*whoButton, names.at(static_cast<std::size_t>(who)));
}

std::vector<FighterPointer> TestFightScreen::Changed() const {
    if (who == Who::Both) return {left, right};
    return {who == Who::Left ? left : right};
}

void TestFightScreen::ChangeWeightClass() {
    constexpr std::array kilograms{60.F, 65.F, 69.F, 76.F, 83.F, 92.F, 119.F, 140.F};
    for (const FighterPointer& fighter : Changed()) {
        float& weight = fighter->fighterSimpleDTO()->Info->Weight;
        // Finds the first class above the current weight, so the list must stay ascending: 69 and
        // 70 both become 76, and 140 starts over at 60.
        const auto* const next = std::ranges::upper_bound(kilograms, weight);
        weight = next == kilograms.end() ? kilograms.front() : *next;
    }
    ResetFighters();
}

void TestFightScreen::ChangeSkinType() {
    const auto count = static_cast<int>(Enumeration::Values<SkinTypes>().size());
    for (const FighterPointer& fighter : Changed()) {
        auto& skin = fighter->fighterSimpleDTO()->Info->SkinType;
        // Stays within 1 to count: with a count of 6, 5 becomes 6 and 6 becomes 1.
        skin = static_cast<std::uint8_t>(skin % count + 1);
    }
    ResetFighters();
}

void TestFightScreen::ToggleFreeCamera() {
    freeCamera->SetActive(!freeCamera->ActiveSelf());
}

void TestFightScreen::LateFrame() {
    if (!fightController) return;
    auto* const animator = fightController->Fighter(true).GetComponent<Animator>();
    const AnimatorStateInfo state = animator->CurrentState();
    // normalizedTime can run past 1 once an animation has played through; the cap keeps the shown
    // time within the length.
    const float share = std::min(state.normalizedTime, 1.F);
    played->SetText(Format("{0:0.00} / {1:0.00} s", share * state.length, state.length));
    // The left fighter's progress decides for both, so they freeze in the same frame.
    if (!stopsAt || share < *stopsAt) return;
    for (const bool player : {true, false})
        fightController->Fighter(player).GetComponent<Animator>()->speed = 0;
}

}
