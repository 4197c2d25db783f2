/*
 * Runs a name input whose limit, validation, title and checks all follow one NameKind. Each change
 * of the text sets the title anew, warns there about a short name and then tells the listeners.
 * Check makes the last test and puts the problem in the same title.
 */
#include "client/settings/views/NameField.h"

#include "base/core/Text.h"
#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/TextInput.h"
#include "base/ui/Tween.h"
#include "shared/rules/NameGuru.h"

namespace tolvex {

DESCRIBE(NameField, Component) {
    FIELDS(kind, title, input, pulse);
}

void NameField::Created() {
    // Applies the limit, validation and title for the kind that the field starts with.
    SetKind(kind);
    input->onChange += {this, &NameField::HandleChange};
}

void NameField::SetKind(NameKind value) {
    kind = value;
    const bool isManager = kind == NameKind::Manager;
    input->validation = isManager ? ui::InputValidation::Name : ui::InputValidation::GymName;
    input->characterLimit = isManager ? NameGuru::longestManagerName : NameGuru::longestGymName;
    ShowTitle(Names::TitleOf(kind), "secondary");
}

std::string NameField::Name() const {
    return std::string(Text::Trim(input->Value()));
}

void NameField::SetName(const std::string& name) {
    input->SetValue(name);
}

bool NameField::TakesSuggestion() const {
    // The input is compared untrimmed: after the suggestion "Ann", typing "Ann " makes the name
    // the player's own. Spaces alone still count as empty.
    return Name().empty() || input->Value() == suggestion;
}

void NameField::Suggest(const std::string& name) {
    if (!TakesSuggestion()) return;
    suggestion = name;
    SetName(name);
}

bool NameField::IsReady() const {
    return NameGuru::QuickValidCheck(Name(), Names::CurrentOf(kind)) == NameStatus::Valid;
}

bool NameField::Check() {
    const std::string problem = Names::ProblemOf(kind, Name());
    if (problem.empty()) return true;
    ShowTitle(problem, "bad");
    // Rewinds first, so that the pulse plays again after another failed check.
    pulse->SetAndApply(0);
    pulse->PlayForward();
    input->SetSelected(true);
    return false;
}

void NameField::HandleChange() {
    // Only an empty input escapes the warning. If the limit were 3, "Al " would count as 2 letters
    // and a lone space as 0, and both would warn.
    const bool isShort =
        !input->Value().empty() && Text::Length(Name()) < static_cast<std::size_t>(NameGuru::shortestNameLimit);
    ShowTitle(isShort ? Names::WantsMoreLetters(kind) : Names::TitleOf(kind), isShort ? "bad" : "secondary");
    onChange();
}

void NameField::ShowTitle(const std::string& text, const char* color) {
    title->SetText(text);
    title->SetColor(ui::Ink::Named(color));
}

}
