#pragma once

namespace tolvex {

// The phase for the player's current action is over: shows a message and returns to the season screen.
void LeaveEndedRegistration();
void LeaveEndedReview();

}
