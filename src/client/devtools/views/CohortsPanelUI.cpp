/*
 * Lists every A/B test with an editable group and chooses where the player's groups come from.
 * Created makes one row per test and fills it from the saved overrides. UseOverride reads the rows
 * back and stores them, while the other two sources ignore what was typed. All three end in
 * Choose, which switches the source and closes the panel.
 */
#include "client/devtools/views/CohortsPanelUI.h"

#include "base/core/Text.h"
#include "base/ui/Label.h"
#include "base/ui/TextInput.h"
#include "client/foundation/Constant.h"
#include "client/foundation/PlayerPrefs.h"
#include "client/player/UserABTests.h"
#include "client/player/UserCohort.h"
#include "client/player/UserController.h"

namespace tolvex {

DESCRIBE(CohortElement, Component) {
    FIELDS(cohortKey, cohortValue);
}
DESCRIBE(CohortsPanelUI, Component) {
    FIELDS(grid, cohortTemplate);
    HANDLERS(ToggleShow, UseOverride, UseRemote, UseBackend);
}

void CohortElement::SetKeyValue(const std::string& test, const std::string& value) {
    key = test;
    cohortKey->SetText(test);
    cohortValue->SetValueSilently(value);
}

std::string CohortElement::CohortValue() const {
    // Spaces around the typed group are dropped, so " B " is stored as "B" and a blank field gives
    // an empty group.
    return std::string(Text::Trim(cohortValue->Value()));
}

void CohortsPanelUI::Created() {
    const auto overrides = ObjectPlayerPrefs<UserCohort::Groups>(Constant::PlayerPref::OverrideUserCohorts).GetValue();
    for (const UserAbTest* test : UserABTests::AllTests()) {
        CohortElement* const element = cohortTemplate.Make(grid.Get());
        // If a row can't be made, the loop stops, and the rows made so far stay in use.
        if (!element) return;
        const std::string* const group = overrides.Find(test->Name());
        // A test without a saved override starts empty, and UseOverride writes it back as an empty
        // group instead of leaving it out.
        element->SetKeyValue(test->Name(), group ? *group : "");
        cohortElements.emplace_back(element);
    }
}

void CohortsPanelUI::ToggleShow() {
    Object().SetActive(!Object().ActiveSelf());
}

void CohortsPanelUI::UseOverride() {
    UserCohort::Groups groups;
    for (const auto& element : cohortElements)
        groups[element->CohortKey()] = element->CohortValue();
    // The groups are stored before Choose makes the local source current, so the switch finds the
    // new ones.
    UserCohort::SetCohortOverrides(groups);
    Choose(static_cast<int>(CohortSource::localOverride));
}

void CohortsPanelUI::UseRemote() {
    Choose(static_cast<int>(CohortSource::remoteFirebase));
}

void CohortsPanelUI::UseBackend() {
    Choose(static_cast<int>(CohortSource::backendUser));
}

void CohortsPanelUI::Choose(int source) {
    UserController::UserCohort().SetCohortsSource(static_cast<CohortSource>(source), true);
    Object().SetActive(false);
}

}
