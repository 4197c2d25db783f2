#include "server/Player.h"

#include "shared/messages/ChangeProperties.h"

namespace tolvex::server {

Player::Player(GameServer& server, Store& store, Store::Account account)
    : Changes(*new ChangePropertiesDTO),
      server(server),
      account(std::move(account)),
      own(store, this->account.id),
      world(store, 0),
      changes(&Changes) {}

Player::~Player() = default;

}
