#pragma once

#include "shared/enums/CurrencyType.h"

#include <string>

namespace tolvex {

// The signs of currencies: `Credits`, or `CreditsSmall` where little room is.
class CurrencyTypeIconHelper {
public:
    static std::string GetSpriteName(CurrencyType currency, bool small = false);
    // What one sees of it when one gets it: a pile of gold.
    static std::string GetPictureName(CurrencyType currency);
    static std::string UnknownCurrency(bool small) { return small ? "UnknownCurrencySmall" : "UnknownCurrency"; }
};

}
