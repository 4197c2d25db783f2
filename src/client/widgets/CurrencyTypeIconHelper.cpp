#include "client/widgets/CurrencyTypeIconHelper.h"

#include "base/core/Log.h"
#include "base/engine/SpriteAtlas.h"

namespace tolvex {

std::string CurrencyTypeIconHelper::GetSpriteName(CurrencyType currency, bool small) {
    const auto exists = [](const std::string& sprite) { return !SpriteAtlas::PathWith(sprite).empty(); };
    std::string name = Enumeration::Name(currency);
    if (small && exists(name + "Small")) return name + "Small";
    if (exists(name)) return name;
    Log::e("Can't Find " + name + " sprite name.");
    return UnknownCurrency(small);
}

}
