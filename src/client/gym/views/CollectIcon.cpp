#include "client/gym/views/CollectIcon.h"

#include "base/ui/Button.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "texts/Common.h"

namespace tolvex {

DESCRIBE(CollectIcon) {
    d.Base<Component>()
        .Field("showNode", &CollectIcon::showNode)
        .Field("howMuch", &CollectIcon::howMuch)
        .Field("ending", &CollectIcon::ending)
        .Handler("ListenToClick", &CollectIcon::ListenToClick);
}

void CollectIcon::PlaySuccessCollectEffects(std::int32_t collectedCount) {
    showNode->GetComponent<ui::Button>()->SetInteractable(false);
    if (collectedCount > 0)
        howMuch->SetText(ScriptLocalization::Game_Common::UnitIncrease(
            GlobalizationServiceFormatter::NumberToString(collectedCount)));
    ending->TweenAllForward();
    CallLater({this, [this] { Object().Destroy(); }}, EndLasts);
}

}
