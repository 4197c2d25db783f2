/*
 * Draws a sign from what its caller passes in. Show sets the name, colours, picture and portrait,
 * while ShowNew and ShowCount each control a separate mark, so a change of one leaves the others
 * alone.
 */
#include "client/hub/views/Signpost.h"

#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "base/ui/Sprite.h"
#include "client/language/GlobalizationServiceFormatter.h"

namespace tolvex {

DESCRIBE(Signpost, Component) {
    FIELDS(label, sign, dot, guide, face, counter, item, count);
}

void Signpost::Show(const std::string& name, State state, const std::string& character) {
    // Saves the sprite before the first replacement. Without it, the usual picture couldn't come
    // back after "Locked" was shown.
    if (usualSign.empty()) usualSign = sign->GetSpriteName();
    label->SetText(ui::Markup::Escape(name));
    const Color color = ui::Ink::Named(state == State::Shut ? "secondary" : state == State::Wanted ? "accent" : "text");
    label->SetColor(color);
    sign->SetColor(color);
    sign->SetSpriteName(state == State::Shut ? "Locked" : usualSign);
    guide->SetActive(!character.empty());
    if (!character.empty()) face->SetSpriteName(character);
}

void Signpost::ShowNew(bool isNew) {
    dot->SetActive(isNew);
}

void Signpost::ShowCount(const std::string& itemSign, std::int32_t amount) {
    counter->SetActive(amount > 0);
    if (amount <= 0) return;
    item->SetSpriteName(itemSign);
    count->SetText(GlobalizationServiceFormatter::NumberToString(amount));
}

}
