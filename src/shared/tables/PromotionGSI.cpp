/*
 * Describes a promotion row with its switch, schedule, images and contents.
 */
#include "shared/tables/PromotionGSI.h"

namespace tolvex {

DESCRIBE(PromotionGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, Enabled);
    MEMBER(2, StartTime);
    MEMBER(3, EndTime);
    MEMBER(4, BackgroundImage);
    MEMBER(5, ItemContents);
    MEMBER(6, AssetContents);
}
GRID(PromotionGSI);

}
