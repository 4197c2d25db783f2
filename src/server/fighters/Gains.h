#pragma once

namespace tolvex::server {

class Player;

// Saves the player's income, the prestige of their items and the stamina of their fighters up to now. All are calculated
// with the bonuses of the moment, so call this while a bonus that ends still counts.
void KeepGains(Player& player);

}
