#pragma once

#include "base/core/Describe.h"
#include "shared/enums/TeamMembershipLevel.h"

#include <cstdint>

namespace tolvex::server {

class Table;

// A team member, or an applicant while `Level` is `Pending`.
struct TeamMember {
    std::int64_t Id = 0;
    std::int64_t TeamId = 0;
    std::int64_t UserId = 0;
    TeamMembershipLevel Level{};
    std::int32_t Since = 0;

    DESCRIBED(TeamMember)
    static const Table& Rows();
};

}
