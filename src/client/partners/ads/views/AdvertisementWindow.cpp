/*
 * Runs an advertisement for a set time on a page made from a template. Refresh builds the page and
 * starts the clock, Frame counts down and reports the end, and a tap on the page is passed on as a
 * visit. Until the end, leaving goes through a question.
 */
#include "client/partners/ads/views/AdvertisementWindow.h"

#include "base/engine/World.h"
#include "base/ui/Label.h"
#include "base/ui/StudioView.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "texts/Advertisements.h"

#include <cmath>

namespace tolvex {

DESCRIBE(AdvertisementPage, Component) {
    FIELDS(item, size, lift, thing, tapped);
    HANDLERS(Tap);
}

DESCRIBE(AdvertisementWindow, PopupPanel) {
    FIELDS(stage, countdown, cross, question);
    HANDLERS(Stay);
}

void AdvertisementPage::Started() {
    const auto found = Template::Get("Items/" + item);
    if (found) thing->Show(found->Make());
}

void AdvertisementPage::Frame() {
    SceneObject* const model = thing->Model();
    if (!model) return;
    const auto now = static_cast<float>(World::Current().GetTime().RealNow());
    model->SetLocalScale({size, size, size});
    // Floats 0.06 up and down around lift, so with 0.2 the height goes from 0.14 to 0.26.
    model->SetLocalPosition({0, lift + 0.06F * std::sin(now * 1.8F), 0});
    // The angle swings between 4 and 48, so the object sways instead of turning all the way round.
    model->SetLocalRotation(Quaternion::FromAxis({0, 1, 0}, 26 + 22 * std::sin(now * 0.9F)));
}

void AdvertisementPage::Tap() {
    tapped->SetActive(true);
    onTapped();
}

void AdvertisementWindow::Refresh() {
    const Advertisement& ad = Subject().ad;
    left = ad.Seconds;
    isOver = false;
    question->SetActive(false);
    cross->SetActive(Subject().canLeave);
    if (page) page->Destroy();
    const auto found = Template::Get("GUI/Advertisements/" + ad.Page);
    page = found ? found->Make(stage.Get()) : nullptr;
    // Without a page the countdown still runs, so the end is reported all the same.
    if (!page) return;
    page->SetLayerRecursively(Object().GetLayer());
    page->GetComponent<AdvertisementPage>()->onTapped += {this, [this] { Subject().visited(); }};
}

void AdvertisementWindow::Frame() {
    // The clock stands still while the question is open, so time spent on it doesn't count as
    // watching.
    if (!question->ActiveSelf()) left -= World::Current().GetTime().RealDelta();
    countdown->Object().SetActive(left > 0);
    // Rounds up, so 4.2 seconds show as 5 and the label doesn't reach 0 while time is left.
    const auto seconds = static_cast<std::int64_t>(std::ceil(left));
    if (left > 0)
        return countdown->SetText(
            ScriptLocalization::Advertisements::Closes(GlobalizationServiceFormatter::NumberToString(seconds)));
    // Frame keeps coming here after the time is up; only the first pass goes on, so ended is
    // called once per showing.
    if (std::exchange(isOver, true)) return;
    question->SetActive(false);
    cross->SetActive(true);
    Subject().ended();
}

void AdvertisementWindow::CloseOnBackButton() {
    if (isOver) return Hide();
    // A second press takes the question away again. If leaving isn't allowed, the button does
    // nothing before the end.
    if (Subject().canLeave) question->SetActive(!question->ActiveSelf());
}

void AdvertisementWindow::Hidden() {
    if (page) page->Destroy();
}

}
