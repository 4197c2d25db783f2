/*
 * Lists social media pages and grants a reward for joining one. The popup collects its slots in
 * Created and handles their clicks itself. A page with an unclaimed reward goes through
 * UserOperations first, then the reward popup, and opens from that popup's callback. Other pages
 * open at once.
 */
#include "client/hub/views/SocialMediaSignPopup.h"

#include "client/link/VekServerSetupFactory.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserCohort.h"
#include "client/player/UserController.h"
#include "client/player/UserOperations.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/WebPage.h"
#include "client/widgets/GenericRewardPopup.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "shared/data/Storage.h"
#include "shared/tables/JoinSocialRewardsGSI.h"

namespace tolvex {

DESCRIBE(SocialMediaSlot, Component) {
    FIELDS(page, joinReward, claimedContainer);
    HANDLERS(OnJoinClicked);
}
DESCRIBE(SocialMediaSignPopup, PopupPanel) {}

namespace {

// The amounts are scaled for the server's cohort. A page without a row gets an empty result, which
// the click handler takes as having no reward.
ItemIdCounts RewardOf(UserAction page) {
    const auto row = Storage::GetGrid<JoinSocialRewardsGSI>()->First(&JoinSocialRewardGRSI::SocialTypeAction, page);
    return row ? row->GetScaledRewards(UserController::UserCohort().OfServer()) : ItemIdCounts();
}

// An action other than the four named here opens the messenger page.
void Visit(UserAction page) {
    const DeploymentSettings& pages = DeploymentSettings::Current();
    WebPage::Open(page == UserAction::JoinFaceBook    ? pages.facebookURL
                  : page == UserAction::JoinInstagram ? pages.instagramURL
                  : page == UserAction::JoinTwitter   ? pages.twitterURL
                  : page == UserAction::JoinDiscord   ? pages.discordURL
                                                      : pages.messengerURL);
}

}

void SocialMediaSlot::Refresh() {
    const bool isJoined = UserController::UserBonuses().GetJoinedSocial(page);
    claimedContainer->SetActive(isJoined);
    joinReward->Object().SetActive(!isJoined);
    if (!isJoined) joinReward->Init(RewardOf(page));
}

void SocialMediaSignPopup::Created() {
    // Inactive slots are included, since this is the only place where slots are subscribed and
    // stored for Refresh.
    for (SocialMediaSlot* const slot : Object().GetComponentsInChildren<SocialMediaSlot>(Inactive::Include)) {
        slot->onJoinClicked += {this, &SocialMediaSignPopup::OnJoinSocialMediaClicked};
        socialMediaSlots.emplace_back(slot);
    }
}

void SocialMediaSignPopup::Refresh() {
    for (const Ref<SocialMediaSlot>& slot : socialMediaSlots)
        slot->Refresh();
}

void SocialMediaSignPopup::OnJoinSocialMediaClicked(UserAction page) {
    // Skips the join request when there is nothing to grant: the page has no reward, or the player
    // has already joined.
    if (RewardOf(page).empty() || UserController::UserBonuses().GetJoinedSocial(page)) return Visit(page);
    UserOperations::JoinSocialMedia(page, {this, [this, page](bool succeeded) {
                                               // Runs after a failure too, so the slots show the
                                               // current state. The reward popup and the page
                                               // follow only on success.
                                               Refresh();
                                               if (succeeded) HandleJoined(page);
                                           }});
}

void SocialMediaSignPopup::HandleJoined(UserAction page) {
    PopupSystem::Instance().Show(Popups::GenericRewardPopup,
                                 ReceivedReward{.items = RewardOf(page), .closesByItself = true},
                                 {this, [page] { Visit(page); }});
}

}
