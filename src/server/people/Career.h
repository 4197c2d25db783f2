#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace tolvex::server {

// The career of a server-made manager. Everything is computed from their seed, which is their number in the world, and
// the length of their career, so nothing has to be simulated. Seven to nine of them share a team. The first four of
// each team are advanced enough, and have the right fighters, to give every team a fighter above level 5 in each weight
// class.
class Career {
public:
    static constexpr int teams = 64;
    static constexpr int smallestTeam = 7;
    static constexpr int largestTeam = 9;
    static constexpr int fightersAtMost = 100; // a fighter's seed is the manager's seed times this, plus the fighter's
                                               // number

    explicit Career(std::int64_t seed);

    struct Fighter {
        std::int64_t seed = 0;
        std::uint8_t weightClass = 0;
        std::uint8_t style = 0;
        double talent = 1; // how close the fighter gets to the best of this gym
        double bent = 0;   // share of the training that follows the fighter's style
    };

    // The length of the career before the world was created, in seconds.
    std::int32_t Before() const { return before; }
    std::uint8_t Nationality() const { return nationality; }
    std::string ManagerName() const;
    // The given picture, or the one next to it that fits the manager's name.
    std::int32_t Avatar(std::int32_t drawn) const;
    std::string GymName() const;
    std::int64_t Team() const { return team; } // from 1; 0 for none
    const std::vector<Fighter>& Fighters() const { return fighters; }

    // `age` is the length of the career, in seconds.
    double Level(double age) const; // of the best possible fighter
    double Level(double age, const Fighter& fighter) const;
    std::int32_t Prestige(double age) const;
    std::uint8_t Tier(double age) const;
    std::uint8_t Gym(double age) const;
    // The ManagerScore of a player with this career. It varies from week to week.
    std::int32_t Trophies(double age) const;
    // The number of a fighter's fights, and the share that they won.
    std::int32_t Fights(double age, const Fighter& fighter) const;
    double Luck(const Fighter& fighter) const;

    // The manager's last visit. In seconds since 2000, like `now`.
    static std::int32_t LastSeen(std::int64_t seed, std::int32_t now);

private:
    double Played(double age) const;

    std::int64_t seed;
    std::int32_t before = 0;
    std::uint8_t nationality = 0;
    std::int64_t team = 0;
    double limit = 0;        // days of play after which there is hardly any progress
    double pace = 0;         // days needed for two thirds of the progress
    bool isTireless = false; // plays on every day, so that the best players always have rivals
    std::vector<Fighter> fighters;
};

}
