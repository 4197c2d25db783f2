#pragma once

#include "shared/data/ItemIdCount.h"
#include "shared/enums/NameStatus.h"

#include <span>
#include <string>
#include <string_view>

namespace tolvex {

// The rules for names of managers, gyms, fighters and teams. The client checks a name before sending it, and the server
// checks it again.
class NameGuru {
public:
    static constexpr int shortestNameLimit = 3;
    static constexpr int longestManagerName = 20;
    static constexpr int longestGymName = 25;
    static constexpr int longestFighterName = 20; // for the first and the last name each

    // For checks while the player types. The prohibited name is the current one.
    static NameStatus QuickValidCheck(std::string_view name, std::string_view prohibitedString);
    // The final check: other players must be able to read the name, and it must not change how the text around it is
    // displayed.
    static NameStatus FullValidCheck(std::string_view name, std::string_view prohibitedString);

    // `taken` are the full names of the player's other fighters.
    static NameStatus ValidFighterNameCheck(const std::string& first, const std::string& last,
                                            std::span<const std::string> taken);
    static NameStatus TeamNameValidCheck(std::string_view name);
    static NameStatus TeamTagValidCheck(std::string_view tag);
    static NameStatus TeamDescriptionCheck(std::string_view description);

    struct NamePair {
        std::string manager;
        std::string gym;
    };
    // Suggests names to a player with this portrait. New players have the first one.
    static NamePair SuggestNames(std::int32_t avatar = 1);

    // The price of changing an existing name.
    static ItemIdCount NameChangeCost();
};

}
