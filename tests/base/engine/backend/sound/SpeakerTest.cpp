/*
 * Plays sounds through a real Speaker and judges the result by the WAV file that the sound
 * library's wave driver writes. The fixture points the library at that file with environment
 * variables before a Speaker opens a device, and Run then advances the game together with the
 * clock while the library plays. Tests that use a Speaker let it and the World go at the end of a
 * block before they read the file with Heard. Two replaced library functions, steered by flags
 * that outlive a test, imitate a missing or an unplugged device.
 */
#include "base/engine/backend/sound/Speaker.h"

#include "base/core/Files.h"
#include "base/engine/World.h"
#include "base/engine/backend/sound/SoundFiles.h"
#include "base/engine/sound/AudioSource.h"

#include <AL/alc.h>
#include <AL/alext.h>
#include <algorithm>
#include <alsa/asoundlib.h>
#include <chrono>
#include <cmath>
#include <dlfcn.h>
#include <gtest/gtest.h>
#include <thread>
#include <utility>

namespace {

bool isOpenedByAlsa = false;
bool isUnplugging = false;
// Only compared with the device that is asked about, never dereferenced. It keeps its value after
// the test.
const ALCdevice* unplugged = nullptr;

// Whether ALSA's settings, which it has read at some time, name a device.
bool AlsaHasDevice() {
    // snd_config_update reads the settings again only when the files on ALSA's configuration path
    // have changed, so a file that a hook includes can appear without being noticed here.
    snd_config_t* device;
    return snd_config_update() >= 0 && snd_config_search(snd_config, "pcm.default", &device) == 0;
}

}

// These replace the library's functions, so that a test can unplug the device that the game uses.
extern "C" ALCdevice* alcOpenDevice(const ALCchar* name) {
    // RTLD_NEXT finds the definition after this one, which is the library's. A plain call would
    // come back here and recurse without end.
    static const auto real = reinterpret_cast<decltype(&alcOpenDevice)>(dlsym(RTLD_NEXT, "alcOpenDevice"));
    return isOpenedByAlsa && !AlsaHasDevice() ? nullptr : real(name);
}
extern "C" void alcGetIntegerv(ALCdevice* device, ALCenum what, ALCsizei size, ALCint* values) {
    static const auto real = reinterpret_cast<decltype(&alcGetIntegerv)>(dlsym(RTLD_NEXT, "alcGetIntegerv"));
    real(device, what, size, values);
    if (what != ALC_CONNECTED) return;
    // The first device that is asked about its connection after isUnplugging was set becomes the
    // unplugged one. The exchange clears the flag, so a device opened later isn't unplugged as
    // well.
    if (std::exchange(isUnplugging, false)) unplugged = device;
    if (device == unplugged) *values = 0;
}

namespace tolvex {
namespace {

// Uses a driver of the sound library that writes the output to a file.
struct SpeakerTest : testing::Test {
    // The name depends on the process alone, so the tests of one run share these paths. The
    // destructor must empty the folder, or a test that checks whether the WAV file exists would
    // see an earlier one.
    std::filesystem::path folder = std::filesystem::temp_directory_path() / ("speaker" + std::to_string(getpid()));
    std::filesystem::path heard = folder / "heard.wav";

    SpeakerTest() {
        Files::Write(folder / "sound.conf", "[general]\ndrivers = wave\n[wave]\nfile = " + heard.string() + "\n");
        setenv("ALSOFT_CONF", (folder / "sound.conf").c_str(), 1);
        setenv("ALSOFT_DRIVERS", "wave", 1);
    }
    ~SpeakerTest() override { std::filesystem::remove_all(folder); }

    std::vector<std::int16_t> Heard() const { return ReadSound(Files::Read(heard).value()); }
    static void Run(World& world, double seconds) {
        // The library plays by the clock, not by the world's time, so each step of 0.02 seconds
        // also sleeps for that long.
        for (double passed = 0; passed < seconds; passed += 0.02) {
            std::this_thread::sleep_for(std::chrono::milliseconds(20));
            world.Step(0.02);
        }
    }
};

TEST_F(SpeakerTest, ASoundIsHeardUntilTheGameStopsIt) {
    {
        World world;
        const Speaker speaker;
        std::vector<std::int16_t> tone(64000);
        // At 32000 samples a second, 0.1 radians a sample make a tone of about 509 Hz.
        for (std::size_t i = 0; i < tone.size(); ++i)
            tone[i] = static_cast<std::int16_t>(16000 * std::sin(double(i) * 0.1));
        auto* source = SceneObject::Make("Source")->AddComponent<AudioSource>();
        source->clip = std::make_shared<AudioClip>("Tone", 1, 32000, tone);
        source->loop = true;
        source->Play();
        // Waits by play time, because decoding delays the start by an unknown time. The tone
        // loops, so it can't end by itself before Stop.
        while (source->PlayTime() < 0.6F) // wait until it is decoded
            Run(world, 0.02);
        source->Stop();
        Run(world, 0.6);
    }
    const std::vector<std::int16_t> samples = Heard();
    // Takes fractions of the whole file, so the checks don't depend on how long the start took.
    // For example, 0.9 to 1 is the last tenth, well inside the 0.6 seconds after Stop.
    const auto loudest = [&](double from, double to) {
        int most = 0;
        for (auto i = static_cast<std::size_t>(from * double(samples.size()));
             i < std::size_t(to * double(samples.size())); ++i)
            most = std::max(most, std::abs(int(samples[i])));
        return most;
    };
    EXPECT_GT(loudest(0, 1), 3000);
    EXPECT_LT(loudest(0.9, 1), 50);
    int steepest = 0;
    // The file holds two interleaved channels, so the previous sample of the same channel is two
    // back. At 44100 frames a second the full tone changes by at most about 16000 × 0.1 × 32000 /
    // 44100 ≈ 1161 a frame, while a sudden cut near its peak would change by far more than 2000.
    for (std::size_t i = 2; i < samples.size(); ++i)
        steepest = std::max(steepest, std::abs(samples[i] - samples[i - 2]));
    EXPECT_LT(steepest, 2000) << "a stopped sound must not click";
}

TEST_F(SpeakerTest, ShortSoundAfterALongFrameIsComplete) {
    {
        World world;
        const Speaker speaker;
        SceneObject::Make("Source")->AddComponent<AudioSource>()->PlayOneShot(
            std::make_shared<AudioClip>("Click", 1, 32000, std::vector<std::int16_t>(3200, 16000)));
        // One frame that is five times as long as the click of 3200 / 32000 = 0.1 seconds. If this
        // frame counted as play time, the click would be over before it was heard.
        world.Step(0.5);
        Run(world, 0.5);
    }
    const auto loud = std::ranges::count_if(Heard(), [](std::int16_t sample) { return sample > 3000; });
    // Dividing by two channels and 44100 frames gives seconds: a complete click has about 8820
    // loud samples, which is 0.1.
    EXPECT_NEAR(static_cast<double>(loud) / 2 / 44100, 0.1, 0.01);
}

// ALSA's settings include those of the sound server only while it runs.
TEST_F(SpeakerTest, FindsASoundServerThatStartsLater) {
    const std::filesystem::path settings = folder / "alsa.conf", server = folder / "server.conf";
    // With errors off, ALSA accepts that the server's file doesn't exist yet and simply finds no
    // default device.
    Files::Write(settings, "@hooks [ { func load files [ \"" + server.string() + "\" ] errors false } ]\n");
    setenv("ALSA_CONFIG_PATH", settings.c_str(), 1);
    {
        World world;
        isOpenedByAlsa = true;
        const Speaker speaker;
        auto* source = SceneObject::Make("Source")->AddComponent<AudioSource>();
        source->clip = std::make_shared<AudioClip>("Tone", 1, 32000, std::vector<std::int16_t>(32000, 16000));
        source->loop = true;
        source->Play();
        Run(world, 1.5); // includes a try without success
        EXPECT_FALSE(std::filesystem::exists(heard));
        Files::Write(server, "pcm.default { type null }\n");
        // Gives the speaker up to 10 seconds to try again, and goes on as soon as the driver has
        // made the file.
        for (int i = 0; i < 20 && !std::filesystem::exists(heard); ++i)
            Run(world, 0.5);
        Run(world, 1);
    }
    // Comes before the assertion, which leaves the test when it fails. Otherwise the flag would
    // stay set for the tests that follow.
    isOpenedByAlsa = false;
    ASSERT_TRUE(std::filesystem::exists(heard));
    EXPECT_GT(std::ranges::max(Heard()), 3000);
}

TEST_F(SpeakerTest, ContinuesOnAnotherDeviceAfterTheFirstIsUnplugged) {
    {
        World world;
        const Speaker speaker;
        auto* source = SceneObject::Make("Source")->AddComponent<AudioSource>();
        source->clip = std::make_shared<AudioClip>("Tone", 1, 32000, std::vector<std::int16_t>(32000, 16000));
        source->loop = true;
        source->Play();
        Run(world, 0.2);
        std::filesystem::remove(heard); // only another device makes it again
        // Takes effect when the speaker next asks whether its device is connected.
        isUnplugging = true;
        for (int i = 0; i < 20 && !std::filesystem::exists(heard); ++i)
            Run(world, 0.5);
        Run(world, 1);
    }
    ASSERT_TRUE(std::filesystem::exists(heard));
    EXPECT_GT(std::ranges::max(Heard()), 3000);
}

TEST(SoundFilesTest, CompressedSoundsDontClipAndStayTheSame) {
    const std::filesystem::path file = std::filesystem::temp_directory_path() / ("loud" + std::to_string(getpid()));
    std::vector<float> tone(32000);
    for (std::size_t i = 0; i < tone.size(); ++i)
        tone[i] = static_cast<float>(1.1 * std::sin(double(i) * 0.05));
    WriteSound(file, {1, 32000, 0}, tone, 0.3);
    const std::string first = Files::Read(file).value();
    WriteSound(file, {1, 32000, 0}, tone, 0.3);
    EXPECT_EQ(Files::Read(file), first) << "the same sound gives another file";
    std::filesystem::remove(file);
    const std::vector<std::int16_t> samples = ReadSound(first);
    // The tone itself changes by at most about 1.1 × 0.05 × 32767 ≈ 1802 a sample. A peak of 1.1
    // that wrapped round from 32767 to -32768 would jump by about 65000.
    for (std::size_t i = 1; i < samples.size(); ++i)
        ASSERT_LT(std::abs(samples[i] - samples[i - 1]), 4000) << i;
}

}
}
