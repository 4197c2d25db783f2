#include "shared/tables/OpponentsGSI.h"

namespace tolvex {

DESCRIBE(OpponentGRSI) {
    d.Member(0, "FirstName", &OpponentGRSI::FirstName)
        .Member(1, "LastName", &OpponentGRSI::LastName)
        .Member(2, "NationalityId", &OpponentGRSI::NationalityId)
        .Member(3, "Age", &OpponentGRSI::Age)
        .Member(4, "Height", &OpponentGRSI::Height)
        .Member(5, "Weight", &OpponentGRSI::Weight)
        .Member(6, "SkinType", &OpponentGRSI::SkinType)
        .Member(7, "Hair", &OpponentGRSI::Hair)
        .Member(8, "Beard", &OpponentGRSI::Beard)
        .Member(9, "Shorts", &OpponentGRSI::Shorts)
        .Member(10, "HairColor", &OpponentGRSI::HairColor)
        .Member(11, "Style", &OpponentGRSI::Style)
        .Member(12, "Level", &OpponentGRSI::Level);
}
GRID(OpponentsGSI);

}
