#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace tolvex::server {

// The life of a manager whom the server has made up. All of it is a formula of his seed, the number that he has in the
// world, and of how long he has been a manager: nobody has to play for him.
//
// Seven of them and more share a team. The first four of each team have come far enough, and have the right fighters,
// that every team can send somebody above level 5 into each weight class.
class Career {
public:
    static constexpr int teams = 64;
    static constexpr int fightersAtMost = 100; // a fighter's seed is his manager's times this, and his number

    explicit Career(std::int64_t seed);

    struct Fighter {
        std::int64_t seed = 0;
        std::uint8_t weightClass = 0;
        std::uint8_t style = 0;
        double talent = 1; // how near he comes to the best of this gym
        double bent = 0;   // how much of his training follows his style
    };

    // How long he had been a manager when the world began, in seconds.
    std::int32_t Before() const { return before; }
    std::uint8_t Nationality() const { return nationality; }
    std::string ManagerName() const;
    // The one that was drawn for him, or the next that goes with his name.
    std::int32_t Avatar(std::int32_t drawn) const;
    std::string GymName() const;
    std::int64_t Team() const { return team; } // from 1 on; 0 for none
    const std::vector<Fighter>& Fighters() const { return fighters; }

    // `age` is how long he has been a manager, in seconds.
    double Level(double age) const; // of the best fighter that he could have
    double Level(double age, const Fighter& fighter) const;
    std::int32_t Prestige(double age) const;
    std::uint8_t Tier(double age) const;
    std::uint8_t Gym(double age) const;
    // His score moves up and down with his form, from week to week.
    std::int32_t Trophies(double age) const;
    // How many fights a fighter of his has had, and what part of them he has won.
    std::int32_t Fights(double age, const Fighter& fighter) const;
    double Luck(const Fighter& fighter) const;

    // When somebody was in his gym last. In seconds since 2000, like `now`.
    static std::int32_t LastSeen(std::int64_t seed, std::int32_t now);

private:
    double Played(double age) const;

    std::int64_t seed;
    std::int32_t before = 0;
    std::uint8_t nationality = 0;
    std::int64_t team = 0;
    double limit = 0; // days of play after which he hardly gets on any more
    double pace = 0;  // days that he takes for two thirds of these
    std::vector<Fighter> fighters;
};

}
