#pragma once

#include "base/ui/ListRow.h"
#include "client/training/views/TrainingComponentModule.h"

namespace tolvex {

// The picture of a machine or a trainer in a strip. Who can't help now stands back, with a sign that tells why.
class TrainingScreenListElement : public ui::RowOf<TrainingChoice> {
public:
    // None for the id 0.
    static void ShowPicture(ui::Picture& picture, const TrainingChoice& choice);

    DESCRIBED(TrainingScreenListElement)

protected:
    void Fill(const TrainingChoice& choice) override;

private:
    Ref<ui::Picture> picture;
    Ref<SceneObject> mark; // with a sign of what is in the way
    Ref<ui::Sprite> sign;
};

}
