#include "client/fighters/views/GainRow.h"

namespace tolvex {

DESCRIBE(GainRow) {
    d.Base<ui::ListRow>()
        .Field("icon", &GainRow::icon)
        .Field("word", &GainRow::word)
        .Field("before", &GainRow::before)
        .Field("arrow", &GainRow::arrow)
        .Field("after", &GainRow::after);
}

void GainRow::Fill(const GainLine& line) {
    icon->SetSpriteName(line.icon);
    word->SetText(line.word);
    before->SetText(line.before);
    before->Object().SetActive(!line.before.empty());
    arrow->SetActive(!line.before.empty());
    after->SetText(line.after);
}

}
