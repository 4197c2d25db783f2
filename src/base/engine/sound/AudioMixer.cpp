/*
 * Works out the volume, low pass and reverb of sound groups from a YAML description. Parse reads
 * groups, exposed parameters and snapshots and registers the mixer with Audio, whose frame update
 * calls Advance to move a transition on. Voices get their values from ChannelOf, which combines a
 * group with its parents and then with the output group. A setting has a key such as "Gym.volume"
 * and is looked up first among the values fixed by SetFloat, then in the current snapshot, then
 * among the group's own values.
 */
#include "base/engine/sound/AudioMixer.h"

#include "base/core/Log.h"
#include "base/core/ValueText.h"
#include "base/engine/sound/Audio.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <yaml-cpp/yaml.h>

namespace tolvex {

namespace {

std::string PathAndName(const std::shared_ptr<AudioMixer>& mixer, const std::string& name) {
    return mixer ? mixer->Path() + "/" + name : "";
}

// Splits "Audio/Mixers/GymMixer/Item SFX" into the mixer and the name within it.
std::pair<std::shared_ptr<AudioMixer>, std::string> Split(std::string_view text) {
    const auto slash = text.rfind('/');
    if (slash == std::string_view::npos) return {};
    return {AudioMixer::Get(text.substr(0, slash)), std::string(text.substr(slash + 1))};
}

float LinearOf(float decibels) {
    return std::pow(10.F, decibels / 20);
}

// Volume fades use amplitudes instead of decibels to sound even: a fade from -80 dB would be silent most of the time.
float Between(std::string_view setting, float from, float to, float amount) {
    if (!setting.ends_with(".volume")) return Lerp(from, to, amount);
    // Halfway from 0 to -80 dB the amplitude is about 0.5, which is -6 dB; fading the decibels
    // would already give -40.
    const float mixed = Lerp(LinearOf(from), LinearOf(to), amount);
    // The logarithm of zero is negative infinity, so amplitudes up to 0.0001, which is -80 dB, end
    // at that floor.
    return mixed <= 1e-4F ? -80 : 20 * std::log10(mixed);
}

float UsualOf(std::string_view setting) {
    return setting.ends_with(".lowPass") ? 22000.F : 0.F;
}

}

std::string AudioMixerGroup::ToText() const {
    return PathAndName(mixer, name);
}

std::optional<AudioMixerGroup> AudioMixerGroup::FromText(std::string_view text) {
    if (text.empty()) return AudioMixerGroup();
    const auto [mixer, name] = Split(text);
    const AudioMixerGroup group = mixer ? mixer->FindGroup(name) : AudioMixerGroup();
    return group ? std::optional(group) : std::nullopt;
}

std::string AudioMixerSnapshot::ToText() const {
    return PathAndName(mixer, name);
}

std::optional<AudioMixerSnapshot> AudioMixerSnapshot::FromText(std::string_view text) {
    if (text.empty()) return AudioMixerSnapshot();
    const auto [mixer, name] = Split(text);
    const AudioMixerSnapshot snapshot = mixer ? mixer->FindSnapshot(name) : AudioMixerSnapshot();
    return snapshot ? std::optional(snapshot) : std::nullopt;
}

void AudioMixerSnapshot::TransitionTo(float seconds) const {
    if (mixer) mixer->TransitionTo(name, seconds);
}

std::shared_ptr<AudioMixer> AudioMixer::Load(const ResourceFile& file) {
    return Parse(file.path, file.Read());
}

// output: Audio/Mixers/MasterMixer/SFX
// groups: { Gym: {}, Item SFX: { in: Gym, volume: -3 } }
// parameters: { DiegeticReverb: Gym.reverb }
// snapshots: { Default: {}, CityMap: { Gym.volume: -18, Gym.lowPass: 900 } }
std::shared_ptr<AudioMixer> AudioMixer::Parse(std::string path, const std::string& yaml) {
    const YAML::Node root = YAML::Load(yaml);
    // FindGroup calls shared_from_this, so the mixer must already belong to a shared pointer while
    // it is being parsed.
    auto mixer = std::make_shared<AudioMixer>();
    mixer->path = std::move(path);
    const auto refuse = [&](const YAML::Node& node, const std::string& problem) {
        throw std::runtime_error(mixer->path + ".mixer:" + std::to_string(node.Mark().line + 1) + ": " + problem);
    };
    const auto number = [&](const YAML::Node& node) {
        const auto value = ReadText<float>(node.Scalar());
        if (!value) refuse(node, "a number is needed, not " + node.Scalar());
        return *value;
    };
    const auto checked = [&](const YAML::Node& node) {
        const std::string& setting = node.Scalar();
        const auto dot = setting.rfind('.');
        // "Gym.reverb" gives "reverb". Without a dot the minimum picks the last character, so
        // `what` is empty and the setting is refused.
        const std::string_view what = std::string_view(setting).substr(std::min(dot, setting.size() - 1) + 1);
        if (!mixer->FindGroup(setting.substr(0, dot)) || (what != "volume" && what != "lowPass" && what != "reverb"))
            refuse(node, "there is no setting " + setting);
        return setting;
    };
    for (const auto& entry : root["groups"]) {
        Group group{entry.first.Scalar(), -1};
        for (const auto& setting : entry.second) {
            const std::string key = setting.first.Scalar();
            if (key != "in") {
                mixer->usual[group.name + "." + key] = number(setting.second);
                continue;
            }
            // The group itself is added only after its settings are read, so IndexOf finds just
            // earlier groups. A parent's index is therefore lower than its child's, which keeps
            // ChannelOf's walk upwards from going round in circles.
            group.parent = mixer->IndexOf(setting.second.Scalar());
            if (group.parent < 0) refuse(setting.second, "there is no group " + setting.second.Scalar() + " before it");
        }
        mixer->groups.push_back(std::move(group));
    }
    // Parameters and snapshots are checked against the groups, so these loops must come after the
    // one above, whatever the order in the YAML.
    for (const auto& entry : root["parameters"])
        mixer->exposed[entry.first.Scalar()] = checked(entry.second);
    for (const auto& entry : root["snapshots"]) {
        Settings& settings = mixer->snapshots[entry.first.Scalar()];
        if (mixer->current.empty()) mixer->current = entry.first.Scalar();
        for (const auto& setting : entry.second)
            settings[checked(setting.first)] = number(setting.second);
    }
    if (root["output"]) {
        const auto output = AudioMixerGroup::FromText(root["output"].Scalar());
        if (!output) refuse(root["output"], "there is no group " + root["output"].Scalar());
        mixer->output = *output;
    }
    // Registered last, so that a mixer refused by an exception never gets into Audio's list.
    Audio::Get().Add(mixer);
    return mixer;
}

int AudioMixer::IndexOf(std::string_view group) const {
    const auto found = std::ranges::find(groups, group, &Group::name);
    return found == groups.end() ? -1 : static_cast<int>(found - groups.begin());
}

AudioMixerSnapshot AudioMixer::FindSnapshot(std::string_view name) {
    return snapshots.contains(name) ? AudioMixerSnapshot(shared_from_this(), std::string(name)) : AudioMixerSnapshot();
}

AudioMixerGroup AudioMixer::FindGroup(std::string_view name) {
    return IndexOf(name) >= 0 ? AudioMixerGroup(shared_from_this(), std::string(name)) : AudioMixerGroup();
}

bool AudioMixer::SetFloat(std::string_view parameter, float value) {
    const auto found = exposed.find(parameter);
    if (found == exposed.end()) {
        Log::w("The mixer " + path + " has no parameter " + std::string(parameter), LogGroup::Audio);
        return false;
    }
    // Stored by setting, not by parameter: two parameters for the same setting share one value.
    // ValueOf prefers it to the snapshots, even during a transition.
    fixed[found->second] = value;
    return true;
}

std::optional<float> AudioMixer::GetFloat(std::string_view parameter) const {
    const auto found = exposed.find(parameter);
    return found == exposed.end() ? std::nullopt : std::optional(ValueOf(found->second));
}

void AudioMixer::TransitionTo(std::string_view snapshot, float seconds) {
    if (!snapshots.contains(snapshot)) {
        Log::w("The mixer " + path + " has no snapshot " + std::string(snapshot), LogGroup::Audio);
        return;
    }
    // Start from the current values, even during another transition.
    Settings now;
    // FollowedValueOf still needs the old `from`, `current` and `passed`, so the new start values
    // are gathered before any of them changes. Settings that no snapshot names cannot fade and are
    // left out.
    for (const auto& [name, settings] : snapshots)
        for (const auto& [setting, value] : settings)
            now[setting] = FollowedValueOf(setting);
    from = std::move(now);
    current = snapshot;
    // Zero or negative seconds give a duration of 0, and FollowedValueOf then takes the new values
    // at once without dividing by it.
    duration = std::max(seconds, 0.F);
    passed = 0;
}

void AudioMixer::Advance(float seconds) {
    passed = std::min(passed + seconds, duration);
}

// The value according to the snapshots.
float AudioMixer::FollowedValueOf(const std::string& setting) const {
    const auto in = [&](const Settings& settings, float otherwise) {
        const auto found = settings.find(setting);
        return found == settings.end() ? otherwise : found->second;
    };
    const float unset = in(usual, UsualOf(setting));
    const auto state = snapshots.find(current);
    // A snapshot need not list every setting: if a group has the volume -3, a snapshot without it
    // leads back to -3, not to 0.
    const float wanted = state == snapshots.end() ? unset : in(state->second, unset);
    return passed >= duration ? wanted : Between(setting, in(from, unset), wanted, passed / duration);
}

float AudioMixer::ValueOf(const std::string& setting) const {
    const auto found = fixed.find(setting);
    return found == fixed.end() ? FollowedValueOf(setting) : found->second;
}

// In the example above Parse, once CityMap is reached, Item SFX gets -3 and -18, together -21 dB,
// and a low pass of 900, before the output adds its part: volumes add up, the lowest low pass wins
// and so does the highest reverb. An unknown group skips the loop.
AudioChannel AudioMixer::ChannelOf(std::string_view name) const {
    AudioChannel channel;
    for (int i = IndexOf(name); i >= 0; i = groups[static_cast<std::size_t>(i)].parent) {
        const std::string& group = groups[static_cast<std::size_t>(i)].name;
        channel.volume += ValueOf(group + ".volume");
        channel.lowPass = std::min(channel.lowPass, ValueOf(group + ".lowPass"));
        channel.reverb = std::max(channel.reverb, ValueOf(group + ".reverb"));
    }
    if (!output) return channel;
    const AudioChannel further = output.Mixer()->ChannelOf(output.Name());
    return {channel.volume + further.volume, std::min(channel.lowPass, further.lowPass),
            std::max(channel.reverb, further.reverb)};
}

}
