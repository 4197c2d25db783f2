/*
 * Sets the timing, start and end of a pair's move, and converts between seconds, frames and
 * progress. The constructor settles length, blow and end situation, also for failed moves and
 * knockouts. At and TimeOf need the frames to be filled first, while Take poses both fighters from
 * their curves at one time.
 */
#include "tools/fighters/duel/Duel.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

constexpr float stepNearer = 8 / Duel::Rate;
constexpr float lying = 2.1F; // duration of a knockout after the blow, in seconds

}

Duel::Duel(const Script& script, const Body& body, Wish wished)
    : wish(std::move(wished)),
      from(wish.move->from),
      to(wish.move->to),
      length(wish.move->length),
      hit(wish.move->hit > 0 ? wish.move->hit : length / 2),
      home(0),
      pair{Fighter(body, false), Fighter(body, true)} {
    const Move& move = *wish.move;
    if (wish.Misses() || wish.Is("try")) to = from;
    if (const auto end = move.ends.find(wish.answer); end != move.ends.end()) to = end->second;
    if (wish.from) {
        from.situation = wish.from;
        approach = stepNearer;
        length += approach;
        hit += approach;
    }
    // Taken before a knockout replaces the length, so it stays a share of the move itself: 1.76 s
    // for a move of 2 s.
    home = length * 0.88F;
    if (KnocksOut()) {
        length = hit + lying;
        // The attacker releases the knocked-out opponent. On the ground, the attacker first completes the blow.
        const auto alone = script.alone.find(to.situation);
        const bool isOnTop = alone != script.alone.end() && to.swap == 0;
        if (isOnTop && to.situation->ahead)
            up = alone->second;
        else if (isOnTop)
            to.situation = alone->second;
    }
    for (Fighter& fighter : pair)
        fighter.length = length;
}

const Duel::Frame& Duel::At(float time) const {
    return frames[std::min(std::size_t(std::lround(time * Rate)), frames.size() - 1)];
}

float Duel::TimeOf(std::size_t frame) const {
    const float last = float(frames.size() - 1);
    // With 31 frames, a length of 1 s and a blow at 0.51 s, this is frame 15, whose even time is
    // 0.5 s. The missing 0.01 s is added in full there and shrinks to 0 at the first and last
    // frame. The blow must round to frame 1 or later, because the ramp divides by this number.
    const float at = std::round(hit / length * last);
    const float i = float(frame);
    return length * i / last + (hit - length * at / last) * (i <= at ? i / at : (last - i) / (last - at));
}

float Duel::Clock(float time) const {
    if (!wish.Is("try")) return time;
    constexpr float most = 0.42F;   // fraction of the successful move
    constexpr float begins = 0.38F; // start of the struggle in the middle
    const float x = std::clamp(time / home, 0.F, 1.F);
    const bool struggles = x > begins && x < 1 - begins;
    // The squared sine gives two dips, deepest at x = 0.44 and 0.56, and is 0 where the struggle
    // begins and ends, so the clock doesn't jump.
    const float back = struggles ? 0.1F * std::pow(std::sin(2 * Pi * (x - begins) / (1 - 2 * begins)), 2.F) : 0;
    return most * home * (Ease((x < 0.5F ? x : 1 - x) / begins) - back);
}

void Duel::Take(float time, int passes) {
    for (int i = 0; i < passes; ++i) {
        // The defender reacts to the attacker of the previous pass, then the attacker to the
        // defender just updated.
        pair[1].Take(time, pair[0]);
        pair[0].Take(time, pair[1]);
    }
}

}
