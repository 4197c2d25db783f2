#pragma once

#include "tools/fighters/duel/Contacts.h"
#include "tools/fighters/duel/Script.h"

namespace tolvex {

// How both are in each of the situations in which moves begin and end. They are worked out once, so that any two moves
// fit together.
class Rests {
public:
    struct Rest {
        Moment moment;
        Stand stand;
    };
    Rests(const Script& script, const Body& body);
    const Rest& Of(const std::string& situation, int role) const { return rests.at(situation)[std::size_t(role)]; }

private:
    std::map<std::string, std::array<Rest, 2>> rests;
};

// One pair of motions.
class Scene {
public:
    static constexpr float Rate = 30; // pictures a second

    Scene(const Script& script, const Body& body, const Rests& rests, Wish wish);

    using Frame = std::array<Moment, 2>; // attacker and defender
    Wish wish;
    const YAML::Node move;
    float length, hit;
    float home;    // when both have reached the pose in which they end
    int limb = -1; // that strikes, if one does
    std::string weapon, place;
    std::array<Fighter, 2> pair;
    std::vector<Frame> frames;
    // Where the two begin and end.
    struct End {
        std::string situation;
        int swap; // 1 if the attacker has the second role
    };
    End from, to;

    bool Strikes() const { return limb >= 0; }
    // The frame next to that time.
    const Frame& At(float time) const;
    // One of them shows the blow itself.
    float TimeOf(std::size_t frame) const;
    // How far the move has come by then; one that fails goes some way and back.
    float Clock(float time) const;

private:
    void Rest(float time, const End& end);
    // Into curves.
    Way Drift(int who, const End& from, const End& to) const;
    void Write(const End& from, const End& to);
    void Approach();
    void Vary();
    void Weigh();
    void Strike();
    void Reach();
    void Open();
    void Miss(Vector3 force);
    void Fall(Vector3 force);
    // Into frames.
    void Solve(const Rests& rests, const End& from, const End& to);
    Moment Resting(std::size_t who, const Rests& rests, const End& end);
    void Soften(std::size_t who);
    void Trail();
    void Heave();
    void Regrip(bool last);
    void Steady();
    void Calm(bool feet);
    void Take(float time, int passes);

    const Script& script;
    int below; // 1 if the attacker is the one below at first
    bool fails;
    float later = 0; // than the keys say, if they have to come nearer first
};

}
