#pragma once

#include "base/core/Enumeration.h"
#include "shared/enums/Unlocks.h"

#include <string>

namespace tolvex {

// The places with a building in the city and a tile at the hub.
ENUMERATION(Place, std::int32_t, None = 0, Gym = 1, Campaign = 2, DisciplineAcademy = 3, EventCenter = 4, FightClub = 5,
            Gladiator = 6, ProfessionalLeague = 7, Shop = 8, SocialMediaSign = 9, SparringFacility = 10, Teams = 11,
            Tournaments = 12, UnderConstruction = 13);

// The shared rules for buildings and tiles: which places are locked, which are new, and where the current chapter sends
// the player.
namespace Places {

std::string Title(Place place);
std::string Description(Place place);

bool IsUnlocked(Place place);
// How to unlock the place; empty when it is never locked.
std::string UnlockText(Place place);
// Unlocked, but not visited yet. Always false for the construction site.
bool IsNew(Place place);
void MarkVisited(Place place);
// A chapter has just unlocked this: buttons that lead there show a red dot until the player has visited it.
void Announce(Unlocks feature);
bool IsAnnounced(Place place);

// The player can do something there today.
bool ShouldShowSpotlights(Place place);
bool IsRequiredByChapter(Place place);

// Opens the place.
void Enter(Place place);

}

}
