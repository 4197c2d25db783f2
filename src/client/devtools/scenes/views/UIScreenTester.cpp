/*
 * Lists the screens and popups that have a template and opens the one pressed, in the way chosen
 * in the drop-down. The sample modes build the template directly with filled-in content, while the
 * player modes run the full loading first and then open the view through the game's own screen or
 * popup system. The tester panel and the back button take turns: opening a view hides the panel,
 * and ShowTester removes what is open and brings the panel back.
 */
#include "client/devtools/scenes/views/UIScreenTester.h"

#include "base/core/Errors.h"
#include "base/core/Text.h"
#include "base/engine/Template.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/TextInput.h"
#include "client/devtools/scenes/GameLoader.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/gym/Gym.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/startup/LoadingManager.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(ListedViewRow, ui::ListRow) {
    FIELDS(name, note);
}
DESCRIBE(UIScreenTester, Component) {
    FIELDS(loadingMode, filter, views, status, tester, back);
    HANDLERS(HandleFilter, ShowTester);
}

namespace {

// The closing slash lets the same string build a path in PathOf and cut the folder off a path in
// Started.
const std::string PopupsFolder = "GUI/Popups/";

// The name of a screen is parsed without a check, which relies on Started taking it from the same
// enumeration.
std::string PathOf(const ListedView& view) {
    if (view.uiOpenType == UIOpenType::popup) return PopupsFolder + view.uiOpenName;
    return VekBundleScreens::GetResourcePath(*Enumeration::Parse<VekScreen_Type>(view.uiOpenName));
}

// Possible subjects of a view, taken from the player's data: the first that fits is used.
std::vector<Subject> Subjects() {
    // The empty subject comes first, so a view that opens without one is not given an unrelated
    // value. Subjects based on a fighter follow only if the gym has one.
    std::vector<Subject> subjects{{}, CurrencyType::Cash, std::int32_t{1}, std::uint8_t{1}};
    const auto& fighters = Gym::Current()->AllFighters();
    if (fighters.Empty()) return subjects;
    const auto& [id, fighter] = fighters.PairAt(0);
    subjects.insert(subjects.end(), {fighter, FighterVisit{.fighter = fighter}, id});
    return subjects;
}

// Hands the view to the system for its kind; a false result makes Open try the next subject.
bool IsOpened(const ListedView& view, const Subject& subject) {
    if (view.uiOpenType == UIOpenType::popup) return PopupSystem::Instance().Show(view.uiOpenName, subject);
    return ScreensManager::Instance().Open(*Enumeration::Parse<VekScreen_Type>(view.uiOpenName), subject);
}

}

void ListedViewRow::Fill(const ListedView& view) {
    name->SetText(view.uiOpenName);
    note->SetText(view.uiOpenType == UIOpenType::popup ? "Popup" : "Screen");
}

void UIScreenTester::Started() {
    const auto add = [this](UIOpenType type, const std::string& name) {
        // Ids start at 1 in order of discovery. A view without a template is not added, so its
        // number goes to the next one. The later sorting by name leaves the ids unchanged, so they
        // are not positions.
        ListedView view{static_cast<std::int32_t>(all.size()) + 1, type, name};
        if (Resources::Get().Find(PathOf(view), Template::FileEndings)) all.push_back(std::move(view));
    };
    for (const VekScreen_Type screen : Enumeration::Values<VekScreen_Type>())
        add(UIOpenType::screen, Enumeration::Name(screen));
    for (const std::string& path : Resources::Get().PathsBelow("GUI/Popups"))
        add(UIOpenType::popup, path.substr(PopupsFolder.size()));
    std::ranges::sort(all, {}, &ListedView::uiOpenName);
    // The ids are enumeration names, which StartLoading parses back. The types notLoad and storage
    // are not offered.
    loadingMode->Init({{Enumeration::Name(LoadingType::openOnlyUIElement), "With its sample"},
                       {Enumeration::Name(LoadingType::devToolsWithUIElement), "With its sample, after the panel"},
                       {Enumeration::Name(LoadingType::fullLoading), "With a player"},
                       {Enumeration::Name(LoadingType::fullLoadingWithDevTools), "With a player of my choice"}},
                      {});
    views->OnPressed += {this, &UIScreenTester::HandlePressed};
    HandleFilter();
}

void UIScreenTester::HandleFilter() {
    // Both sides are lowered, so " shop " finds ShopScreen. A blank filter becomes an empty
    // string, which is found in every name, so the full list appears.
    const std::string wanted = Text::ToLower(Text::Trim(filter->Value()));
    std::vector<ListedView> shown;
    std::ranges::copy_if(all, std::back_inserter(shown), [&](const ListedView& view) {
        return Text::ToLower(view.uiOpenName).find(wanted) != std::string::npos;
    });
    views->Show(std::move(shown));
}

void UIScreenTester::HandlePressed(ui::ListRow& row) {
    // The index counts within the filtered rows, so the entry is taken from the list on display
    // and not from all.
    StartLoading(views->EntryAt<ListedView>(row.Index()));
}

void UIScreenTester::StartLoading(const ListedView& view) {
    using enum LoadingType;
    status->SetText(view.uiOpenName);
    const auto mode = Enumeration::Parse<LoadingType>(loadingMode->GetSelectedValue()->id);
    if (mode == openOnlyUIElement) return OpenSample(view);
    // The view is captured by value, as the callback may run after this call has returned and its
    // argument is gone.
    if (mode == devToolsWithUIElement) return OpenDevTools({this, [this, view] { OpenSample(view); }});
    GameLoader::Instance().StartFullLoading(mode == fullLoadingWithDevTools, {this, [this, view] { Open(view); }});
}

void UIScreenTester::OpenSample(const ListedView& view) {
    const auto shown = Template::Get(PathOf(view));
    if (!shown) return status->SetText(view.uiOpenName + " is faulty. The log tells how.");
    // Kept so that ShowTester can destroy it. The panels are switched only after this point, so a
    // faulty template leaves the tester and its message visible.
    sample = shown->Make(&ScreensManager::Instance().uiRoot(), Template::Sample::Fill);
    tester->SetActive(false);
    back->SetActive(true);
}

// Tries the subjects in turn until one opens the view. A plain refusal keeps the current message,
// while an InvalidOperationError replaces it, so the status ends with the last such error or,
// without any, the hint to the log.
void UIScreenTester::Open(const ListedView& view) {
    std::string trouble = "The log tells why it does not open.";
    for (const Subject& subject : Subjects())
        try {
            if (!IsOpened(view, subject)) continue;
            tester->SetActive(false);
            return back->SetActive(true);
        } catch (const InvalidOperationError& error) {
            trouble = error.what();
        }
    status->SetText(view.uiOpenName + ": " + ui::Markup::Escape(trouble));
}

void UIScreenTester::ShowTester() {
    // Cleans up after both ways of opening: the sample belongs to this class, while popups and
    // screens are closed through their own systems.
    if (sample) sample->Destroy();
    PopupSystem::Instance().HideAll();
    if (ScreensManager::Instance().CurrentBundle()) ScreensManager::Instance().CloseAllScreens();
    back->SetActive(false);
    tester->SetActive(true);
}

}
