/*
 * Turns a currency into the name of a sprite, checking the atlas so that a missing picture falls
 * back to a more general one.
 */
#include "client/widgets/CurrencyTypeIconHelper.h"

#include "base/core/Log.h"
#include "base/engine/SpriteAtlas.h"

namespace tolvex {

namespace {

bool Exists(const std::string& sprite) {
    return !SpriteAtlas::PathWith(sprite).empty();
}

}

std::string CurrencyTypeIconHelper::GetSpriteName(CurrencyType currency, bool small) {
    std::string name = Enumeration::Name(currency);
    // A missing small icon isn't an error: CreditsSmall falls back to Credits, and only then to
    // the logged unknown icon.
    if (small && Exists(name + "Small")) return name + "Small";
    if (Exists(name)) return name;
    Log::e("Can't Find " + name + " sprite name.");
    return UnknownCurrency(small);
}

std::string CurrencyTypeIconHelper::GetPictureName(CurrencyType currency) {
    const std::string picture = "Reward_" + Enumeration::Name(currency);
    return Exists(picture) ? picture : GetSpriteName(currency);
}

}
