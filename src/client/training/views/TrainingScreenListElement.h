#pragma once

#include "base/ui/ListRow.h"
#include "client/training/views/TrainingComponentModule.h"

namespace tolvex {

// The picture of a machine or a trainer in a strip. Those that can't help now are dimmed, with an icon for the reason.
class TrainingScreenListElement : public ui::RowOf<TrainingChoice> {
public:
    // Shows no picture for the id 0.
    static void ShowPicture(ui::Picture& picture, const TrainingChoice& choice);

    DESCRIBED(TrainingScreenListElement)

protected:
    void Fill(const TrainingChoice& choice) override;
    void ShowChosen(bool isChosen) override;

private:
    bool isTooWeak = false; // can't improve the skill any more
    Ref<ui::Picture> picture;
    Ref<SceneObject> mark; // contains the icon of the obstacle
    Ref<ui::Sprite> sign;
};

}
