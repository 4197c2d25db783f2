/*
 * Picks random names by nationality, gender and part of the name. The keys are derived from the
 * nationality grid, so this grid depends on that one. GeneratePartialName walks through
 * nationalities and leaves the draw within a row to GetName.
 */
#include "shared/tables/NameGeneratorGSI.h"

#include "base/core/Text.h"
#include "shared/data/GridKinds.h"
#include "shared/tables/NationalityGSI.h"

namespace tolvex {

DESCRIBE(NameGeneratorGRSI) {
    MEMBER(0, MaleName);
    MEMBER(1, FemaleName);
    MEMBER(2, CommonName);
}
GRID(NameGeneratorGSI);

int NameGeneratorGSI::Count() const {
    return 3 * GetGrid<NationalityGSI>()->Count();
}

std::vector<NationalityIdType> NameGeneratorGSI::Keys() const {
    std::vector<NationalityIdType> keys;
    for (const std::uint8_t nationality : GetGrid<NationalityGSI>()->Keys())
        for (const std::uint8_t type : {1, 2, 3})
            keys.push_back({nationality, type});
    return keys;
}

std::string NameGeneratorGSI::KeyToBytes(NationalityIdType key) const {
    return {static_cast<char>(key.NationalityId), static_cast<char>(key.Type)};
}

// The low byte is the nationality and the next one the type: 780 is 3 * 256 + 12, so it gives
// nationality 12, type 3.
NationalityIdType NameGeneratorGSI::KeyOf(std::int64_t number) const {
    return {static_cast<std::uint8_t>(number), static_cast<std::uint8_t>(number >> 8)};
}

std::string NameGeneratorGSI::GeneratePartialName(std::uint8_t nationalityId, std::uint8_t genderGroupId,
                                                  std::uint8_t type, RandomGenerator& random) const {
    constexpr int attempts = 3;
    const auto gender = static_cast<GenderType>(genderGroupId);
    // The byte wraps from 0 to 255, so 256 steps try each id once: starting at 2, the order is 2,
    // 1, 0, 255 and down to 3.
    for (int step = 0; step < 256; ++step, --nationalityId) {
        const auto row = Get({nationalityId, type});
        // A blank name is drawn again, up to three draws for each row.
        for (int attempt = 0; row && attempt < attempts; ++attempt)
            if (const auto name = NameGeneratorGRSIExt::GetName(*row, gender, random); name && !Text::IsBlank(*name))
                return *name;
    }
    return {};
}

std::optional<std::string> NameGeneratorGRSIExt::GetName(const NameGeneratorGRSI& row, GenderType gender,
                                                         RandomGenerator& random) {
    const auto& own = gender == GenderType::Male ? row.MaleName : row.FemaleName;
    const std::size_t total = own.size() + row.CommonName.size();
    // Without this check, Below would get an empty range.
    if (total == 0) return std::nullopt;
    const auto chosen = static_cast<std::size_t>(random.Below(static_cast<std::int32_t>(total)));
    // With 2 own and 3 common names, 1 chooses the second own name and 4 chooses CommonName[2].
    return chosen < own.size() ? own[chosen] : row.CommonName[chosen - own.size()];
}

}
