/*
 * Gives the settings, entry minimums and fee of a tournament preset their member indexes, and
 * registers the grid.
 */
#include "shared/tables/TournamentPresetsGSI.h"

namespace tolvex {

DESCRIBE(TournamentPresetsGRSI) {
    MEMBER(0, TournamentTier);
    MEMBER(1, FightCategory);
    MEMBER(2, Participants);
    MEMBER(3, WeightClass);
    MEMBER(4, MinimumSkillLevel);
    MEMBER(5, MinimumPrestige);
    MEMBER(6, MinimumCash);
    MEMBER(7, MinimumCredits);
    MEMBER(8, MinimumRating);
    MEMBER(9, Fee);
}
GRID(TournamentPresetsGSI);

}
