#include "client/widgets/CurrencyInfoPopup.h"

#include "base/core/Text.h"
#include "base/core/Texts.h"
#include "base/ui/Canvas.h"
#include "base/ui/Label.h"
#include "base/ui/Panel.h"
#include "base/ui/Pointers.h"
#include "base/ui/ScrollView.h"
#include "base/ui/Sprite.h"
#include "base/ui/UIRoot.h"
#include "client/foundation/Service.h"
#include "client/language/IGlobalizationService.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/widgets/CurrencyCountDisplay.h"
#include "client/widgets/CurrencyTypeIconHelper.h"

#include <algorithm>
#include <map>

namespace tolvex {

namespace {

using enum CurrencyType;
using Property = LocKitLocalizationCurrencyTranslationProperty;

std::string TextOf(CurrencyType currency, Property property) {
    const auto* const globalization = Service::TryGet<IGlobalizationService>();
    return globalization
               ? globalization->LocKitLocTranslationsHandler().GetClientCurrencyTranslation(currency, property)
               : Enumeration::Name(currency);
}

Color GlowOf(CurrencyType currency) {
    static const std::map<CurrencyType, Color> colors{
        {Cash, Color::FromBytes(255, 223, 105)},
        {Credits, Color::FromBytes(102, 222, 255)},
        {Prestige, Color::FromBytes(255, 105, 105)},
        {TournamentTicket, Color::FromBytes(144, 254, 255)},
        {CampaignCoins, Color::FromBytes(255, 223, 79, 125)},
        {QiPoints, Color::FromBytes(168, 150, 255)},
        {VipPoints, Color::FromBytes(45, 187, 255)},
        {CommonTalentPoints, Color::FromBytes(255, 255, 255, 99)},
        {RareTalentPoints, Color::FromBytes(102, 222, 255)},
        {CommonDisciplinePoints, Color::FromBytes(255, 255, 255, 99)},
        {EpicDisciplinePoints, Color::FromBytes(210, 105, 255, 171)},
        {LegendaryDisciplinePoints, Color::FromBytes(255, 210, 129, 150)},
        {DisciplineRerollTokens, Color::FromBytes(255, 180, 76)},
        {DisciplineLegendaryKnowledgeScrolls, Color::FromBytes(255, 180, 76)},
        {ChampionshipTicket, Color::FromBytes(255, 226, 136)},
        {TeamChallengeCoin, Color::FromBytes(236, 117, 70)},
        {BoostToken, Color::FromBytes(255, 213, 45)},
        {Stamina, Color::FromBytes(255, 206, 90)},
    };
    const auto found = colors.find(currency);
    return found == colors.end() ? Color{1, 1, 1} : found->second;
}

// The short text of the tip. Some texts are stored under an older name of the currency.
std::string TipOf(CurrencyType currency) {
    static const std::map<CurrencyType, const char*> names{
        {TournamentTicket, "FighClub"},
        {CampaignCoins, "CampainTokens"},
        {QiPoints, "FocusPoints"},
        {DisciplineRerollTokens, "RerollTokens"},
        {DisciplineCommonKnowledgeScrolls, "KnowledgeScrolls"},
        {DisciplineLegendaryKnowledgeScrolls, "LegendaryScrolls"},
        {TeamChallengeCoin, "ManagerPerkPoints"},
        {BoostToken, "BoostTokens"},
        {TokensOfGlory, "GladiatorCoin"},
        {GladiatorSerum, "GladiatorToken"},
        {Stamina, "StaminaBoosters"},
    };
    const auto found = names.find(currency);
    const std::string name = found == names.end() ? Enumeration::Name(currency) : std::string(found->second);
    return Texts::Find("Screens/Popup/CurrencyInfoTip/" + name).value_or("");
}

// The nearest list under the pointer that scrolls in the drag's direction.
ui::ScrollView* ListUnder(const ui::Pointer& pointer) {
    for (const SceneObject* object = ui::Pointers::Get().ObjectAt(pointer.position); object; object = object->Parent())
        if (auto* list = object->GetComponent<ui::ScrollView>(); list && list->WantsDrag(pointer.totalDelta))
            return list;
    return nullptr;
}
}

DESCRIBE(CurrencyInfoPopup, PopupPanel) {
    FIELDS(titleLabel, descriptionLabel, howToGetLabel, icon, glow);
}

void CurrencyInfoPopup::Refresh() {
    titleLabel->SetText(TextOf(Subject(), Property::Name));
    descriptionLabel->SetText(TextOf(Subject(), Property::Description));
    howToGetLabel->SetText(TextOf(Subject(), Property::HowToGet));
    icon->SetSpriteName(CurrencyTypeIconHelper::GetSpriteName(Subject()));
    glow->SetColor(GlowOf(Subject()));
}

void CurrencyInfoPopup::ShowMissing(CurrencyType currency, const std::string& message) {
    PopupSystem::Instance().ShowConfigurableMessagePopup(
        {.Text = message, .SubText = TextOf(currency, Property::HowToGet), .ForceShowOkayButton = true});
}

DESCRIBE(CurrencyTipPopup, PopupPanel) {
    FIELDS(currencyName, currencyDescription, learnMore, currencyIcon, tip);
    HANDLERS(OnInfoClick);
}

DESCRIBE(CurrencyTipBackground, Component) {}

void CurrencyTipPopup::Refresh() {
    const CurrencyType type = Subject().type;
    currencyName->SetText(TextOf(type, Property::Name));
    currencyDescription->SetText(TipOf(type));
    currencyIcon->SetSpriteName(CurrencyTypeIconHelper::GetSpriteName(type));
    learnMore->SetTerm(type == GladiatorSerum ? "Screens/Popup/CurrencyInfoPopup/GetMore"
                                              : "Screens/Popup/CurrencyInfoPopup/LearnMore");
    GetComponent<ui::Panel>()->SetDepth(ScreensManager::Instance().GetHighestPanelDepth() + 1);
}

void CurrencyTipPopup::Show() {
    PopupPanel::Show();
    ui::Canvas::Get().Arrange(); // the tip gets its size only while visible
    PlaceBesideIcon();
}

// Below the tapped icon, or above it if there is no room, and always inside the screen.
void CurrencyTipPopup::PlaceBesideIcon() {
    if (!Subject().icon) return;
    constexpr float gap = 12;
    const auto& area = *tip->GetComponent<ui::Area>();
    const auto* root = area.Root();
    const auto* tapped = Subject().icon->GetComponent<ui::Area>();
    if (!root || !tapped) return;
    const auto corners = tapped->WorldCorners();
    const Vector3 below = Object().ToLocal(corners[0]);
    const Vector3 above = Object().ToLocal(corners[1]);
    const Vector2 size = area.Size();
    const Vector2 half = ScreensManager::Instance().GetUISizes() * 0.5F;
    const float x = std::clamp(below.x, -half.x + gap, std::max(half.x - size.x - gap, -half.x + gap));
    const float lower = below.y - gap - size.y;
    const float y = lower >= -half.y + gap ? lower : std::min(above.y + gap, half.y - size.y - gap);
    const Rect rect = area.LocalRect();
    tip->SetLocalPosition({x - rect.x, y - rect.y, 0});
}

void CurrencyTipPopup::OnInfoClick() {
    const CurrencyType type = Subject().type;
    Hide();
    PopupSystem::Instance().Show(type == GladiatorSerum ? "GetGladiatorSerumPopup" : "CurrencyInfoPopup", type);
}

void CurrencyTipBackground::OnClick() {
    const Ref<SceneObject> explained = Tip().Subject().icon;
    Tip().Hide(); // otherwise the tip would cover what is below
    const ui::Pointer* const pointer = ui::Pointers::Get().CurrentTouch();
    const SceneObject* const under = pointer ? ui::Pointers::Get().ObjectAt(pointer->position) : nullptr;
    auto* const amount = under ? under->GetComponentInParent<CurrencyCountDisplay>() : nullptr;
    if (amount && explained != &amount->Object()) amount->OnClickCurrency();
}

void CurrencyTipBackground::OnDragTaken() {
    Tip().Hide();
    const ui::Pointer* const pointer = ui::Pointers::Get().CurrentTouch();
    dragScrollView = pointer ? ListUnder(*pointer) : nullptr;
    if (!dragScrollView) return;
    dragScrollView->OnTouched(true);
    dragScrollView->OnDragTaken();
}

void CurrencyTipBackground::OnDragMoved(Vector2 delta) {
    if (dragScrollView) dragScrollView->OnDragMoved(delta);
}

void CurrencyTipBackground::OnDragLeft() {
    if (!dragScrollView) return;
    dragScrollView->OnDragLeft();
    dragScrollView->OnTouched(false);
}
}
