/*
 * Numbers actions such as joining a social network or linking an account, with gaps; None is 15,
 * not 0.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(UserAction, std::int32_t, JoinDiscord = 5, JoinFaceBook = 6, JoinInstagram = 7, JoinTwitter = 8, None = 15,
            PushTrainingComplete = 16, PushPrestigeReady = 17, PushCashStashReady = 18, PushFullStaminaReminder = 19,
            LinkZazeAccount = 23);

}
