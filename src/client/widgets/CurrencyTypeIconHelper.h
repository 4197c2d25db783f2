#pragma once

#include "shared/enums/CurrencyType.h"

#include <string>

namespace tolvex {

// The pictures of currencies: `Credits`, or `CreditsSmall` where little room is.
class CurrencyTypeIconHelper {
public:
    static std::string GetSpriteName(CurrencyType currency, bool small = false);
    static std::string UnknownCurrency(bool small) { return small ? "UnknownCurrencySmall" : "UnknownCurrency"; }
};

}
