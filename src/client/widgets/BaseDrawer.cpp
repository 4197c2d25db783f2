#include "client/widgets/BaseDrawer.h"

#include "base/ui/Tween.h"

namespace tolvex {

DESCRIBE(BaseDrawer) {
    d.Base<Component>()
        .Field("posTween", &BaseDrawer::posTween)
        .OptionalField("buttonPosTween", &BaseDrawer::buttonPosTween)
        .OptionalField("alphaTween", &BaseDrawer::alphaTween)
        .OptionalField("invisiCancel", &BaseDrawer::invisiCancel)
        .Field("hiddenObjects", &BaseDrawer::hiddenObjects)
        .Field("hiddenTweens", &BaseDrawer::hiddenTweens)
        .Handler("OnDrawer", &BaseDrawer::OnDrawer)
        .Handler("CloseDrawer", &BaseDrawer::CloseDrawer)
        .Handler("CloseImmediately", &BaseDrawer::CloseImmediately);
}

void BaseDrawer::OnDrawer() {
    Slide(!drawerOut);
    if (drawerOut) onShowDrawer.RaiseEach();
}

void BaseDrawer::CloseDrawer() {
    Slide(false);
}

void BaseDrawer::CloseImmediately() {
    Slide(false);
    for (const Ref<ui::Tween>& tween : {posTween, buttonPosTween, alphaTween})
        if (tween) tween->Finish();
    for (const Ref<ui::Tween>& tween : hiddenTweens)
        if (tween) tween->Finish();
}

void BaseDrawer::Slide(bool out) {
    drawerOut = out;
    for (const Ref<ui::Tween>& tween : {posTween, buttonPosTween, alphaTween})
        if (tween) tween->Play(out);
    if (invisiCancel) invisiCancel->SetActive(out);
    for (const Ref<SceneObject>& object : hiddenObjects)
        if (object) object->SetActive(!out);
    for (const Ref<ui::Tween>& tween : hiddenTweens)
        if (tween) tween->Play(!out);
}

}
