// The movement of the feet: walking, running, and quick steps on an agility ladder.
#include "tools/training/Exercise.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

// Walking or running: `speed` in meters per second, `ground` is the fraction of the time that a foot is on the ground,
// `lift` the height of the heels. Feet on the ground move back at walking speed, so that they don't slide.
void ExerciseReader::AddGait(Exercise& exercise, const YAML::Node& gait) {
    const float speed = gait["speed"].as<float>();
    const float ground = gait["ground"].as<float>(0.6F);
    const float flight = 1 - ground;
    const float lift = gait["lift"].as<float>(0.1F);
    const float apart = gait["apart"].as<float>(0.03F);
    const float runs = std::clamp((speed - 1.4F) / 1.2F, 0.F, 1.F);
    const float step = speed * ground * exercise.round;
    const float front = step * Lerp(0.46F, 0.42F, runs); // distance in front of the hips
    const float back = front - step;
    if (gait["travels"].as<bool>(false)) exercise.travel = {0, 0, speed * exercise.round};
    const auto set = [&](Pose::Part part, float share, Vector3 numbers, bool even = false) {
        exercise.courses[part].Set({(share - std::floor(share)) * exercise.round, {numbers, "", ""}, false, even});
    };
    const float heel = std::min(20 + speed * 14, 62.F);
    for (const bool right : {false, true}) {
        const float begin = right ? 0.5F : 0;
        const float side = right ? 1 : -1;
        const auto foot = right ? Pose::RightFoot : Pose::LeftFoot;
        const auto turn = right ? Pose::RightStep : Pose::LeftStep;
        const auto hand = right ? Pose::RightHand : Pose::LeftHand;
        const auto place = [&](float share, float height, float along) {
            set(foot, begin + share, {-side * apart, height, Lerp(back, front, along)});
        };
        set(foot, begin, {-side * apart, 0, front}, true);
        place(ground, 0.004F, 0);
        place(ground + flight * 0.3F, lift, 0.12F);
        place(ground + flight * 0.62F, lift * 0.75F, 0.68F);
        place(ground + flight * 0.9F, lift * 0.2F, 1.02F);
        set(turn, begin, {Lerp(-16.F, -4.F, runs), 0, 0});
        set(turn, begin + ground * 0.2F, {});
        set(turn, begin + ground * 0.5F, {});
        set(turn, begin + ground, {heel, 0, 0});
        set(turn, begin + ground + flight * 0.35F, {heel + 6, 0, 0});
        set(turn, begin + ground + flight * 0.85F, {Lerp(-12.F, 0.F, runs), 0, 0});
        // Each hand moves opposite to the foot on the same side.
        set(hand, begin, Lerp(Vector3(side * 0.26F, 0.95F, -0.13F), Vector3(side * 0.28F, 1.1F, -0.12F), runs));
        set(hand, begin + 0.5F, Lerp(Vector3(side * 0.25F, 0.98F, 0.22F), Vector3(side * 0.13F, 1.33F, 0.3F), runs));
        // A walking body is highest above the foot, a running one between two steps.
        set(Pose::Hips, begin + ground / 2, {side * 0.016F, Lerp(-0.012F, -0.075F, runs), 0});
        set(Pose::Hips, begin + ground / 2 + 0.25F, {0, Lerp(-0.036F, -0.01F, runs), 0});
        set(Pose::Turn, begin, {Lerp(6.F, 7.F, runs), -side * 7, 0});
        set(Pose::Spine, begin, {Lerp(4.F, 5.F, runs), side * Lerp(12.F, 17.F, runs), 0});
    }
}

// Quick steps through the squares of an agility ladder and back: both feet step into each square, one after the other.
void ExerciseReader::AddDrill(Exercise& exercise, const YAML::Node& drill) {
    const int squares = drill["squares"].as<int>();
    const float each = drill["each"].as<float>();
    const float first = drill["first"].as<float>(0);
    const int steps = squares * 4 - 4;
    const float time = exercise.round / float(steps);
    const auto squareOf = [&](int step) {
        const int square = (step % steps + steps) % steps / 2;
        return first + each * float(square < squares ? square : 2 * squares - 2 - square);
    };
    for (int step = 0; step < steps; ++step) {
        const bool right = step % 2;
        const auto foot = right ? Pose::RightFoot : Pose::LeftFoot;
        const auto turn = right ? Pose::RightStep : Pose::LeftStep;
        const float side = right ? -0.01F : 0.01F;
        const float from = squareOf(step - 2);
        const float to = squareOf(step);
        const auto set = [&](Pose::Part part, float late, Vector3 numbers) {
            const float at = (float(step) + late) * time;
            exercise.courses[part].Set({at - exercise.round * std::floor(at / exercise.round), {numbers, "", ""}});
        };
        set(foot, -0.85F, {side, 0, from});
        set(foot, -0.45F, {side, 0.11F, Lerp(from, to, 0.5F)});
        set(foot, 0, {side, 0, to});
        set(turn, -0.85F, {24, 0, 0});
        set(turn, -0.45F, {34, 0, 0});
        set(turn, 0, {16, 0, 0});
        set(Pose::Hips, 0, {right ? 0.02F : -0.02F, -0.1F, (squareOf(step) + squareOf(step - 1)) / 2});
        set(Pose::Hips, -0.5F, {0, -0.07F, (squareOf(step) + squareOf(step - 1) * 2 + squareOf(step - 2)) / 4});
        const float swing = right ? 1 : -1;
        set(Pose::LeftHand, 0, {-0.2F, 1.2F + 0.08F * swing, 0.18F + 0.14F * swing});
        set(Pose::RightHand, 0, {0.2F, 1.2F - 0.08F * swing, 0.18F - 0.14F * swing});
    }
}

}
