#pragma once

#include "base/engine/Component.h"

#include <string>

namespace tolvex {

namespace ui {
class Label;
}

// Which build this is, with which data it plays, and who is logged in where. Players never see it.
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
    std::string oldServerText = "-"; // what is shown; no server is called so
};

}
