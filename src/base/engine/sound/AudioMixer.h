#pragma once

#include "base/engine/Resources.h"

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace tolvex {

class AudioMixer;

// A mixer channel that sources play through. As text: the mixer's path and the group's name,
// "Audio/Mixers/GymMixer/Item SFX".
class AudioMixerGroup {
public:
    AudioMixerGroup() = default;
    AudioMixerGroup(std::shared_ptr<AudioMixer> mixer, std::string name)
        : mixer(std::move(mixer)), name(std::move(name)) {}

    const std::shared_ptr<AudioMixer>& Mixer() const { return mixer; }
    const std::string& Name() const { return name; }
    explicit operator bool() const { return mixer != nullptr; }
    friend bool operator==(const AudioMixerGroup&, const AudioMixerGroup&) = default;

    std::string ToText() const;
    static std::optional<AudioMixerGroup> FromText(std::string_view text);

private:
    std::shared_ptr<AudioMixer> mixer;
    std::string name;
};

// A named set of values for a whole mixer. As text: "Audio/Mixers/GymMixer/CityMap".
class AudioMixerSnapshot {
public:
    AudioMixerSnapshot() = default;
    AudioMixerSnapshot(std::shared_ptr<AudioMixer> mixer, std::string name)
        : mixer(std::move(mixer)), name(std::move(name)) {}

    const std::string& Name() const { return name; }
    explicit operator bool() const { return mixer != nullptr; }
    friend bool operator==(const AudioMixerSnapshot&, const AudioMixerSnapshot&) = default;
    // Takes this long in real time. The latest transition of a mixer wins. Does nothing without a snapshot.
    void TransitionTo(float seconds) const;

    std::string ToText() const;
    static std::optional<AudioMixerSnapshot> FromText(std::string_view text);

private:
    std::shared_ptr<AudioMixer> mixer;
    std::string name;
};

// The combined effect of a group and all groups that it plays through.
struct AudioChannel {
    float volume = 0;      // in decibels
    float lowPass = 22000; // in hertz
    float reverb = 0;      // in percent
};

// Combines sounds in groups, whose settings follow named snapshots. See docs/sound.md for the format of .mixer files.
class AudioMixer : public std::enable_shared_from_this<AudioMixer> {
public:
    static constexpr std::string_view FileEndings = ".mixer";
    static std::shared_ptr<AudioMixer> Load(const ResourceFile& file);
    static std::shared_ptr<AudioMixer> Parse(std::string path, const std::string& yaml);
    static std::shared_ptr<AudioMixer> Get(std::string_view path) { return Resources::Get().Load<AudioMixer>(path); }

    const std::string& Path() const { return path; }
    // Empty if the name doesn't exist.
    AudioMixerSnapshot FindSnapshot(std::string_view name);
    AudioMixerGroup FindGroup(std::string_view name);

    // A parameter that was set ignores snapshots from then on. False if it doesn't exist.
    bool SetFloat(std::string_view parameter, float value);
    std::optional<float> GetFloat(std::string_view parameter) const;

    void TransitionTo(std::string_view snapshot, float seconds);
    // The current snapshot, or the target of a transition.
    const std::string& CurrentSnapshot() const { return current; }
    void Advance(float seconds);

    AudioChannel ChannelOf(std::string_view group) const;

private:
    struct Group {
        std::string name;
        int parent = -1;
    };
    // Maps "Music.volume" to its value.
    using Settings = std::map<std::string, float, std::less<>>;

    int IndexOf(std::string_view group) const;
    float FollowedValueOf(const std::string& setting) const;
    float ValueOf(const std::string& setting) const;

    std::string path;
    AudioMixerGroup output; // a group of another mixer
    std::vector<Group> groups;
    Settings usual;
    std::map<std::string, Settings, std::less<>> snapshots;
    std::map<std::string, std::string, std::less<>> exposed; // from parameter to setting
    Settings fixed;

    std::string current;
    Settings from;
    float duration = 0;
    float passed = 0;
};

}
