#include "shared/tables/TournamentPresetsGSI.h"

namespace tolvex {

DESCRIBE(TournamentPresetsGRSI) {
    d.Member(0, "TournamentTier", &TournamentPresetsGRSI::TournamentTier)
        .Member(1, "FightCategory", &TournamentPresetsGRSI::FightCategory)
        .Member(2, "Participants", &TournamentPresetsGRSI::Participants)
        .Member(3, "WeightClass", &TournamentPresetsGRSI::WeightClass)
        .Member(4, "MinimumSkillLevel", &TournamentPresetsGRSI::MinimumSkillLevel)
        .Member(5, "MinimumPrestige", &TournamentPresetsGRSI::MinimumPrestige)
        .Member(6, "MinimumCash", &TournamentPresetsGRSI::MinimumCash)
        .Member(7, "MinimumCredits", &TournamentPresetsGRSI::MinimumCredits)
        .Member(8, "MinimumRating", &TournamentPresetsGRSI::MinimumRating)
        .Member(9, "Fee", &TournamentPresetsGRSI::Fee);
}
GRID(TournamentPresetsGSI);

}
