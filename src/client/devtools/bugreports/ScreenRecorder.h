#pragma once

#include "base/engine/Component.h"
#include "base/engine/Texture.h"

#include <filesystem>

namespace tolvex {

// Films up to ten seconds of play, as a GIF file in `recordings` of the data folder. Only the pictures are taken while the
// game plays; the file is written beside it.
class ScreenRecorder : public Component {
public:
    // The one of this program, which stays across scenes.
    static ScreenRecorder& Instance();

    void StartRecording();
    void StopRecording();
    // The newest film; empty when there is none, or it is still being written.
    static std::filesystem::path RecordingPath();

    void LateFrame() override;

    DESCRIBED(ScreenRecorder)

private:
    std::vector<Pixels> myScreenshots;
    bool isRecording = false;
    float nextFrame = 0;
    float stopRecordingTimer = 0;
};

// Smaller, by taking the mean of what falls together.
Pixels Shrunk(const Pixels& picture, int width, int height);

}
