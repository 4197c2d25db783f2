#pragma once

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "client/gym/GymBoughtItem.h"
#include "shared/messages/Training.h"

#include <optional>

namespace tolvex {

class GymType;
class VekScreen;

// The panel of an item in the gym that the player has tapped: what can be done with it now.
class EquipmentInterface : public Component {
public:
    // A second tap on the same item closes it.
    static void Display(std::int64_t boughtId);
    static void CloseScreen();

    void Collect();
    void FinishTraining();
    void Cancel();
    void Upgrade();
    void FinishUpgrade();
    void Info();

    void RefreshButtons();
    void Started() override;
    void Destroyed() override;

    DESCRIBED(EquipmentInterface)

private:
    void StandOnMenu(const VekScreen& screen);
    void Select(std::int64_t boughtId);
    GymItemPointer myItem() const;
    std::optional<TrainingDTO> RunningTraining();
    void StopTraining();
    void FinishEarly(const Delegate<>& then);
    void ConfirmUpgrade();

    std::int64_t selected = 0;
    Ref<GymType> gym;
    std::shared_ptr<const void> waiting; // for the server; until then nothing can be pressed

    Ref<ui::Label> itemName;
    Ref<ui::Label> itemTier;
    Ref<SceneObject> blocked;
    Ref<ui::Button> collect;
    Ref<ui::Button> finishTraining;
    Ref<ui::Button> cancel;
    Ref<ui::Button> upgrade;
    Ref<ui::Button> finishUpgrade;
};

}
