#pragma once

namespace tolvex {

// What the player agreed to when he came. He may take that back: then the device forgets him, and the game ends.
void ShowLegalDocuments();

}
