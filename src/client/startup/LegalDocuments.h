#pragma once

namespace tolvex {

// Shows what the player has agreed to. After a revocation, the device deletes the player's data and the game ends.
void ShowLegalDocuments();

}
