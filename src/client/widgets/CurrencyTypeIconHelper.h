#pragma once

#include "shared/enums/CurrencyType.h"

#include <string>

namespace tolvex {

// Currency icons: `Credits`, or `CreditsSmall` for small spaces.
class CurrencyTypeIconHelper {
public:
    static std::string GetSpriteName(CurrencyType currency, bool small = false);
    // The picture shown for a reward, such as a pile of gold.
    static std::string GetPictureName(CurrencyType currency);
    static std::string UnknownCurrency(bool small) { return small ? "UnknownCurrencySmall" : "UnknownCurrency"; }
};

}
