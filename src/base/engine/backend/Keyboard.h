#pragma once

#include "base/engine/Math.h"

#include <cstdint>
#include <string>

struct _XDisplay;
struct _XIM;
struct _XIC;
struct _XIMPreeditDrawCallbackStruct;
union _XEvent;

namespace tolvex {

// Reads the keys that are pressed in a window. While a text field is selected, the desktop's input method gets them
// first, and may turn several of them into one letter. This class talks to it directly, because the window library
// loses the keys that the input method returns, and reports some texts after the keys that end them.
class Keyboard {
public:
    explicit Keyboard(std::uintptr_t window);
    ~Keyboard();
    Keyboard(const Keyboard&) = delete;
    Keyboard& operator=(const Keyboard&) = delete;

    // Call before each frame. Passes the keys and texts to Input, and what is being composed to InputMethod.
    void Read(int windowHeight);

private:
    void Connect();
    void NoticeEnd();
    void Guide(int windowHeight);
    void Press(_XEvent& event);
    std::string TextOf(_XEvent& event) const;
    void Compose(const _XIMPreeditDrawCallbackStruct& change);

    _XDisplay* display;
    std::uintptr_t window;
    _XIM* method = nullptr;
    _XIC* context = nullptr;
    bool isWriting = false;
    bool isForgetting = false; // the input method may still send text that it was told to forget
    Vector2 caret;             // as the input method knows it
    std::u32string composition;
};

}
