/*
 * Recycles the player's spare common and epic cards in one go, filtered by discipline and by two
 * ticks. GetAvailableCards is the single source for the counts, the rewards and the ids, so what
 * is shown matches what is sent. A changed choice is saved to the preferences and followed by
 * ShowRows, while Refresh restores the saved choices and rebuilds the list. The recycle button
 * asks for confirmation, sends the ids and refreshes after success.
 */
#include "client/disciplines/views/MassRecyclePopup.h"

#include "client/disciplines/DisciplinesController.h"
#include "client/foundation/Constant.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/screens/PopupSystem.h"
#include "shared/data/Storage.h"
#include "shared/tables/DisciplineGSI.h"
#include "shared/tables/DisciplineRarityGSI.h"
#include "texts/Disciplines.h"

#include <algorithm>
#include <set>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(MassRecycleElement, Component) {
    FIELDS(tick, words, sum);
}
DESCRIBE(MassRecyclePopup, PopupPanel) {
    FIELDS(commonElement, epicElement, types, recycle);
    HANDLERS(OnElementToggled, OnMassRecycle);
}

namespace {

namespace Prefs = Constant::PlayerPref;

std::string NameOf(std::int32_t discipline) {
    // An id without a row gets the generic name; ShowRows counts on this for 0, which stands for
    // all disciplines.
    const auto row = Storage::GetGrid<DisciplineGSI>()->Get(discipline);
    return row ? row->Name() : Screens_MassRecycleDisciplines::GenericCardTypeName;
}

}

void MassRecycleElement::Show(DisciplineRarity rarity, const std::string& typeName,
                              const UserDisciplines::Cards& cards) {
    const auto points =
        rarity == DisciplineRarity::Common ? CurrencyType::CommonDisciplinePoints : CurrencyType::EpicDisciplinePoints;
    std::int32_t count = 0;
    // Starts with a zero entry, so front() below exists even if no card has this rarity.
    ItemIdCounts value{{points, 0}};
    for (const DisciplinePointer& card : cards) {
        if (card->Rarity != rarity) continue;
        ++count;
        ItemIdCountArrayExt::AddTo(value, card->RecycleReward());
    }
    const auto row = Storage::GetGrid<DisciplineRarityGSI>()->Get(static_cast<std::uint8_t>(rarity));
    words->SetText(Screens_MassRecycleDisciplines::RecycleOptionFormatting(
        row->Name(), typeName, GlobalizationServiceFormatter::NumberToString(count)));
    sum->Init(value.front());
    constexpr float notChosen = 0.4F;
    sum->GetComponent<ui::Widget>()->SetAlpha(IsTicked() ? 1 : notChosen);
}

void MassRecyclePopup::Refresh() {
    // Set silently, so that restoring doesn't run OnElementToggled, which would save both ticks
    // before the second one is restored.
    commonElement->Tick(UserPlayerPrefs::GetBool(Prefs::MassRecycleCommonChosenByDefault));
    epicElement->Tick(UserPlayerPrefs::GetBool(Prefs::MassRecycleEpicChosenByDefault));
    // GetAvailableCards filters by this field. It has to be 0 here, or the list would offer only
    // the discipline chosen before.
    selectedDisciplineID = 0;
    std::set<std::int32_t> owned;
    for (const DisciplinePointer& card : GetAvailableCards())
        owned.insert(card->DisciplineId);
    std::vector<ui::DropDownItemData> items;
    for (const std::int32_t discipline : owned)
        items.push_back({std::to_string(discipline), NameOf(discipline)});
    items = ui::SortedByText(std::move(items));
    // Added after sorting, so that it stays on top whatever its text is.
    items.insert(items.begin(), {"0", Screens_MassRecycleDisciplines::AllDisciplineTypes});
    const std::int32_t last = UserPlayerPrefs::GetInt(Prefs::MassRecycleDisciplineIDChosenByDefault, 0);
    // A saved discipline with no recyclable card left falls back to all: if 7 was saved and its
    // last card is gone, 0 is stored.
    if (owned.contains(last))
        selectedDisciplineID = last;
    else
        UserPlayerPrefs::SetInt(Prefs::MassRecycleDisciplineIDChosenByDefault, 0);
    types->Init(std::move(items), {this, &MassRecyclePopup::TypeChosen}, std::to_string(selectedDisciplineID));
    ShowRows();
}

UserDisciplines::Cards MassRecyclePopup::GetAvailableCards() const {
    UserDisciplines::Cards cards = UserController::UserDisciplines().GetUserOwnedDisciplines();
    std::erase_if(cards, [&](const DisciplinePointer& card) {
        return card->IsEquipped() || card->MassRecycleLocked || card->Rarity == DisciplineRarity::Legendary ||
               (selectedDisciplineID != 0 && card->DisciplineId != selectedDisciplineID) ||
               DisciplinesController::IsWaitingForChoice(*card);
    });
    return cards;
}

std::vector<std::int64_t> MassRecyclePopup::IdsToRecycle() const {
    std::vector<std::int64_t> ids;
    // Legendary cards are already filtered out, so whatever isn't common goes by the epic tick.
    for (const DisciplinePointer& card : GetAvailableCards())
        if ((card->Rarity == DisciplineRarity::Common ? commonElement : epicElement)->IsTicked())
            ids.push_back(card->Id);
    return ids;
}

void MassRecyclePopup::TypeChosen(const ui::DropDownItemData& type, bool byPlayer) {
    // Changes that the list reports without the player must not overwrite the saved choice.
    if (!byPlayer) return;
    selectedDisciplineID = type.IdAs<std::int32_t>().value_or(0);
    UserPlayerPrefs::SetInt(Prefs::MassRecycleDisciplineIDChosenByDefault, selectedDisciplineID);
    ShowRows();
}

void MassRecyclePopup::OnElementToggled() {
    UserPlayerPrefs::SetBool(Prefs::MassRecycleCommonChosenByDefault, commonElement->IsTicked());
    UserPlayerPrefs::SetBool(Prefs::MassRecycleEpicChosenByDefault, epicElement->IsTicked());
    ShowRows();
}

void MassRecyclePopup::ShowRows() {
    const UserDisciplines::Cards cards = GetAvailableCards();
    const std::string name = NameOf(selectedDisciplineID);
    commonElement->Show(DisciplineRarity::Common, name, cards);
    epicElement->Show(DisciplineRarity::Epic, name, cards);
    // The rows show counts for unticked rarities too, so the button depends on the ids instead.
    recycle->SetInteractable(!IdsToRecycle().empty());
}

void MassRecyclePopup::OnMassRecycle() {
    const std::vector<std::int64_t> ids = IdsToRecycle();
    if (ids.empty()) return ShowRows(); // recycled before, but the response was lost
    const auto recycled = [this](bool worked) {
        if (worked) Refresh();
    };
    // The ids are copied, so exactly the cards counted in the question are recycled.
    const auto go = [this, ids, recycled] { DisciplinesController::RecycleDisciplines(ids, {this, recycled}); };
    // Cards above level 1 are counted separately for the question: levels 1, 1 and 3 give 3 cards,
    // 1 of them upgraded.
    const auto upgraded = std::ranges::count_if(
        ids, [](std::int64_t id) { return UserController::UserDisciplines().GetDiscipline(id)->Level > 1; });
    PopupSystem::Instance().ShowConfirmationPopup(
        Screens_MassRecycleDisciplines::ConfirmMassRecycle(GlobalizationServiceFormatter::NumberToString(ids.size()),
                                                           GlobalizationServiceFormatter::NumberToString(upgraded)),
        {this, go});
}

}
