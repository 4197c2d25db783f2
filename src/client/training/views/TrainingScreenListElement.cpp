/*
 * Draws one choice of a strip. Fill sets the picture, the obstacle's icon and the dimming, and
 * keeps isTooWeak, from which ShowChosen decides whether the row can be pressed.
 */
#include "client/training/views/TrainingScreenListElement.h"

#include "base/ui/Button.h"
#include "client/training/views/TrainerPicture.h"
#include "client/widgets/ItemPicture.h"

namespace tolvex {

DESCRIBE(TrainingScreenListElement, ui::ListRow) {
    FIELDS(picture, mark, sign);
}

void TrainingScreenListElement::ShowPicture(ui::Picture& picture, const TrainingChoice& choice) {
    // Also switches the object back on if an earlier choice had the id 0.
    picture.Object().SetActive(choice.Id != 0);
    if (choice.Id == 0) return;
    if (choice.isTrainer)
        picture.Object().GetOrAddComponent<TrainerPicture>()->Show(choice.Id);
    else
        picture.Object().GetOrAddComponent<ItemPicture>()->Show(choice.Id);
}

void TrainingScreenListElement::Fill(const TrainingChoice& choice) {
    ShowPicture(*picture, choice);
    mark->SetActive(!choice.obstacle.empty());
    sign->SetSpriteName(choice.obstacle);
    isTooWeak = choice.obstacle == TrainingChoice::TooWeak;
    picture->SetAlpha(choice.obstacle.empty() || isTooWeak ? 1 : 0.5F); // a button without effect is dark already
}

// The chosen row stays pressable even when too weak; other obstacles only dim the picture.
void TrainingScreenListElement::ShowChosen(bool isChosen) {
    GetComponent<ui::Button>()->SetInteractable(isChosen || !isTooWeak);
}

}
