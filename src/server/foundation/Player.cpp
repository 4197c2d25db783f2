#include "server/foundation/Player.h"

#include "server/foundation/GameServer.h"
#include "server/foundation/Transaction.h"
#include "server/tables/Manager.h"
#include "shared/messages/ChangeProperties.h"

namespace tolvex::server {

Player::Player(Transaction& tx, std::int64_t id)
    : changes(std::make_unique<ChangePropertiesDTO>()),
      Tx(tx),
      Changes(*changes),
      id(id),
      own(tx.Server().GetStore(), id) {}

Player::~Player() = default;

GameServer& Player::Server() const {
    return Tx.Server();
}

Manager& Player::Profile() {
    if (Manager* profile = Tx.Change<Manager>(id)) return *profile;
    throw std::logic_error("There is no manager with the id " + std::to_string(id) + ".");
}

// A deleted account has no gym, and stays empty even if others still pay it or count something for it.
void Player::Write() {
    const Manager* const profile = Tx.Read<Manager>(id);
    if (!profile || profile->Gym != 0) own.Write();
}

Parts& Player::WorldParts() const {
    return Tx.World();
}

}
