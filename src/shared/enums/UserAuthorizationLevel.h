/*
 * Orders the rights of users from normal players up to developers.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(UserAuthorizationLevel, std::int32_t, Normal = 0, Moderator = 1, Admin = 2, Developer = 3);

}
