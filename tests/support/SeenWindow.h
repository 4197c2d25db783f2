#pragma once

#include "base/engine/Texture.h"

#include <gtest/gtest.h>

// X defines macros with names that the headers above use.
#include <GL/glx.h>
#include <SDL.h>
#include <SDL_syswm.h>
#include <X11/Xutil.h>

#undef Always
#undef Bool
#undef None
#undef Status
#undef Success

namespace tolvex {

// The window as the desktop shows it.
class SeenWindow {
public:
    SeenWindow() {
        SDL_SysWMinfo info;
        SDL_VERSION(&info.version);
        if (!SDL_GetWindowWMInfo(SDL_GetWindowFromID(1), &info)) throw std::runtime_error("There is no window.");
        desktop = info.info.x11.display;
        outer = info.info.x11.window;
        ::Window root = 0;
        ::Window parent = 0;
        ::Window* inner = nullptr;
        unsigned count = 0;
        XQueryTree(desktop, outer, &root, &parent, &inner, &count);
        if (count != 1) throw std::runtime_error("There is no inner window.");
        drawn = *inner;
        XFree(inner);
    }

    Pixels Read() const {
        // The game draws over its own connection, whose last picture may not have arrived yet.
        XSync(glXGetCurrentDisplay(), 0);
        XWindowAttributes size;
        XGetWindowAttributes(desktop, outer, &size);
        XImage* const image = XGetImage(desktop, outer, 0, 0, static_cast<unsigned>(size.width),
                                        static_cast<unsigned>(size.height), AllPlanes, ZPixmap);
        Pixels pixels(size.width, size.height);
        for (int y = 0; y < size.height; ++y)
            for (int x = 0; x < size.width; ++x) {
                const unsigned long color = XGetPixel(image, x, y);
                std::uint8_t* const pixel = pixels.At(x, y);
                pixel[0] = static_cast<std::uint8_t>(color >> 16);
                pixel[1] = static_cast<std::uint8_t>(color >> 8);
                pixel[2] = static_cast<std::uint8_t>(color);
                pixel[3] = 255;
            }
        XDestroyImage(image);
        return pixels;
    }
    // The code is the key's place on the keyboard.
    void Press(unsigned char key, unsigned held = 0) const {
        XEvent event{};
        event.xkey = {.type = KeyPress, .window = outer, .state = held, .keycode = key, .same_screen = 1};
        XSendEvent(desktop, outer, 0, KeyPressMask, &event);
        XSync(desktop, 0);
    }
    // Gives a key another letter, as on a keyboard for another script. Returns the former one.
    KeySym Relabel(unsigned char key, KeySym symbol) const {
        int count = 0;
        KeySym* const former = XGetKeyboardMapping(desktop, key, 1, &count);
        const KeySym first = *former;
        XFree(former);
        XChangeKeyboardMapping(desktop, key, 1, &symbol, 1);
        XSync(desktop, 0);
        return first;
    }
    // Paints over the picture, which stays like this until the game draws again.
    void Smear() const {
        const GC pen = XCreateGC(desktop, drawn, 0, nullptr);
        XSetForeground(desktop, pen, 0xFF00FF);
        XFillRectangle(desktop, drawn, pen, 0, 0, 10000, 10000);
        XFreeGC(desktop, pen);
        XSync(desktop, 0);
    }
    // Tells the game that the picture is lost, as when another window has covered it.
    void Uncover() const {
        XClearArea(desktop, drawn, 0, 0, 0, 0, 1);
        XSync(desktop, 0);
    }

    // Desktops that blend their windows don't tell which ones are covered.
    bool CanBeCovered() const { return XGetSelectionOwner(desktop, XInternAtom(desktop, "_NET_WM_CM_S0", 0)) == 0; }
    // Opens another window that hides everything else.
    void Cover() {
        XSetWindowAttributes settings{};
        settings.override_redirect = 1;
        above = XCreateWindow(desktop, DefaultRootWindow(desktop), 0, 0, 10000, 10000, 0, CopyFromParent, InputOutput,
                              nullptr, CWOverrideRedirect, &settings);
        XMapRaised(desktop, above);
        XSync(desktop, 0);
    }
    void CloseCover() {
        XDestroyWindow(desktop, above);
        XSync(desktop, 0);
    }

private:
    ::Display* desktop;
    ::Window outer;
    ::Window drawn; // the drawing library's window inside it
    ::Window above = 0;
};

}
