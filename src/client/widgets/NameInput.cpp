#include "client/widgets/NameInput.h"

#include "base/core/Text.h"
#include "base/ui/Label.h"
#include "base/ui/Panel.h"
#include "base/ui/TextInput.h"
#include "base/ui/Tween.h"
#include "texts/Names.h"

namespace tolvex {

DESCRIBE(NameInput, Component) {
    FIELDS(note, refused, fades);
}

void NameInput::Created() {
    Object().GetComponent<ui::TextInput>()->onRefused += {this, &NameInput::Refuse};
}

void NameInput::Refuse(const std::string& letters) {
    constexpr std::size_t most = 6; // of a long text that was pasted
    refused->SetText(ScriptLocalization::Game_Names::NotAllowed(Text::Beginning(letters, most)));
    constexpr float edges = 14;
    note->SetHeight(refused->PrintedSize().y + edges);
    if (!note->HasOwnDepth()) note->SetDepth(ui::Panel::HighestDepth() + 1); // over what is below the field
    fades->SetAndApply(0);
    fades->PlayForward();
}

// The note covers a part of the next field.
void NameInput::OnSelect(bool selected) {
    if (!selected) fades->Finish();
}

}
