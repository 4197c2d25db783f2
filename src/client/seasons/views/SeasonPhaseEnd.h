#pragma once

namespace tolvex {

// What the player was about to do belongs to a phase that is over: he hears it and comes back to the season.
void LeaveEndedRegistration();
void LeaveEndedReview();

}
