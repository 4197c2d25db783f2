#include "base/ui/ListRow.h"

#include "base/ui/ListView.h"

namespace tolvex::ui {

DESCRIBE(ListRow, Component) {
    OPTIONAL_FIELDS(chosen);
    HANDLERS(Press);
}

void ListRow::Press() {
    if (auto* const list = Object().GetComponentInParent<ListView>()) list->OnPressed.RaiseEach(*this);
}

void ListRow::Show(const ListEntry& entry, int at, std::int64_t chosenId) {
    index = at;
    id = IdOf(entry);
    if (Takes(entry)) SetEntry(entry); // previews show the content of the template
    Choose(chosenId);
}

void ListRow::Choose(std::int64_t chosenId) {
    isChosen = id != 0 && id == chosenId;
    if (chosen) chosen->SetActive(isChosen);
    ShowChosen(isChosen);
}

}
