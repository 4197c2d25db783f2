/*
 * Defines the hub messages that tell subscribers about changes to the user, items, quests and the
 * manager journey. The two user messages refer to a response that belongs to the sender, while
 * those for items and quests own their lists.
 */
#pragma once

#include "client/foundation/MessageHub.h"
#include "shared/messages/Items.h"
#include "shared/messages/Quests.h"

#include <vector>

namespace tolvex {

// A declaration is enough for the references below; a subscriber that reads the response needs the
// full type.
struct UserInfoResponse;

// Messages about the player's state. A response is only valid while its message is delivered.

struct UserInformationReceivedGM : HubMessage {
    UserInformationReceivedGM(Trackable* sender, const UserInfoResponse& response)
        : HubMessage(sender), Response(response) {}
    // Not a copy: a subscriber that needs the data later must copy it during delivery.
    const UserInfoResponse& Response;
};

struct UserInfoUpdatedGM : HubMessage {
    UserInfoUpdatedGM(Trackable* sender, const UserInfoResponse& response, bool isUserChanged)
        : HubMessage(sender), Response(response), IsUserChanged(isUserChanged) {}
    const UserInfoResponse& Response;
    bool IsUserChanged; // another user was logged in before
};

struct UserCountableItemsUpdateGM : HubMessage {
    UserCountableItemsUpdateGM(Trackable* sender, std::vector<CountableItemDTO> itemDTOs)
        : HubMessage(sender), ItemDTOs(std::move(itemDTOs)) {}
    // Moved into the message, so the list lives as long as the message does.
    std::vector<CountableItemDTO> ItemDTOs;
};

struct QuestsUpdatedGM : HubMessage {
    QuestsUpdatedGM(Trackable* sender, std::vector<UserQuestDTO> updatedQuests)
        : HubMessage(sender), UpdatedQuests(std::move(updatedQuests)) {}
    std::vector<UserQuestDTO> UpdatedQuests;
};

// Carries no data beyond the sender; its type alone is the news.
struct ManagerJourneyChapterUpdatedGm : HubMessage {
    using HubMessage::HubMessage;
};

}
