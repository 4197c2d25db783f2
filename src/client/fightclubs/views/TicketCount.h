#pragma once

namespace tolvex {

namespace ui {
class Label;
}

// From now on, shows on this label how many fight club tickets the player has. Other devices can use some.
void ShowFightClubTickets(ui::Label& label);

}
