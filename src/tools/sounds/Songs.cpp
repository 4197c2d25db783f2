/*
 * Composes the music as text: each function sets up a Song with a tempo and a fixed seed, writes
 * its themes as note strings, and returns the finished samples. The longer songs are loops over
 * parts of 16 beats, or four bars, in which the part number decides who plays; their arrangement
 * is in those conditions. Won and Lost are short and written out in one go. The table at the end
 * joins each function to the path of its file.
 */
#include "tools/sounds/Songs.h"

#include "tools/sounds/Band.h"

#include <string>

namespace tolvex {

namespace {

using namespace Band;

// The space after each copy lets results be joined with + without two notes running together. A
// part should begin with a note that has its length, since a note without one takes over the
// length of whatever came before it.
std::string Repeat(const std::string& part, int times) {
    std::string all;
    for (int i = 0; i < times; ++i)
        all += part + " ";
    return all;
}

// Turns a pitch into a drum for Beat. The pitch is copied into the function, which is called after
// this one has returned.
Song::Drum Tuned(double hertz) {
    return [hertz](Chance& chance) { return Tom(hertz, chance); };
}
// Hat also needs to know whether it is open, so these two give it the signature of a drum.
Sound ClosedHat(Chance& chance) {
    return Hat(false, chance);
}
Sound OpenHat(Chance& chance) {
    return Hat(true, chance);
}

// A late night in a basement: a slow beat with electric piano, in D minor.
std::vector<float> NightShift() {
    // Six parts fill beats 0 to 96, and a last chord of four beats brings the song to the 100 that
    // Finish gets. When the number of parts changes, the 96 and the 100 below have to change too.
    Song song(86, 11, 0.32);
    // The spaces at the ends of the lines matter: the compiler joins the literals directly, so
    // without them a length and the next note would become one word.
    const std::string chords = "F3+A3+C4+E4:2.5 F3+A3+C4+E4:1.5 D3+F3+A3+C4:2.5 D3+F3+A3+C4:1.5 "
                               "F3+Bb3+D4+A4:2.5 F3+Bb3+D4:1.5 G3+C#4+E4+Bb4:2.5 G3+C#4+E4:1.5 ";
    const std::string bass =
        "D2:1.5 D2:0.5 -:1 A1:1 Bb1:1.5 Bb1:0.5 -:1 F2:1 G1:1.5 G1:0.5 -:1 D2:1 A1:1.5 A1:0.5 C#2:1 E2:1 ";
    const std::string line = "A4:0.75 C5:0.25 D5:1 -:1 F5:0.5 E5:0.5 D5:1.5 C5:0.5 A4:1 -:1 "
                             "Bb4:0.75 D5:0.25 F5:1 -:1 E5:0.5 D5:0.5 C#5:1.5 E5:0.5 A4:2 ";
    const std::string answer = "F5:0.5 E5:0.5 D5:1 A4:1 -:1 D5:0.5 C5:0.5 Bb4:1 F4:1 -:1 "
                               "G4:0.5 Bb4:0.5 D5:1 F5:1 -:1 E5:0.75 C#5:0.25 Bb4:1 A4:2 ";
    // The keys and closed hats start alone; bass and drums join in part 1 and the pad in part 2.
    // The lead has parts 2 and 4, and the pluck answers in parts 3 and 5, more quietly the second
    // time.
    for (int part = 0; part < 6; ++part) {
        const double at = part * 16.0;
        song.Play(Keys, chords, at, 0.17, -0.15);
        if (part > 0) song.Play(Bass, bass, at, 0.42);
        if (part == 2 || part == 4) song.Play(Lead, line, at, 0.07, 0.3);
        if (part == 3) song.Play(Pluck, answer, at, 0.3, 0.35);
        if (part == 5) song.Play(Pluck, answer, at, 0.22, 0.35);
        if (part > 1) song.Play(Pad, "D4+A4:4 D4+F4:4 D4+G4:4 C#4+G4:4", at, 0.07, 0.2);
        if (part > 0) {
            song.Beat(Kick, "x..o..x...x.....", at, 4, 0.85);
            // The last part gets a soft extra stroke on the final sixteenth of each bar, which
            // leads into the next one. A pattern of 16 steps is one bar of four beats, so four
            // times fill the part.
            song.Beat(Snare, part == 5 ? "....x.......x..o" : "....x.......x...", at, 4, 0.5);
        }
        song.Beat(ClosedHat, "x.o.x.oox.o.x.o.", at, 4, 0.16, 0.25);
        // Only in the last bar of a part: step 14 of a bar that starts at beat 12 falls on beat
        // 15.5, just before the next part.
        if (part > 0) song.Beat(OpenHat, "..............x.", at + 12, 1, 0.14, 0.25);
    }
    song.Play(Keys, "D3+F3+A3+C4+E4:4", 96, 0.2);
    song.Play(Bass, "D2:4", 96, 0.4);
    return song.Finish(100, false);
}

// Heavy and slow with fast hi-hats, in F sharp minor.
std::vector<float> IronHour() {
    // The tempo is high, but the clap comes only once in a bar, on the third beat, which makes the
    // song feel half as fast. The quick hats use the full tempo.
    Song song(140, 23);
    const std::string theme = "F#4:0.5 A4:0.5 C#5:1 B4:0.5 A4:0.5 G#4:1 F#4:0.5 A4:0.5 D5:1 C#5:2 "
                              "E5:0.5 D5:0.5 C#5:1 B4:0.5 A4:0.5 B4:1 G#4:1.5 F4:0.5 G#4:1 C#4:1 ";
    // Eight parts end at beat 128, where the last chord begins. It lasts until 132, and Finish
    // gets 134 to leave two beats for the echo of the ending.
    for (int part = 0; part < 8; ++part) {
        const double at = part * 16.0;
        song.Play(Pad, "F#3+A3+C#4:4 D3+F#3+A3:4 B2+D3+F#3:4 C#3+F3+G#3:4", at, 0.12, part % 2 ? 0.2 : -0.2);
        if (part != 4) song.Play(Pluck, theme, at, part < 2 ? 0.2 : 0.28, 0.25);
        if (part >= 3) song.Play(Keys, "-:8 F#5:0.5 E5:0.5 D5:1 -:2 F5:0.5 G#5:0.5 C#6:1 -:2", at, 0.08, -0.35);
        // The first part is an introduction of pad and pluck. What comes below this line starts
        // with part 1.
        if (part == 0) continue;
        song.Play(SubBass, "F#1:2.5 F#1:1.5 D2:2.5 D2:0.5 A1:1 B1:2.5 B1:1.5 C#2:2 G#1:1 C#2:1", at, 0.55);
        // A break in the middle: the pluck is silent, and two toms replace the drums, the low one
        // for three bars and the high one for the fourth. The deep bass above goes on, because it
        // comes before this check.
        if (part == 4) {
            song.Beat(Tuned(92), "x.....x...x.....", at, 3, 0.5, -0.2);
            song.Beat(Tuned(132), "....x.....x...xx", at + 12, 1, 0.5, 0.2);
            continue;
        }
        song.Beat(Kick, "x.....x...o.....", at, 4, 0.8);
        song.Beat(Clap, "........x.......", at, 4, 0.42);
        song.Beat(ClosedHat, "x.o.x.o.x.oox.o.", at, 3, 0.15, 0.2);
        // The fourth bar has its own, denser hat pattern as a lead into the next part, so the
        // regular one above runs only three times.
        song.Beat(ClosedHat, "x.o.xoxoxoooxxxx", at + 12, 1, 0.14, 0.2);
    }
    song.Play(SubBass, "F#1:4", 128, 0.5);
    song.Play(Pad, "F#3+A3+C#4:4", 128, 0.13);
    song.Play(Pluck, "F#4:4", 128, 0.3);
    return song.Finish(134, false);
}

// Neon lights on wet streets: a steady beat in A minor.
std::vector<float> Uptown() {
    Song song(112, 37);
    // Makes one bar from a chord of four notes. Only the first note has a length and the other
    // seven take it over: A3, C4, E4, A4 become "A3:0.25 C4 E4 A4 E4 C4 E4 A4", which is two
    // beats, and these are played twice.
    const auto arp = [](const char* a, const char* b, const char* c, const char* d) {
        const std::string run =
            std::string(a) + ":0.25 " + b + " " + c + " " + d + " " + c + " " + b + " " + c + " " + d;
        return Repeat(run, 2);
    };
    const std::string run = arp("A3", "C4", "E4", "A4") + arp("F3", "A3", "C4", "F4") + arp("C4", "E4", "G4", "C5") +
                            arp("G3", "B3", "D4", "G4");
    // Eight notes of half a beat fill each bar. Repeating once only adds the space at the end.
    // Some bars finish on a step towards the next root, such as G#1 before the A1 that starts the
    // next part.
    const std::string bass = Repeat("A1:0.5 A1 A2 A1 A1 A1 A2 G1", 1) + Repeat("F1:0.5 F1 F2 F1 F1 F1 F2 F1", 1) +
                             Repeat("C2:0.5 C2 C3 C2 C2 C2 C3 B1", 1) + Repeat("G1:0.5 G1 G2 G1 G1 G1 G2 G#1", 1);
    const std::string hook = "E5:1.5 D5:0.5 C5:1 A4:1 C5:1.5 A4:0.5 F4:2 G4:1 C5:1 E5:1.5 D5:0.5 D5:2 B4:1 G4:1 ";
    const std::string high = "A5:1.5 G5:0.5 E5:1 C5:1 F5:1.5 E5:0.5 C5:2 G5:1 E5:1 C5:1.5 E5:0.5 D5:3 B4:1 ";
    // Part 4 is the quiet one: the pluck and the kick drop out, and the keys take over the hook.
    // The kick, bass and pluck return in full for parts 5 and 6. Seven parts end at 112, and with
    // the last chord there are three beats left to fade.
    for (int part = 0; part < 7; ++part) {
        const double at = part * 16.0;
        if (part != 4) song.Play(Pluck, run, at, 0.16, part % 2 ? 0.35 : -0.35);
        song.Play(Pad, "A3+C4+E4:4 F3+A3+C4:4 G3+C4+E4:4 G3+B3+D4:4", at, 0.11);
        if (part > 0) song.Play(Bass, bass, at, 0.36);
        if (part == 2 || part == 5) song.Play(Lead, hook, at, 0.08, 0.15);
        if (part == 3 || part == 6) song.Play(Lead, high, at, 0.07, 0.15);
        if (part == 4) song.Play(Keys, hook, at, 0.17, 0.1);
        if (part > 0 && part != 4) song.Beat(Kick, "x...x...x...x...", at, 4, 0.7);
        if (part > 1) song.Beat(Snare, "....x.......x...", at, 4, 0.42);
        song.Beat(ClosedHat, "..x...x...x...x.", at, 4, 0.17, 0.2);
        if (part > 1) song.Beat(Crash, "x", at, 1, 0.08, -0.3);
    }
    song.Play(Pad, "A3+C4+E4+A4:4", 112, 0.14);
    song.Play(Bass, "A1:4", 112, 0.36);
    return song.Finish(119, false);
}

// A relaxed Sunday: an old blues in G with a slow beat.
std::vector<float> SundaySparring() {
    Song song(92, 53, 0.26);
    const std::string chords = "G3+B3+D4+F4:1.5 G3+B3+D4+F4:2.5 C3+E3+G3+Bb3:1.5 C3+E3+G3+Bb3:2.5 "
                               "Eb3+G3+Bb3+D4:1.5 Eb3+G3+Bb3+D4:2.5 D3+F#3+A3+C4:1.5 D3+F#3+A3+C4:2.5 ";
    const std::string bass = "G1:1.5 G1:0.5 -:1 D2:0.5 F2:0.5 C2:1.5 C2:0.5 -:1 G1:0.5 Bb1:0.5 "
                             "Eb2:1.5 Eb2:0.5 -:1 Bb1:0.5 C2:0.5 D2:1.5 D2:0.5 -:1 A1:0.5 F#1:0.5 ";
    const std::string call = "D5:0.5 F5:0.5 D5:1 -:0.5 C5:0.5 Bb4:1 G4:1.5 Bb4:0.5 C5:2 "
                             "D5:0.5 Bb4:0.5 G4:1 -:1 Bb4:1 A4:1.5 C5:0.5 A4:1 F#4:1 ";
    const std::string answer = "-:2 G5:0.5 F5:0.5 D5:1 -:2 E5:0.5 G5:0.5 E5:1 -:2 Bb4:0.5 D5:0.5 G5:1 "
                               "F#5:0.5 E5:0.5 D5:1 C5:1 A4:1 ";
    // The call is played by the pluck in parts 1 and 4 and repeated by the brass in parts 2 and 5.
    // The answer joins from part 2 and rests for the first two beats of its first three bars,
    // which leaves room for the call.
    for (int part = 0; part < 6; ++part) {
        const double at = part * 16.0;
        song.Play(Keys, chords, at, 0.16, 0.15);
        if (part > 0) song.Play(Bass, bass, at, 0.4);
        if (part == 1 || part == 4) song.Play(Pluck, call, at, 0.26, -0.3);
        if (part == 2 || part == 5) song.Play(Brass, call, at, 0.07, -0.2);
        if (part > 1) song.Play(Pluck, answer, at, 0.18, 0.35);
        // In parts 0 and 3 there is neither kick nor snare, so the rim carries the second and
        // fourth beat and is about three times as loud. Elsewhere it only supports the snare on
        // the same steps.
        song.Beat(Rim, "....x.......x...", at, 4, part == 0 || part == 3 ? 0.35 : 0.12, -0.2);
        song.Beat(ClosedHat, "x.oox.o.x.oox.o.", at, 4, 0.14, 0.25);
        if (part == 0 || part == 3) continue;
        song.Beat(Kick, "x......o..x.....", at, 4, 0.8);
        song.Beat(Snare, "....x..o....x...", at, 4, 0.42);
    }
    song.Play(Keys, "G3+B3+D4+F4+A4:4", 96, 0.18);
    song.Play(Bass, "G1:4", 96, 0.38);
    return song.Finish(100, false);
}

// Runners at sunrise, in E minor.
std::vector<float> FirstLight() {
    Song song(122, 59);
    const std::string pads = "E3+G3+B3+D4:4 C3+E3+G3+B3:4 G3+B3+D4+F#4:4 D3+F#3+A3+E4:4 ";
    // Each bass note is preceded by a rest of the same length, so it sounds between the strokes of
    // the kick, which falls on every beat. The last bar has one repetition less to make room for
    // the F#2 that leads back to E2.
    const std::string bass = Repeat("-:0.5 E2:0.5", 4) + Repeat("-:0.5 C2:0.5", 4) + Repeat("-:0.5 G2:0.5", 4) +
                             Repeat("-:0.5 D2:0.5", 3) + "-:0.5 F#2:0.5 ";
    // Four notes of a quarter beat, played four times, make one bar. The length is repeated in
    // each string so that every bar can be changed or moved by itself.
    const std::string run = Repeat("E4:0.25 B4 G4 D5", 4) + Repeat("E4:0.25 B4 G4 C5", 4) +
                            Repeat("D4:0.25 B4 G4 F#5", 4) + Repeat("D4:0.25 A4 F#4 E5", 4);
    const std::string theme = "B4:2 D5:1 E5:1 G5:3 E5:1 D5:2 B4:1 G4:1 A4:2 F#4:2 ";
    const std::string higher = "G5:1.5 F#5:0.5 E5:1 B4:1 E5:2 G5:1 E5:1 F#5:1.5 D5:0.5 B4:2 A4:1 D5:1 F#5:2 ";
    // The strings play the theme in parts 2, 4 and 6, and the lead has the higher melody in parts
    // 3 and 7. Part 4 combines the theme with that melody on the keys.
    for (int part = 0; part < 8; ++part) {
        const double at = part * 16.0;
        song.Play(Pad, pads, at, 0.13, part % 2 ? 0.2 : -0.2);
        if (part != 4) song.Play(Pluck, run, at, part < 2 ? 0.12 : 0.15, 0.3);
        if (part == 2 || part == 4 || part == 6) song.Play(Strings, theme, at, 0.09, -0.25);
        if (part == 3 || part == 7) song.Play(Lead, higher, at, 0.06, -0.15);
        if (part == 4) song.Play(Keys, higher, at, 0.14, 0.2);
        if (part > 0) song.Beat(ClosedHat, "o.x.o.x.o.x.o.xo", at, 4, 0.15, 0.2);
        // Bass, kick and clap pause in the introduction and in part 4, so anything that should
        // play there has to stand above this line.
        if (part == 0 || part == 4) continue;
        song.Play(Bass, bass, at, 0.36);
        song.Beat(Kick, "x...x...x...x...", at, 4, 0.7);
        if (part > 1) song.Beat(Clap, "....x.......x...", at, 4, 0.3);
    }
    song.Play(Pad, "E3+G3+B3+D4:4", 128, 0.14);
    song.Play(Keys, "E4+G4+B4+F#5:4", 128, 0.12);
    return song.Finish(134, false);
}

// Five bars: four of fanfare and a final chord at beat 16. The brass, its low line and the strings
// each add up to 20 beats, so a change of length in one needs the same change in the others.
std::vector<float> Won() {
    Song song(120, 41);
    song.Play(Brass,
              "D4+F#4+A4:0.5 D4+F#4+A4:0.25 D4+F#4+A4:0.25 D4+F#4+A4:1 E4+A4+C#5:1 F#4+A4+D5:1 "
              "G4+B4+D5:1.5 F#4+A4+D5:0.5 E4+G4+B4:1 E4+A4+C#5:1 "
              "F#4+B4+D5:1.5 G4+B4+E5:0.5 A4+D5+F#5:1 G4+B4+E5:1 A4+C#5+E5:2 G4+A4+C#5:2 A4+D5+F#5:4",
              0, 0.13, -0.1);
    song.Play(Brass, "D2:2 A2:1 D3:1 G2:2 E2:1 A2:1 B2:2 F#2:1 E2:1 A2:4 D2:4", 0, 0.2, 0.1);
    song.Play(Strings, "-:8 D5:0.5 E5 F#5 G5 A5:1 B5:1 C#6:4 D6:4", 0, 0.08, 0.3);
    song.Beat(Kick, "x.......x...x...", 0, 3, 0.6);
    song.Beat(Snare, "....x.oo....x.oo", 0, 3, 0.35);
    // The regular snare stops after three bars, and this roll fills the fourth. It grows from soft
    // to loud after two beats and ends in the crash and the tom on beat 16.
    song.Beat(Snare, "ooooooooxxxxxxxx", 12, 1, 0.28);
    song.Beat(Crash, "x", 0, 1, 0.14, -0.3);
    song.Beat(Crash, "x", 16, 1, 0.2, 0.3);
    song.Beat(Tuned(73), "x", 16, 1, 0.7);
    return song.Finish(20, false);
}

// No drums, only slow chords with a melody above them. All four voices end at beat 16, and two
// more beats let the last chord die away.
std::vector<float> Lost() {
    Song song(72, 43);
    song.Play(Keys, "B3+D4+F#4:2 A3+C#4+F#4:2 G3+B3+D4:2 F#3+A#3+C#4:2 G3+B3+E4:2 F#3+A#3+E4:2 B2+F#3+B3+D4:4", 0, 0.2,
              -0.1);
    song.Play(Keys, "F#5:1.5 E5:0.5 D5:1 C#5:1 B4:1.5 D5:0.5 C#5:2 E5:1 D5:1 C#5:1 A#4:1 B4:4", 0, 0.12, 0.2);
    song.Play(Strings, "-:4 D4+B4:4 E4+G4:2 C#4+F#4:2 D4+F#4:4", 0, 0.06, 0.3);
    song.Play(Bass, "B1:2 A1:2 G1:2 F#1:2 E1:2 F#1:2 B1:4", 0, 0.24);
    return song.Finish(18, false);
}

// For the tutorial: the song builds up and then repeats.
std::vector<float> FirstSteps() {
    Song song(100, 47);
    const std::string pulse = Repeat("D3:0.5 D3 A3 D3 D3 A3 D3 A3", 1) + Repeat("Bb2:0.5 Bb2 F3 Bb2 Bb2 F3 Bb2 F3", 1) +
                              Repeat("F3:0.5 F3 C4 F3 F3 C4 F3 C4", 1) + Repeat("C3:0.5 C3 G3 C3 C3 G3 C3 G3", 1);
    // Each pass adds layers: bass and low tom in part 1, high tom and brass in part 2, a second
    // string line in part 3.
    for (int part = 0; part < 4; ++part) {
        const double at = part * 16.0;
        song.Play(Strings, pulse, at, 0.1, -0.25);
        song.Play(Pad, "D4+F4+A4:4 D4+F4+Bb4:4 C4+F4+A4:4 C4+E4+G4:4", at, 0.09, 0.2);
        if (part > 0) song.Play(Bass, "D2:4 Bb1:4 F2:4 C2:4", at, 0.3);
        if (part > 0) song.Beat(Tuned(73), "x.....o.x...o...", at, 4, 0.42);
        if (part > 1) song.Beat(Tuned(110), "....x.......x.o.", at, 4, 0.3, 0.2);
        if (part > 1)
            song.Play(Brass, "A4:1.5 G4:0.5 F4:1 D4:1 F4:2 D4:2 C5:1.5 Bb4:0.5 A4:1 F4:1 G4:3 E4:1", at, 0.07, 0.1);
        if (part == 3) song.Play(Strings, "D5:4 F5:4 A5:4 G5:2 E5:2", at, 0.07, 0.3);
        song.Beat(ClosedHat, "x.o.x.o.x.o.x.o.", at, 4, 0.08, 0.3);
    }
    // A loop has no closing chord and no spare beats: the length must be exactly the four parts of
    // 16, or there would be a gap before the repetition. What still sounds at the end is carried
    // over to the beginning.
    return song.Finish(64, true);
}

}

// The paths have neither the Audio folder nor an extension; the code that writes the files adds
// both. Only the functions are stored, so building this table composes nothing. A new song needs
// just its function and a row here.
const std::vector<Tune> Tunes{{"Music/Gym/Gym_Music_NightShift", NightShift},
                              {"Music/Gym/Gym_Music_IronHour", IronHour},
                              {"Music/Gym/Gym_Music_Uptown", Uptown},
                              {"Music/Gym/Gym_Music_SundaySparring", SundaySparring},
                              {"Music/Gym/Gym_Music_FirstLight", FirstLight},
                              {"Music/Fight_Music_Win", Won},
                              {"Music/Fight_Music_Lose", Lost},
                              {"Music/Tutorial_Music", FirstSteps}};

}
