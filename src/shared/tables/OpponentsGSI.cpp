/*
 * Describes a story character row, from name, nationality and body to looks, style and level. Its
 * grid is a dynamic one.
 */
#include "shared/tables/OpponentsGSI.h"

namespace tolvex {

DESCRIBE(OpponentGRSI) {
    MEMBER(0, FirstName);
    MEMBER(1, LastName);
    MEMBER(2, NationalityId);
    MEMBER(3, Age);
    MEMBER(4, Height);
    MEMBER(5, Weight);
    MEMBER(6, SkinType);
    MEMBER(7, Hair);
    MEMBER(8, Beard);
    MEMBER(9, Shorts);
    MEMBER(10, HairColor);
    MEMBER(11, Style);
    MEMBER(12, Level);
}
GRID(OpponentsGSI);

}
