#pragma once

#include "base/engine/Component.h"

#include <string>

namespace tolvex {

namespace ui {
class Label;
}

// Shows the build, its data version, the account and the server. Hidden from players.
class DeveloperInfoWidget : public Component {
public:
    static bool ShouldShow();

    void Started() override;
    void Frame() override;

    DESCRIBED(DeveloperInfoWidget)

private:
    void GameServerConnected();

    Ref<ui::Label> bulidInfoValue;
    Ref<ui::Label> branchValue;
    Ref<ui::Label> commitValue;
    Ref<ui::Label> buildStorageValue;
    Ref<ui::Label> currentServerValue;
    Ref<ui::Label> currentServerIpValue;
    Ref<ui::Label> currentUserValue;
    std::string oldServerText = "-"; // the text shown; no server has this name
};

}
