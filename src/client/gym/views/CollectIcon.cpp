#include "client/gym/views/CollectIcon.h"

#include "base/core/RandomGenerator.h"
#include "base/ui/Button.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "texts/Common.h"

namespace tolvex {

DESCRIBE(CollectIcon, Component) {
    FIELDS(pace, showNode, icon, glow, pulse, bobbing, cash, sparks, howMuch, collectedDisplay, ending);
    HANDLERS(ListenToClick);
}

void CollectIcon::Started() {
    bobbing->duration = Lerp(pace.x, pace.y, static_cast<float>(CustomRandom::Random().NextDouble()));
}

void CollectIcon::ShowFill(float fill, bool isRare) {
    constexpr float dullest = 0.15F;
    glow->SetAlpha(Lerp(dullest, 1, fill));
    pulse->to = Vector3(1, 1, 1) * (fill > 0.98F ? 1.2F : fill > 0.49F ? 1.05F : 1.F);
    pulse->SetEnabled(true);
    cash->rate = fill >= 0.98F ? 5 : fill >= 0.49F ? 2 : 0;
    sparks->rate = isRare ? Lerp(0.25F, 1.5F, fill) : 0;
}

void CollectIcon::PlaySuccessCollectEffects(std::int32_t collectedCount) {
    if (collectedCount > 0)
        howMuch->SetText(ScriptLocalization::Game_Common::UnitIncrease(
            GlobalizationServiceFormatter::NumberToString(collectedCount)));
    End();
}

void CollectIcon::PlaySuccessCollectEffects(const ItemIdCounts& collected) {
    collectedDisplay->Object().SetActive(true);
    collectedDisplay->Init(collected);
    End();
}

void CollectIcon::End() {
    showNode->GetComponent<ui::Button>()->SetInteractable(false);
    ending->TweenAllForward();
    CallLater({this, [this] { Object().Destroy(); }}, EndLasts);
}

}
