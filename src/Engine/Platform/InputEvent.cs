namespace Engine;

/// <summary>Input from the player or the desktop. Positions are as in <see cref="IWindow"/>.</summary>
public abstract record InputEvent;

public sealed record PointerMoved(Vector2 Position) : InputEvent;

/// <param name="Clicks">1 for a single click, 2 for the second of a double click, and so on.</param>
public sealed record PointerDown(Vector2 Position, PointerButton Button, int Clicks = 1) : InputEvent;

/// <summary>Follows every <see cref="PointerDown"/>, even outside the window, unless <see cref="PointerCanceled"/> comes instead.</summary>
public sealed record PointerUp(Vector2 Position, PointerButton Button) : InputEvent;

/// <param name="Delta">Notches of the wheel: y > 0 is away from the player, x > 0 to the right.</param>
public sealed record PointerWheel(Vector2 Position, Vector2 Delta) : InputEvent;

/// <summary>The pointer is no longer over the window. Events continue while a button is held.</summary>
public sealed record PointerExited : InputEvent;

/// <summary>No <see cref="PointerUp"/> will follow for the held buttons. End what they started, without a click.</summary>
public sealed record PointerCanceled : InputEvent;

public sealed record KeyDown(Key Key, KeyModifiers Modifiers = KeyModifiers.None, bool IsRepeat = false) : InputEvent;

public sealed record KeyUp(Key Key, KeyModifiers Modifiers = KeyModifiers.None) : InputEvent;

public sealed record TextTyped(string Text) : InputEvent;

/// <summary>The whole unfinished text of an input method. It replaces the previous one; an empty text removes it.</summary>
/// <param name="Caret">Index in UTF-16 units.</param>
/// <param name="SelectionLength">Number of selected UTF-16 units after the caret.</param>
public sealed record TextComposed(string Text, int Caret, int SelectionLength) : InputEvent;

public sealed record FocusGained : InputEvent;

public sealed record FocusLost : InputEvent;

public sealed record WindowMinimised : InputEvent;

public sealed record WindowRestored : InputEvent;

/// <summary><see cref="IWindow.Size"/> or <see cref="IWindow.ContentScale"/> has changed.</summary>
public sealed record WindowResized : InputEvent;

/// <summary>The desktop has lost the picture. Paint it again, even if nothing in it has changed.</summary>
public sealed record WindowExposed : InputEvent;

/// <summary>The player wants to close the window. It stays open until it is disposed.</summary>
public sealed record CloseRequested : InputEvent;
