/*
 * Chooses the animations for the steps of a fight and places both fighters in the ring.
 * SetupRounds turns the whole record into moves in advance; PerformMove starts the clips of one
 * move and sets wanted values, which Drift approaches frame by frame before Place writes the
 * positions. WalkIn and Present set isPresented, which keeps Drift from overwriting their places
 * until Reset clears it. Initialize has to supply the fighters before any of this.
 */
#include "client/fights/views/FightAnimationController.h"

#include "base/core/EnumExtensions.h"
#include "base/core/Log.h"
#include "base/engine/World.h"
#include "client/fights/FightMoveDataContainer.h"
#include "client/fights/MoveGSIExt.h"
#include "client/foundation/Constant.h"
#include "shared/data/Storage.h"
#include "shared/tables/SituationGSI.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

DESCRIBE(FightAnimationController, Component) {
    FIELDS(entranceLight, stageLights, matLight);
}

namespace {

constexpr float gap = 1.14F; // distance between the fighters in every animation
constexpr float longestFade = 0.24F;

std::string NameOf(std::uint8_t situation) {
    const auto row = Storage::GetGrid<SituationGSI>()->Get(situation);
    // An unknown situation gives an empty name instead of an error.
    return row ? row->NameEN : "";
}

const char* PlayedAs(MoveOutcomeEnum outcome) {
    // A critical hit has no clips of its own and shares those of a success. All other outcomes are
    // shown as a miss.
    return outcome == MoveOutcomeEnum::Crit || outcome == MoveOutcomeEnum::Success ? "success" : "miss";
}

}

float FightMove::Impact() const {
    // Without a known moment of impact, the middle of the move is used.
    if (impactTime <= 0) return duration / 2;
    // The moment is a share of the clip. At 0.4, a move of 2 seconds lands after 0.8; a knockout
    // plays at the clip's own length, so a clip of 5 seconds lands after 2.
    return impactTime * (knocksOut ? animationDuration : duration);
}

void FightAnimationController::Initialize(SceneObject& playerFighter, SceneObject& opponentFighter) {
    fighter1 = playerFighter.GetOrAddComponent<FighterController>();
    fighter2 = opponentFighter.GetOrAddComponent<FighterController>();
    Reset();
}

void FightAnimationController::Reset() {
    celebrates.reset();
    isPresented = false;
    walking.reset();
    entranceLight->SetActive(false);
    stageLights->SetActive(false);
    matLight->SetActive(false);
    middle = {};
    // Clears the wanted values together with the current ones, or Drift would pull the pair away
    // from the center again.
    heading = slide = wantedSlide = turn = wantedTurn = closeness = 0;
    holdEachOther = false;
    Place();
    for (const auto& fighter : {fighter1, fighter2}) {
        fighter->Object().SetActive(true);
        fighter->Reset();
    }
}

void FightAnimationController::Rest() {
    Reset();
    for (const bool player : {true, false})
        Fighter(player).CrossFade({player ? "idle_1" : "idle_2", 0, 0, 0, 0});
}

void FightAnimationController::SetupRounds(const FightData& data, std::int64_t clientId, RandomGenerator& random) {
    // The fight's ID is the seed, so the same moves circle the same way whenever the fight is
    // shown. The clip variations come from the caller's generator instead.
    chance = RandomGenerator(static_cast<std::int32_t>(data.ID));
    rounds.clear();
    lastVariations.clear();
    for (std::size_t round = 0; round < data.FightRounds.size(); ++round) {
        const auto& steps = data.FightRounds[round].FightSteps;
        auto& moves = rounds.emplace_back();
        for (std::size_t i = 0; i < steps.size(); ++i) {
            const std::int64_t attacker = steps[i].AttackerID();
            // The attacker starts in the situation after the previous step.
            const std::uint8_t start =
                i == 0 ? SituationGSI::DefaultSituationId : steps[i - 1].GetIndividualStats(attacker).SituationId;
            // The comparison becomes 0 for the client's fighter and 1 for the other, which is how
            // PerformMove tells them apart.
            moves.push_back(CreateFightMove(steps[i], attacker != clientId, start,
                                            data.WasKnockout() && data.IsLastStep(round, i), random));
        }
    }
}

FightMove FightAnimationController::CreateFightMove(const FightStep& step, std::int32_t aggressor,
                                                    std::uint8_t startSituation, bool knocksOut,
                                                    RandomGenerator& random) {
    const std::uint8_t end = step.AttackerStats().SituationId;
    const std::string start = NameOf(startSituation);
    const std::string name = step.MoveGRSI->LocKey;
    const auto find = [&](std::uint8_t to) -> const FightMoveData& {
        return AnimationMoveList::GetFightMoveData(start, name, PlayedAs(step.MoveOutcome), NameOf(to));
    };
    const bool isStrike = MoveGSIExt::IsStrike(step.MoveGroup());
    const bool falls = knocksOut && isStrike; // a thrown fighter is already on the floor
    // A knockout by a strike looks for a clip that ends on the floor. The move itself keeps the
    // end situation from the record.
    const FightMoveData* const entry = &find(falls ? MoveGSIExt::KnockedOut : end);
    FightMove move{.duration = step.MoveDuration,
                   .aggressor = aggressor,
                   .startSituation = startSituation,
                   .endSituation = end,
                   .isStrike = isStrike,
                   .knocksOut = falls};
    // Without clips the move keeps its timing but has no names, and PerformMove reports it.
    if (entry->Anims.empty()) return move;
    // Avoids showing the same variation twice in a row.
    const auto count = static_cast<std::int32_t>(entry->Anims.size());
    std::int32_t variation = random.Below(count);
    // Inserts the variation only if this entry is new; otherwise it returns the one shown last
    // time.
    const auto [last, isFirst] = lastVariations.try_emplace(entry->Name, variation);
    // With three variations, a second 2 in a row becomes (2 + 1) % 3 = 0. A single variation stays
    // 0 and repeats.
    if (!isFirst && variation == last->second) variation = (variation + 1) % count;
    last->second = variation;
    const FightMoveVariationData& chosen = entry->GetAnimationVariation(variation);
    move.offensiveMoveName = chosen.AttackerAnimName();
    move.defensiveMoveName = chosen.DefenderAnimName();
    move.animationDuration = chosen.Length;
    move.impactTime = chosen.ImpactTime;
    return move;
}

void FightAnimationController::PerformMove(const FightMove& move) {
    if (!move.ContainsMovesAnimations()) {
        Log::e("Missing fight animation clip", LogGroup::Fights);
        return;
    }
    // The clip continues while the next one fades in. It starts slightly late, so that the strike lands on time.
    const float blend = Constant::Animations().FightBlendAnimationsDuration;
    const float seconds = move.knocksOut ? move.animationDuration : move.duration + blend;
    const float fade = std::min(longestFade, Constant::Animations().FightNormalizedAnimationBlendTime * seconds);
    // With a blend of 0.2, a move of 2 seconds and an impact at 0.5, the stretched clip of 2.2
    // would land at 1.1. Starting 0.1 into it brings the strike back to 1.0, the time that Impact
    // gives.
    const float late = move.knocksOut ? 0 : blend * move.impactTime;
    FighterController& attacker = Fighter(move.aggressor == 0);
    FighterController& defender = Fighter(move.aggressor != 0);
    attacker.CrossFade({move.offensiveMoveName, move.animationDuration, seconds, late, fade});
    defender.CrossFade({move.defensiveMoveName, move.animationDuration, seconds, late, fade});

    const auto isApart = [](std::uint8_t situation) {
        return AnimationEnums::GetMoveSituation(situation) == MoveSituation::Standing;
    };
    // One situation other than standing is enough, so the sizes already adapt while a takedown
    // begins.
    holdEachOther = !isApart(move.startSituation) || !isApart(move.endSituation);

    // The attacker drives the opponent back; both circle and sometimes change direction.
    const bool stands = AnimationEnums::GetMoveSituation(move.startSituation) != MoveSituation::Ground;
    // Positive values move the pair from the player's side towards the opponent's, so each
    // attacker pushes forward.
    wantedSlide = stands && !move.knocksOut ? (move.aggressor == 0 ? 0.14F : -0.14F) : 0;
    // A standing move changes the direction about once in three times and otherwise keeps the old
    // turn. On the ground and after a knockout, the turn becomes 0.
    if (!stands || move.knocksOut || chance.Below(3) == 0)
        wantedTurn = stands && !move.knocksOut ? static_cast<float>(chance.Between(-16, 17)) : 0;
}

float FightAnimationController::TapOut(bool player, std::uint8_t situation) {
    const std::string hold = NameOf(situation);
    const FightMoveData& taps = AnimationMoveList::GetFightMoveData(hold, "Tap " + hold, "success", hold);
    // Returns 0 when there is no clip, and both fighters keep their current animation. Otherwise
    // the result is the clip's length.
    if (taps.Anims.empty()) return 0;
    const FightMoveVariationData& chosen = taps.GetAnimationVariation(0);
    Fighter(player).CrossFade({chosen.AttackerAnimName(), 0, 0, 0, longestFade});
    Fighter(!player).CrossFade({chosen.DefenderAnimName(), 0, 0, 0, longestFade});
    return chosen.Length;
}

void FightAnimationController::Frame() {
    if (walking) Walk(World::Current().GetTime().Delta());
    // Before Initialize there are no fighters to place.
    if (fighter1 && fighter2 && !isPresented) Drift(World::Current().GetTime().Delta());
}

void FightAnimationController::Drift(float seconds) {
    constexpr float roam = 0.55F; // maximum distance from the center in meters
    const bool moves = !IsOnGround();
    // Covers a share of the remaining way that depends on the time, not on the number of frames:
    // about 26% in 0.1 seconds and 95% in one second.
    const float soft = 1 - std::exp(-3 * seconds);
    closeness += (holdEachOther ? 1 - closeness : -closeness) * (1 - std::exp(-5 * seconds));
    slide += ((moves ? wantedSlide : 0) - slide) * soft;
    turn += ((moves ? wantedTurn : 0) - turn) * soft;
    const Vector3 line = Quaternion::FromAxis({0, 1, 0}, heading) * Vector3(1, 0, 0);
    middle += line * slide * seconds;
    // Beyond the limit, the pair is drawn back gradually, by up to 80% of its distance per second.
    // A hard limit would stop it with a jerk.
    if (moves && middle.Length() > roam) middle = middle * (1 - std::min(1.F, seconds * 0.8F));
    heading += turn * seconds;
    Place();
}

// The animations are made for fighters of the same size. While a tall and a short fighter hold each other, their sizes
// come closer, so that limbs don't go through the other's body. Players don't notice half of the difference.
float FightAnimationController::ScaleOf(bool player) const {
    constexpr float adapts = 0.55F;
    const float own = Fighter(player).Look().Scale(), other = Fighter(!player).Look().Scale();
    // For sizes 1.1 and 0.9 in a full hold, the average is 1, and the fighters become 1.045 and
    // 0.955. Apart, both keep their own size.
    return Lerp(own, (own + other) / 2, adapts * closeness);
}

void FightAnimationController::Place() {
    const Quaternion turned = Quaternion::FromAxis({0, 1, 0}, heading);
    // The gap suits fighters of size 1. In a full hold it grows with their average, so two
    // fighters of size 1.1 stand 1.254 apart.
    const float apart = gap * Lerp(1.F, (ScaleOf(true) + ScaleOf(false)) / 2, closeness);
    for (const bool player : {true, false}) {
        SceneObject& object = Fighter(player).Object();
        // False for both fighters while nobody celebrates, because an empty value equals neither.
        const bool away = celebrates == player;
        // Moves a fighter who gave up to where the winner doesn't hide them.
        const float aside = celebrates && !away && !Fighter(player).isOut ? (player ? 1.F : -1.F) : 0;
        object.SetLocalPosition(middle + turned * Vector3(player ? -apart / 2 : apart / 2, 0, aside));
        // Normally the fighters face each other. A celebrating fighter is turned around, away from
        // the opponent.
        object.SetLocalRotation(turned * Quaternion::FromAxis({0, 1, 0}, player != away ? 90.F : -90.F));
        // A fighter who is out keeps the last size, so that the body doesn't change on the floor.
        if (!Fighter(player).isOut) object.SetLocalScale(Vector3(1, 1, 1) * ScaleOf(player));
    }
}

bool FightAnimationController::Relax(bool player) {
    constexpr float fade = 0.6F, length = 5.4F, late = 4; // the numbers would hide the fist that is raised before
    // Tells the caller whether the animation was started; a fighter who isn't standing is left
    // alone.
    if (!Fighter(player).Stands()) return false;
    Fighter(player).CrossFade({"proud", length, length, late, fade});
    return true;
}

void FightAnimationController::PlayWinAnimation(bool playerWins, bool atOnce) {
    // Without a fade if the winner isn't standing, since a blend would slide the body up from the
    // floor.
    const float fade = atOnce || !Fighter(playerWins).Stands() ? 0 : 0.4F;
    wantedSlide = wantedTurn = 0;
    celebrates = playerWins;
    holdEachOther = false;
    // Otherwise Drift returns the sizes and the distance to normal over several frames.
    if (atOnce) closeness = 0;
    matLight->SetActive(true);
    Place(); // at once, because the camera cuts to the winner's face
    for (const auto& fighter : {fighter1, fighter2})
        fighter->Displace();
    Fighter(playerWins).CrossFade({chance.Below(2) ? "win_1" : "win_2", 0, 0, 0, fade});
    if (atOnce) Fighter(!playerWins).CrossFade({"beaten", 0, 0, 0, 0}); // the loser stands up after the hold
}

void FightAnimationController::WalkIn(bool player) {
    // Stops Drift, which would put the walking fighter back in the usual place each frame.
    isPresented = true;
    walking = player;
    matLight->SetActive(true);
    walked = 0;
    const float side = player ? -1 : 1;
    entranceLight->SetActive(true);
    entranceLight->SetLocalPosition({-1.4F * side, 2.6F, -0.9F * side});
    entranceLight->LookAt(Object().ToWorld({2 * side, 1.2F, 0}));
    ToggleFighterVisibility(!player, false); // the other fighter would be in front of the camera
    ToggleFighterVisibility(player, true);
    Fighter(player).CrossFade({"walk", 0, 0, 0, 0});
    // Puts the fighter at the start, 0.57 + 2.2 = 2.77 from the center, before the first frame is
    // drawn.
    Walk(0);
}

void FightAnimationController::Walk(float seconds) {
    constexpr float way = 2.2F, speed = 1.25F; // distance in meters, and the speed of the steps in the animation
    walked += seconds;
    // The way takes 2.2 / 1.25 = 1.76 seconds. The limit of 0 keeps a long frame from carrying the
    // fighter too far.
    const float left = std::max(way - walked * speed, 0.F);
    const float side = *walking ? -1 : 1;
    Fighter(*walking).Object().SetLocalPosition({side * (gap / 2 + left), 0, 0});
    if (left > 0) return;
    Fighter(*walking).CrossFade({*walking ? "idle_1" : "idle_2", 0, 0, 0, longestFade});
    // Ends the walk but leaves isPresented set, so the fighter stays in this place.
    walking.reset();
}

void FightAnimationController::Present(std::optional<bool> playerWon, float apart) {
    struct Pose {
        Vector3 place;
        float yaw; // 180 faces the camera
        const char* state;
    };
    const Pose left{{-apart / 2, 0, 0}, 146, "idle_1"}, right{{apart / 2, 0, 0}, 214, "idle_2"};
    const Pose winner{{-0.35F, 0, -0.5F}, 180, "win_1"}, loser{{0.95F, 0, 0.4F}, 206, "beaten"};
    // Must come first: it clears isPresented and the lights, which are set below, and shows the
    // fighter whom WalkIn has hidden.
    Reset();
    isPresented = true;
    stageLights->SetActive(true);
    matLight->SetActive(true);
    for (const bool player : {true, false}) {
        // The distance between the fighters matters only without a winner, because the winner and
        // the loser have fixed places.
        const Pose& pose = !playerWon ? (player ? left : right) : *playerWon == player ? winner : loser;
        SceneObject& object = Fighter(player).Object();
        object.SetLocalPosition(pose.place);
        object.SetLocalRotation(Quaternion::FromAxis({0, 1, 0}, pose.yaw));
        Fighter(player).CrossFade({pose.state, 0, 0, 0, 0});
    }
}

void FightAnimationController::ToggleFighterVisibility(std::optional<bool> player, bool visible) {
    for (const bool which : {true, false})
        if (player.value_or(which) == which) Fighter(which).Object().SetActive(visible);
}

}
