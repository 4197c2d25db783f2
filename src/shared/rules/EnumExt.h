#pragma once

#include "shared/enums/DisciplineRarity.h"
#include "shared/enums/PushMessage.h"
#include "shared/enums/UserAction.h"

namespace tolvex {

// What single values of enumerations mean for others.
namespace EnumExt {

constexpr std::int32_t GetMaxLevel(DisciplineRarity rarity) {
    if (rarity == DisciplineRarity::Legendary) return 5;
    return rarity == DisciplineRarity::Epic ? 4 : 3;
}

// What the player did who came through a notification.
constexpr UserAction GetAction(PushMessage message) {
    switch (message) {
    case PushMessage::FullStaminaReminder:
        return UserAction::PushFullStaminaReminder;
    case PushMessage::TrainingComplete:
        return UserAction::PushTrainingComplete;
    case PushMessage::PrestigeReady:
        return UserAction::PushPrestigeReady;
    case PushMessage::CashStashReady:
        return UserAction::PushCashStashReady;
    default:
        return UserAction::None;
    }
}

}

}
