/*
 * Decides for each trainer or item whether it is next, free or shut, and explains why an item
 * can't be used yet. ToTrainer and ToItem ask first whether the lesson is at their steps, and
 * otherwise fall back to the quest that the screen's navigation carries. The lesson therefore
 * overrides quests. Nothing is stored here: the results follow from the tutorial progress, the
 * navigation and the hired trainers at the time of the call.
 */
#include "client/gym/views/shop/ShopGuide.h"

#include "base/ui/Button.h"
#include "base/ui/Widget.h"
#include "client/fighters/SkillData.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/Service.h"
#include "client/gym/Gym.h"
#include "client/quests/FeaturesTutorialController.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/screens/IDialogueService.h"
#include "client/screens/views/NavigationScreenElement.h"
#include "client/screens/views/TutorialHighlight.h"
#include "shared/tables/ItemGSI.h"
#include "texts/Shop.h"

#include <algorithm>

namespace tolvex {

namespace {

// For quests that ask for certain items, or for any. Gifts are free even before their quest starts.
ShopGuide ToQuest(const VekScreen& screen, std::int16_t id, std::initializer_list<QuestAction> actions,
                  QuestAction gift) {
    const VekScreen::NavigationStep& way = screen.Navigation();
    ShopGuide guide;
    guide.IsFree = IsGiftOfFirstSteps(gift, id);
    if (!screen.ShowingNavigation() || std::ranges::find(actions, way.questAction) == actions.end()) return guide;
    // With itemIds {3, 7}, ID 7 is next and ID 5 isn't. With an empty list each ID is next, so the
    // line below shuts none.
    guide.IsNext = way.itemIds.empty() || std::ranges::find(way.itemIds, id) != way.itemIds.end();
    // Only onboarding shuts the others. Later quests mark their target and leave the rest open.
    guide.IsShut = way.isOnboarding && !guide.IsNext;
    return guide;
}

ShopGuide InLesson(bool isIt) {
    ShopGuide guide;
    guide.IsShut = !isIt;
    guide.IsNext = guide.IsFree = isIt;
    return guide;
}

}

bool ShopGuide::IsBetween(Step first, Step end) {
    return FeaturesTutorialController::IsFeatureBetweenSteps(Unlocks::BaseSkills, first, end);
}

void ShopGuide::CompleteStep(Step step) {
    FeaturesTutorialController::ProceedToNextStepOfUnlockTutorial(Unlocks::BaseSkills, step);
}

void ShopGuide::ShowMessage(const std::string& text, DialoguePosition place, std::int32_t textID) {
    Service::Get<IDialogueService>().Show({.text = text,
                                           .position = DialogueData::GetPosition(place),
                                           .avatar = DialogueAvatar::Player,
                                           .canHideOnTap = false, // the highlighted button can be pressed at once
                                           .onboardingTextID = textID});
}

void ShopGuide::PointAt(VekScreen& screen, const Ref<ui::Button>& button) {
    if (auto* const element = button->GetComponent<NavigationScreenElement>()) element->EnableGatingInteraction();
    screen.AddNavigationHighlight(*button->GetComponent<ui::Widget>(), {});
}

void ShopGuide::Lead(VekScreen& screen, std::initializer_list<Ref<ui::Button>> ways, const Ref<ui::Button>& next) {
    // Comes before PointAt, which adds the new highlight.
    screen.HideNavigations(false);
    // `next` should be one of `ways`: this loop enables no button outside the list, though PointAt
    // would still highlight it.
    for (const Ref<ui::Button>& way : ways)
        way->SetInteractable(way == next);
    PointAt(screen, next);
}

ShopGuide ShopGuide::ToTrainer(const VekScreen& screen, std::int16_t id) {
    using enum QuestAction;
    if (Gym::Current()->HiredTrainers().Contains(id)) return {}; // the player is guided to other trainers
    // The end is excluded, so this covers ChooseTrainer (5) and Hire (6).
    if (IsBetween(ChooseTrainer, FindEquipment)) return InLesson(id == FeaturesTutorialController::GivenTrainer);
    return ToQuest(screen, id, {RecruitTrainer, RecruitFreeTrainer, RecruitXCoaches}, RecruitFreeTrainer);
}

ShopGuide ShopGuide::ToItem(const VekScreen& screen, std::int16_t id) {
    using enum QuestAction;
    if (IsBetween(ChooseItem, Over)) return InLesson(id == FeaturesTutorialController::GivenMachine);
    return ToQuest(screen, id, {BuyItem, BuyFreeItem, BuyItemX}, BuyFreeItem);
}

std::string ShopGuide::WhenUsable(const std::vector<std::uint8_t>& skills) {
    const auto isBaseStat = [](std::uint8_t skill) { return SkillData::IsBaseStat(static_cast<AllSkillsEnum>(skill)); };
    // One skill beyond the base stats is enough for an empty result. An empty list would pass as
    // all base stats, which is why WhyUseless returns before it gets here.
    if (!std::ranges::all_of(skills, isBaseStat)) return {};
    return ManagerJourneyController::WhenUseful(Unlocks::BaseSkills);
}

std::string ShopGuide::WhyUseless(const ItemGRSI& item) {
    const auto& skills = item.TrainingTypeIds;
    if (skills.empty()) return {};
    if (std::string when = WhenUsable(skills); !when.empty()) return when;
    // One shared training type with one hired trainer is enough: an item with {1, 4} is usable if
    // somebody teaches {4, 6}.
    const bool isTaught = std::ranges::any_of(Gym::Current()->HiredTrainers(), [&](const auto& hired) {
        const auto& taught = hired.second->WrappedGrsi()->TrainingTypeIds;
        return std::ranges::find_first_of(skills, taught) != skills.end();
    });
    return isTaught ? std::string() : std::string(ScriptLocalization::Screens_Shop::NobodyTeachesIt);
}

}
