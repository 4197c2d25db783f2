#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Picture.h"
#include "client/gym/Trainer.h"
#include "client/gym/TrainerType.h"
#include "client/gym/views/shop/TrainerSkill.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/MultiCurrencyDisplay.h"

namespace tolvex {

// Trainers of one type that can be hired; without a type, the player's own trainers.
class ShopTrainers : public ScreenOf<std::optional<TrainerType>> {
public:
    void Init() override;
    void RefreshScreen() override;
    void ShowNavigation(const NavigationStep& step) override;

    DESCRIBED(ShopTrainers)

private:
    void OnTrainerPressed(ui::ListRow& row);

    std::optional<std::vector<std::int16_t>> led; // trainers that the player is guided to
    Ref<ui::ListView> trainers;
};

// A trainer, by row of the trainer table.
class TrainerElement : public ui::RowOf<std::int16_t> {
public:
    DESCRIBED(TrainerElement)

protected:
    void Fill(const std::int16_t& id) override;
    std::int64_t IdOf(const std::int16_t& id) const override { return id; }

private:
    Ref<SceneObject> nobody; // visible until the portrait is loaded
    Ref<ui::Picture> portrait;
    Ref<ui::Label> trainerName;
    Ref<ui::Label> tier;
    std::vector<Ref<TrainerSkill>> skills;
    Ref<SceneObject> busy;
    Ref<SceneObject> locked; // visible until the player has a better gym
    Ref<MultiCurrencyDisplay> priceDisplay;
    Ref<SceneObject> free;
    Ref<SceneObject> next; // marks the trainer that the player is guided to
};

}
