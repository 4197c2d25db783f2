/*
 * Lets the player manage championship fighters by weight class. The screen lists the classes and
 * opens a popup for the one pressed; the popup's slots call back into it to register, replace,
 * remove or fight, and GrandChampionship carries these out. Choosing a fighter happens on a
 * separate screen, so the popup hides and leaves waitsForChoice set, and the screen's ReturnTo
 * opens it again. Answers to registration requests lead to Refresh, which reads the slots anew.
 */
#include "client/arena/views/GrandChampionRegistrationScreen.h"

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "client/arena/GrandChampionship.h"
#include "client/arena/Screens.h"
#include "client/fighters/FighterChoice.h"
#include "client/fighters/FighterHelper.h"
#include "client/fights/FightManager.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Service.h"
#include "client/gym/Gym.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/widgets/RealtimeTimer.h"
#include "shared/data/Storage.h"
#include "shared/enums/GameEventType.h"
#include "shared/tables/LeagueDivisionsGSI.h"
#include "shared/tables/WeightClassGSI.h"
#include "texts/Arena.h"
#include "texts/Common.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(GrandChampionWeightclassElement, ui::ListRow) {
    FIELDS(weightClassName, noFightersAvailable, slots);
}
DESCRIBE(GrandChampionRegistrationScreen, VekScreen) {
    FIELDS(classes, seasonNumber, seasonTimer);
    HANDLERS(ShowRewards);
}
DESCRIBE(GrandChampionRegistrationPopup, PopupPanel) {
    FIELDS(weightClassName, registerContendersLabel, slots);
}

void GrandChampionWeightclassElement::Fill(const std::uint8_t& weightClass) {
    const std::string name = FighterHelper::WeightClassString(weightClass);
    weightClassName->SetText(name);
    const auto contenders = GrandChampionship::Contenders(weightClass);
    // Slots without a contender are set up with null, so a reused row does not keep the fighter of
    // another class.
    for (std::size_t i = 0; i < slots.size(); ++i)
        slots[i]->Setup(i < contenders.size() ? contenders[i] : nullptr, weightClass);
    const bool hasAnybody = !GrandChampionship::GetGrandChampionFighters(weightClass).empty();
    const auto divisions = Storage::GetGrid<LeagueDivisionsGSI>();
    noFightersAvailable->SetText(hasAnybody ? ""
                                            : Screens_GrandChampionRegistration::NoFightersInWeightClass(
                                                  name, divisions->Get(divisions->Highest())->Name()));
}

namespace {

// During a season, only the classes that can still be joined.
std::vector<std::uint8_t> OpenClasses() {
    const auto all = Storage::GetGrid<WeightClassGSI>()->Keys();
    if (!GrandChampionship::IsGrandChampionshipOngoing()) return all;
    auto open = all;
    std::erase_if(open, [](std::uint8_t one) { return !GrandChampionship::CheckGrandChampionAvailableRegister(one); });
    // If no class can be joined any more, all are listed rather than none. With classes 1, 2 and
    // 3, of which only 2 is open, the result is 2; with none open it is 1, 2 and 3.
    return open.empty() ? all : open;
}

}

void GrandChampionRegistrationScreen::Init() {
    VekScreen::Init();
    classes->OnPressed += {this, &GrandChampionRegistrationScreen::OnItemClicked};
    // The choice of classes is made once, here. Later calls to classes->Refresh do not ask
    // OpenClasses again.
    classes->Show(OpenClasses());
    Gym::Current()->OnFighterUpdated += {classes.Get(), &ui::ListView::Refresh};
    seasonTimer->StartupNewCountdown(GrandChampionship::NextTurn(),
                                     GrandChampionship::IsGrandChampionshipOngoing()
                                         ? Game_Common::SeasonEndIn.Text()
                                         : Game_Common::NewSeasonStartIn.Text(),
                                     {{0, {this, &GrandChampionRegistrationScreen::KickPlayerOutFromTheScreen}}});
}

void GrandChampionRegistrationScreen::RefreshScreen() {
    VekScreen::RefreshScreen();
    ChangeCrossPanelTitle(Screens_GrandChampionRegistration::Title);
    const auto season = GrandChampionship::GetGrandChampionSeasonNumber();
    seasonNumber->SetText(season ? Screens_GrandChampionRegistration::SeasonNumber(*season) : "");
}

void GrandChampionRegistrationScreen::ReturnTo() {
    VekScreen::ReturnTo();
    classes->Refresh();
    // places is null until a popup has been opened. The hidden popup still supplies its weight
    // class, and the flag separates a return from the fighter choice from any other return.
    if (places && places->WaitsForChoice()) ShowPlaces(places->Subject());
}

void GrandChampionRegistrationScreen::ShowRewards() {
    PopupSystem::Instance().Show(Popups::FighterRewardInfo, GameEventType::ChampionshipDivision);
}

void GrandChampionRegistrationScreen::OnItemClicked(ui::ListRow& row) {
    ShowPlaces(classes->EntryAt<std::uint8_t>(row.Index()));
}

void GrandChampionRegistrationScreen::ShowPlaces(std::uint8_t weightClass) {
    // The callback refreshes the rows behind the popup, because registrations made in it change
    // their slots too.
    places = dynamic_cast<GrandChampionRegistrationPopup*>(PopupSystem::Instance().Show(
        Popups::GrandChampionRegistrationPopup, weightClass, {this, [this] { classes->Refresh(); }}));
}

void GrandChampionRegistrationScreen::KickPlayerOutFromTheScreen() {
    // The popup offers actions for the season state that has just ended, so it goes before the
    // turn is announced.
    PopupSystem::Instance().HidePopup<GrandChampionRegistrationPopup>();
    GrandChampionship::Instance().TellOfTurn();
}

void GrandChampionRegistrationPopup::Hidden() {
    // Unlike Refresh, this allows for there being no current gym.
    if (Gym* const gym = Gym::Current()) gym->OnFighterUpdated -= {this, &GrandChampionRegistrationPopup::Refresh};
}

void GrandChampionRegistrationPopup::Refresh() {
    // The popup is visible again, so the choice is over. Without this, each later ReturnTo of the
    // screen would open it once more.
    waitsForChoice = false;
    // Removing before adding leaves exactly one subscription, however often Refresh runs. It also
    // restores the one that Hidden removed.
    Gym::Current()->OnFighterUpdated -= {this, &GrandChampionRegistrationPopup::Refresh};
    Gym::Current()->OnFighterUpdated += {this, &GrandChampionRegistrationPopup::Refresh};
    const std::uint8_t weightClass = Subject();
    weightClassName->SetText(FighterHelper::WeightClassString(weightClass));
    const auto season = GrandChampionship::GetGrandChampionSeasonNumber();
    registerContendersLabel->SetText(season ? Screens_GrandChampionPopup::RegisterContenders(*season) : "");
    const GrandChampionSlotBig::Actions actions{
        .Confirm = {this, &GrandChampionRegistrationPopup::Confirm},
        .Switch = {this, &GrandChampionRegistrationPopup::Choose},
        .Remove = {this, &GrandChampionRegistrationPopup::Remove},
        .Fight = {this, &GrandChampionRegistrationPopup::Fight},
        .Add = {this, [this] { Choose(nullptr); }},
    };
    const auto contenders = GrandChampionship::Contenders(weightClass);
    for (std::size_t i = 0; i < slots.size(); ++i)
        slots[i]->Setup(i < contenders.size() ? contenders[i] : nullptr, weightClass, actions);
}

// The loading cover is created when this is called, before the request goes out, and the closure
// holds it until the delegate is released. The result is ignored because Refresh shows the actual
// state after success and failure alike.
Delegate<bool> GrandChampionRegistrationPopup::Changed() {
    return {this, [this, cover = PopupSystem::Instance().CoverWithLoading()](bool) { Refresh(); }};
}

void GrandChampionRegistrationPopup::Confirm(const FighterPointer& fighter) {
    GrandChampionship::Instance().Register(fighter, Changed());
}

void GrandChampionRegistrationPopup::Remove(const FighterPointer& fighter) {
    GrandChampionship::Instance().Unregister(fighter, Changed());
}

void GrandChampionRegistrationPopup::Fight(const FighterPointer& fighter) {
    Hide();
    // Opens the popup again, unless the fight starts.
    const auto comeBack = [weightClass = Subject()] {
        if (ScreensManager::Instance().CurrentScreenTypeIs(
                Screens::Fight_GrandChampion_GrandChampionRegistrationScreen))
            PopupSystem::Instance().Show(Popups::GrandChampionRegistrationPopup, weightClass);
    };
    // The check of the current screen waits one frame instead of running inside the callback.
    const auto closed = [this, comeBack] { Service::Get<IFrameHookService>().DelayInvokeOneFrame({this, comeBack}); };
    GrandChampionship::Instance().TryToStartGrandChampionFight(fighter, {this, closed});
}

void GrandChampionRegistrationPopup::Choose(const FighterPointer& instead) {
    const std::uint8_t weightClass = Subject();
    // Captures the fighter by value: the reference may point to a slot's shown, which the next
    // Setup overwrites.
    const auto chosen = [this, instead](const FighterPointer& fighter) { Chosen(fighter, instead); };
    Hide();
    // Set before the other screen opens, so that ReturnTo finds it whether or not a fighter was
    // chosen. Once Hidden has ended the subscription, a fighter update no longer runs Refresh,
    // which would clear the flag.
    waitsForChoice = true;
    // The candidates are passed as a delegate, so the list is computed when the screen asks for
    // it. The choice is also bound to the season's turn, since the candidates belong to the state
    // before it.
    ScreensManager::Instance().Open(
        Screens::Fight_GrandChampion_FighterGrandChampionSelect,
        FighterChoice{.title = Screens_Titles::fighterSelect,
                      .mode = FighterSelectMode::FighterSelectRanked,
                      .fighters = {this, [weightClass] { return GrandChampionship::Candidates(weightClass); }},
                      .onChosen = {this, chosen},
                      .ignoresActivity = true,
                      .whenEmpty =
                          Screens_FighterGrandChampionSelect::NoFighters(FighterHelper::WeightClassString(weightClass)),
                      .until = GrandChampionship::NextTurn(),
                      .onTimeUp = {&GrandChampionship::Instance(), &GrandChampionship::TellOfTurn}});
}

void GrandChampionRegistrationPopup::Chosen(const FighterPointer& fighter, const FighterPointer& instead) {
    // A fighter who is not ready leaves the choice open, with nothing registered.
    if (!FightManager::IsReady(fighter, FightCategory::QuickFightRanked)) return;
    // Goes back first, so that the loading cover made by Changed is created after the switch of
    // screens.
    ScreensManager::Instance().OpenPreviousBundleScreen();
    GrandChampionship::Instance().Register(fighter, Changed(), instead);
}

}
