#pragma once

#include "base/core/Enumeration.h"
#include "shared/messages/FeedEvents.h"

#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

namespace tolvex {

// The icon of a notice.
ENUMERATION(LENSIconType, std::int32_t, Generic = 0, TeamVsTeam = 1, WeeklyTournament = 2, FightClub = 3,
            GrandChampion = 4, Training = 5);

// A short notice about one of the player's fighters, or from the server.
class FeedEntryData {
public:
    explicit FeedEntryData(const FeedEventDTO& event)
        : Created(event.Created), FeedEntryType(event.FeedEventType), DisplayDuration(event.Duration) {}
    virtual ~FeedEntryData() = default;
    // Creates the class for this event type; null for an unknown type.
    static std::shared_ptr<const FeedEntryData> CreateFromDTO(const FeedEventDTO& event);

    std::int32_t Created;
    EFeedEventType FeedEntryType;
    std::int32_t DisplayDuration; // in seconds

    // The current text, ready for a label. Empty when there is nothing to show.
    virtual std::string GetMessage() const = 0;
    virtual LENSIconType GetIconType() const { return LENSIconType::Generic; }
    virtual void ClickCallback() const {}
    virtual std::string GetID() const;

protected:
    static LENSIconType GetFightCategoryBasedIconType(FightCategory category);
    // Without markup.
    static std::string FighterName(std::int64_t id);
};

using FeedEntryPointer = std::shared_ptr<const FeedEntryData>;

template<class Event>
class FeedEntryOf : public FeedEntryData {
public:
    explicit FeedEntryOf(const Event& event) : FeedEntryData(event), event(event) {}

protected:
    Event event;
};

class TournamentNextMatchupFeedEvent : public FeedEntryOf<TournamentNextMatchupFeedEventDTO> {
public:
    using FeedEntryOf::FeedEntryOf;
    std::string GetMessage() const override;
    LENSIconType GetIconType() const override { return GetFightCategoryBasedIconType(event.FightCategory); }
    bool PositiveTimeLeft() const;
};

class AdvTournBracketFeedEvent : public FeedEntryOf<TournamentAdvancingBracketFeedEventDTO> {
public:
    using FeedEntryOf::FeedEntryOf;
    std::string GetMessage() const override;
    LENSIconType GetIconType() const override { return GetFightCategoryBasedIconType(event.FightCategory); }
    std::int64_t TournamentID() const { return event.TournamentId; }
};

class TournamentResultFeedEvent : public FeedEntryOf<TournamentResultFeedEventDTO> {
public:
    using FeedEntryOf::FeedEntryOf;
    std::string GetMessage() const override;
    LENSIconType GetIconType() const override { return GetFightCategoryBasedIconType(event.FightCategory); }
    std::int64_t FighterID() const { return event.FighterId; }
};

class StartFightFeedEvent : public FeedEntryOf<StartFightFeedEventDTO> {
public:
    using FeedEntryOf::FeedEntryOf;
    std::string GetMessage() const override;
    LENSIconType GetIconType() const override { return GetFightCategoryBasedIconType(event.MatchType); }
    void ClickCallback() const override; // opens the fighter's fights
};

class ServerMessageFeedEvent : public FeedEntryOf<ServerMessageFeedEventDTO> {
public:
    using FeedEntryOf::FeedEntryOf;
    std::string GetMessage() const override;
};

// One of the player's fighters has finished training or resting.
class FighterReadyFeedEvent : public FeedEntryData {
public:
    // Without a trainer the fighter has only rested.
    FighterReadyFeedEvent(std::int64_t fighterId, std::optional<std::int16_t> trainerId);
    std::string GetMessage() const override;
    LENSIconType GetIconType() const override { return LENSIconType::Training; }
    std::string GetID() const override;  // two fighters may be ready at once
    void ClickCallback() const override; // collects the training's result
    bool IsStillReady() const;           // neither released, nor the training collected

private:
    std::int64_t fighterId;
    std::optional<std::int16_t> trainerId;
};

namespace FeedIntelligence {

// The entries that are still worth showing: starting fights and server messages, ready fighters, the last result of
// each fighter, the progress of each tournament, and upcoming fights.
std::vector<FeedEntryPointer> ProcessList(std::span<const FeedEntryPointer> initialList);

}

}
