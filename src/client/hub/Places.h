#pragma once

#include "base/core/Enumeration.h"
#include "shared/enums/Unlocks.h"

#include <string>

namespace tolvex {

// What has a house in the city and a tile in the hub.
ENUMERATION(Place, std::int32_t, None = 0, Gym = 1, Campaign = 2, DisciplineAcademy = 3, EventCenter = 4, FightClub = 5,
            Gladiator = 6, ProfessionalLeague = 7, Shop = 8, SocialMediaSign = 9, SparringFacility = 10, Teams = 11,
            Tournaments = 12, UnderConstruction = 13);

// The one rule for houses and tiles: what is shut, what is new, and where the player's chapter wants him to go.
namespace Places {

std::string Title(Place place);
std::string Description(Place place);

bool IsUnlocked(Place place);
// What opens it; empty when it is never shut.
std::string UnlockText(Place place);
// Open, and he has not been there yet. Nobody ever comes to a building site.
bool IsNew(Place place);
void MarkVisited(Place place);
// A chapter has just opened something: the ways to it wear a red dot until he has been there.
void Announce(Unlocks feature);
bool IsAnnounced(Place place);

// There is something to do today.
bool ShouldShowSpotlights(Place place);
bool IsRequiredByChapter(Place place);

// Goes there.
void Enter(Place place);

}

}
