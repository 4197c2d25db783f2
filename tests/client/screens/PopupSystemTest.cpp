/*
 * Checks the popup system: which popup is on top, what the back key and the buttons do, and when
 * popups, waiting questions and loading covers come to an end. Messages and questions share one
 * MessagePopup, so a new text takes over the object of the old one. The fixture counts the opening
 * and closing events and notes the callbacks in pressed, whose order and number the tests compare.
 * Many cases turn on a callback that opens, replaces or releases something while its popup is
 * closing.
 */
#include "base/engine/Template.h"
#include "base/ui/Button.h"
#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/Panel.h"
#include "base/ui/Pointers.h"
#include "base/ui/TweenAlpha.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/ScreensFixture.h"
#include "client/screens/views/DialoguePopup.h"
#include "client/screens/views/LoadingPopup.h"
#include "client/screens/views/TutorialHighlight.h"
#include "client/widgets/CurrencyCountDisplay.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "shared/messages/Items.h"
#include "shared/messages/Login.h"

namespace tolvex {
namespace {

struct PopupSystemTest : ScreensTest {
    int opened = 0;
    int closed = 0;
    std::string pressed;

    PopupSystemTest() {
        Popups().OnPopupOpened += {&Popups(), [this](PopupPanel&) { ++opened; }};
        Popups().OnPopupClosed += {&Popups(), [this](PopupPanel&) { ++closed; }};
    }
    Delegate<> Note(const std::string& what) {
        return {&Popups(), [this, what] { pressed += what + " "; }};
    }
    void Back() {
        // Takes the popup that is on top, not the newest, just as a player sees it. With none
        // open, nothing happens.
        if (PopupPanel* top = Popups().CurrentShowingPopup()) top->CloseOnBackButton();
    }
};

TEST_F(PopupSystemTest, ReportsWhenTheLastPopupClosed) {
    TestPopup* feature = Popups().ShowPopup<TestPopup>();
    ASSERT_TRUE(feature);
    Popups().ShowMessagePopup("Ready?");
    EXPECT_EQ(opened, 2);
    EXPECT_EQ(Popups().currentPopupsCount(), 2);
    EXPECT_EQ(Popups().CurrentShowingPopup(), Popups().CurrentOpenPopup());

    Back();
    // Each opening is reported, but a closing counts only when no popup is left, and the feature
    // popup is still open here.
    EXPECT_EQ(closed, 0);
    EXPECT_EQ(Popups().CurrentShowingPopup(), feature);
    // If a silent popup closes last, listeners that were told of an opening must still be told of the closing.
    feature->SetNotifyPopupSystemWhenOpenedAndClosed(false);
    Back();
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(Popups().IsShowingPopup());
}

TEST_F(PopupSystemTest, CountsAPopupReopenedWhileClosing) {
    // Runs when the popup closes, and opens the same popup again with another callback.
    const Delegate<> next(&Popups(), [this] { Popups().Show("TestPopup", {}, Note("seen")); });
    PopupPanel* const popup = Popups().Show("TestPopup", {}, next);
    popup->Hide();
    EXPECT_EQ(Popups().CurrentShowingPopup(), popup);
    // The popup is visible again by the time Hide returns, so no closing may be reported until the
    // second one ends.
    EXPECT_EQ(closed, 0);
    Back();
    EXPECT_EQ(pressed, "seen ");
    EXPECT_FALSE(Popups().IsShowingPopup());
    EXPECT_EQ(closed, 1);
}

TEST_F(PopupSystemTest, ShowsBlockingNoticesAboveEverything) {
    // Looks up the top popup on each call, since the calls below change it.
    const auto depth = [] { return Popups().CurrentShowingPopup()->GetComponent<ui::Panel>()->Depth(); };
    Popups().ShowBlockingGamePopup("Update the game.");
    EXPECT_EQ(depth(), 10007);
    Popups().ShowConnectionLostPopup("No connection.", Note("reconnect"));
    Popups().ShowMessagePopup("Ready?");
    EXPECT_EQ(depth(), 10007) << "the topmost popup counts, not the newest";
    Popups().HideBlockingGamePopup();
    // The notice of the lost connection, one below the blocking one, comes to the top and still
    // lies above the ordinary message.
    EXPECT_EQ(depth(), 10006);
}

TEST_F(PopupSystemTest, HandlesTheBackKey) {
    Popups().ShowConfirmationPopup("Release him?", Note("release"), Note("keep"));
    // For a question, the back key means the cancel button. The message below has just one button,
    // so there it means okay.
    Back();
    Popups().ShowMessagePopup("He left.", Note("okay"));
    Back();
    EXPECT_EQ(pressed, "keep okay ");
    EXPECT_FALSE(Popups().IsShowingPopup());

    Popups().ShowConnectionLostPopup("No connection.", Note("reconnect"));
    Back();
    EXPECT_TRUE(Popups().IsShowingPopup()) << "only its button closes it";
    EXPECT_EQ(pressed, "keep okay ");
}

// Its button may appear under the finger of a player who presses another one.
TEST_F(PopupSystemTest, TheNoticeOfALostConnectionTakesNoPressAtOnce) {
    Popups().ShowConnectionLostPopup("No connection.", Note("reconnect"));
    Popups().CurrentOpenPopup()->OnOkayClicked();
    EXPECT_TRUE(Popups().ConnectionLostShown());
    EXPECT_EQ(pressed, "");
    world.Run(0.6);
    Popups().CurrentOpenPopup()->OnOkayClicked();
    EXPECT_FALSE(Popups().ConnectionLostShown());
    EXPECT_EQ(pressed, "reconnect ");
}

TEST_F(PopupSystemTest, KeepsANoticeThatMustStay) {
    Popups().ShowBlockingGamePopup("Update the game.", "Update", Note("store"), PopupSystem::AfterPress::Stays);
    world.Run(0.3);
    // Pressed twice on purpose: each press must run the callback, and neither may close the popup.
    Popups().CurrentOpenPopup()->OnOkayClicked();
    Popups().CurrentOpenPopup()->OnOkayClicked();
    EXPECT_EQ(pressed, "store store ");
    Popups().HideBlockingGamePopup();
    EXPECT_FALSE(Popups().IsShowingPopup());
}

TEST_F(PopupSystemTest, AnAnswerCanOpenTheNextQuestion) {
    Popups().ShowConfirmationPopup("Train?",
                                   {&Popups(), [this] { Popups().ShowMessagePopup("He is training.", Note("seen")); }});
    MessagePopup& popup = *Popups().CurrentOpenPopup();
    // The callback fills this same popup with a new message. The popup must not go on to close
    // itself after the callback, or that message would vanish unread.
    popup.OnConfirmClicked();
    EXPECT_TRUE(popup.IsActive());
    EXPECT_EQ(popup.Configuration().Text, "He is training.");
    popup.OnOkayClicked();
    EXPECT_EQ(pressed, "seen ");
}

TEST_F(PopupSystemTest, AQuestionReturnsAfterAnotherMessageHasCoveredIt) {
    Popups().ShowConfirmationPopup("Train?", Note("train"));
    Popups().ShowConfirmationPopup("Train?", Note("train")); // the same question again
    Popups().ShowMessagePopup("Train?");                     // the same text, but nothing waits for the answer
    Popups().ShowMessagePopup("The disk is full.");
    Popups().ShowMessagePopup("Your friend is here."); // replaces a message that nothing waits for
    MessagePopup& popup = *Popups().CurrentOpenPopup();
    // One press leads back to the question, so no other message was kept in between. The question
    // itself was kept once: a single confirmation leaves no popup and "train " appears once.
    popup.OnOkayClicked();
    EXPECT_EQ(popup.Configuration().Text, "Train?");
    popup.OnConfirmClicked();
    EXPECT_EQ(pressed, "train ");
    EXPECT_FALSE(Popups().IsShowingPopup());

    Popups().ShowConfirmationPopup("Train?", Note("train"));
    Popups().ShowMessagePopup("The disk is full.");
    // Hiding from code, unlike the okay button, must also drop the question that waits underneath.
    Popups().HideMessagePopup();
    EXPECT_FALSE(Popups().IsShowingPopup()) << "the player has left the page of the question";

    auto page = std::make_unique<Trackable>();
    Popups().ShowConfirmationPopup("Let him go?", {page.get(), [] {}});
    Popups().ShowMessagePopup("He has left.");
    // The question's callback belongs to page and ends with it, so closing the message must not
    // bring the question back.
    page.reset();
    popup.OnOkayClicked();
    EXPECT_FALSE(Popups().IsShowingPopup()) << "nobody waits for the answer any more";
}

TEST_F(PopupSystemTest, EnterDoesNotAnswerAQuestionThatHasReplacedTheSelectedOne) {
    const auto tap = [this](Key key) {
        Devices().Press(key);
        // The key stays down for some frames so that it is noticed, and the pause after it keeps
        // the taps apart.
        world.Run(0.1);
        Devices().Release(key);
        world.Run(0.3);
    };
    Popups().ShowConfirmationPopup("Train?", Note("train"), Note("rest"));
    world.Run(0.3);
    tap(Key::Tab);
    tap(Key::Right);
    const SceneObject* const yes = ui::Pointers::Get().SelectedObject();
    // Without this check the test would also pass if the keys had selected nothing, because Enter
    // would then have no button to press.
    ASSERT_TRUE(yes && yes->Name() == "confirmButton");
    Popups().ShowConfirmationPopup("Let him go?", Note("release"), Note("keep"));
    world.Run(0.3);
    tap(Key::Enter);
    EXPECT_EQ(pressed, "");
}

TEST_F(PopupSystemTest, ShowsOnlyUsefulButtons) {
    Popups().ShowConfigurableMessagePopup({.Text = "Done", .ForceShowOkayButton = true, .OnCancelText = "  "});
    std::string buttons;
    // Collects the texts of the labels in order. The blank cancel text must not produce a button,
    // which would add a third entry here.
    for (const ui::Label* label : Popups().CurrentOpenPopup()->Object().GetComponentsInChildren<ui::Label>())
        buttons += label->Text() + "|";
    EXPECT_EQ(buttons, "Done|Screens/Popup/common_ok|");
}

TEST_F(PopupSystemTest, HighlightsTheBetterAnswer) {
    Popups().ShowConfigurableMessagePopup(
        {.OnConfirmCallback = Note("leave"), .OnCancelCallback = Note("retry"), .HighLightCancelButton = true});
    const auto isPointedAt = [](const char* button) {
        const SceneObject& object = *Popups().CurrentOpenPopup()->Object().FindDeepChild(button);
        // Asks for both signs at once: the frame around the button and isMain, which the button
        // itself carries.
        return object.GetComponentInChildren<TutorialHighlight>() && object.GetComponent<ui::Button>()->isMain;
    };
    EXPECT_TRUE(isPointedAt("cancelButton"));
    EXPECT_FALSE(isPointedAt("confirmButton"));
}

TEST_F(PopupSystemTest, ComparesAPriceWithThePlayersMoney) {
    UserController::HasUserData();
    MessageHub::Instance().Publish(UserInformationReceivedGM(nullptr, UserInfoResponse{}));
    // Gives the player 100 cash and no keys. A price of 60 cash is therefore plain, while 2 keys
    // are too many and turn red.
    UserController::UserEconomy().UpdateCountableItem(std::array{CountableItemDTO{.BaseItemId = 1000, .Count = 100}});
    const auto isRed = [](const char* display, CurrencyType currency) {
        SceneObject* const row = Popups().CurrentOpenPopup()->Object().FindDeepChild(display);
        // A hidden row is told apart first, since its labels may still carry the colour of an
        // earlier popup.
        if (!row->ActiveInHierarchy()) return std::string("hidden");
        const SceneObject& amount = row->GetComponent<MultiCurrencyDisplay>()->DisplayOf(currency)->Object();
        const Color color = amount.FindDeepChild("countLabel")->GetComponent<ui::Label>()->Color();
        return std::string(color == ui::Ink::Named("bad") ? "red" : "plain");
    };
    const ItemIdCounts amounts{{CurrencyType::Cash, 60}, {CurrencyType::Keys, 2}};
    Popups().ShowConfirmationPopupWithCost("Open it?", {}, {}, amounts);
    EXPECT_EQ(isRed("costs", CurrencyType::Cash), "plain");
    EXPECT_EQ(isRed("costs", CurrencyType::Keys), "red");
    EXPECT_EQ(isRed("balances", CurrencyType::Cash), "plain");
    EXPECT_EQ(isRed("balances", CurrencyType::Keys), "red");

    const ItemIdCount refund(CurrencyType::Keys, 2);
    // The player gets these keys instead of paying them, so owning none must not colour them red.
    // The same holds for the reward below.
    Popups().ShowConfirmationPopupWithCost("Sell it?", {}, {}, refund, Balance::IsHidden);
    EXPECT_EQ(isRed("costs", CurrencyType::Keys), "plain");
    EXPECT_EQ(isRed("balances", CurrencyType::Keys), "hidden");

    Popups().ShowReedemCodeRewardPopup("Yours!", amounts);
    EXPECT_EQ(isRed("costs", CurrencyType::Keys), "plain");
    EXPECT_EQ(isRed("balances", CurrencyType::Keys), "hidden");
}

// The price for finishing something early falls while the player hesitates.
TEST_F(PopupSystemTest, ShowsTheCurrentPriceOfAnOpenQuestion) {
    std::int32_t price = 12;
    Popups().ShowConfirmationPopupWithCost("Finish now?", {}, {},
                                           [&] { return ItemIdCounts{{CurrencyType::Credits, price}}; });
    // Checks 12 and then 11: the price falls after each pass, and the next 0.1 s must be enough
    // for the button to show it.
    for (; price > 10; --price) {
        world.Run(0.1);
        const SceneObject& button = *Popups().CurrentOpenPopup()->Object().FindDeepChild("confirmButton");
        EXPECT_EQ(button.FindDeepChild("amount")->GetComponent<ui::Label>()->Text(), std::to_string(price));
    }
}

TEST_F(PopupSystemTest, ThePlayerWaitsUntilAllCoversAreGone) {
    auto first = Popups().CoverWithLoading();
    auto second = Popups().CoverWithLoading();
    // Copies the handle, as the callback of a request does. Resetting both variables therefore
    // leaves one holder, and the cover goes when this delegate is emptied.
    Delegate<> onAnswer(&Popups(), [first] {});
    first.reset();
    second.reset();
    EXPECT_TRUE(Popups().IsBlockingPopupActive()) << "a callback still holds the first one";
    Popups().HideAll();
    EXPECT_TRUE(Popups().IsBlockingPopupActive()) << "the request continues in the next scene";
    onAnswer = {};
    EXPECT_FALSE(Popups().IsBlockingPopupActive());

    first = Popups().CoverWithLoading();
    // The callback holds the cover as well. If the closed message kept its callback, the cover
    // would stay with nobody left to remove it.
    Popups().ShowMessagePopup("It failed.", {&Popups(), [first] {}});
    first.reset();
    Popups().CurrentOpenPopup()->OnOkayClicked();
    EXPECT_FALSE(Popups().IsBlockingPopupActive()) << "a closed message holds nothing";
}

TEST_F(PopupSystemTest, LetsThePlayerStopWaiting) {
    int givenUp = 0;
    const Delegate<> giveUp(&Popups(), [&] { ++givenUp; });
    auto first = Popups().CoverWithLoading({}, giveUp);
    auto next = Popups().CoverWithLoading();
    // Gives up the first request, the one with a callback. The cover must remain for the second.
    Popups().LoadingPopup()->OnButtonPressed();
    EXPECT_EQ(givenUp, 1);
    EXPECT_TRUE(Popups().IsBlockingPopupActive()) << "another request needs the player to wait";
    // The first cover has already ended by the player's choice, so releasing its handle must not
    // take away the one that next still holds.
    first.reset(); // its answer arrives late
    EXPECT_TRUE(Popups().IsBlockingPopupActive());
    next.reset();
    EXPECT_FALSE(Popups().IsBlockingPopupActive());
}

TEST_F(PopupSystemTest, ReopensWithItsOriginalSizeAndOpacity) {
    TestPopup& popup = *Popups().ShowPopup<TestPopup>();
    world.Run(0.1);
    const Vector2 size = popup.GetComponent<ui::Panel>()->Size();
    popup.HideToTargetPosition({300, 200, 0}, 0.3F);
    // Half of the 0.3 s has passed, so the popup must already have shrunk visibly. The next wait
    // lets it finish and close.
    world.Run(0.15);
    EXPECT_LT(popup.Object().LocalScale().x, 0.9F);
    world.Run(0.5);
    EXPECT_FALSE(popup.IsActive());
    // The popup is the same object that was shrunk, so Show has to undo what the hiding changed.
    popup.Show();
    world.Run(0.1);
    EXPECT_EQ(popup.Object().LocalScale(), Vector3(1, 1, 1));
    EXPECT_EQ(popup.GetComponent<ui::Panel>()->Alpha(), 1);
    EXPECT_EQ(popup.GetComponent<ui::Panel>()->Size(), size);
}

TEST_F(PopupSystemTest, FadesInEachTime) {
    Add("GUI/Popups/FadingPopup", "FadingPopup");
    const auto alphaAfter = [](World& world, double time) {
        world.Run(time);
        return Popups().CurrentShowingPopup()->GetComponent<ui::Panel>()->Alpha();
    };
    // The second round matters: the popup has reached full opacity in the first, and must start
    // from a low one again.
    for (int time = 0; time < 2; ++time) {
        Popups().ShowPopup("FadingPopup");
        EXPECT_LT(alphaAfter(world, 0.2), 0.6F);
        EXPECT_EQ(alphaAfter(world, 1), 1);
        Back();
    }
}

TEST_F(PopupSystemTest, KeepsAPopupOpenedByAClosingOne) {
    Add("GUI/Popups/OtherPopup", "TestPopup");
    Popups().ShowPopup<TestPopup>()->Show({&Popups(), [] { Popups().ShowPopup("OtherPopup"); }});
    // Closing TestPopup runs the callback that opens OtherPopup in the middle of HideAll. The new
    // popup must be left alone, while TestPopup is destroyed.
    Popups().HideAll({.loginTypeStays = true, .destroyPanels = true});
    EXPECT_EQ(Popups().currentPopupsCount(), 1);
    EXPECT_EQ(Popups().GetPopup<TestPopup>(), nullptr);
    EXPECT_TRUE(Popups().popupsCollection().GetPopup("OtherPopup", false));
}

// Both appear at the top of the gym, and the player must read the lesson.
TEST_F(PopupSystemTest, ASpeechBubbleCoversNotices) {
    const auto& bubble = *TemplateOf<DialoguePopup>("GUI/ScreenElements/DialoguePopup").Make(&Screens().uiRoot());
    for (const char* name : {"GymUnlockProgressPopup", "VipUnlockProgressPopup"}) {
        const PopupPanel* const notice = Popups().popupsCollection().GetPopup(name, true);
        ASSERT_TRUE(notice) << name;
        // Depths are compared within one layer, so the layers have to match before the lower depth
        // of the notice means anything.
        EXPECT_EQ(notice->Object().GetLayer(), bubble.Object().GetLayer()) << name;
        EXPECT_LT(notice->GetComponent<ui::Panel>()->Depth(), bubble.GetComponent<ui::Panel>()->Depth()) << name;
    }
}

}
}
