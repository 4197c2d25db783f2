#include "shared/tables/AvatarsGSI.h"

namespace tolvex {

DESCRIBE(AvatarGRSI) {
    d.Member(0, "IsDefault", &AvatarGRSI::IsDefault);
}
GRID(AvatarsGSI);

}
