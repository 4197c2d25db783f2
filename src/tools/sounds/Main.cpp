/*
 * Command-line tool that creates the audio files below one given folder. The entry point stores
 * the folder in root, then runs the Make functions and finally writes the songs. Most effects pass
 * through Save, which sets their level and writes one channel; SaveFew calls it for numbered
 * variants, each with its own random seed. Murmurs and songs are written directly. Seeds are
 * fixed, so the random choices don't depend on when the tool is run, but within a function that
 * shares one Chance they depend on the order of the calls.
 */
#include "base/engine/backend/sound/SoundFiles.h"
#include "tools/Tool.h"
#include "tools/sounds/Effects.h"
#include "tools/sounds/Songs.h"

#include <cmath>
#include <numbers>
#include <string>

namespace tolvex {
namespace {

using std::numbers::pi;

// Must be set before the first Save, as the paths of all files start with it.
std::filesystem::path root;

// The sound is taken by value because Finish changes it; the caller's copy keeps its level. The
// path has no extension and may contain folders, which are created when needed.
void Save(const std::string& path, Sound sound, double peak = 0.85) {
    sound.Finish(peak);
    const std::filesystem::path file = root / "Audio" / (path + ".ogg");
    std::filesystem::create_directories(file.parent_path());
    WriteSound(file, {1, Rate, 0}, sound.samples, 0.35);
}

// Variants are numbered from 1 and seeded separately: seed 2 with a count of 5 uses 201 to 205. A
// higher count therefore adds files without changing the existing ones. With fewer than 100
// variants, neighbouring seeds don't overlap.
void SaveFew(const std::string& path, int count, unsigned seed, const std::function<Sound(Chance&)>& make,
             double peak = 0.85) {
    for (int i = 1; i <= count; ++i) {
        Chance chance(seed * 100 + unsigned(i));
        Save(path + std::to_string(i), make(chance), peak);
    }
}

// Writes hits, critical hits and misses for each group of moves. The seed goes up by one for each
// set, so Punch uses 2, 3 and 4 and Elbow 5, 6 and 7. Inserting a group anywhere but at the end
// gives all later groups, and the two sets after the loop, other random numbers.
void MakeMoves() {
    struct Group {
        const char* name;
        Blow blow;
        double speed; // speed of the sound of a miss
    };
    // The numbers in the inner braces follow the order of the members of Blow: weight, snap,
    // cloth, critical.
    const Group groups[] = {{"Punch", {0.8, 1.1, 0, 0}, 1.3},     {"Elbow", {0.6, 1.6, 0, 0}, 1.4},
                            {"LowKick", {1.3, 1.3, 0, 0}, 1},     {"HighKick", {1.5, 1.2, 0, 0}, 0.9},
                            {"Knee", {1.7, 0.5, 0.2, 0}, 0.8},    {"Takedown", {2.6, 0.3, 1, 0}, 0.6},
                            {"Clinch", {0.9, 0.35, 1.2, 0}, 0.5}, {"Grappling", {1.2, 0.1, 1.6, 0}, 0.45}};
    unsigned seed = 1;
    for (const Group& group : groups) {
        const std::string folder = std::string("Fight/MoveGroups/") + group.name;
        SaveFew(folder + "/Hit/Hit_", 5, ++seed, [&](Chance& chance) { return Hit(group.blow, chance); });
        SaveFew(
            folder + "/Crit/Crit_", 3, ++seed,
            [&](Chance& chance) {
                // A critical hit is the same blow, only 30% heavier and with the boom: a Punch
                // goes from 0.8 to 1.04. The copy keeps the table unchanged for the misses.
                Blow blow = group.blow;
                blow.weight *= 1.3;
                blow.critical = 1;
                return Hit(blow, chance);
            },
            0.88);
        SaveFew(
            folder + "/Miss/Miss_", 4, ++seed,
            [&](Chance& chance) {
                // Faster misses are also shorter: a speed of 1.3 lasts 0.26 seconds and 0.8 lasts
                // 0.43. Takedown, Clinch and Grappling lie below the limit of 0.7 and rustle
                // instead, since nothing swings through the air.
                return group.speed > 0.7 ? Whoosh(0.34 / group.speed, group.speed, chance) : Rustle(0.5, chance);
            },
            0.5);
    }
    SaveFew("Fight/DefenderMiss/Slip_", 5, ++seed, [](Chance& chance) { return Whoosh(0.28, 0.8, chance); }, 0.4);
    SaveFew(
        "Fight/DefenderCrit/Slam_", 3, ++seed, [](Chance& chance) { return Hit({3, 0.6, 0.6, 0.7}, chance); }, 0.88);
}

// Both voices run through the same recipes. Only the base pitch, the seeds, the folder and the
// flag for the size of the mouth differ, so a change to a recipe affects both.
void MakeVoices() {
    for (const bool woman : {false, true}) {
        const std::string of = woman ? "/Female/" : "/Male/";
        const double pitch = woman ? 265 : 138;
        const unsigned seed = woman ? 500 : 400;
        SaveFew(
            "Fight/Grunts" + of + "Grunt_", 5, seed,
            [&](Chance& chance) {
                // One random pitch is drawn first and used for both ends, so that each grunt falls
                // by the same ratio, from 1.25 to 0.75, however high it starts.
                const double p = pitch * chance(0.92, 1.15);
                return Voice({chance(0.13, 0.24), p * 1.25, p * 0.75, 'a', 'u', 0.5, 0.5, woman}, chance)
                    .Room(0.5, 0.1);
            },
            0.7);
        SaveFew(
            "Fight/KnockOut" + of + "KnockOut_", 3, seed + 1,
            [&](Chance& chance) {
                // The breath starts at 0.45 seconds, before the shortest voice of 0.6 has ended,
                // so the cry runs into the exhalation without a gap.
                Sound fall = Voice({chance(0.6, 0.8), pitch * 1.3, pitch * 0.5, 'o', 'm', 0.6, 0.7, woman}, chance);
                return fall.Add(Gasp({.length = 0.5, .woman = woman}, chance), 0.45, 0.5).Room(0.8, 0.2);
            },
            0.75);
        SaveFew(
            "Fight/Submission/Gasps" + of + "Gasp_", 3, seed + 2,
            [&](Chance& chance) {
                Sound gasp = Gasp({.length = chance(0.35, 0.5), .inwards = true, .woman = woman}, chance);
                return gasp.Add(Voice({0.3, pitch * 1.3, pitch * 1.1, 'm', 'u', 0.7, 0.8, woman}, chance), 0.42, 0.6);
            },
            0.55);
        SaveFew(
            "Fight/Submission/Escapes" + of + "Escape_", 2, seed + 3,
            [&](Chance& chance) {
                Sound effort = Voice({0.5, pitch, pitch * 1.5, 'u', 'a', 0.5, 0.6, woman}, chance);
                return effort.Add(Gasp({.length = 0.6, .woman = woman}, chance), 0.5, 0.9)
                    .Add(Rustle(0.5, chance), 0.1, 0.4);
            },
            0.65);
        SaveFew(
            "Fight/Submission/Finishes" + of + "Finish_", 2, seed + 4,
            [&](Chance& chance) {
                Sound groan = Voice({0.7, pitch * 1.5, pitch * 1.1, 'e', 'a', 0.5, 0.9, woman}, chance);
                // The taps come at 0.55, 0.7 and 0.85 seconds: the first while the groan still
                // sounds, the last after its 0.7 seconds are over.
                for (int tap = 0; tap < 3; ++tap)
                    groan.Add(Hit({0.5, 0.8, 0, 0}, chance), 0.55 + 0.15 * tap, 0.5);
                return groan;
            },
            0.7);
    }
}

void MakeFight() {
    SaveFew(
        "Fight/Crowds/Excited/Crowd_Excited_", 3, 601,
        [](Chance& chance) { return Crowd(chance(2.6, 3.6), true, chance); }, 0.75);
    SaveFew(
        "Fight/Crowds/Disappointed/Crowd_Disappointed_", 2, 602,
        [](Chance& chance) { return Crowd(chance(1.8, 2.3), false, chance); }, 0.7);
    // Shared by the murmurs, the clapper and the heartbeat in this order. Moving one of them, or
    // changing how many numbers it draws, changes those that follow. The bells take no random
    // numbers.
    Chance chance(603);
    // The murmurs don't go through Save, so their folder is created here. Murmur has already set
    // their level, and their ends must keep matching for the loop.
    std::filesystem::create_directories(root / "Audio/Fight/Crowds");
    for (const auto& [name, seconds] : {std::pair("Crowd_Murmur", 14.0), {"Crowd_Hall", 17.0}})
        WriteSound(root / "Audio/Fight/Crowds" / (std::string(name) + ".ogg"), {1, Rate, 0},
                   Murmur(seconds, chance).samples, 0.3);
    Save("Fight/Round_Start", RingBell(1), 0.3);
    Save("Fight/Round_AlmostOver", Clapper(3, chance), 0.7);
    Save("Fight/Round_End", RingBell(3), 0.28);
    // Two heartbeats of two thumps, 0.95 seconds apart. The first thump of each pair is the louder
    // one; comparing with == works here because the values are the same literals as in the list.
    Sound heart;
    for (const double at : {0.0, 0.24, 0.95, 1.19})
        heart.Add(Hit({2.4, 0, 0, 0}, chance).LowPass(150), at, at == 0.0 || at == 0.95 ? 1 : 0.7);
    Save("Fight/HeartBeat", heart, 0.8);
}

void MakeGym() {
    Chance chance(700);
    // Puts a sound at the other end of the hall: the low-pass filter takes the treble away and the
    // room adds a long echo. Each gym one-shot passes through it once, after its parts have been
    // put together.
    const auto far = [](Sound sound) { return sound.LowPass(2600).Room(1.3, 0.6, 2400); };
    // Takes the times of the punches in seconds. About half of them get a short breath, and the
    // chain of the bag clinks 0.05 seconds after each.
    const auto combination = [&](std::initializer_list<double> beats) {
        Sound all;
        for (const double at : beats) {
            all.Add(Hit({chance(0.9, 1.3), 0.8, 0, 0}, chance), at, chance(0.6, 1));
            if (chance() < 0.5) all.Add(Gasp({.length = 0.12}, chance), at, 0.35);
            all.Add(Clink(chance), at + 0.05, 0.03);
        }
        return all;
    };
    const std::string oneShots = "Gym/AmbienceOneshots/Gym_Ambience_";
    Save(oneShots + "Boxing1", far(combination({0, 0.22, 0.62, 0.8, 1.5, 1.7, 1.9})), 0.5);
    Save(oneShots + "Boxing2", far(combination({0, 0.3, 0.45, 1.1, 1.32, 1.5, 2.3, 2.5})), 0.5);
    Sound rope;
    // A turn of the rope takes 0.4 seconds: the whoosh at its start, the slap on the floor at 0.17
    // and the landing of the feet at 0.22.
    for (int i = 0; i < 12; ++i) {
        rope.Add(Whoosh(0.2, 0.9, chance), 0.4 * i, 0.4);
        Sound slap = Noise(0.04, chance).BandPass(1500, 1);
        rope.Add(slap.Times([](double t) { return Decay(t, 0.008); }), 0.4 * i + 0.17, 1.6);
        rope.Add(Hit({0.5, 0.2, 0, 0}, chance), 0.4 * i + 0.22, 0.14);
    }
    Save(oneShots + "SkippingRope", far(rope), 0.4);
    Sound weights;
    for (const double at : {0.0, 0.9, 1.02, 2.1, 2.2})
        weights.Add(Clink(chance), at, chance(0.5, 1));
    Save(oneShots + "Weights", far(weights), 0.4);
    Sound speedBag;
    for (int i = 0; i < 30; ++i) {
        Sound tap = Noise(0.05, chance).BandPass(520, 2);
        // Three taps form one swing of the bag, so the first of every three is louder. The random
        // delay of up to 6 milliseconds keeps the row from sounding mechanical.
        speedBag.Add(tap.Times([](double t) { return Decay(t, 0.012); }), 0.1 * i + chance(0, 0.006), i % 3 ? 0.55 : 1);
    }
    Save(oneShots + "SpeedBag", far(speedBag), 0.4);
    Save(oneShots + "Coach",
         far(Voice({0.22, 190, 160, 'o', 'e', 0.2, 0.4, false}, chance)
                 .Add(Voice({0.3, 205, 140, 'a', 'u', 0.2, 0.4, false}, chance), 0.3)),
         0.35);
    Sound breathing;
    // A breath takes 1.35 seconds: in from 0 to 0.55, out from 0.62 to 1.27, then a short pause
    // before the next.
    for (int i = 0; i < 4; ++i) {
        breathing.Add(Gasp({.length = 0.55, .inwards = true}, chance), 1.35 * i, 0.6);
        breathing.Add(Gasp({.length = 0.65}, chance), 1.35 * i + 0.62, 1);
    }
    Save("Gym/Gym_Ambience_HeavyBreathing", breathing, 0.45);
    Save("Gym/Designer_Rotate", Rustle(0.16, chance).Add(Clink(chance), 0.02, 0.25), 0.4);
    Save("Gym/Designer_PlaceItem", Hit({1.8, 0.25, 0.2, 0}, chance).Add(Clink(chance), 0.02, 0.2), 0.6);
    Save("Gym/Designer_Apply", Clink(chance).Add(Bell(880, 0.7, 0.4), 0.03, 0.5).Add(Bell(1318, 0.8, 0.4), 0.12, 0.5),
         0.5);
    Save("Gym/Designer_Close", Whoosh(0.22, 0.7, chance), 0.35);
}

// Soft bells with a little noise: a short series of notes, `apart` seconds from each other.
Sound Chime(std::initializer_list<double> notes, double apart, double seconds, double brightness = 0.5) {
    Sound chime;
    double at = 0;
    // The notes overlap, since each rings on while the next one starts: four notes that are 0.07
    // apart begin at 0, 0.07, 0.14 and 0.21 seconds.
    for (const double hertz : notes) {
        chime.Add(Bell(hertz, seconds, brightness), at, 0.6);
        at += apart;
    }
    return chime.Room(0.9, 0.14, 6000);
}

Sound Coins(int count, Chance& chance) {
    Sound coins;
    for (int i = 0; i < count; ++i)
        coins.Add(Bell(chance(2300, 3700), 0.35, 1.2), 0.045 * i + chance(0, 0.02), chance(0.3, 0.7));
    return coins.HighPass(900).Room(0.5, 0.12, 7000);
}

void MakeInterface() {
    // Pitches in hertz, tuned to A4 = 440. They all belong to D major, so sounds that play close
    // together don't clash.
    constexpr double D5 = 587.33, E5 = 659.26, Fs5 = 739.99, G5 = 783.99, A5 = 880, B5 = 987.77, D6 = 1174.66,
                     Fs6 = 1479.98, A4 = 440, D4 = 293.66;
    Chance chance(800);
    // A short tone that starts up to 40% sharp and drops at once to its pitch, with a tick of
    // noise for the contact. The length of six decay times lets the tone fade before it is cut
    // off.
    const auto knock = [&](double hertz, double seconds) {
        Sound sound(seconds * 6, [=](double t) {
            return std::sin(2 * pi * hertz * t * (1 + 0.4 * Decay(t, 0.006))) * Decay(t, seconds);
        });
        Sound tick = Noise(0.012, chance).BandPass(3200, 1);
        return sound.Add(tick.Times([](double t) { return Decay(t, 0.002); }), 0, 0.6);
    };
    Save("UI/General", knock(340, 0.016), 0.4);
    Save("UI/Swipe", Whoosh(0.17, 0.9, chance), 0.25);
    Save("UI/SceneChange", Whoosh(0.6, 0.75, chance).Add(knock(90, 0.08), 0.28, 0.5), 0.45);
    Save("UI/Alert", Chime({A5, D5}, 0.13, 0.7, 0.8), 0.5);
    Save("UI/Notification", Chime({D6, A5}, 0.09, 0.8), 0.4);
    Save("UI/ClaimReward", Chime({D5, Fs5, A5, D6}, 0.07, 1.2).Add(Coins(8, chance), 0.2, 0.25), 0.55);
    Save("UI/FighterRecruited",
         Hit({1.6, 0.6, 0, 0.4}, chance).Add(Chime({D4, A4, D5, Fs5}, 0.06, 1.6, 0.6), 0.06, 0.6), 0.6);
    Save("UI/FightReady", RingBell(2), 0.2);
    Save("UI/ItemPurchased",
         knock(220, 0.03).Add(Coins(5, chance), 0.05, 0.4).Add(Chime({A5, D6}, 0.08, 0.9), 0.1, 0.4), 0.5);
    Save("UI/QuestCollected", Chime({G5, B5, D6}, 0.08, 1), 0.5);
    Save("UI/Talent", Chime({D5, E5, A5, B5, Fs6}, 0.055, 1.5, 0.7), 0.5);
    Save("UI/BreakdownStatisticsElementDrop", knock(150, 0.04), 0.5);
    Save("UI/ResultRewardDrop", knock(120, 0.06).Add(Chime({A5, Fs6}, 0.05, 0.9), 0.02, 0.4), 0.55);
    // Inside SaveFew the sounds must draw from their own source, not from the shared one;
    // otherwise a variant would depend on the sounds made before it.
    SaveFew(
        "UI/QuestReveal_", 2, 801,
        [&](Chance& own) { return Whoosh(0.3, 0.7, own).Add(Chime({D5, A5}, 0.07, 0.9), 0.14, 0.5); }, 0.45);
    SaveFew("UI/Gold_", 3, 802, [](Chance& own) { return Coins(6, own); }, 0.45);
    SaveFew(
        "UI/Popularity_", 3, 803,
        [](Chance& own) {
            const double top = own() < 0.5 ? A5 : B5;
            return Chime({D5, top}, 0.06, 0.7, 0.4);
        },
        0.4);
    Save("UI/Commit", knock(130, 0.05).Add(Chime({A4, E5}, 0.07, 0.8, 0.4), 0.05, 0.5), 0.5);
}

}
}

int main(int count, char** given) {
    using namespace tolvex;
    constexpr auto usage = "sounds FOLDER\n"
                           "Creates all sounds: strikes, voices, crowds, the gym, the user interface and the music.";
    return RunTool(count, given, usage, [](const std::vector<std::string>& words) {
        if (words.size() != 1) throw WrongWords();
        // Comes first, because the functions below build their paths from it.
        root = words[0];
        MakeMoves();
        MakeVoices();
        MakeFight();
        MakeGym();
        MakeInterface();
        // A song is composed only when play is called. It returns two interleaved channels and is
        // already finished, so it is written here and not through Save, which is made for one
        // channel.
        for (const Tune& tune : Tunes) {
            const std::filesystem::path file = root / "Audio" / (std::string(tune.path) + ".ogg");
            std::filesystem::create_directories(file.parent_path());
            WriteSound(file, {2, Rate, 0}, tune.play(), 0.3);
        }
        return 0;
    });
}
