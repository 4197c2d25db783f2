#pragma once

namespace tolvex {

// Pixels of the window that can be put back later. With software rendering, this is much faster than drawing them
// again.
class WindowCopy {
public:
    enum class Content : bool { Colors, ColorsAndDepths };
    explicit WindowCopy(Content content) : content(content) {}
    ~WindowCopy();
    WindowCopy(const WindowCopy&) = delete;
    WindowCopy& operator=(const WindowCopy&) = delete;

    // The size of the window. A different one drops the copy.
    void Resize(int width, int height);
    bool HasSize(int wantedWidth, int wantedHeight) const { return width == wantedWidth && height == wantedHeight; }
    void Take();
    // False if there is no copy.
    bool PutBack() const;
    void Forget() { isTaken = false; }

private:
    enum class Way : bool { FromWindow, IntoWindow };
    bool Copy(Way way) const;
    void Release();

    Content content;
    int width = 0;
    int height = 0;
    bool isTaken = false;
    unsigned frame = 0;
    unsigned colors = 0;
    unsigned depths = 0;
};

}
