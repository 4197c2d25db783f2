/*
 * Ties a player's own state, his public profile and the changes for the answer to one transaction,
 * through which the server and the world's state are reached too.
 */
#include "server/Player.h"

#include "server/GameServer.h"
#include "server/Transaction.h"
#include "server/tables/Manager.h"
#include "shared/messages/ChangeProperties.h"

namespace tolvex::server {

// `Changes` is bound to a new object, which `changes`, declared last, then takes over and later
// deletes.
Player::Player(Transaction& work, std::int64_t id)
    : Work(work), Changes(*new ChangePropertiesDTO), id(id), own(work.Server().GetStore(), id), changes(&Changes) {}

// Defined here because deleting the changes needs their full type, which the header only declares.
Player::~Player() = default;

GameServer& Player::Server() const {
    return Work.Server();
}

Manager& Player::Profile() {
    if (Manager* profile = Work.Change<Manager>(id)) return *profile;
    throw std::logic_error("Nobody has the id " + std::to_string(id) + ".");
}

Parts& Player::WorldParts() const {
    return Work.World();
}

}
