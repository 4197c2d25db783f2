/*
 * Creates the fixed set of teams when a server starts with an empty team table, each from dice
 * seeded with its number. NameOf builds a name of two parts, TagOf derives a short tag from it,
 * and two sets, shared by the whole loop, keep both unique. TeamLife then invents the rest. If
 * there are teams already, only missing descriptions are filled in.
 */
#include "base/core/NameCharacters.h"
#include "base/core/Text.h"
#include "server/foundation/Adds.h"
#include "server/foundation/DiceOf.h"
#include "server/foundation/Transaction.h"
#include "server/people/Career.h"
#include "server/people/People.h"
#include "server/social/TeamLife.h"
#include "server/tables/Team.h"
#include "shared/data/Storage.h"
#include "shared/messages/Teams.h"
#include "shared/tables/CityGSI.h"
#include "shared/tables/GymNameGeneratorGSI.h"

#include <array>
#include <set>

namespace tolvex::server {

namespace {

// Joins a city or a random word with a kind of team. The city is used in half of the cases at
// most: it must exist, fit into 20 characters with the kind, and contain only characters allowed
// in team names.
std::string NameOf(RandomGenerator& random, std::uint8_t nationality) {
    constexpr std::array kinds{"Pack", "Union", "Corps", "Crew", "Nation"};
    constexpr std::size_t longest = 20;
    const auto& words = *Storage::GetGrid<GymNameGeneratorGSI>();
    const std::string word = words.Get(random.Between(1, words.Count() + 1))->Name;
    const auto city = Storage::GetGrid<CityGSI>()->Get(People::DrawCity(random, nationality));
    const std::string kind = kinds[static_cast<std::size_t>(random.Below(kinds.size()))];
    if (city && random.Below(2) == 0 && Text::Length(city->LocKey + " " + kind) <= longest &&
        NameCharacters::AreAllowed(city->LocKey, NameCharacters::AllowedTeamNameChars))
        return city->LocKey + " " + kind;
    return word + " " + kind;
}

// Two letters of the first word and one of the last; tries other letters until the tag is unique.
std::string TagOf(const std::string& name, std::set<std::string>& taken) {
    // The loop stops before the space in front of the last word. "Iron Pack" tries IRP, IOP and
    // INP.
    const std::size_t last = name.rfind(' ') + 1;
    for (std::size_t second = 1; second + 1 < last; ++second) {
        const std::string tag = Text::ToUpper(std::string{name[0], name[second], name[last]});
        if (name[second] != ' ' && taken.insert(tag).second) return tag;
    }
    // When these tags are taken, a fourth character makes the difference: IRPA, then IRPB.
    for (char other = 'A';; ++other)
        if (const std::string tag = Text::ToUpper(name.substr(0, 2)) + name[last] + other; taken.insert(tag).second)
            return tag;
}

}

// Server-made managers refer to these teams by their numbers.
static const Adds<ServerStart, Transaction> firstTeams([](Transaction& tx, ServerStart&) {
    if (tx.ReadFirst<Team>("")) {
        // Teams of older worlds have no description yet.
        for (const Team* team : tx.ReadAll<Team>("WHERE Id <= ?", Career::teams))
            if (team->About.empty()) TeamLife::Invent(*tx.Change<Team>(team->Id));
        return;
    }
    constexpr std::array<std::uint32_t, 8> colors{0xFFC0392B, 0xFF2471A3, 0xFF1E8449, 0xFFD4AC0D,
                                                  0xFF6C3483, 0xFF5D7FA3, 0xFFCA6F1E, 0xFF148F77};
    std::set<std::string> names;
    std::set<std::string> tags;
    for (int number = 1; number <= Career::teams; ++number) {
        // Growth seeds the dice of a gym with the manager's positive number alone. The negative
        // number keeps the teams from repeating those draws.
        RandomGenerator random = DiceOf({-number});
        Team team;
        team.Flag = People::DrawNationality(random);
        // A repeated name is drawn again from the same generator, which has moved on and so can
        // give another one.
        do
            team.Name = NameOf(random, static_cast<std::uint8_t>(team.Flag));
        while (!names.insert(team.Name).second);
        team.Tag = TagOf(team.Name, tags);
        team.BadgeIcon = random.Between(1, teamBadgeIcons + 1);
        team.BadgeBackground = random.Between(1, teamBadgeFrames + 1);
        team.BadgeColor = static_cast<std::int32_t>(colors[static_cast<std::size_t>(random.Below(colors.size()))]);
        TeamLife::Invent(tx.Add(std::move(team)));
    }
});

}
