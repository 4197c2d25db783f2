/*
 * Lets the player edit one fighter's look, name and home. SetSubject builds the session that holds
 * the choices, and it must run before Open, which subscribes to the session and reads prices from
 * it. Input from the widgets goes into the session, whose OnChanged leads back to ShowAll, and
 * that redraws the widgets from the session's current wrapper. OnApply then sends a new recruit on
 * to the next step, and an owned fighter through the unlocking of assets to Save. The tab, the
 * mixer, the mixed colour and the last bought asset are kept here, not in the session.
 */
#include "client/appearance/views/CustomizationScreen.h"

#include "base/core/Format.h"
#include "base/core/Text.h"
#include "base/core/ValueText.h"
#include "base/ui/Markup.h"
#include "client/appearance/AppearanceGuru.h"
#include "client/appearance/FighterModelController.h"
#include "client/appearance/Screens.h"
#include "client/appearance/views/CheckoutPanel.h"
#include "client/appearance/views/CustomizationGridItem.h"
#include "client/foundation/Constant.h"
#include "client/gladiator/GladiatorController.h"
#include "client/gladiator/Screens.h"
#include "client/gym/Gym.h"
#include "client/link/Ask.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/player/UserCustomizationAssets.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserInfo.h"
#include "client/recruiting/Screens.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/vip/Screens.h"
#include "client/widgets/ButtonText.h"
#include "shared/data/Storage.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Operations.h"
#include "shared/rules/NameGuru.h"
#include "shared/tables/CityGSI.h"
#include "shared/tables/NationalityGSI.h"
#include "texts/Common.h"
#include "texts/Fighters.h"
#include "texts/Recruiting.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(CustomizationScreen, VekScreen) {
    FIELDS(figure, clothesComing, nameLabel, debugLabel, tabs, items, colors, mixer, basicInfo, firstName, lastName,
           country, city, totalPrice, proceed, wear, firstNamePrice, lastNamePrice, countryPrice, cityPrice);
    HANDLERS(OnApply, OnRandomize, Revert, OnNameInputChanged);
}

namespace {

// Has colours, and is shown from nearby.
bool IsHair(std::optional<AssetEntryType> type) {
    return type == AssetEntryType::Hair || type == AssetEntryType::Beard;
}

// Collects the full names of the other fighters in the gym, so that NameGuru can find duplicates.
// The fighter's own ID is skipped, because otherwise an unchanged name would count as taken.
NameStatus ValidateFighterNameForSession(const CustomizationWrapper& who, std::int64_t fighterId, bool isGladiator) {
    std::vector<std::string> taken;
    // There is only one gladiator: if the response was lost, it already exists, with this name.
    if (!isGladiator)
        for (const auto& [id, other] : Gym::Current()->AllFighters())
            if (id != fighterId) taken.push_back(other->GetFullName());
    return NameGuru::ValidFighterNameCheck(who.FirstName, who.LastName, taken);
}

// Gives the text for a status that stops OnApply. Valid leads to the empty text at the end, so
// OnApply tests for it before asking.
std::string ProblemOf(NameStatus status) {
    switch (status) {
    case NameStatus::Cursewords:
        return Screens_CharacterCustomization::invalidName;
    case NameStatus::TooShort:
        return Screens_CharacterCustomization::longerName;
    case NameStatus::Empty:
        return Screens_CharacterCustomization::chooseName;
    case NameStatus::Duplicate:
        return Screens_CharacterCustomization::duplicateName;
    case NameStatus::Valid:
        break;
    }
    return {};
}

}

// Accepts a fighter from the gym or a recruit. For a gym fighter, recruit stays null, which OnBack
// relies on.
void CustomizationScreen::SetSubject(const tolvex::Subject& given) {
    using enum CustomizationMode;
    const auto who = given.As<std::variant<FighterPointer, RecruitPointer>>();
    Customization begin;
    if (const auto* const fighter = std::get_if<FighterPointer>(&who)) {
        const FighterInfoDTO& info = *(*fighter)->fighterSimpleDTO()->Info;
        // The session starts from a wrapper built out of the fighter's info, so the choices are
        // made on that and reach the fighter only through Save.
        begin = {(*fighter)->ID(), CustomizationWrapper(AppearanceData(info), info), EditFighterLimitations};
    } else {
        recruit = std::get<RecruitPointer>(who);
        // A recruit has no fighter ID yet, so -1 stands in for it. The gladiator flag is tested
        // first, so it wins if the bonus flag is set too.
        begin = {-1, *recruit,
                 recruit->IsGladiator      ? GladiatorFighter
                 : recruit->IsBonusFighter ? BonusFighter
                                           : RecruitLimitations};
    }
    // Shared, because the checkout panel receives the same session.
    session = std::make_shared<CustomizationSession>(std::move(begin));
}

void CustomizationScreen::Open() {
    // Owned fighters start with the shirts. For new ones the category stays empty, which means
    // name and home.
    if (!session->IsRecruitingNewFighter()) activeCategory = AssetEntryType::Shirt;
    session->OnChanged += {this, &CustomizationScreen::ShowAll};
    tabs->OnPressed += {this, &CustomizationScreen::TabPressed};
    colors->OnPressed += {this, &CustomizationScreen::ColorPressed};
    // Just one of the two buttons is visible: proceed for a new fighter, wear for an owned one.
    proceed->SetActive(session->IsRecruitingNewFighter());
    wear->Object().SetActive(!session->IsRecruitingNewFighter());
    debugLabel->Object().SetActive(UserController::User()->IsDeveloperAuthorizationLevel() ||
                                   !Constant::Build().isProduction);

    std::vector<ui::DropDownItemData> countries;
    // The number is kept as text in the list entry, and OnCountryChosen reads it back from there.
    for (const std::uint8_t id : FighterInfo::GetAvailableNationalities())
        countries.push_back(
            {std::to_string(id), Storage::GetGrid<NationalityGSI>()->Get(id)->Name(), Util::FlagSpriteName(id)});
    country->Init(ui::SortedByText(std::move(countries)), {this, &CustomizationScreen::OnCountryChosen},
                  std::to_string(session->CurrentWrapper().NationalityId));
    // Starts empty, because the cities depend on the chosen country. ShowBasicInfo fills the list.
    city->Init({}, {this, &CustomizationScreen::OnCityChosen});
    const auto showPrice = [&](MultiCurrencyDisplay& display, CustomizationCategory category) {
        const auto price = session->PriceOfChange(category);
        display.Object().SetActive(!price.empty()); // an empty price would leave a gap in the row
        display.Init(price);
    };
    // First and last name belong to one category, so the same price stands beside both.
    showPrice(*firstNamePrice, CustomizationCategory::Name);
    showPrice(*lastNamePrice, CustomizationCategory::Name);
    showPrice(*countryPrice, CustomizationCategory::Country);
    showPrice(*cityPrice, CustomizationCategory::City);
    VekScreen::Open(); // last, because it shows everything
}

// A new VIP level or a purchase may have unlocked assets.
void CustomizationScreen::RefreshScreen() {
    // TabPressed ends here too, so the title follows the category that it has just set.
    ChangeCrossPanelTitle(CustomizationTab::NameOf(activeCategory), Balance::IsShown);
    ShowAll();
}

// The thumbnails are no longer needed.
void CustomizationScreen::Close() {
    AssetsDatabase::CancelDownloadsOfType(AssetDownloadType::CustomisationThumbnailImage);
    VekScreen::Close();
}

// For a custom recruit, skin and weight were the previous steps.
void CustomizationScreen::OnBack() {
    const RecruitPointer kept = recruit; // this screen closes
    VekScreen::OnBack();
    if (kept && kept->IsCustomFighter && !kept->IsGladiator)
        PopupSystem::Instance().Show(kept->IsBonusFighter ? Popups::BonusFighterPopup : Popups::CustomFighterPopup,
                                     kept);
}

// Redraws the whole screen from the session. It runs on each change of the session, and is called
// directly where only the screen's own state has changed, such as when the mixer is closed.
void CustomizationScreen::ShowAll() {
    const CustomizationWrapper& who = session->CurrentWrapper();
    nameLabel->SetText(ui::Markup::Escape(who.FullName()));
    figure->Show(who.AppearanceData);
    if (activeCategory)
        debugLabel->SetText(Format("[{0}] {1}", WriteText(*activeCategory),
                                   WriteText(who.AppearanceData.GetAssetEntryID(*activeCategory))));
    WaitForClothes();
    totalPrice->Init(session->GetTotalPrice());
    ShowApply();
    ShowTabs();
    basicInfo->SetActive(!activeCategory);
    // While a colour is being mixed, the mixer takes the place of the items. The ready colours
    // stay visible below either of them, so that the player can go back to one.
    items->Object().SetActive(activeCategory && !isMixing);
    mixer->Object().SetActive(isMixing);
    colors->Object().SetActive(IsHair(activeCategory));
    if (activeCategory)
        ShowAssetType();
    else
        ShowBasicInfo();
    if (IsHair(activeCategory)) ShowColors();
}

// Shows the loading sign until the clothes of the current look have arrived.
void CustomizationScreen::WaitForClothes() {
    const AppearanceData& worn = session->CurrentWrapper().AppearanceData;
    // The callback remembers which look it was asked for. If the player picks one shirt and then
    // another, the answer for the first finds a different look and leaves the sign on for the
    // second.
    const auto arrived = [this, key = worn.AppearanceUID()](bool, const auto&) {
        if (session->CurrentWrapper().AppearanceData.AppearanceUID() == key) clothesComing->SetActive(false);
    };
    // Set before the request: if the answer came at once, setting it afterwards would leave the
    // sign visible.
    clothesComing->SetActive(true);
    FighterModelController::FetchClothes(worn, {this, arrived});
}

void CustomizationScreen::ShowTabs() {
    // The first tab has no type and stands for name and home. The others depend on what the
    // session allows for this fighter.
    std::vector<CustomizationKind> kinds{{std::nullopt, session->GetPriceForBasicInfo()}};
    for (const AssetEntryType type : session->GetAllowedCategoriesForSession())
        kinds.push_back({type, session->GetPriceForCategory(type)});
    tabs->Show(std::move(kinds));
    // Chosen by ID rather than by position, since the number of tabs differs between sessions.
    tabs->Choose(CustomizationTab::IdFor(activeCategory));
}

// The caption announces what OnApply will do: with an unpaid VIP asset, the button opens the VIP
// screen instead of saving. The test for changes comes first, so an unchanged fighter shows
// neither of the other captions.
void CustomizationScreen::ShowApply() {
    const bool isForVip = session->GetFirstUnpaidVipAssetLevel().has_value();
    wear->SetInteractable(session->HasAnythingChanged());
    SetButtonText(*wear, !session->HasAnythingChanged() ? Screens_CharacterCustomization::NoChanges
                         : isForVip                     ? Screens_Titles::VIP
                                                        : Screens_CharacterCustomization::WearIt);
}

// Owned assets come first, then those that are available soonest.
void CustomizationScreen::ShowAssetType() {
    const CustomizationWrapper& who = session->CurrentWrapper();
    const UserCustomizationAssets& own = UserController::UserCustomizationAssets();
    std::vector<WardrobeItem> shown;
    for (AssetEntryPointer& asset :
         AssetsDatabase::GetAssetEntries(*activeCategory, own.UnlockedAssets(), who.IsMale(), true)) {
        if (asset->Id == AppearanceGuru::BaldHead()) continue; // removing the hair already does this
        const bool isWorn = who.AppearanceData.HasAsset(asset->Id);
        // What the fighter wore at the start counts as unlocked even if it isn't among the
        // player's unlocked assets, so it can be taken off and put on again.
        const bool woreAtStart = session->StartWrapper().AppearanceData.HasAsset(asset->Id);
        const bool isUnlocked = woreAtStart || own.IsUnlocked(asset->Id);
        const bool isNew = asset->Id == boughtId;
        // The pointer is moved away here, so everything that reads the asset must come before this
        // line. The fourth value marks a piece that was worn at the start and has been taken off.
        shown.push_back({std::move(asset), isWorn, isUnlocked, woreAtStart && !isWorn, isNew,
                         who.AppearanceData.GetAssetVariantString()});
    }
    // False sorts before true, so unlocked assets lead. Then comes the VIP level, then the price:
    // locked assets without a level at 50 and 20 and one of level 3 end up as 20, 50, level 3.
    // Unlocked ones all count as price 0, and the stable sort keeps them in their given order
    // within a level.
    std::ranges::stable_sort(shown, {}, [](const WardrobeItem& item) {
        return std::tuple(!item.isUnlocked, GetVIPLevelForAssetID(item.asset->Id),
                          item.isUnlocked ? 0 : item.asset->SortingPrice());
    });
    std::vector<WardrobeLine> lines;
    for (WardrobeItem& item : shown) {
        // A line begins at the first item, at the step from unlocked to locked, and when the last
        // line is full. Only the first two cases set isFirst. If Length were 3, four unlocked and
        // two locked items would give lines of 3, 1 and 2, with isFirst true, false, true. Each
        // new line gets an item at once, so front() has something to return.
        const bool isFirst = lines.empty() || lines.back().items.front().isUnlocked != item.isUnlocked;
        if (isFirst || lines.back().items.size() == CustomizationGridRow::Length) lines.push_back({isFirst, {}});
        lines.back().items.push_back(std::move(item));
    }
    items->Show(std::move(lines));
}

// Anything but hair gives the beard's colour, so this makes sense only on those two tabs. ShowAll
// calls ShowColors under that condition.
Color CustomizationScreen::WornColor() const {
    const AppearanceData& look = session->CurrentWrapper().AppearanceData;
    return activeCategory == AssetEntryType::Hair ? look.HairColor : look.BeardColor;
}

void CustomizationScreen::ShowColors() {
    const Color worn = WornColor();
    std::vector<HairColorChoice> choices;
    for (std::size_t i = 0; i < HairColors::GetAmount(); ++i)
        choices.push_back({HairColors::GetColor(i), HairColors::GetColor(i) == worn});
    // A worn colour that matches no ready one must be the player's mixture. With an alpha of 0 it
    // doesn't count as a colour.
    const bool isOwnMixture = worn.a > 0 && std::ranges::none_of(choices, &HairColorChoice::isWorn);
    // Kept when a ready colour is worn, so the last entry goes on offering the earlier mixture,
    // just not marked as worn.
    if (isOwnMixture) mixture = worn;
    // The last entry is the one with isMixed set, by which ColorPressed knows that it opens the
    // mixer.
    choices.push_back({mixture, isOwnMixture, true});
    colors->Show(std::move(choices));
}

void CustomizationScreen::ShowBasicInfo() {
    const CustomizationWrapper& who = session->CurrentWrapper();
    // Written only if it differs, so that a redraw caused by typing leaves the field alone when
    // the session holds the same text. It is set silently, because OnNameInputChanged would send
    // it to the session again.
    if (firstName->Value() != who.FirstName) firstName->SetValueSilently(who.FirstName);
    if (lastName->Value() != who.LastName) lastName->SetValueSilently(who.LastName);
    country->ExternalSelection(std::to_string(who.NationalityId));
    std::vector<ui::DropDownItemData> cities;
    // Rebuilt on each showing, because a change of country changes the list.
    for (const std::int16_t id : FighterInfo::GetAvailableCities(who.NationalityId))
        cities.push_back({std::to_string(id), Storage::GetGrid<CityGSI>()->Get(id)->Name()});
    city->UpdateContent(ui::SortedByText(std::move(cities)), std::to_string(who.CityId));
}

void CustomizationScreen::TabPressed(ui::ListRow& row) {
    activeCategory = tabs->EntryAt<CustomizationKind>(row.Index()).type;
    // ShowAll shows the mixer by this flag alone, so without the reset it would stay open on the
    // next tab.
    isMixing = false;
    // Without this, a colour mixed for the hair would also be offered for the beard.
    mixture = unmixed;
    boughtId = 0;
    items->Clear();
    if (IsHair(activeCategory))
        figure->ZoomIn();
    else
        figure->ZoomOut();
    RefreshScreen();
}

// Needs a category. The items are visible only when there is one.
void CustomizationScreen::OnItemTap(std::int32_t assetId) {
    session->ToggleAssetSelection(*activeCategory, assetId);
}

// A ready colour closes the mixer and is applied. The first press on the mixed entry opens the
// mixer and applies the mixture. A second press closes it and leaves the colour as it is, so
// nothing in the session changes and ShowAll must be called here.
void CustomizationScreen::ColorPressed(ui::ListRow& row) {
    const HairColorChoice choice = colors->EntryAt<HairColorChoice>(row.Index());
    const auto color = [this](Color chosen) { session->ChangeColor(*activeCategory, chosen); };
    isMixing = choice.isMixed && !isMixing;
    // The slider gets the same function as the entries, so a colour mixed there goes through the
    // session too.
    if (isMixing) mixer->Init(choice.color, {this, color});
    if (isMixing || !choice.isMixed) return color(choice.color); // which shows everything
    ShowAll();
}

void CustomizationScreen::OnNameInputChanged() {
    session->ChangeFighterName(firstName->Value(), lastName->Value());
}

// Only a choice by the player may change the session. ShowBasicInfo sets the selection as well,
// and it runs after each change, so without this test the two could call each other. An ID that
// isn't a number of this type becomes 0.
void CustomizationScreen::OnCountryChosen(const ui::DropDownItemData& chosen, bool byPlayer) {
    if (byPlayer) session->ChangeCountry(chosen.IdAs<std::uint8_t>().value_or(0));
}

void CustomizationScreen::OnCityChosen(const ui::DropDownItemData& chosen, bool byPlayer) {
    if (byPlayer) session->ChangeCity(chosen.IdAs<std::int16_t>().value_or(0));
}

void CustomizationScreen::OnRandomize() {
    isMixing = false; // the colour has changed
    session->Randomize();
}

void CustomizationScreen::Revert() {
    if (!session->HasAnythingChanged()) return;
    const auto revert = [this] {
        isMixing = false;
        // Comes after the flag is cleared, because the change redraws the screen, which reads the
        // flag.
        session->RevertEverything();
    };
    PopupSystem::Instance().ShowConfirmationPopup(Screens_Customization::RevertPrompt, {this, revert}, {},
                                                  {.highLightConfirmation = false, .yesNo = true});
}

// Each check that applies ends the method: the fighter is gone, a VIP level is missing, the name
// is bad, the fighter is new, or there is something to pay. So only a free change to an owned
// fighter reaches the confirmation at the end.
void CustomizationScreen::OnApply() {
    // The player may meanwhile have let the fighter go on another device.
    if (!session->IsRecruitingNewFighter() && !Gym::Current()->GetFighter(session->FighterId())) return OnBack();
    // Assets of a VIP level can't be bought here.
    if (const auto level = session->GetFirstUnpaidVipAssetLevel())
        return void(ScreensManager::Instance().Open(Screens::VIP_VIP, *level));
    const NameStatus status = ValidateFighterNameForSession(session->CurrentWrapper(), session->FighterId(),
                                                            session->Mode() == CustomizationMode::GladiatorFighter);
    if (status != NameStatus::Valid) return PopupSystem::Instance().ShowMessagePopup(ProblemOf(status));
    if (session->IsRecruitingNewFighter()) return TakeToPast();
    // The checkout calls UnlockAndSave itself, so the confirmation below is not shown as well.
    if (!session->GetTotalPrice().empty()) return ShowCheckout();
    PopupSystem::Instance().ShowConfirmationPopup(Screens_CharacterCustomization::ConfirmApplyMessage,
                                                  {this, &CustomizationScreen::UnlockAndSave});
}

// Needs recruit, so it must not be called for a fighter from the gym. The choices are written to
// the recruit first, because both the next screen and RecruitGladiator receive them through it.
void CustomizationScreen::TakeToPast() {
    recruit->UpdateFromCustomization(session->CurrentWrapper());
    if (session->Mode() != CustomizationMode::GladiatorFighter)
        return void(ScreensManager::Instance().Open(Screens::Recruit_ChooseFighterPathScreen, recruit));
    // If it didn't work, the screen stays open with the choices intact.
    const Delegate<bool> recruited(this, [](bool worked) {
        if (worked) ScreensManager::Instance().OpenOrReturn(Screens::Gladiator_GladiatorScreen);
    });
    // The player may have built one on another page or device since this page was opened.
    const auto build = [this, recruited, cover = PopupSystem::Instance().CoverWithLoading()](bool) {
        GladiatorController& gladiators = GladiatorController::Instance();
        // An existing gladiator counts as success: the player is taken to it, and no second one is
        // requested.
        if (!gladiators.GladiatorFighters().empty()) return recruited(true);
        gladiators.RecruitGladiator(*recruit, recruited);
    };
    // The status is asked for first, so that the list is tested in the answer and not before it.
    GladiatorController::Instance().GetGladiatorStatus({this, build});
}

// The panel gets the session itself rather than a list of assets, so both work on the same
// choices.
void CustomizationScreen::ShowCheckout() {
    PopupSystem::Instance().Show(Popups::CheckoutPanel, Checkout{session, {this, &CustomizationScreen::UnlockAndSave}});
}

void CustomizationScreen::Unlock(const std::vector<std::int32_t>& ids, const Delegate<>& unlocked) {
    // The IDs are copied into the callback, because the caller's list may be gone when the answer
    // comes. OnGridBuy, for example, passes a temporary one.
    const Delegate<const UnlockCustomizationItemsResponse&> answered(
        this, [ids](const UnlockCustomizationItemsResponse&) {
            UserController::UserCustomizationAssets().UpdateUnlockedAssets(ids, false);
        });
    Ask(Operations::UnlockCustomizationItemsOp, {.AssetIds = ids}, {.answered = answered, .settled = unlocked});
}

// Unlocking and saving are two requests, and the second is sent from the callback of the first.
// With nothing locked, it saves at once.
void CustomizationScreen::UnlockAndSave() {
    const std::vector<std::int32_t> ids = session->GetLockedAssetIDs();
    if (ids.empty()) return Save();
    Unlock(ids, {this, [this] {
                     ShowAll(); // if the rest fails, the clothes are paid for
                     Save();
                 }});
}

void CustomizationScreen::OnGridBuy(std::int32_t assetId) {
    // Assets with a VIP level can't be bought singly, so the player is led to that level instead.
    if (const std::int32_t level = GetVIPLevelForAssetID(assetId); level > 0)
        return void(ScreensManager::Instance().Open(Screens::VIP_VIP, level));
    const ItemIdCounts price = AssetsDatabase::GetAssetEntry(assetId)->TotalPrice();
    // The check shows its own popup when the player can't pay, so nothing more is needed here.
    if (!UserController::UserEconomy().CanBuyCheckWithPopupSuggestingShopScreen(price)) return;
    const auto bought = [this, assetId] {
        // Set before the redraw, since ShowAssetType compares it with each asset to mark the new
        // one.
        boughtId = assetId;
        ShowAll();
    };
    // Runs once the player has confirmed the price. It unlocks this one asset and doesn't change
    // what the fighter wears.
    const auto buy = [this, assetId, bought] { Unlock({assetId}, {this, bought}); };
    PopupSystem::Instance().ShowConfirmationPopupWithCost(
        Screens_CharacterCustomization::UnlockOne(Util::GetLocalizedFullDescriptionForAsset(assetId)), {this, buy}, {},
        price);
}

// Sends the complete state of the fighter, not just the differences from the start.
void CustomizationScreen::Save() {
    const CustomizationWrapper& who = session->CurrentWrapper();
    UpdateFighterCustomizationRequest request;
    request.FighterId = session->FighterId();
    request.SkinType = static_cast<std::uint8_t>(who.AppearanceData.SkinType);
    request.Gender = who.Gender;
    request.FirstName = who.FirstName;
    request.LastName = who.LastName;
    request.Weight = who.Weight;
    request.AssetIds = who.AppearanceData.GetAssetIds();
    request.Colors = who.AppearanceData.GetColoredAssets();
    request.NationalityId = who.NationalityId;
    request.CityId = who.CityId;
    // Calls the base version directly, because what this class adds to OnBack is for recruits.
    Ask(Operations::UpdateFighterCustomizationOp, std::move(request),
        {.settled = {this, [this] { VekScreen::OnBack(); }}});
}

}
