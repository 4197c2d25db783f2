/*
 * Fills one popup from a configuration and passes the player's answer to that configuration's
 * callbacks. Show decides whether a newer message replaces the open one, is ignored, or covers it;
 * covered questions wait in a stack. The button handlers go through Press, which normally closes
 * the popup, runs the callback and then brings back the question covered last. ShowCost places the
 * price, and Frame redraws it when it changes while the popup is open. A caller that wants
 * balances calls CompareCostWithBalance after Show, because Show hides them.
 */
#include "client/screens/views/MessagePopup.h"

#include "base/core/Text.h"
#include "base/engine/Template.h"
#include "base/ui/Label.h"
#include "base/ui/Panel.h"
#include "base/ui/Sprite.h"
#include "base/ui/Toggle.h"
#include "base/ui/TweenAlpha.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/ScreenElementsHelper.h"
#include "client/widgets/ButtonText.h"
#include "client/widgets/CurrencyTypeIconHelper.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "texts/Popups.h"

#include <algorithm>
#include <functional>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(MessagePopup, PopupPanel) {
    FIELDS(textLabel, subTextLabel, confirmButton, cancelButton, okayButton, alphaTween, checkbox, costs, balances);
    HANDLERS(OnConfirmClicked, OnOkayClicked, OnCancelClicked, HandleCheckbox);
}

// True while at least one answer callback is alive. The checkbox and cost callbacks don't count.
static bool IsAwaited(const MessagePopupConfiguration& question) {
    return question.OnConfirmCallback.IsAlive() || question.OnOkayCallback.IsAlive() ||
           question.OnCancelCallback.IsAlive();
}

void MessagePopup::SetPanelType(PanelType type) {
    // Messages get depth 10005, reconnect 10006 and blocking 10007, so a later type covers an
    // earlier one.
    constexpr int messageDepth = 10005;
    panelType = type;
    GetComponent<ui::Panel>()->SetDepth(messageDepth + static_cast<int>(type));
}

void MessagePopup::Show(const MessagePopupConfiguration& configuration) {
    // Must run before Show() and the assignment below, while IsActive and
    // messagePopupConfiguration still describe the question on screen.
    if (AsksSomethingElse(configuration))
        covered.push_back(messagePopupConfiguration);
    else if (panelType == PanelType::message && IsActive() && IsAwaited(messagePopupConfiguration) &&
             !IsAwaited(configuration))
        return; // two requests have failed for the same reason, and only the first one needs the answer
    staysOpen = false;
    // Rewinds the fade before the popup becomes active, so that it doesn't appear at full strength
    // first.
    alphaTween->SetAndApply(0);
    Show();
    const MessagePopupConfiguration& c = messagePopupConfiguration = configuration;
    // The buttons are set up first, because the choice of the main one, ShowCost and the
    // highlights all check which are active.
    ShowButton(confirmButton, c.OnConfirmCallback, c.ForceShowConfirmButton, c.OnConfirmText,
               Screens_Popup::common_yes);
    ShowButton(okayButton, c.OnOkayCallback, c.ForceShowOkayButton, c.OnOkayText, Screens_Popup::common_ok);
    ShowButton(cancelButton, c.OnCancelCallback, c.ForceShowCancelButton, c.OnCancelText, Screens_Popup::common_no);
    // Only one button is the main one, and never one that deletes something.
    const bool isToCancel = c.HighLightCancelButton;
    SetButtonIsMain(*cancelButton->GetComponent<ui::Button>(), isToCancel);
    // Okay is the main button only when confirm is hidden and cancel isn't highlighted.
    SetButtonIsMain(*okayButton->GetComponent<ui::Button>(), !isToCancel && !confirmButton->ActiveSelf());
    SetButtonIsMain(*confirmButton->GetComponent<ui::Button>(), !isToCancel);

    for (const auto& [label, text] : {std::pair(textLabel, c.Text), std::pair(subTextLabel, c.SubText)}) {
        label->Object().SetActive(!Text::IsBlank(text));
        label->SetText(text);
    }
    // If there is a subtext, the text is shown as a title.
    const bool isHeading = !Text::IsBlank(c.SubText);
    textLabel->SetStyle(isHeading ? ui::TextStyle::Title : ui::TextStyle::Text);
    subTextLabel->SetStyle(ui::TextStyle::Text);
    ShowCost(c.Cost.value_or(ItemIdCounts{}));

    // The popup may be refilled without having been hidden, so highlights of the previous message
    // can still be here.
    RemoveHighlights();
    for (const auto& [button, isHighlighted] :
         {std::pair(confirmButton, c.HighLightConfirmButton), std::pair(okayButton, c.HighLightOkayButton),
          std::pair(cancelButton, c.HighLightCancelButton)})
        if (isHighlighted && button->ActiveSelf())
            highlights.emplace_back(ScreenElementsHelper::GetWidgetHighlight(*button->GetComponent<ui::Widget>()));

    checkbox->Object().GetComponentInChildren<ui::Label>(Inactive::Include)->SetText(c.CheckboxText);
    // Clears a tick left over from an earlier message.
    checkbox->SetValueSilently(false);
    checkbox->Object().SetActive(static_cast<bool>(c.CheckboxAction));
    alphaTween->PlayForward();
}

void MessagePopup::ShowButton(const Ref<SceneObject>& button, const Delegate<>& callback, bool forced,
                              const std::string& text, const LocalizedTerm& usualText) {
    // A button appears for a callback, a forced flag or a text of its own. For example, okay with
    // only the text "Got it" is shown with that text, while okay with only a callback shows the
    // usual one.
    const bool hasText = !Text::IsBlank(text);
    button->SetActive(callback || forced || hasText);
    button->GetComponentInChildren<ui::Label>(Inactive::Include)->SetText(hasText ? text : Texts::Get(usualText.Key));
}

void MessagePopup::HandleCheckbox() {
    messagePopupConfiguration.CheckboxAction(checkbox->Value());
}

// A single affordable price is shown in the confirm button; all others are shown below the text.
void MessagePopup::ShowCost(const ItemIdCounts& cost) {
    if (priceInButton) priceInButton->Destroy();
    // Without user data nothing can be checked, so a single price goes in the button as if it were
    // affordable. Two prices, one that is too high, or a hidden confirm button lead to the costs
    // display.
    const bool inButton = cost.size() == 1 && confirmButton->ActiveSelf() &&
                          (!UserController::HasUserData() || UserController::UserEconomy().CanBuy(cost.front()));
    // Each call turns the balances off, so whoever wants them must compare again afterwards, as
    // Frame does.
    balances->Object().SetActive(false);
    costs->Object().SetActive(!cost.empty() && !inButton);
    costs->Init(inButton ? ItemIdCounts{} : cost);
    costs->ResetAllCurrencyDisplaysValidation();
    if (!inButton) return;

    priceInButton = Template::Get("GUI/Kit/Price")->Make(confirmButton.Get());
    auto* icon = priceInButton->Find("icon")->GetComponent<ui::Sprite>();
    icon->SetSpriteName(CurrencyTypeIconHelper::GetSpriteName(cost.front().CurrencyType()));
    icon->SetColor(ui::Ink::Named("onAccent"));
    auto* amount = priceInButton->Find("amount")->GetComponent<ui::Label>();
    amount->SetText(GlobalizationServiceFormatter::NumberToString(cost.front().Count));
    amount->SetColor(ui::Ink::Named("onAccent"));
}

void MessagePopup::Frame() {
    if (!messagePopupConfiguration.CurrentCost) return;
    const ItemIdCounts cost = messagePopupConfiguration.CurrentCost();
    // Stops here while the price is unchanged, because ShowCost destroys and recreates the price
    // widget.
    if (cost == messagePopupConfiguration.Cost) return;
    messagePopupConfiguration.Cost = cost;
    // Read before ShowCost, which hides the balances.
    const bool isCompared = balances->Object().ActiveSelf();
    ShowCost(cost);
    if (isCompared) CompareCostWithBalance();
}

void MessagePopup::CompareCostWithBalance() {
    std::vector<CurrencyType> currencyTypes;
    // Free items need no balance. With no positive price, or without user data, the balances
    // aren't shown.
    for (const ItemIdCount& price : messagePopupConfiguration.Cost.value_or(ItemIdCounts()))
        if (price.Count > 0) currencyTypes.push_back(price.CurrencyType());
    if (currencyTypes.empty() || !UserController::HasUserData()) return;
    balances->Object().SetActive(true);
    balances->InitUserCurrencies(currencyTypes);
    balances->ResetAllCurrencyDisplaysValidation();
    ItemIdCounts owned;
    for (const CurrencyType type : currencyTypes)
        owned.push_back(UserController::UserEconomy().GetCurrencyAsItemIDCount(static_cast<std::int16_t>(type)));
    const std::vector<CurrencyType> enough = costs->ValidateAmountAgainstGivenCurrencies(owned);
    for (const CurrencyType type : currencyTypes)
        if (std::ranges::find(enough, type) == enough.end()) balances->ForceCurrencyDisplayValidation(type, false);
}

void MessagePopup::RemoveHighlights() {
    // The list is emptied before the loop, so a second call finds nothing to destroy.
    for (const Ref<TutorialHighlight>& highlight : std::exchange(highlights, {}))
        if (highlight) highlight->Object().Destroy();
}

// Something may wait for the answer to the question that is open now. Blocking notices only show the newest state.
bool MessagePopup::AsksSomethingElse(const MessagePopupConfiguration& next) const {
    const MessagePopupConfiguration& c = messagePopupConfiguration;
    // Only the texts tell questions apart: the same texts with new live callbacks replace the open
    // question instead of being stacked on it.
    return panelType == PanelType::message && IsActive() && IsAwaited(c) &&
           (c.Text != next.Text || c.SubText != next.SubText);
}

void MessagePopup::Hide() {
    // Hiding also drops the waiting questions; Press sets them aside first to keep them.
    covered.clear();
    RemoveHighlights();
    // Release what the callbacks hold: the player would wait for a captured loading cover.
    MessagePopupConfiguration& c = messagePopupConfiguration;
    c.OnConfirmCallback = c.OnOkayCallback = c.OnCancelCallback = {};
    c.CurrentCost = {};
    // Comes last, because closing can run a callback that shows this popup again, and clearing
    // afterwards would wipe the new message.
    PopupPanel::Hide();
}

// The callback may show this popup again, so copy it and close the popup first.
void MessagePopup::Press(const Delegate<>& callback) {
    // The parameter refers to a member that Hide empties.
    const Delegate<> kept = callback;
    // The callback may destroy this popup, after which no member may be touched.
    const Ref<MessagePopup> self = this;
    if (!staysOpen) {
        std::vector<MessagePopupConfiguration> waiting = std::exchange(covered, {});
        Hide();
        covered = std::move(waiting);
    }
    kept();
    // If the callback has shown another message, or the popup stays open, the covered questions
    // wait for a later press.
    if (!self || IsActive()) return;
    std::erase_if(covered, std::not_fn(&IsAwaited)); // the page that asked may have closed
    if (covered.empty()) return;
    // Copied because pop_back destroys the element. Example: A is covered by B and B by C, so
    // covered is [A, B]; answering C brings back B, and answering B brings back A.
    const MessagePopupConfiguration next = covered.back();
    covered.pop_back();
    Show(next);
}

void MessagePopup::OnConfirmClicked() {
    Press(messagePopupConfiguration.OnConfirmCallback);
}

void MessagePopup::OnOkayClicked() {
    Press(messagePopupConfiguration.OnOkayCallback);
}

void MessagePopup::OnCancelClicked() {
    Press(messagePopupConfiguration.OnCancelCallback);
}

void MessagePopup::CloseOnBackButton() {
    if (cancelButton->ActiveSelf()) return OnCancelClicked();
    // Reconnect and blocking popups without a cancel button ignore Back.
    if (GetPanelType() != PanelType::message) return;
    const bool asksOkay = okayButton->ActiveSelf();
    const bool asksConfirm = confirmButton->ActiveSelf();
    if (asksOkay && !asksConfirm) return OnOkayClicked();
    if (asksConfirm && !asksOkay) return OnConfirmClicked();
    // Reached when okay and confirm are both visible or both hidden: Back then counts as cancel,
    // although no cancel button is shown.
    OnCancelClicked();
}

}
