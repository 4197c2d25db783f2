#pragma once

#include "base/engine/Component.h"

namespace tolvex {

class RealtimeTimer;
namespace ui {
class Button;
class Label;
}

// VIP points for watching: a few times a day, up to a total limit.
class VIPAdButton : public Component {
public:
    void OnTap();

    void Created() override;
    void Shown() override;
    void Hidden() override;

    DESCRIBED(VIPAdButton)

private:
    void UpdateAvailability();

    Ref<ui::Button> watch;
    Ref<RealtimeTimer> timer;
    Ref<ui::Label> availableAdsTotalLabel;
};

}
