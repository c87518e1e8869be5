/*
 * Translates SDL's key codes and modifier masks into the game's own Key and KeyModifiers, for the
 * key events that SdlInput creates. Find handles the letters, digits and function keys as ranges
 * and other keys one by one; what remains goes to one of two number pad tables, depending on Num
 * Lock. A key that no table knows becomes Key.Unknown. No state is kept.
 */
using SDL;

namespace Engine;

static class SdlKeys
{
    /// <summary>
    /// The ranges add an offset, so Key must list A to Z, Digit0 to Digit9 and F1 to F12
    /// consecutively, in SDL's order: SDLK_C is 2 after SDLK_A and becomes Key.A + 2. The number
    /// pad's Enter, plus, minus and divide keys are matched before the Num Lock test, so they mean
    /// the same in both states.
    /// </summary>
    public static Key Find(SDL_Keycode code, SDL_Keymod modifiers) => code switch
    {
        >= SDL_Keycode.SDLK_A and <= SDL_Keycode.SDLK_Z => Key.A + (int)(code - SDL_Keycode.SDLK_A),
        >= SDL_Keycode.SDLK_0 and <= SDL_Keycode.SDLK_9 => Key.Digit0 + (int)(code - SDL_Keycode.SDLK_0),
        >= SDL_Keycode.SDLK_F1 and <= SDL_Keycode.SDLK_F12 => Key.F1 + (int)(code - SDL_Keycode.SDLK_F1),
        SDL_Keycode.SDLK_SPACE => Key.Space,
        SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => Key.Enter,
        SDL_Keycode.SDLK_ESCAPE => Key.Escape,
        SDL_Keycode.SDLK_TAB => Key.Tab,
        SDL_Keycode.SDLK_BACKSPACE => Key.Backspace,
        SDL_Keycode.SDLK_DELETE => Key.Delete,
        SDL_Keycode.SDLK_INSERT => Key.Insert,
        SDL_Keycode.SDLK_LEFT => Key.Left,
        SDL_Keycode.SDLK_RIGHT => Key.Right,
        SDL_Keycode.SDLK_UP => Key.Up,
        SDL_Keycode.SDLK_DOWN => Key.Down,
        SDL_Keycode.SDLK_HOME => Key.Home,
        SDL_Keycode.SDLK_END => Key.End,
        SDL_Keycode.SDLK_PAGEUP => Key.PageUp,
        SDL_Keycode.SDLK_PAGEDOWN => Key.PageDown,
        SDL_Keycode.SDLK_LSHIFT or SDL_Keycode.SDLK_RSHIFT => Key.Shift,
        SDL_Keycode.SDLK_LCTRL or SDL_Keycode.SDLK_RCTRL => Key.Control,
        SDL_Keycode.SDLK_LALT or SDL_Keycode.SDLK_RALT or SDL_Keycode.SDLK_MODE => Key.Alt,
        SDL_Keycode.SDLK_LGUI or SDL_Keycode.SDLK_RGUI => Key.System,
        SDL_Keycode.SDLK_PLUS or SDL_Keycode.SDLK_KP_PLUS => Key.Plus,
        SDL_Keycode.SDLK_MINUS or SDL_Keycode.SDLK_KP_MINUS => Key.Minus,
        SDL_Keycode.SDLK_COMMA => Key.Comma,
        SDL_Keycode.SDLK_PERIOD => Key.Period,
        SDL_Keycode.SDLK_SLASH or SDL_Keycode.SDLK_KP_DIVIDE => Key.Slash,
        // A Mac has no Num Lock: its number pad always types digits.
        _ when OperatingSystem.IsMacOS() || (modifiers & SDL_Keymod.SDL_KMOD_NUM) != 0 => NumberPad(code),
        _ => NumberPadArrows(code),
    };

    /// <summary>
    /// SDL's masks cover the left and right key together, so either one sets the flag.
    /// </summary>
    public static KeyModifiers Modifiers(SDL_Keymod modifiers)
    {
        var result = KeyModifiers.None;
        if ((modifiers & SDL_Keymod.SDL_KMOD_SHIFT) != 0)
            result |= KeyModifiers.Shift;
        if ((modifiers & SDL_Keymod.SDL_KMOD_CTRL) != 0)
            result |= KeyModifiers.Control;
        if ((modifiers & SDL_Keymod.SDL_KMOD_ALT) != 0)
            result |= KeyModifiers.Alt;
        if ((modifiers & SDL_Keymod.SDL_KMOD_GUI) != 0)
            result |= KeyModifiers.System;
        var shortcut = OperatingSystem.IsMacOS() ? KeyModifiers.System : KeyModifiers.Control;
        // Shortcut is added to the real modifier and doesn't replace it. Control and Shift give 2
        // + 1 + 16 = 19 on Windows, but only 3 on a Mac, where Command gives 8 + 16 = 24.
        return (result & shortcut) != 0 ? result | KeyModifiers.Shortcut : result;
    }

    /// <summary>
    /// SDL puts the number pad's 0 after its 9, so 0 can't be part of the range. 7 is 6 after 1 and
    /// becomes Digit1 + 6.
    /// </summary>
    static Key NumberPad(SDL_Keycode code) => code switch
    {
        SDL_Keycode.SDLK_KP_0 => Key.Digit0,
        >= SDL_Keycode.SDLK_KP_1 and <= SDL_Keycode.SDLK_KP_9 => Key.Digit1 + (int)(code - SDL_Keycode.SDLK_KP_1),
        SDL_Keycode.SDLK_KP_PERIOD => Key.Period,
        _ => Key.Unknown,
    };

    /// <summary>
    /// The meaning of the number pad without Num Lock. The 5 has none and becomes Unknown.
    /// </summary>
    static Key NumberPadArrows(SDL_Keycode code) => code switch
    {
        SDL_Keycode.SDLK_KP_0 => Key.Insert,
        SDL_Keycode.SDLK_KP_1 => Key.End,
        SDL_Keycode.SDLK_KP_2 => Key.Down,
        SDL_Keycode.SDLK_KP_3 => Key.PageDown,
        SDL_Keycode.SDLK_KP_4 => Key.Left,
        SDL_Keycode.SDLK_KP_6 => Key.Right,
        SDL_Keycode.SDLK_KP_7 => Key.Home,
        SDL_Keycode.SDLK_KP_8 => Key.Up,
        SDL_Keycode.SDLK_KP_9 => Key.PageUp,
        SDL_Keycode.SDLK_KP_PERIOD => Key.Delete,
        _ => Key.Unknown,
    };
}
