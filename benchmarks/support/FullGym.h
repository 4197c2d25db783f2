#pragma once

#include "base/engine/Renderer.h"
#include "base/engine/SceneLoader.h"
#include "base/engine/Template.h"
#include "base/engine/World.h"
#include "base/engine/animation/Animator.h"
#include "client/appearance/FighterLook.h"
#include "client/device/quality/GameQualitySettings.h"

#include <string>

namespace tolvex {

// 1 is LOW, 3 is HIGH.
inline void SetQuality(std::int64_t level) {
    GameQualitySettings::Load(static_cast<QualitySettingLevels>(level))->Apply();
}

// The biggest gym as full as a player makes it: every cell is taken, and twenty train.
inline void FillGym() {
    SceneLoader::Load("Gym_13");
    World::Current().FindWithTag("GymCamera")->Parent()->FindDeepChild("floor")->SetActive(false);
    Template::Get("Floors/Gym_13Full")->Make();
    constexpr std::size_t wanted = 20;
    const char* const moves[] = {"Walk", "Squat", "ShadowBoxing", "Stretching"};
    for (std::size_t i = World::Current().FindComponents<FighterLook>().size(); i < wanted; ++i) {
        SceneObject* const member = Template::Get(i % 2 ? "Fighters/GymMan" : "Fighters/GymWoman")->Make();
        member->SetPosition({float(i) * 1.35F - 9, 0, i % 3 ? -0.5F : 14.5F}); // on the lane
        auto* const look = member->AddComponent<FighterLook>();
        look->seed = static_cast<std::int32_t>(i);
        look->hair = i % 2 ? "Short" : "Bun";
        look->pants = 1;
        auto* const animator = member->GetComponent<Animator>();
        animator->SetController(AnimatorController::Get("Animators/Fighter"));
        animator->Play(moves[i % 4]);
    }
}

}
