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

// A channel of a mixer that sources play through. Its text is the mixer's path and its name:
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

// A setting of a whole mixer, by the same kind of text: "Audio/Mixers/GymMixer/CityMap".
class AudioMixerSnapshot {
public:
    AudioMixerSnapshot() = default;
    AudioMixerSnapshot(std::shared_ptr<AudioMixer> mixer, std::string name)
        : mixer(std::move(mixer)), name(std::move(name)) {}

    const std::string& Name() const { return name; }
    explicit operator bool() const { return mixer != nullptr; }
    friend bool operator==(const AudioMixerSnapshot&, const AudioMixerSnapshot&) = default;
    // Takes so long in real time. The last one that was begun on a mixer wins. Does nothing when there is none.
    void TransitionTo(float seconds) const;

    std::string ToText() const;
    static std::optional<AudioMixerSnapshot> FromText(std::string_view text);

private:
    std::shared_ptr<AudioMixer> mixer;
    std::string name;
};

// What a source hears of its group, and of all that the group plays through.
struct AudioChannel {
    float volume = 0;      // in decibels
    float lowPass = 22000; // in hertz
    float reverb = 0;      // in percent
};

// Sound comes together in groups, whose settings follow named snapshots. docs/sound.md tells how a .mixer file is written.
class AudioMixer : public std::enable_shared_from_this<AudioMixer> {
public:
    static constexpr std::string_view FileEndings = ".mixer";
    static std::shared_ptr<AudioMixer> Load(const ResourceFile& file);
    static std::shared_ptr<AudioMixer> Parse(std::string path, const std::string& yaml);
    static std::shared_ptr<AudioMixer> Get(std::string_view path) { return Resources::Get().Load<AudioMixer>(path); }

    const std::string& Path() const { return path; }
    // Empty when there is none of that name.
    AudioMixerSnapshot FindSnapshot(std::string_view name);
    AudioMixerGroup FindGroup(std::string_view name);

    // An exposed parameter that was set follows the snapshots no longer, until it is cleared. False: there is none.
    bool SetFloat(std::string_view parameter, float value);
    bool ClearFloat(std::string_view parameter);
    std::optional<float> GetFloat(std::string_view parameter) const;

    void TransitionTo(std::string_view snapshot, float seconds);
    // The snapshot that it is in or on the way to.
    const std::string& CurrentSnapshot() const { return current; }
    void Advance(float seconds);

    AudioChannel ChannelOf(std::string_view group) const;

private:
    struct Group {
        std::string name;
        int parent = -1;
    };
    // "Music.volume" to its value.
    using Settings = std::map<std::string, float, std::less<>>;

    int IndexOf(std::string_view group) const;
    float FollowedValueOf(const std::string& setting) const;
    float ValueOf(const std::string& setting) const;

    std::string path;
    AudioMixerGroup output; // of another mixer
    std::vector<Group> groups;
    Settings usual;
    std::map<std::string, Settings, std::less<>> snapshots;
    std::map<std::string, std::string, std::less<>> exposed; // parameter to setting
    Settings fixed;

    std::string current;
    Settings from;
    float duration = 0;
    float passed = 0;
};

}
