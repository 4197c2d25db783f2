/*
 * Makes a fighter train at a machine by playing named animations in turn. Begin creates the
 * trainee, shows the first variation and schedules ChangeVariation, which then reschedules itself.
 * Show is the one place that switches the fighter, the held thing and the machine, so that the
 * three stay together. Variation 0 is the training, and the higher ones are breaks.
 */
#include "client/gym/views/GymWorkout.h"

#include "base/core/RandomGenerator.h"
#include "client/gym/views/GymFighter.h"

#include <algorithm>

namespace tolvex {

namespace {

// Higher points are seats, where the fighter's feet are on the floor.
constexpr float HighestFloor = 0.3F;
constexpr float WorkoutFadeSeconds = 0.35F;

// Random speeds prevent neighbours from moving in sync.
constexpr Vector2 Speeds{0.92F, 1.08F};
constexpr Vector2 WorksFor{18, 40}; // seconds until a break

}

DESCRIBE(GymWorkout, Component) {}

void GymWorkout::Begin(const FighterInfo& fighter, const GymItemAnimationData& data, std::uint8_t trainingType) {
    // The data must have an entry for trainingType with at least one name, because front() is read
    // below.
    variations = *data.TrainingTypeVariations.Find(trainingType);
    isWoman = GymFighter::IsWoman(fighter);
    trainee = GymFighter::Make(fighter.GetAppearanceData(), GymFighter::Place::AtMachine, &Object());
    if (const std::string* const point = data.Points.Find(trainingType)) StandAtPoint(*point);
    trainee->entry = variations.front();
    trainee->Rebind();
    trainee->speed = GymFighter::Between(Speeds);
    // The machine gets the same random speed, or it would drift away from the fighter's movement.
    if (auto* const machine = GetComponent<Animator>()) machine->speed = trainee->speed;
    Show(0, GymFighter::Between({0, 1}));
    CallLater({this, &GymWorkout::ChangeVariation}, GymFighter::Between(WorksFor));
}

void GymWorkout::StandAtPoint(const std::string& name) {
    const SceneObject* const point = Object().Find(name);
    if (!point) return;
    const Vector3 at = point->LocalPosition();
    // A seat at 0.45 puts the fighter at 0, while a point at 0.2 keeps its height.
    trainee->Object().SetLocalPosition({at.x, at.y > HighestFloor ? 0 : at.y, at.z});
    trainee->Object().SetLocalRotation(point->LocalRotation());
}

void GymWorkout::Show(std::size_t variation, float begin) {
    current = variation;
    const std::string& way = variations[variation];
    trainee->CrossFadeInSeconds(way, WorkoutFadeSeconds, 0, begin);
    if (held) held->Destroy();
    held = GymFighter::Hold(trainee->Object(), way, isWoman);
    auto* const machine = GetComponent<Animator>();
    if (!machine) return;
    const std::string moves = GymFighter::MotionOfThing(way, isWoman);
    machine->CrossFadeInSeconds(machine->HasState(moves) ? moves : "Rest", WorkoutFadeSeconds, 0, begin);
}

void GymWorkout::ChangeVariation() {
    if (variations.size() < 2) return;
    const bool rests = current == 0;
    // With four variations, Below(3) gives 0 to 2, so the break is 1 to 3.
    Show(rests ? 1 + static_cast<std::size_t>(
                         CustomRandom::Random().Below(static_cast<std::int32_t>(variations.size()) - 1))
               : 0);
    CallLater({this, &GymWorkout::ChangeVariation},
              rests ? trainee->CurrentState().length : GymFighter::Between(WorksFor));
}

void GymWorkout::SetVariationValue(float value) {
    // Otherwise the pending call would soon replace the selected variation.
    CancelCall({this, &GymWorkout::ChangeVariation});
    const auto count = static_cast<float>(variations.size());
    // With four variations, 0.5 selects 2, and 1 would give 4, which is limited to 3.
    Show(static_cast<std::size_t>(std::clamp(value * count, 0.F, count - 1)));
}

}
