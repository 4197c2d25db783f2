#pragma once

#include "base/engine/Component.h"
#include "base/engine/Math.h"

#include <vector>

namespace tolvex {

// The cells of an item, with arrows at its sides while it can be moved.
class ItemGridSelection : public Component {
public:
    enum class Arrows : bool { Hidden, Shown };
    void Show(int width, int height, Color color, Arrows arrows);
    void Hide();

    DESCRIBED(ItemGridSelection)

private:
    void Lay(int width, int height);
    void Put(const char* what, Vector3 place, float turn);

    std::vector<Ref<SceneObject>> parts; // the last four are the arrows
    int shownWidth = 0;
    int shownHeight = 0;
};

}
