/*
 * Clears the picture at once and fills it when the trainer's portrait arrives, doing nothing if
 * that trainer is already shown.
 */
#include "client/training/views/TrainerPicture.h"

#include "base/ui/Picture.h"
#include "client/gym/Gym.h"

namespace tolvex {

DESCRIBE(TrainerPicture, Component) {}

void TrainerPicture::Show(std::int16_t trainerId) {
    if (shown == trainerId) return;
    shown = trainerId;
    GetComponent<ui::Picture>()->SetTexture(nullptr);
    const TrainerPointer* const trainer = Gym::Current()->AllTrainers().Find(trainerId);
    const auto show = [this, trainerId](const std::shared_ptr<Texture>& portrait) {
        // Drops a late portrait if another trainer has been asked for meanwhile.
        if (shown == trainerId) GetComponent<ui::Picture>()->SetTexture(portrait);
    };
    if (trainer) (*trainer)->LoadCharacterPortrait({this, show});
}

}
