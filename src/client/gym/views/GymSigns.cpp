/*
 * Keeps the signs over the gym in step with the game state: one per item, a stamina circle per
 * fighter who can still learn, and one stash icon. Refresh runs repeatedly, when the gym is shown
 * and after collecting; it asks KindOf what each item needs, rebuilds signs whose kind has changed
 * and hands all objects to SignPlaces. Taps and swipes lead to TryCollect, which starts the final
 * animation, marks the sign as collecting and calls a controller. HandleCollected later removes
 * the mark and refreshes, and until then Refresh leaves that sign alone.
 */
#include "client/gym/views/GymSigns.h"

#include "base/core/CustomDate.h"
#include "base/core/Log.h"
#include "base/engine/Template.h"
#include "base/engine/World.h"
#include "base/ui/Pointers.h"
#include "base/ui/VekInput.h"
#include "client/device/audio/AudioManager.h"
#include "client/foundation/FirstSteps.h"
#include "client/gym/GymStashController.h"
#include "client/gym/ItemUpgradeController.h"
#include "client/gym/PrestigeCollector.h"
#include "client/gym/views/GymMembersManager.h"
#include "client/gym/views/GymStashPopup.h"
#include "client/gym/views/GymType.h"
#include "client/gym/views/GymWheel.h"
#include "client/gym/views/ItemTimer.h"
#include "client/gym/views/SignPlaces.h"
#include "client/gym/views/WorldStaminaCircle.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/ScreensManager.h"
#include "client/training/TrainingCollectingFunctions.h"
#include "client/training/Trainings.h"
#include "client/widgets/GymFollower.h"
#include "client/widgets/SpriteFlight.h"
#include "shared/data/Storage.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/tables/SkillGSI.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

// Some changes depend only on time and raise no event.
constexpr double ClockCheck = 1;
constexpr double StashSignAfter = 4; // seconds after the gym has appeared
constexpr float AboveItem = 0.25F;
constexpr float SignAboveHead = 1.88F;

// Inclusive: a training that finishes exactly now is over.
bool IsOver(std::int32_t date) {
    return date <= CustomDate::ToCustomDate(CustomDate::ServerNow());
}

// The cap applies to each base stat, so the sum is compared with the number of base skills times
// the cap. With 5 skills and a cap of 20 a fighter needs 100; one with 99 still has something to
// learn, even at the maximum level.
bool HasLearnedAll(const FighterInfo& fighter) {
    const auto stats = static_cast<std::int32_t>(SkillGSIExt::BaseSkills(*Storage::GetGrid<SkillGSI>()).size());
    return fighter.IsMaxLevelBySkillPoints() &&
           fighter.fighterSimpleDTO()->SumBaseStats >= stats * FighterSkillHelper::GetBaseStatCap(fighter.Level());
}

SignPlaces::Layer LayerOf(GymSignKind kind) {
    using enum SignPlaces::Layer;
    switch (kind) {
    case GymSignKind::FinishedUpgrade:
    case GymSignKind::FinishedTraining:
        return Reward;
    case GymSignKind::Upgrade:
    case GymSignKind::Training:
        return Time;
    // None ends up here too, but such a sign has no object, so PlaceAll doesn't ask for its layer.
    default:
        return Prestige;
    }
}

// Signs are smaller in a full gym. Their size doesn't depend on how many still wait, so that it stays the same while the
// player collects them.
float ScaleForPrestige() {
    constexpr float many = 16;
    const auto items =
        std::ranges::count_if(Gym::Current()->Items(), [](const auto& item) { return item.second->IsOnGym(); });
    // Up to 16 items keep the full size, 25 items give sqrt(16 / 25) = 0.8, and from 53 items on
    // the lower limit of 0.55 applies. Without items the floating-point division gives infinity,
    // which is clamped to 1.
    return std::clamp(std::sqrt(many / static_cast<float>(items)), 0.55F, 1.F);
}
float ScaleForTimes() {
    return Trainings::All().size() > 8 ? 0.8F : 1;
}

// Show makes an ItemTimer from the templates for Upgrade and Training and a CollectIcon from the
// others. A new kind must be added in both places.
const char* TemplateFor(GymSignKind kind) {
    switch (kind) {
    case GymSignKind::FinishedUpgrade:
        return "GUI/CollectIcon_Template_FinishUpgrading";
    case GymSignKind::FinishedTraining:
        return "GUI/CollectIcon_Template_FinishTraining";
    case GymSignKind::Prestige:
        return "GUI/CollectIcon_Template_Prestige";
    case GymSignKind::Upgrade:
        return "GUI/ItemUpgradeTimer";
    case GymSignKind::Training:
        return "GUI/TrainingSlim";
    case GymSignKind::None:
        break;
    }
    return "";
}

}

DESCRIBE(GymSigns, Component) {
    // Both may be absent; without a purse, ThrowPrestige sends no sprites.
    OPTIONAL_FIELDS(purse, cards);
}

GymSigns* GymSigns::Current() {
    return World::Current().FindComponent<GymSigns>();
}

// The order of the checks is the priority. An item with a ready date is being upgraded or waits to
// be collected, so its trainings and prestige aren't looked at; a training in turn hides prestige.
GymSignKind GymSigns::KindOf(const GymBoughtItem& item) {
    if (item.ReadyDate()) return item.HasFinishedUpgrading() ? GymSignKind::FinishedUpgrade : GymSignKind::Upgrade;
    if (const auto training = Trainings::AtItem(item.BoughtID()))
        return IsOver(training->FinishesAt) ? GymSignKind::FinishedTraining : GymSignKind::Training;
    if (!IsOnboardingRunning() && PrestigeCollector::HasItemsToCollect(item)) return GymSignKind::Prestige;
    return GymSignKind::None;
}

void GymSigns::Started() {
    CallRepeatedly({this, &GymSigns::Refresh}, ClockCheck, ClockCheck);
}

void GymSigns::Shown() {
    // Fixed until the gym is shown again, so timers made later have the same size even if the
    // number of trainings passes the limit. With 8 trainings the scale is 1, with 9 it is 0.8.
    timeScale = ScaleForTimes();
    Refresh();
    if (!GymType::Own() || !Gym::Current()) return;
    CallLater({this, &GymSigns::ShowUpgradableItems}, 0); // only then it is known whether the player is arranging the
                                                          // gym
    UserController::UserEconomy().SubscribeToCurrencyNotifier(CurrencyType::Cash, {this, &GymSigns::HandleCash});
}

void GymSigns::ShowUpgradableItems() {
    // The callback is bound to the gym, the same object that it captures, and not to these signs.
    if (GymType* const gym = GymType::Own()) gym->WhenSpawned({gym, [gym] { gym->ShowUpgradableItems(false); }});
}

void GymSigns::HandleCash(std::int64_t) {
    if (GymType* const gym = GymType::Own()) gym->ShowUpgradableItems(true);
}

void GymSigns::Hidden() {
    if (Gym::Current())
        UserController::UserEconomy().UnsubscribeToCurrencyNotifier(CurrencyType::Cash, {this, &GymSigns::HandleCash});
    Clear();
}

// Emptying the map also forgets which items are being collected. The stash keeps its mark, which
// only the popup's callback removes.
void GymSigns::Clear() {
    for (auto& [id, sign] : signs)
        if (sign.object) sign.object->Destroy();
    signs.clear();
    for (auto& [id, strength] : strengths)
        if (strength) strength->Destroy();
    strengths.clear();
    if (stash.object) stash.object->Destroy();
}

void GymSigns::Refresh() {
    // HandleCollected calls this after a delay, when the component may already be inactive.
    if (!ActiveAndEnabled()) return;
    GymType* const gym = GymType::Own();
    if (!gym || !Gym::Current()) return Clear();
    // Must come before PlaceAll, which dereferences GetItem for each sign that still has an
    // object.
    std::erase_if(signs, [&](const auto& sign) {
        if (gym->GetItem(sign.first)) return false;
        if (sign.second.object) sign.second.object->Destroy();
        return true;
    });
    for (const GymItem* item : gym->ItemsInGym()) {
        // A new item gets an empty entry here. It has no object, so Show runs for it whatever its
        // kind is.
        Sign& sign = signs[item->BoughtID()];
        GymSignKind kind = KindOf(*item->BoughtItem());
        if (gym->IsDesigning() && kind == GymSignKind::Prestige) kind = GymSignKind::None;
        // Until the answer has been processed, the item may still count as collectable, and a
        // second sign would appear during the final animation.
        if (sign.isCollecting) continue;
        if (sign.kind != kind || !sign.object)
            Show(*item, sign, kind);
        else
            Hang(sign, *sign.object, *item); // the item's object may be new
    }
    if (gym->IsDesigning()) {
        // Leaves the member map empty, so RefreshStrength makes all circles again once the player
        // has finished arranging.
        for (const auto& [id, strength] : std::exchange(strengths, {}))
            if (strength) strength->Destroy();
        if (stash.object) stash.object->Destroy();
    } else {
        RefreshStrength(*gym);
        RefreshStash(*gym);
    }
    PlaceAll(*gym);
}

void GymSigns::PlaceAll(const GymType& gym) {
    std::vector<SignPlaces::Sign> all;
    // Item signs carry their negated depth: an item at z = 3 passes -3, one at z = 5 passes -5.
    // Stamina circles and the stash pass 0.
    for (const auto& [id, sign] : signs)
        if (sign.object) all.push_back({LayerOf(sign.kind), -gym.GetItem(id)->Object().Position().z, sign.object});
    for (const auto& [id, strength] : strengths)
        if (strength) all.push_back({SignPlaces::Layer::Strength, 0, strength});
    if (stash.object) all.push_back({SignPlaces::Layer::Stash, 0, stash.object});
    GetComponent<SignPlaces>()->Place(std::move(all));
}

// Stamina of all fighters who can still learn something.
void GymSigns::RefreshStrength(GymType& gym) {
    // The old circles move into a local map and are taken back one at a time; what remains there
    // belongs to nobody who needs it. With circles for fighters 1 and 2 and members 2 and 3,
    // circle 2 is kept, 3 is made and 1 is destroyed.
    std::map<std::int64_t, Ref<SceneObject>> before = std::exchange(strengths, {});
    for (const Ref<GymMember>& member : gym.Members().Members()) {
        if (!member || HasLearnedAll(*member->FighterData())) continue;
        const std::int64_t id = member->FighterData()->ID();
        // For a new fighter both maps create an empty reference, which the code below then fills.
        // Erasing the ID saves a reused circle from the cleanup at the end.
        Ref<SceneObject>& strength = strengths[id] = before[id];
        before.erase(id);
        if (strength) continue;
        auto* const circle = TemplateOf<WorldStaminaCircle>("GUI/MemberStamina").Make(&Object());
        circle->Init(member->FighterData());
        strength = &circle->Object();
        strength->GetOrAddComponent<GymFollower>()->Follow(&member->Object(), {0, SignAboveHead, 0});
    }
    for (auto& [id, gone] : before)
        if (gone) gone->Destroy();
}

// The sign for the gym's income.
void GymSigns::RefreshStash(const GymType& gym) {
    const bool isWanted = !IsOnboardingRunning() && GymStashController::ShowGymStashIcon();
    // While the popup is open the icon stays, even if it is no longer wanted, because the popup's
    // callback plays the effects on it.
    if (stash.isCollecting) return;
    if (!isWanted) {
        if (stash.object) stash.object->Destroy();
        return;
    }
    if (!stash.object) {
        CollectIcon* const icon = TemplateOf<CollectIcon>("GUI/CollectIcon_Template_GymStash").Make(&Object());
        icon->TryCollectAction += {this, &GymSigns::CollectStash};
        stash.object = &icon->Object();
        icon->Object().GetOrAddComponent<GymFollower>()->Follow(&gym.StashLocation());
        // If the gym has been visible for 1.5 seconds, the icon appears after another 2.5. After 4
        // seconds or more it is visible at once.
        const double wait = StashSignAfter - gym.SecondsShown();
        icon->Object().SetActive(wait <= 0);
        if (wait > 0) CallLater({&icon->Object(), [object = &icon->Object()] { object->SetActive(true); }}, wait);
    }
    // Picture and fill are set on each pass, as the stash grows while the icon exists.
    auto* const icon = stash.object->GetComponent<CollectIcon>();
    icon->SetPicture(GymStashController::GetStashIconSpriteName());
    icon->ShowFill(GymStashController::GetCurrentStashFillProgress(),
                   GymStashController::GetCurrentStashRarity() == GymStashRarity::VeryRare);
}

void GymSigns::CollectStash() {
    // A second tap while the popup is open ends here. The popup also calls back with empty amounts
    // when it is closed without collecting, so the mark doesn't remain.
    if (std::exchange(stash.isCollecting, true)) return;
    Log::i("Collecting gym stash...", LogGroup::Gym);
    GymStashPopup::ShowGymStashPopup({this, [this](const ItemIdCounts& paid) {
                                          stash.isCollecting = false;
                                          // Nothing was paid, so the icon stays for another
                                          // attempt.
                                          if (paid.empty() || !stash.object) return;
                                          AudioManager::Instance().PlaySound(UISound::Gold);
                                          stash.object->GetComponent<CollectIcon>()->PlaySuccessCollectEffects(paid);
                                          // The icon is left to its animation. If the stash is
                                          // wanted again, RefreshStash makes another icon.
                                          stash.object = nullptr;
                                      }});
}

void GymSigns::Show(const GymItem& item, Sign& sign, GymSignKind kind) {
    // Another kind needs another template, so the old object can't be reused.
    if (sign.object) sign.object->Destroy();
    sign.kind = kind;
    const std::int64_t id = item.BoughtID();
    if (kind == GymSignKind::None) return;
    if (kind == GymSignKind::Upgrade || kind == GymSignKind::Training) {
        ItemTimer* const timer = TemplateOf<ItemTimer>(TemplateFor(kind)).Make(&Object());
        // The training can be dereferenced because KindOf returns Training only if AtItem has
        // found one for this item.
        if (kind == GymSignKind::Upgrade)
            timer->Init(*item.BoughtItem());
        else
            timer->Init(*Trainings::AtItem(id));
        timer->Object().SetLocalScale(Vector3(1, 1, 1) * timeScale);
        Hang(sign, timer->Object(), item);
    } else {
        CollectIcon* const icon = TemplateOf<CollectIcon>(TemplateFor(kind)).Make(&Object());
        // The handler keeps the ID instead of the sign, since the map entry may be erased before
        // the tap.
        icon->TryCollectAction += {this, [this, id] { TryCollect(id); }};
        if (kind == GymSignKind::Prestige) icon->Object().SetLocalScale(Vector3(1, 1, 1) * ScaleForPrestige());
        Hang(sign, icon->Object(), item);
    }
}

void GymSigns::Hang(Sign& sign, SceneObject& object, const GymItem& over) {
    sign.object = &object;
    const float aboveItem = over.Top() + AboveItem;
    // An item whose top is at 1.2 has its sign at 1.45. If it is animated, the sign moves up to
    // 1.88 to stay clear of the fighter's head.
    const float height = over.IsAnimated() ? std::max(aboveItem, SignAboveHead) : aboveItem;
    object.GetOrAddComponent<GymFollower>()->Follow(&over.HitObject(), {0, height, 0});
}

bool GymSigns::TryCollect(std::int64_t boughtId) {
    const auto found = signs.find(boughtId);
    // An entry without an object shows nothing, and one that is being collected already has a
    // request under way. Refusing both keeps one reward from being requested twice.
    if (found == signs.end() || !found->second.object || found->second.isCollecting) return false;
    const GymSignKind kind = found->second.kind;
    // Prestige takes its own path because its final animation needs the collected amount.
    if (kind == GymSignKind::Prestige) {
        CollectPrestige(boughtId, PrestigeCollector::AfterTap);
        return true;
    }
    // A running timer has no CollectIcon, so End refuses it and the tap collects nothing.
    if (!End(found->second, 0)) return false;
    AudioManager::Instance().PlaySound(UISound::Training);
    // The result isn't needed: after success and failure alike, Refresh decides from the current
    // state whether a sign belongs there.
    const Delegate<bool> done(this, [this, boughtId](bool) { HandleCollected(boughtId); });
    if (kind == GymSignKind::FinishedUpgrade)
        ItemUpgradeController::CollectFinishedUpgrading(boughtId, done);
    else
        TrainingCollectingFunctions::CollectFinishedTraining(Trainings::AtItem(boughtId), done);
    return true;
}

void GymSigns::CollectPrestige(std::int64_t boughtId, float secondsToWait, const Delegate<bool>& done) {
    GymType* const gym = GymType::Own();
    const GymItem* const item = gym ? gym->GetItem(boughtId) : nullptr;
    // Callers may wait for an answer, so they get one even if the gym or the item is gone.
    if (!item) return done(false);
    Sign& sign = signs[boughtId];
    // If the animation has already started, only the request is passed on, without a second sound
    // or flight.
    if (!sign.isCollecting) {
        // The amount may be too small for KindOf to give the item a sign. One is made here so that
        // the animation has an object to play on.
        if (sign.kind != GymSignKind::Prestige || !sign.object) Show(*item, sign, GymSignKind::Prestige);
        AudioManager::Instance().PlaySound(UISound::Popularity);
        // Must come before End, which clears the object whose position is the start of the flight.
        ThrowPrestige(*sign.object, item->BoughtItem()->AllPrestige());
        End(sign, item->BoughtItem()->AllPrestige());
    }
    PrestigeCollector::TryCollect(boughtId, secondsToWait, {this, [this, boughtId, done](bool paid) {
                                                                HandleCollected(boughtId);
                                                                done(paid);
                                                            }});
}

// Sprites fly to the player's prestige counter; more prestige, more sprites.
void GymSigns::ThrowPrestige(const SceneObject& from, std::int32_t collected) {
    if (!purse) return;
    // Even 0 prestige gives a share of one third and thus 5 sprites. An amount of 50 gives 7.5,
    // cut to 7, and from 200 on it is 15.
    const float share = std::clamp((static_cast<float>(collected) + 100) / 300, 0.F, 1.F);
    SpriteFlight::Send(TemplateOf<ui::Widget>("GUI/Widgets/FlyingPrestige"), Object(),
                       Object().ToLocal(from.Position()), Object().ToLocal(purse->Position()),
                       static_cast<int>(15 * share));
}

// Plays the final animation, after which the sign removes itself. False if there is nothing to collect.
bool GymSigns::End(Sign& sign, std::int32_t collected) {
    // The caller must have checked that the sign has an object.
    auto* const icon = sign.object->GetComponent<CollectIcon>();
    if (!icon) return false;
    icon->Object().SetLocalScale({1, 1, 1}); // the amount must be readable
    icon->PlaySuccessCollectEffects(collected);
    sign.isCollecting = true;
    // From here on PlaceAll and Clear no longer know the icon, so they can't move or destroy it
    // during its animation.
    sign.object = nullptr;
    return true;
}

// Shows the sign again if collecting failed. The player's state changes shortly after the response.
void GymSigns::HandleCollected(std::int64_t boughtId) {
    CallLater({this,
               [this, boughtId] {
                   // Searched again after the delay, as the item may have been removed or the
                   // signs cleared meanwhile.
                   const auto found = signs.find(boughtId);
                   if (found == signs.end()) return;
                   found->second.isCollecting = false;
                   Refresh();
               }},
              0.2);
}

void GymSigns::Frame() {
    const Vector2 pointer = ui::VekInput::mousePosition();
    if (ui::VekInput::GetMouseButtonDown(0)) {
        const SceneObject* const under = ui::Pointers::Get().ObjectAt(pointer);
        // Each press ends the previous swipe, and only a press on an icon starts a new one.
        swipe.reset();
        if (under && under->GetComponentInParent<CollectIcon>()) swipe = pointer;
    }
    if (!swipe) return;
    // The exchange returns the last position and stores the current one, so the parts join without
    // gaps: first from 10 to 40, then from 40 to 90.
    SwipePrestige({std::exchange(*swipe, pointer), pointer});
    // Comes after the last part, so the way up to the release still counts.
    if (!ui::VekInput::GetMouseButton(0)) swipe.reset();
}

// A swipe that starts on an icon collects the prestige of all icons that it crosses, also of those behind other signs.
// A quick pointer crosses several between two frames.
void GymSigns::SwipePrestige(CollectIcon::Way way) {
    const auto isInGym = [](Vector2 pixel) {
        const SceneObject* const top = ui::Pointers::Get().ObjectAt(pixel);
        return top && top->GetComponentInParent<GymWheel>();
    };
    // TryCollect runs inside this loop, so it must not add or erase entries. The entry for this ID
    // exists already, and HandleCollected puts off its refresh.
    for (const auto& [id, sign] : signs) {
        if (sign.kind != GymSignKind::Prestige || !sign.object) continue;
        const auto part = sign.object->GetComponent<CollectIcon>()->PartOnIcon(way);
        // Both ends and the middle of the crossed part are tested, and one point where the topmost
        // object belongs to the wheel is enough. An icon covered by something else at all three
        // points isn't collected.
        if (part && (isInGym(part->from) || isInGym(part->to) || isInGym(Lerp(part->from, part->to, 0.5F))))
            TryCollect(id);
    }
}

}
