#include "client/widgets/LatePresses.h"

#include "base/ui/Area.h"

namespace tolvex {

DESCRIBE(LatePresses) {
    d.Base<Component>();
}

void LatePresses::Shown() {
    constexpr double moment = 0.8;
    Catch(true);
    CallLater({this, [this] { Catch(false); }}, moment);
}

void LatePresses::Catch(bool catches) {
    GetComponent<ui::Area>()->SetAlpha(catches ? 1 : 0); // invisible areas can't be touched
}

}
