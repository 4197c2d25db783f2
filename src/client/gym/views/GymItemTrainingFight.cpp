/*
 * Stages a sparring pair at a gym item and loops its fight animations. PutOnTraining picks the
 * sequences for the training and makes both fighters; it has to run before SetVariationValue,
 * which reads those sequences. From then on BeginSequence chooses a sequence, and NextPair plays
 * it pair by pair through timed calls to itself, then rests and hands back.
 */
#include "client/gym/views/GymItemTrainingFight.h"

#include "base/core/RandomGenerator.h"
#include "client/appearance/AppearanceGuru.h"
#include "client/gym/views/GymFighter.h"

#include <algorithm>

namespace tolvex {

namespace {

constexpr float Gap = 1.14F; // between two fighters, in all animations
constexpr float FadeSeconds = 0.24F;
constexpr float Speed = 0.9F; // training is slower than a fight
constexpr const char* Ready = "Standing_idle_Attacker";

}

DESCRIBE(GymItemTrainingFight, Component) {}

void GymItemTrainingFight::PutOnTraining(const FighterInfo& fighter, std::uint8_t trainingType) {
    sequences = &GymItemsTrainingAnimationData::SparringFor(trainingType);
    const Vector3 red = Object().Find("red")->LocalPosition();
    const Vector3 blue = Object().Find("blue")->LocalPosition();
    const Vector3 middle = (red + blue) * 0.5F;
    // The markers give the middle and the direction, but the distance is Gap. With red at x = -1
    // and blue at x = 1, the fighters stand at -0.57 and 0.57.
    const Vector3 half = (blue - red).Normalized() * (Gap / 2);
    const AppearanceData look = fighter.GetAppearanceData();
    attacker = Make(look, middle - half, middle + half);
    defender = Make(AppearanceGuru::GetSparringPartner(look), middle + half, middle - half);
    BeginSequence();
}

Animator* GymItemTrainingFight::Make(const AppearanceData& look, Vector3 place, Vector3 partner) {
    Animator* const animator = GymFighter::Make(look, GymFighter::Place::Sparring, &Object());
    animator->speed = Speed;
    animator->Object().SetLocalPosition(place);
    animator->Object().SetLocalRotation(Quaternion::Looking((partner - place).Normalized()));
    return animator;
}

void GymItemTrainingFight::BeginSequence() {
    RandomGenerator& random = CustomRandom::Random();
    current = chosen.value_or(static_cast<std::size_t>(random.Below(static_cast<std::int32_t>(sequences->size()))));
    // When turned, the two swap roles for the whole sequence, though attacker remains the same
    // person.
    isTurned = random.Below(2) == 1;
    next = 0;
    NextPair();
}

void GymItemTrainingFight::NextPair() {
    const auto& pairs = (*sequences)[current].FightAnimationPairs;
    // After the last pair both stand ready for a random moment before the next sequence.
    if (next == pairs.size()) {
        Show(Ready, Ready);
        constexpr Vector2 waits{0.4F, 1.6F}; // seconds
        return CallLater({this, &GymItemTrainingFight::BeginSequence}, GymFighter::Between(waits));
    }
    const FightAnimationPair& pair = pairs[next++];
    Show(pair.AttackerAnimationName, pair.DefenderAnimationName);
    CallLater({this, &GymItemTrainingFight::NextPair}, attacker->CurrentState().length);
}

void GymItemTrainingFight::Show(const std::string& first, const std::string& second) {
    attacker->CrossFadeInSeconds(isTurned ? second : first, FadeSeconds);
    defender->CrossFadeInSeconds(isTurned ? first : second, FadeSeconds);
}

void GymItemTrainingFight::SetVariationValue(float value) {
    const auto count = static_cast<float>(sequences->size());
    // With 4 sequences, 0.5 chooses index 2, while 1 would give 4 and is clamped to 3. The choice
    // is kept, so later sequences repeat it.
    chosen = static_cast<std::size_t>(std::clamp(value * count, 0.F, count - 1));
    // Either call may be pending. Left alone, it would run a second chain of calls that advances
    // the same counter.
    CancelCall({this, &GymItemTrainingFight::NextPair});
    CancelCall({this, &GymItemTrainingFight::BeginSequence});
    BeginSequence();
}

}
