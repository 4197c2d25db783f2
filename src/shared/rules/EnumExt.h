#pragma once

#include "shared/enums/DisciplineRarity.h"
#include "shared/enums/PushMessage.h"
#include "shared/enums/UserAction.h"

namespace tolvex {

// Conversions between values of different enumerations.
namespace EnumExt {

constexpr std::int32_t GetMaxLevel(DisciplineRarity rarity) {
    if (rarity == DisciplineRarity::Legendary) return 5;
    return rarity == DisciplineRarity::Epic ? 4 : 3;
}

// The action to record when a player opens the game from a notification.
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
