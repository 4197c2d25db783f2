#pragma once

namespace tolvex {

// Keeps the three cameras of the user interface fitted to the safe area.
class ICameraService {
public:
    virtual ~ICameraService() = default;
    // Fills what they show with black, at once.
    virtual void ClearCameras() = 0;
};

}
