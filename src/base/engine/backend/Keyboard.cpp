/*
 * Reads the keyboard of one window over its own X11 connection and turns events into game keys,
 * typed text and the text being composed. In each frame, Guide first tells the input method about
 * changes to the selected text field and its caret; then the event queue is emptied. While a field
 * is selected, the input method may swallow an event and later answer with composition callbacks
 * or with a key event without a key code, whose text is typed. If the input method ends, its
 * pointers become null, and keys are read without it until a new connection is made.
 */
#include "base/engine/backend/Keyboard.h"

#include "base/core/Process.h"
#include "base/core/Text.h"
#include "base/engine/Application.h"
#include "base/engine/Input.h"
#include "base/engine/InputMethod.h"

#include <SDL_clipboard.h>
#include <X11/XF86keysym.h>
#include <X11/XKBlib.h>
#include <X11/Xutil.h>
#include <X11/keysym.h>
#include <algorithm>
#include <clocale>
#include <cstdlib>
#include <langinfo.h>
#include <memory>
#include <span>
#include <stdexcept>

#undef None

namespace tolvex {

namespace {

constexpr std::pair<KeySym, Key> keys[] = {
    {XK_Escape, Key::Escape},
    {XF86XK_Back, Key::Escape},
    {XK_Return, Key::Enter},
    {XK_KP_Enter, Key::Enter},
    {XK_Tab, Key::Tab},
    {XK_BackSpace, Key::Backspace},
    {XK_Delete, Key::Delete},
    {XK_space, Key::Space},
    {XK_Left, Key::Left},
    {XK_Right, Key::Right},
    {XK_Up, Key::Up},
    {XK_Down, Key::Down},
    {XK_Home, Key::Home},
    {XK_End, Key::End},
    {XK_Page_Up, Key::PageUp},
    {XK_Page_Down, Key::PageDown},
    {XK_Shift_L, Key::Shift},
    {XK_Shift_R, Key::Shift},
    {XK_Control_L, Key::Control},
    {XK_Control_R, Key::Control},
    {XK_Alt_L, Key::Alt},
    {XK_Alt_R, Key::Alt},
    {XK_Super_L, Key::Command},
    {XK_Super_R, Key::Command},
    {XK_Menu, Key::Menu},
    {XK_minus, Key::Minus},
    {XK_KP_Subtract, Key::Minus},
    {XK_plus, Key::Plus},
    {XK_KP_Add, Key::Plus},
};

// Works only while the letters, digits and function keys each have consecutive values in Key.
Key At(Key first, KeySym steps) {
    return static_cast<Key>(static_cast<KeySym>(first) + steps);
}

// The rows of letters on a keyboard, with the code of their first key.
constexpr std::pair<unsigned, std::string_view> rows[] = {{24, "qwertyuiop"}, {38, "asdfghjkl"}, {52, "zxcvbnm"}};

// Ignores Shift, so that for example Shift+1 is still the key 1.
Key ToKey(const XKeyEvent& event) {
    // Keeps the layout but no modifiers, so the lookup gives XK_a rather than XK_A, as the ranges
    // below expect.
    const unsigned layout = XkbBuildCoreState(0U, XkbGroupForCoreState(event.state));
    unsigned used = 0;
    KeySym symbol = NoSymbol;
    XkbLookupKeySym(event.display, static_cast<KeyCode>(event.keycode), layout, &used, &symbol);
    if (symbol >= XK_a && symbol <= XK_z) return At(Key::A, symbol - XK_a);
    if (symbol >= XK_0 && symbol <= XK_9) return At(Key::Digit0, symbol - XK_0);
    if (symbol >= XK_F1 && symbol <= XK_F12) return At(Key::F1, symbol - XK_F1);
    const auto* const found = std::ranges::find(keys, symbol, &std::pair<KeySym, Key>::first);
    if (found != std::end(keys)) return found->second;
    // For shortcuts, the letters of other scripts count as the Latin ones at their places.
    constexpr KeySym lastLatin = 0xFF;
    // Key code 54 lies in the row that starts at 52, so it is letter 2 of that row, 'c', and
    // becomes Key::C. The comparison with the first code comes before the subtraction, which would
    // otherwise wrap around.
    for (const auto& [first, letters] : rows)
        if (symbol > lastLatin && event.keycode >= first && event.keycode - first < letters.size())
            return At(Key::A, static_cast<KeySym>(letters[event.keycode - first] - 'a'));
    return Key::None;
}

// A program that takes a shortcut, such as one that changes the layout, also gets the release of its modifiers.
void ReleaseModifiers(unsigned held) {
    constexpr std::pair<Key, unsigned> modifiers[] = {
        {Key::Shift, ShiftMask}, {Key::Control, ControlMask}, {Key::Alt, Mod1Mask}, {Key::Command, Mod4Mask}};
    for (const auto& [key, mask] : modifiers)
        if ((held & mask) == 0) Process::Get<Input>().Release(key);
}

void ReadClipboard() {
    if (char* const text = SDL_GetClipboardText()) {
        Application::Get().clipboard = text;
        SDL_free(text);
    }
}

}

// Events are selected per connection, so what is read here is not taken from the window library.
Keyboard::Keyboard(std::uintptr_t window) : display(XOpenDisplay(nullptr)), window(window) {
    if (!display) throw std::runtime_error("The keyboard cannot be read.");
    XkbSetDetectableAutoRepeat(display, 1, nullptr); // otherwise a held key is released before each repeat
    Connect();
}

Keyboard::~Keyboard() {
    if (method) XCloseIM(method);
    XCloseDisplay(display);
}

void Keyboard::Connect() {
    // The input method sends text in the encoding of the locale in which the connection begins.
    const std::string locale = std::setlocale(LC_CTYPE, nullptr);
    if (!std::setlocale(LC_CTYPE, "") || std::string_view(nl_langinfo(CODESET)) != "UTF-8")
        std::setlocale(LC_CTYPE, "C.UTF-8");
    // The first name that opens an input method wins. If none does, the method stays null and
    // plain key lookups are used.
    for (const char* const name : {"", "@im=ibus", "@im=fcitx", "@im=none"}) {
        if (!*name && !std::getenv("XMODIFIERS")) continue;
        XSetLocaleModifiers(name);
        method = XOpenIM(display, nullptr, nullptr, nullptr);
        if (method) break;
    }
    std::setlocale(LC_CTYPE, locale.c_str());

    long events = 0;
    if (method) {
        const auto self = reinterpret_cast<XPointer>(this);
        // The input method is no longer valid when Xlib calls this, so the pointers are only
        // cleared, not closed. Guide can connect again while a text field is selected.
        XIMCallback ended{self, [](XIM, XPointer keyboard, XPointer) {
                              auto& lost = *reinterpret_cast<Keyboard*>(keyboard);
                              lost.method = nullptr;
                              lost.context = nullptr;
                              lost.composition.clear();
                              Process::Get<InputMethod>().composition.clear();
                          }};
        XSetIMValues(method, XNDestroyCallback, &ended, nullptr);
        XIMStyles* styles = nullptr;
        XGetIMValues(method, XNQueryInputStyle, &styles, nullptr);
        constexpr XIMStyle composesHere = XIMPreeditCallbacks | XIMStatusNothing;
        const bool composes =
            styles && std::ranges::count(std::span(styles->supported_styles, styles->count_styles), composesHere) > 0;
        XFree(styles);
        XICCallback start{self, [](XIC, XPointer, XPointer) { return -1; }}; // any length
        XIMCallback draw{self, [](XIM, XPointer keyboard, XPointer change) {
                             reinterpret_cast<Keyboard*>(keyboard)->Compose(
                                 *reinterpret_cast<XIMPreeditDrawCallbackStruct*>(change));
                         }};
        XIMCallback ignore{self, [](XIM, XPointer, XPointer) {}};
        const std::unique_ptr<void, decltype(&XFree)> callbacks{
            XVaCreateNestedList(0, XNPreeditStartCallback, &start, XNPreeditDrawCallback, &draw, XNPreeditCaretCallback,
                                &ignore, XNPreeditDoneCallback, &ignore, nullptr),
            XFree};
        // If the text is not composed here, a null takes the place of the attribute's name and
        // ends the argument list, so the callbacks after it are not read.
        context = XCreateIC(method, XNInputStyle, composes ? composesHere : XIMPreeditNothing | XIMStatusNothing,
                            XNClientWindow, window, XNFocusWindow, window, composes ? XNPreeditAttributes : nullptr,
                            callbacks.get(), nullptr);
        if (context) XGetICValues(context, XNFilterEvents, &events, nullptr);
    }
    // This replaces the connection's whole mask, so the keys are named along with the events that
    // the input method needs.
    XSelectInput(display, window, KeyPressMask | KeyReleaseMask | events);
    XFlush(display);
}

// An input method that has ended would never answer, and the library would wait forever.
void Keyboard::NoticeEnd() {
    // The round trip brings in notices already sent by the server. Filtering them runs the destroy
    // callback set in Connect, which clears the method and context; other events stay queued in
    // their order.
    XSync(display, 0);
    for (XEvent event; XCheckTypedEvent(display, DestroyNotify, &event);)
        XFilterEvent(&event, 0);
}

// Tells the input method when to write, and where to show its proposals.
void Keyboard::Guide(int windowHeight) {
    InputMethod& field = Process::Get<InputMethod>();
    const bool writes = field.caret && Application::Get().IsFocused();
    const bool forgets = std::exchange(field.isInterrupted, false);
    const bool changes = writes != std::exchange(isWriting, writes);
    const bool moves = writes && *field.caret != std::exchange(caret, *field.caret);
    if (!forgets && !changes && !moves) return;
    // Comes before the context is tested, because it may clear it.
    NoticeEnd();
    if (writes && !context) Connect();
    if (!context) return;
    if (forgets) {
        // Resetting returns the unfinished text, which is dropped. Late answers to earlier keys
        // are ignored too, until Read sees an event with a key code.
        XFree(Xutf8ResetIC(context));
        composition.clear();
        isForgetting = true;
    }
    if (changes) writes ? XSetICFocus(context) : XUnsetICFocus(context);
    if (!writes) return;
    // X counts from the top and the caret from the bottom: in a window 720 high, a caret at 100 is
    // sent as 620.
    XPoint place{static_cast<short>(caret.x), static_cast<short>(static_cast<float>(windowHeight) - caret.y)};
    const std::unique_ptr<void, decltype(&XFree)> places{XVaCreateNestedList(0, XNSpotLocation, &place, nullptr),
                                                         XFree};
    XSetICValues(context, XNPreeditAttributes, places.get(), nullptr);
}

void Keyboard::Read(int windowHeight) {
    Guide(windowHeight);
    while (XPending(display) > 0) {
        XEvent event;
        XNextEvent(display, &event);
        const bool isKey = event.type == KeyPress || event.type == KeyRelease;
        // Has to precede the filter, which may call Compose at once with the answer to this key.
        if (isKey && event.xkey.keycode != 0) isForgetting = false;
        // Without a selected text field, all keys belong to the game.
        if ((isWriting || !isKey) && XFilterEvent(&event, 0)) continue;
        if (event.type == MappingNotify) XRefreshKeyboardMapping(&event.xmapping);
        if (event.type == KeyPress) Press(event);
        if (event.type == KeyRelease) Process::Get<Input>().Release(ToKey(event.xkey));
    }
}

void Keyboard::Press(XEvent& event) {
    Input& input = Process::Get<Input>();
    const bool isText = event.xkey.keycode == 0; // the input method's
    const Key key = isText ? Key::None : ToKey(event.xkey);
    // Other programs don't tell when they copy something.
    if (key == Key::V && (event.xkey.state & (ControlMask | Mod4Mask)) != 0) ReadClipboard();
    if (!isText) {
        // The state was taken just before this key, so a Shift being pressed is not in it.
        // Releasing after the press would undo it.
        ReleaseModifiers(event.xkey.state);
        input.Press(key);
    }
    if (isText && isForgetting) return;
    const std::string text = TextOf(event);
    if (isText) Process::Get<InputMethod>().composition.clear();
    // Drops control characters such as those of Enter and Delete. The cast matters where char is
    // signed: 'é' begins with the byte 0xC3, which would count as -61 and be rejected.
    if (!text.empty() && static_cast<unsigned char>(text[0]) >= ' ' && text[0] != '\x7F') input.Type(text);
}

std::string Keyboard::TextOf(XEvent& event) const {
    std::string text(64, '\0');
    const auto read = [&] {
        const int room = static_cast<int>(text.size());
        int status = XLookupChars;
        const int size = context ? Xutf8LookupString(context, &event.xkey, text.data(), room, nullptr, &status)
                                 : XLookupString(&event.xkey, text.data(), room, nullptr, nullptr);
        text.resize(static_cast<std::size_t>(size));
        return status;
    };
    const int status = read();
    // On overflow, the first call returns the length needed. For 200 bytes, the text grows from 64
    // to 200, and the second call fills it.
    if (status == XBufferOverflow) read();
    return status == XLookupNone || status == XLookupKeySym ? "" : text;
}

void Keyboard::Compose(const XIMPreeditDrawCallbackStruct& change) {
    if (isForgetting) return;
    const XIMText* const text = change.text;
    if (text && !text->string.multi_byte) return; // only other colours
    // Positions count characters, not bytes, hence the text in code points. In "nih", replacing 1
    // character at 2 by "ha" gives "niha"; a null text only deletes. The start is limited because
    // replace throws beyond the end.
    const std::size_t from = std::min(static_cast<std::size_t>(change.chg_first), composition.size());
    composition.replace(from, static_cast<std::size_t>(change.chg_length),
                        text ? Text::CodePoints(text->string.multi_byte) : std::u32string());
    Process::Get<InputMethod>().composition = Text::FromCodePoints(composition);
}

}
