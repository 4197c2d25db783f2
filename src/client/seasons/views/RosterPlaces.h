#pragma once

#include <cstddef>
#include <cstdint>
#include <string>

namespace tolvex {

// The officers' progress with one weight class of their team's roster.
struct RosterPlaces {
    std::size_t applicants = 0;
    std::size_t accepted = 0;
    std::size_t places = 0;
    bool hasNews = false; // one of the player's fighters was picked, and the player hasn't viewed it yet

    static RosterPlaces Of(std::uint8_t weightClass);
    bool IsFull() const { return accepted >= places; }
    std::string Text() const; // "2 / 3"
    const char* ColorName() const { return IsFull() ? "good" : accepted > 0 ? "accent" : "bad"; }
};

}
