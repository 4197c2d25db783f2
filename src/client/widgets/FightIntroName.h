#pragma once

#include "base/engine/Component.h"

#include <string>

namespace tolvex {

namespace ui {
class Label;
class Tinter;
class Widget;
}

// Introduces a fighter who enters the cage. A champion's name is golden and has a crown.
class FightIntroName : public Component {
public:
    void SetupName(const std::string& fighter, const std::string& gym, bool isChampion);
    void Hide() { Object().SetActive(false); }

    DESCRIBED(FightIntroName)

private:
    Ref<ui::Label> fighterName;
    Ref<ui::Label> gymName;
    Ref<ui::Tinter> nameTinter;
    Ref<ui::Tinter> flashTinter;
    Ref<SceneObject> crown;
};

}
