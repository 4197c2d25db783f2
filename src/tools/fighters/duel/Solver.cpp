/*
 * Solves a duel by relaxation: the rests at its start and, without a knockout, at its end are
 * fixed, and all other frames are placed again in each round. Place loads one frame into
 * duel.pair, works on it there and stores it back, so duel.frames carries the result from round to
 * round. Between rounds, smoothing and grips change the stored frames, and a fixed series of
 * finishing steps follows the last round.
 */
#include "tools/fighters/duel/Solver.h"

#include "tools/fighters/duel/Anchors.h"
#include "tools/fighters/duel/Contacts.h"
#include "tools/fighters/duel/Grips.h"
#include "tools/fighters/duel/Smoothing.h"

namespace tolvex {

namespace {

// Goes through all frames repeatedly. In each pass, both fighters take their positions and yield a little more to
// obstacles.
class Solver {
public:
    // The initialisers of begin and end use duel and rests, so those members must be declared
    // before them. They also leave the fighters in the end rest, which is why Guess returns to
    // begin at frame 1.
    Solver(Duel& duel, const Rests& rests)
        : duel(duel),
          rests(rests),
          last(std::size_t(std::lround(duel.length * Duel::Rate))),
          begin{Resting(0, duel.from), Resting(1, duel.from)},
          end{Resting(0, duel.to), Resting(1, duel.to)} {
        duel.frames.resize(last + 1);
    }

    void Run() {
        for (int round = 0; round <= rounds; ++round) {
            for (std::size_t frame = 0; frame <= last; ++frame)
                Place(frame, round);
            if (round == 0) Trail(duel);
            // Runs after rounds 2, 4, 6, 8 and 10 and passes true only at 10, which leaves six
            // more rounds of placing afterwards.
            if (round > 0 && round <= 10 && round % 2 == 0) Regrip(duel, round == 10);
            if (round == rounds / 3 || round == rounds - 1) SteadyJoints(duel);
            if (round < rounds)
                for (std::size_t who = 0; who < 2; ++who)
                    Soften(who);
            if (round == rounds - 1) CalmHeads(duel);
        }
        for (int pass = 0; pass < 2; ++pass) {
            CloseGrips(duel);
            CalmLimbs(duel);
        }
        LandBlow(duel);
        PlantFeet(duel);
        SteadyJoints(duel);
        PointJoints();
    }

private:
    static constexpr int rounds = 16;

    Moment Resting(std::size_t who, const End& at) {
        Fighter& fighter = duel.pair[who];
        // With swap set to 1, the exclusive or exchanges the two roles of the situation: fighter 0
        // takes rest 1 and fighter 1 takes rest 0.
        const Rests::Rest& rest = rests.Of(at.situation, int(who) ^ at.swap);
        fighter.now = rest.moment;
        fighter.Put(rest.stand);
        return fighter.now;
    }

    // Nothing follows a knockout, so it doesn't have to end in a situation.
    bool IsRest(std::size_t frame) const { return frame == 0 || (frame == last && !duel.KnocksOut()); }

    void Place(std::size_t frame, int round) {
        if (IsRest(frame)) {
            duel.frames[frame] = frame ? end : begin;
            return;
        }
        const float time = duel.TimeOf(frame);
        for (std::size_t who = 0; who < 2; ++who)
            if (round)
                duel.pair[who].now = duel.frames[frame][who];
            else
                Guess(who, frame, time);
        duel.Take(duel.Clock(time), round == 0 ? 8 : round == rounds ? 6 : 2);
        // The last round skips this, so it takes positions after Soften and CalmHeads without
        // another push between the fighters.
        if (round < rounds) Separate(duel.pair[0], duel.pair[1], Striking(time));
        duel.frames[frame] = {duel.pair[0].now, duel.pair[1].now};
    }

    // Each frame starts with the result of the previous one.
    void Guess(std::size_t who, std::size_t frame, float time) {
        Moment& now = duel.pair[who].now;
        if (frame == 1) now = begin[who];
        if (time >= duel.home && !duel.KnocksOut()) now = end[who];
        now.outs = {};
        now.yield = Lerp(begin[who].yield, end[who].yield, Ease(time / duel.home));
    }

    void PointJoints() {
        for (std::size_t frame = 1; frame < last; ++frame)
            for (std::size_t who = 0; who < 2; ++who) {
                Fighter& fighter = duel.pair[who];
                fighter.now = duel.frames[frame][who];
                for (int limb = 0; limb < LimbCount; ++limb)
                    if (who == 1 || limb != duel.blow.limb) fighter.PointJoint(Limb(limb));
                duel.frames[frame][who] = fighter.now;
            }
    }

    int Striking(float time) const {
        // With a hit at 1.0, the limb counts as striking between 0.93 and 1.16; otherwise -1
        // stands for no limb.
        return duel.Strikes() && time > duel.hit - 0.07F && time < duel.hit + 0.16F ? duel.blow.limb : -1;
    }

    // Smooths how both fighters yield over time.
    void Soften(std::size_t who) {
        auto& frames = duel.frames;
        Yield before = frames[0][who].yield;
        for (std::size_t i = 1; i < last; ++i) {
            const Yield here = frames[i][who].yield;
            // Weights the frames 1:2:1, so a lone yield of 1 becomes 0.5 and gives 0.25 to each
            // neighbour. The old value is kept in before, since the previous frame is already
            // overwritten. The first and last frames stay as they are.
            frames[i][who].yield = Lerp(Lerp(before, frames[i + 1][who].yield, 0.5F), here, 0.5F);
            before = here;
        }
    }

    Duel& duel;
    const Rests& rests;
    std::size_t last;
    Duel::Frame begin, end;
};

}

void Solve(Duel& duel, const Rests& rests) {
    Solver(duel, rests).Run();
}

}
