/*
 * Runs a ParticleEffect in a World and checks how many particles live and how they change with
 * age. The fixture puts a fresh effect on a scene object; particles come from the rate, from
 * bursts or from a direct call to Emit, and stepping the world ages them.
 */
#include "base/engine/ParticleEffect.h"

#include "base/engine/World.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

struct ParticleEffectTest : testing::Test {
    World world;
    ParticleEffect* effect = SceneObject::Make("Sparks")->AddComponent<ParticleEffect>();
};

TEST_F(ParticleEffectTest, EmitsByRateInBurstsAndOnRequest) {
    effect->rate = 50;
    effect->lifetime = {0.5F, 0.5F};
    world.Run(2);
    // 50 particles a second that live 0.5 s each leave about 25 alive.
    EXPECT_NEAR(static_cast<double>(effect->Particles().size()), 25, 1);
    effect->emission = false;
    world.Run(1);
    EXPECT_TRUE(effect->Particles().empty());
    effect->Emit(7);
    EXPECT_EQ(effect->Particles().size(), 7U);

    effect->Clear();
    effect->emission = true;
    effect->rate = 0;
    effect->looping = false;
    effect->duration = 1;
    effect->bursts = {{.time = 0, .count = 5, .cycles = 3, .interval = 0.1F}};
    effect->Play();
    world.Step(0.15);
    // By 0.15 s the cycles at 0 and 0.1 s have fired, 5 particles each; the third is due at 0.2 s.
    EXPECT_EQ(effect->Particles().size(), 10U);
    world.Run(3);
    EXPECT_TRUE(effect->IsFinished());
}

TEST_F(ParticleEffectTest, ParticlesFollowTheirSpaceAndChangeOverTime) {
    effect->SetEnabled(true);
    effect->rate = 0;
    effect->shape = ParticleShape::Box;
    effect->boxSize = {};
    effect->lifetime = {1, 1};
    effect->speed = {2, 2};
    effect->size = {1, 1};
    effect->sizeOverLife = {1, 0};
    effect->colorOverLife = {Color(1, 1, 1, 1), Color(1, 1, 1, 0)};
    effect->inWorld = true;
    effect->Object().SetPosition({5, 0, 0});
    effect->Emit(1);
    // The particle was emitted at x = 5, and with inWorld it must not follow the object to 9.
    effect->Object().SetPosition({9, 0, 0});
    world.Step(0.5);
    const Particle& particle = effect->Particles().at(0);
    EXPECT_FLOAT_EQ(particle.position.x, 5);
    // A speed of 2 for 0.5 s moves it by 1 along z. Half its life is over, so size and alpha are
    // halfway from 1 to 0.
    EXPECT_FLOAT_EQ(particle.position.z, 1);
    EXPECT_FLOAT_EQ(particle.size, 0.5F);
    EXPECT_FLOAT_EQ(particle.color.a, 0.5F);
}

}
}
