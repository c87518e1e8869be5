namespace Engine;

/// <summary>Something the player or the desktop did to the window. Positions as in <see cref="IWindow"/>.</summary>
public abstract record InputEvent;

public sealed record PointerMoved(Vector2 Position) : InputEvent;

/// <param name="Position">Where the pointer is.</param>
/// <param name="Button">The button that went down.</param>
/// <param name="Clicks">1 for a single click, 2 for the second of a double click, and so on.</param>
public sealed record PointerDown(Vector2 Position, PointerButton Button, int Clicks = 1) : InputEvent;

/// <summary>Comes for every <see cref="PointerDown"/>, also outside the window, unless <see cref="PointerLost"/> does.</summary>
public sealed record PointerUp(Vector2 Position, PointerButton Button) : InputEvent;

/// <param name="Position">Where the pointer is.</param>
/// <param name="Steps">Notches of the wheel: y > 0 turned away from the player, x > 0 to the right.</param>
public sealed record PointerWheel(Vector2 Position, Vector2 Steps) : InputEvent;

/// <summary>The pointer is no longer over the window. Held buttons keep reporting.</summary>
public sealed record PointerLeft : InputEvent;

/// <summary>Buttons that were held will never be reported as released: end what they had begun, without a click.</summary>
public sealed record PointerLost : InputEvent;

public sealed record KeyDown(Key Key, KeyModifiers Modifiers = KeyModifiers.None, bool IsRepeat = false) : InputEvent;

public sealed record KeyUp(Key Key, KeyModifiers Modifiers = KeyModifiers.None) : InputEvent;

public sealed record TextTyped(string Text) : InputEvent;

/// <summary>Text an input method is still working on; it replaces the one before, an empty one removes it.</summary>
/// <param name="Text">The whole unfinished text.</param>
/// <param name="Caret">Position in it, in UTF-16 units.</param>
/// <param name="Selected">Number of UTF-16 units behind the caret that are being chosen.</param>
public sealed record TextComposed(string Text, int Caret, int Selected) : InputEvent;

public sealed record FocusGained : InputEvent;

public sealed record FocusLost : InputEvent;

public sealed record WindowMinimised : InputEvent;

public sealed record WindowRestored : InputEvent;

/// <summary><see cref="IWindow.Size"/> or <see cref="IWindow.ContentScale"/> has changed.</summary>
public sealed record WindowResized : InputEvent;

/// <summary>The desktop has lost the picture: paint it again, even if nothing in it has changed.</summary>
public sealed record WindowExposed : InputEvent;

/// <summary>The player wants to close the window. It stays open until it is disposed.</summary>
public sealed record CloseRequested : InputEvent;
