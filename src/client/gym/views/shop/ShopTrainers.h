#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Picture.h"
#include "base/ui/Sprite.h"
#include "client/gym/Trainer.h"
#include "client/gym/TrainerType.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/MultiCurrencyDisplay.h"

namespace tolvex {

// Who can be hired, of one kind; without one, who works for the player.
class ShopTrainers : public ScreenOf<std::optional<TrainerType>> {
public:
    void Init() override;
    void RefreshScreen() override;
    void ShowNavigation(const NavigationStep& step) override;

    DESCRIBED(ShopTrainers)

private:
    void OnTrainerPressed(ui::ListRow& row);

    std::optional<std::vector<std::int16_t>> led; // to these
    Ref<ui::ListView> trainers;
};

// One of them, by his row in the table of trainers.
class TrainerElement : public ui::RowOf<std::int16_t> {
public:
    DESCRIBED(TrainerElement)

protected:
    void Fill(const std::int16_t& id) override;
    std::int64_t IdOf(const std::int16_t& id) const override { return id; }

private:
    Ref<SceneObject> nobody; // until his portrait has come
    Ref<ui::Picture> portrait;
    Ref<ui::Label> trainerName;
    Ref<ui::Label> tier;
    std::vector<Ref<ui::Sprite>> skills; // that he teaches, each over the points up to which he does
    Ref<SceneObject> busy;
    Ref<SceneObject> locked; // until the player has a better gym
    Ref<MultiCurrencyDisplay> priceDisplay;
    Ref<SceneObject> free;
    Ref<SceneObject> next; // where the player is led
};

}
