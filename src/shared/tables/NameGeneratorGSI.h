#pragma once

#include "base/core/RandomGenerator.h"
#include "shared/data/KeyedGSI.h"
#include "shared/enums/GenderType.h"
#include "shared/tables/NationalityIdType.h"

namespace tolvex {

// The names of one nationality, for first or last names.
struct NameGeneratorGRSI : GridRowStorageItem {
    DESCRIBED(NameGeneratorGRSI)

    std::vector<std::string> MaleName;
    std::vector<std::string> FemaleName;
    std::vector<std::string> CommonName; // for all genders
};

// Contains three rows for each nationality.
class NameGeneratorGSI : public KeyedGSI<StorageKeyType::NameGenerator, NationalityIdType, NameGeneratorGRSI> {
public:
    // A random first or last name. A nationality without names uses those of previous ones; empty when there are none.
    std::string GeneratePartialName(std::uint8_t nationalityId, std::uint8_t genderGroupId, std::uint8_t type,
                                    RandomGenerator& random = CustomRandom::Random()) const;

    int Count() const override;
    std::vector<NationalityIdType> Keys() const override;
    std::string KeyToBytes(NationalityIdType key) const override;
    NationalityIdType ParseKey(std::string_view text) const override { return NationalityIdType::Parse(text); }
    NationalityIdType KeyOf(std::int64_t number) const override;
    std::string KeyToText(NationalityIdType key) const override { return key.ToText(); }
};

namespace NameGeneratorGRSIExt {

// A random name for a gender, if there is one. All genders except male use the female names.
std::optional<std::string> GetName(const NameGeneratorGRSI& row, GenderType gender,
                                   RandomGenerator& random = CustomRandom::Random());

}

}
