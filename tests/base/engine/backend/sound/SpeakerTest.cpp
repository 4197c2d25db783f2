#include "base/engine/backend/sound/Speaker.h"

#include "base/core/Files.h"
#include "base/engine/World.h"
#include "base/engine/backend/sound/SoundFiles.h"
#include "base/engine/sound/AudioSource.h"

#include <chrono>
#include <cmath>
#include <gtest/gtest.h>
#include <thread>

namespace tolvex {
namespace {

// The sound library's own driver that writes what would be heard into a file.
struct SpeakerTest : testing::Test {
    std::filesystem::path folder = std::filesystem::temp_directory_path() / ("speaker" + std::to_string(getpid()));
    std::filesystem::path heard = folder / "heard.wav";

    SpeakerTest() {
        Files::Write(folder / "sound.conf", "[general]\ndrivers = wave\n[wave]\nfile = " + heard.string() + "\n");
        setenv("ALSOFT_CONF", (folder / "sound.conf").c_str(), 1);
        setenv("ALSOFT_DRIVERS", "wave", 1);
    }
    ~SpeakerTest() override { std::filesystem::remove_all(folder); }

    static void Run(World& world, double seconds) {
        for (double passed = 0; passed < seconds; passed += 0.02) {
            std::this_thread::sleep_for(std::chrono::milliseconds(20));
            world.Step(0.02);
        }
    }
};

TEST_F(SpeakerTest, WhatThePlayerHearsFollowsTheGame) {
    {
        World world;
        const auto speaker = Speaker::Open();
        ASSERT_TRUE(speaker);
        std::vector<std::int16_t> tone(64000);
        for (std::size_t i = 0; i < tone.size(); ++i)
            tone[i] = static_cast<std::int16_t>(16000 * std::sin(double(i) * 0.1));
        auto* source = SceneObject::Make("Source")->AddComponent<AudioSource>();
        source->clip = std::make_shared<AudioClip>("Tone", 1, 32000, tone);
        source->loop = true;
        source->Play();
        Run(world, 0.6);
        source->Stop();
        Run(world, 0.6);
    }
    const std::string file = Files::Read(heard).value();
    const std::vector<std::int16_t> samples = ReadSound(file);
    const auto loudest = [&](double from, double to) {
        int most = 0;
        for (auto i = static_cast<std::size_t>(from * double(samples.size()));
             i < std::size_t(to * double(samples.size())); ++i)
            most = std::max(most, std::abs(int(samples[i])));
        return most;
    };
    EXPECT_GT(loudest(0, 0.4), 3000);
    EXPECT_LT(loudest(0.8, 1), 50);
}

}
}
