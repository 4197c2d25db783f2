#pragma once

#include "base/engine/Component.h"
#include "base/engine/Texture.h"

#include <filesystem>

namespace tolvex {

// Records up to ten seconds of the game as a GIF file in the data folder's `recordings`. The game only takes the
// screenshots; the file is written in the background.
class ScreenRecorder : public Component {
public:
    // The program's only recorder, which stays when the scene changes.
    static ScreenRecorder& Instance();

    void StartRecording();
    void StopRecording();
    // The newest recording; empty when there is none, or while it is being written.
    static std::filesystem::path RecordingPath();

    void LateFrame() override;

    DESCRIBED(ScreenRecorder)

private:
    std::vector<Pixels> myScreenshots;
    bool isRecording = false;
    float nextFrame = 0;
    float stopRecordingTimer = 0;
};

// Scales down by averaging the pixels.
Pixels Shrunk(const Pixels& picture, int width, int height);

}
