using SDL;

namespace Engine;

/// <summary>Converts SDL events to the game's input events.</summary>
sealed class SdlInput
{
    /// <summary>
    /// Nanoseconds between a release and the next press. Some desktops report a light tap twice, faster than any finger.
    /// </summary>
    const ulong MinPause = 5_000_000;

    /// <summary>
    /// Nanoseconds. After a frame as long as this no press is ignored: on X11 all events that arrived during the frame have the same time,
    /// so a real second press would look like a repeated one.
    /// </summary>
    const ulong LongFrame = 30_000_000;

    readonly List<InputEvent> events = [];
    uint heldButtons;
    ulong frameStart;
    ulong lastRelease;
    bool isAfterLongFrame;

    public IReadOnlyList<InputEvent> Events => events;

    /// <param name="now">In nanoseconds, on the clock of the events.</param>
    public void BeginFrame(ulong now)
    {
        isAfterLongFrame = now >= frameStart + LongFrame;
        frameStart = now;
        events.Clear();
    }

    /// <param name="height">Height of the picture in pixels.</param>
    /// <param name="density">Pixels per unit of the desktop.</param>
    public void Add(in SDL_Event source, int height, float density)
    {
        Vector2 Position(float x, float y) => new(x * density, height - y * density);

        switch (source.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                var moved = new PointerMoved(Position(source.motion.x, source.motion.y));
                if (events is [.., PointerMoved])
                    events[^1] = moved;
                else
                    events.Add(moved);
                break;

            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when GetButton(source.button.Button) is { } button
                && (isAfterLongFrame || source.button.timestamp >= lastRelease + MinPause):
                heldButtons |= 1u << (int)button;
                events.Add(new PointerDown(Position(source.button.x, source.button.y), button, source.button.clicks));
                break;

            // Skips the release of a press that was ignored or cancelled.
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when GetButton(source.button.Button) is { } button
                && (heldButtons & 1u << (int)button) != 0:
                heldButtons &= ~(1u << (int)button);
                lastRelease = source.button.timestamp;
                events.Add(new PointerUp(Position(source.button.x, source.button.y), button));
                break;

            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                // The sign already follows the desktop's setting for "natural" scrolling.
                events.Add(new PointerWheel(
                    Position(source.wheel.mouse_x, source.wheel.mouse_y), new(source.wheel.x, source.wheel.y)));
                break;

            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE:
                events.Add(new PointerExited());
                break;

            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                events.Add(new KeyDown(
                    SdlKeys.Find(source.key.key, source.key.mod), SdlKeys.Modifiers(source.key.mod), source.key.repeat));
                break;

            case SDL_EventType.SDL_EVENT_KEY_UP:
                events.Add(new KeyUp(SdlKeys.Find(source.key.key, source.key.mod), SdlKeys.Modifiers(source.key.mod)));
                break;

            case SDL_EventType.SDL_EVENT_TEXT_INPUT when source.text.GetText() is { Length: > 0 } text:
                events.Add(new TextTyped(text));
                break;

            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                events.Add(CreateComposition(source.edit.GetText() ?? "", source.edit.start, source.edit.length));
                break;

            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                events.Add(new FocusGained());
                break;

            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                CancelPress();
                events.Add(new FocusLost());
                break;

            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                CancelPress();
                events.Add(new WindowMinimised());
                break;

            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED:
                events.Add(new WindowRestored());
                break;

            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED
                or SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED:
                events.Add(new WindowResized());
                break;

            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                events.Add(new WindowExposed());
                break;

            case SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED or SDL_EventType.SDL_EVENT_QUIT:
                events.Add(new CloseRequested());
                break;
        }
    }

    void CancelPress()
    {
        if (heldButtons == 0)
            return;
        heldButtons = 0;
        events.Add(new PointerCanceled());
    }

    static PointerButton? GetButton(SDLButton button) => button switch
    {
        SDLButton.SDL_BUTTON_LEFT => PointerButton.Left,
        SDLButton.SDL_BUTTON_MIDDLE => PointerButton.Middle,
        SDLButton.SDL_BUTTON_RIGHT => PointerButton.Right,
        SDLButton.SDL_BUTTON_X1 => PointerButton.Back,
        SDLButton.SDL_BUTTON_X2 => PointerButton.Forward,
        _ => null,
    };

    /// <summary>SDL counts code points. The start is -1 if the input method doesn't report it.</summary>
    static TextComposed CreateComposition(string text, int start, int length)
    {
        if (start < 0)
            return new(text, text.Length, 0);
        var caret = CountUtf16Units(text, start);
        return new(text, caret, CountUtf16Units(text, start + Math.Max(0, length)) - caret);
    }

    static int CountUtf16Units(string text, int codePoints)
    {
        var units = 0;
        foreach (var rune in text.EnumerateRunes())
        {
            if (codePoints-- <= 0)
                break;
            units += rune.Utf16SequenceLength;
        }

        return units;
    }
}
