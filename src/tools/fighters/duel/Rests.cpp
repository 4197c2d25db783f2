/*
 * Settles the two fighters of each situation into poses that fit each other. Starting from the
 * situation's poses, they take turns adapting to one another and are pushed apart between rounds,
 * until the result is stored for both roles.
 */
#include "tools/fighters/duel/Rests.h"

#include "tools/fighters/duel/Contacts.h"

namespace tolvex {

Rests::Rests(const Script& script, const Body& body) {
    // The address is the key, so the script's situations have to stay where they are as long as
    // these rests are used.
    for (const auto& [name, situation] : script.situations)
        rests[&situation] = Settle(situation, body);
}

std::array<Rests::Rest, 2> Rests::Settle(const Situation& situation, const Body& body) {
    constexpr int rounds = 90;
    constexpr int still = 10; // the last passes only place the fighters
    std::array pair{Fighter(body, false), Fighter(body, true)};
    for (int role = 0; role < 2; ++role) {
        SetAll(pair[std::size_t(role)].curves, 0, situation.PoseOf(role));
        pair[std::size_t(role)].Begin();
    }
    // If both roles have the same pose, make the results identical, because either fighter may make the next move.
    const auto copy = [&] {
        pair[1].now = pair[0].now;
        pair[1].Put(pair[0].Turned());
    };
    for (int round = 0; round < rounds; ++round) {
        for (int pass = 0; pass < 3; ++pass) {
            if (situation.alike)
                copy();
            else
                pair[1].Take(0, pair[0]);
            pair[0].Take(0, pair[1]);
        }
        if (round < rounds - still) Separate(pair[0], pair[1]);
    }
    if (situation.alike) copy();
    std::array<Rest, 2> rests;
    for (std::size_t role = 0; role < 2; ++role) {
        Moment& now = pair[role].now;
        for (std::size_t limb = 0; limb < LimbCount; ++limb) {
            // Keeps the directions of elbows and knees for the moves that start here, and clears
            // what the joints had yielded while settling.
            now.outs[limb] = pair[role].Out(Limb(limb));
            now.yield[Yield::Joints + limb] = {};
        }
        rests[role] = {now, pair[role].Turned()};
    }
    return rests;
}

}
