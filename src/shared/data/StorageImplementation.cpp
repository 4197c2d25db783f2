/*
 * Decodes tables from their records on first use and caches them, by table alone or by table and
 * cohorts. Load first indexes the override rows by table, cohort and row key; GetGrid then reduces
 * the requested cohorts to those in the index, and OverridesOf finds the rows that apply to a
 * grid. The index points into rows of the plain override table, which stays in the cache of the
 * same object.
 */
#include "shared/data/StorageImplementation.h"

#include "base/core/Errors.h"
#include "base/core/Log.h"
#include "base/core/Text.h"
#include "shared/tables/CohortOverrideGSI.h"

namespace tolvex {

namespace {

// Large tables that are decoded in advance.
constexpr std::array preloaded{
    StorageKeyType::NameGenerator,
    StorageKeyType::CohortOverride,
    StorageKeyType::Cities,
    StorageKeyType::Quests,
    StorageKeyType::Items,
    StorageKeyType::ManagerPerksLevelsPrice,
    StorageKeyType::Nationalities,
    StorageKeyType::Dialogues,
    StorageKeyType::TalentV2Effects,
    StorageKeyType::FighterAbilityLevels,
    StorageKeyType::Configs,
    StorageKeyType::GameEventToplistRewards,
    StorageKeyType::VipLevelRewards,
    StorageKeyType::AssetEntriesData,
    StorageKeyType::GameEventMilestoneRewards,
    StorageKeyType::CampaignStageRewards,
    StorageKeyType::CampaignFightRewards,
    StorageKeyType::CurseWords,
    StorageKeyType::QuestActions,
    StorageKeyType::Iap,
    StorageKeyType::AdV2Rewards,
    StorageKeyType::TalentV2,
    StorageKeyType::Moves,
    StorageKeyType::DisciplineEffects,
    StorageKeyType::TeamChallengeFighters,
    StorageKeyType::TeamChallengeRewardBonuses,
    StorageKeyType::Trainers,
    StorageKeyType::OfficialTournamentRewards,
    StorageKeyType::DisciplineStats,
    StorageKeyType::FightClubRewards,
};

// Some rows may have no record, but if more are missing, the table's count is damaged.
constexpr std::size_t MostMissingRecords = 255;

// Compares without case first, as people sort names.
bool ComesBefore(const std::string& a, const std::string& b) {
    // The original text breaks ties: "Bob" comes before "bob", so different names never count as
    // equal.
    return std::pair(Text::ToLowerAscii(a), a) < std::pair(Text::ToLowerAscii(b), b);
}

std::optional<StorageKeyType> ParseTable(std::string_view text) {
    const auto number = Enumeration::Parse(Enumeration::Table<StorageKeyType>(), text, false);
    // A table must fit into one byte, as it is the lowest byte of each key and the index into
    // plainGrids.
    if (!number || *number < 0 || *number > UINT8_MAX) return std::nullopt;
    return static_cast<StorageKeyType>(*number);
}

}

std::shared_ptr<StorageImplementation> StorageImplementation::Load(StorageData data, int version) {
    auto loaded = std::make_shared<StorageImplementation>();
    loaded->data = std::move(data);
    loaded->version = version;
    // Needs the data in place and a shared_ptr as owner, because it calls GetGrid, which uses
    // shared_from_this.
    loaded->IndexOverrides();
    return loaded;
}

void StorageImplementation::IndexOverrides() {
    std::map<StorageKeyType, std::string> spelling;
    for (const auto& [key, row] : GetGrid<CohortOverrideGSI>()->Values()) {
        const auto table = ParseTable(row->Type);
        if (!table) continue;
        // The first row of a table sets the spelling, and any other spelling later on throws.
        if (spelling.try_emplace(*table, row->Type).first->second != row->Type)
            throw FormatError("The cohort overrides name one table in two ways: " + spelling[*table] + " and " +
                              row->Type);

        auto& ofTable = overrides[*table];
        auto ofCohort = std::ranges::find(ofTable, row->Cohort, &TableOverrides::cohort);
        if (ofCohort == ofTable.end()) ofCohort = ofTable.insert(ofTable.end(), {row->Cohort, {}});
        // The cohort is listed even if the text differs from the table's own name, but only the
        // exact name adds the row.
        if (row->Type == Enumeration::Name(*table)) ofCohort->rows[row->OverrideId].push_back(row.get());
    }
}

// Gives one sorted list for equal sets of cohorts, so they share a cached grid: if only A and B
// have overrides, both {B, X, A} and {A, B} become {A, B}.
Cohorts StorageImplementation::Narrow(StorageKeyType table, const Cohorts& cohorts) const {
    const auto ofTable = overrides.find(table);
    if (cohorts.empty() || ofTable == overrides.end()) return {};
    Cohorts narrowed;
    for (const TableOverrides& one : ofTable->second)
        if (std::ranges::find(cohorts, one.cohort) != cohorts.end()) narrowed.push_back(one.cohort);
    std::ranges::sort(narrowed, ComesBefore);
    return narrowed;
}

std::vector<const CohortOverrideGRSI*> StorageImplementation::OverridesOf(const GridStorageItem& grid,
                                                                          const StorageKey& key) const {
    const auto ofTable = overrides.find(grid.GridKey());
    if (ofTable == overrides.end()) return {};
    const std::string id = grid.KeyText(key);
    OverrideList found;
    // Follows the order of the grid's cohorts, so rows of a later cohort come after those of an
    // earlier one.
    for (const std::string& cohort : grid.GetCohorts()) {
        const auto ofCohort = std::ranges::find(ofTable->second, cohort, &TableOverrides::cohort);
        if (ofCohort == ofTable->second.end()) continue;
        const auto ofRow = ofCohort->rows.find(id);
        if (ofRow != ofCohort->rows.end()) found.insert(found.end(), ofRow->second.begin(), ofRow->second.end());
    }
    return found;
}

std::shared_ptr<GridStorageItem> StorageImplementation::GetGrid(StorageKeyType table, const Cohorts& cohorts) const {
    const GridClass* const grid = GridClass::Find(table);
    if (!grid) throw std::logic_error("No class reads the table " + Enumeration::Name(table) + ".");
    Cohorts narrowed = Narrow(table, cohorts);
    // The map key holds its own copy of the cohorts, so they can be moved into the grid below.
    auto& place = narrowed.empty() ? plainGrids[static_cast<std::uint8_t>(table)] : cohortGrids[{table, narrowed}];
    if (!place) place = MakeGrid(*grid, std::move(narrowed));
    // Shares ownership of the whole implementation while pointing to the grid, so a grid in use
    // keeps all its data alive.
    return {shared_from_this(), place.get()};
}

std::shared_ptr<GridStorageItem> StorageImplementation::GetGrid(StorageKeyType table, const std::type_info& type,
                                                                const Cohorts& cohorts) const {
    const GridClass* const grid = GridClass::Find(table);
    // The template in the header casts the result without a check, so a wrong class must be
    // stopped here.
    if (!grid || *grid->Type != type)
        throw std::logic_error("Another class reads the table " + Enumeration::Name(table) + ".");
    return GetGrid(table, cohorts);
}

std::unique_ptr<GridStorageItem> StorageImplementation::MakeGrid(const GridClass& grid, Cohorts cohorts) const {
    const auto make = [&](std::string_view record) {
        auto made = grid.Create();
        made->storage = this;
        RecordReader reader(record);
        // Keys and own columns lie one after the other in the record, so both must use the same
        // reader in this order.
        made->ReadKeys(reader);
        if (const Description* columns = grid.OwnColumns()) RecordLayout(*columns).Decode(reader, grid.Object(*made));
        return made;
    };
    // The table's own record has the bare table number as its key.
    auto made = make(data.Find(static_cast<std::uint8_t>(grid.Table)));
    const std::size_t records = data.CountOf(static_cast<std::uint8_t>(grid.Table));
    // With 700 records, 955 rows pass and 956 do not. A negative count is raised to 0 first, since
    // the cast would turn it into a huge number.
    if (made->IsStatic() && static_cast<std::size_t>(std::max(made->Count(), 0)) > records + MostMissingRecords) {
        Log::e("Table " + std::string(grid.Name) + " is damaged: it claims " + std::to_string(made->Count()) + " rows.",
               LogGroup::Storage);
        // Starts again from an empty record, so the damaged count is not used.
        made = make({});
    }
    made->cohorts = std::move(cohorts);
    return made;
}

void StorageImplementation::Preload() const {
    for (const StorageKeyType table : preloaded) {
        GetGrid(table)->Preload();
        const auto ofTable = overrides.find(table);
        if (ofTable == overrides.end()) continue;
        // Prepares each cohort alone; grids for several cohorts together are still made on first
        // use.
        for (const TableOverrides& one : ofTable->second)
            GetGrid(table, {one.cohort})->Preload();
    }
}

}
