#pragma once

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "client/gym/GymBoughtItem.h"
#include "shared/messages/Training.h"

#include <optional>

namespace tolvex {

class GymType;
class VekScreen;

// The panel of a tapped gym item, with all actions that are possible now.
class EquipmentInterface : public Component {
public:
    // Calling it again for the same item closes the panel.
    static void Display(std::int64_t boughtId);
    static void CloseScreen();

    void Close() { Object().Destroy(); }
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

    std::int64_t selected = 0;
    Ref<GymType> gym;
    std::shared_ptr<const void> waiting; // set during a request; disables all buttons

    Ref<ui::Label> itemName;
    Ref<ui::Label> itemTier;
    Ref<ui::Button> collect;
    Ref<ui::Button> finishTraining;
    Ref<ui::Button> cancel;
    Ref<ui::Button> upgrade;
    Ref<ui::Button> finishUpgrade;
};

}
