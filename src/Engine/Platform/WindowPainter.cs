using SDL;

namespace Engine;

/// <summary>Paints into a native window, with or without a graphics card.</summary>
abstract unsafe class WindowPainter(SDL_Window* window) : IDisposable
{
    public SDL_Window* Window { get; } = window;

    public virtual GRContext? Graphics => null;

    /// <returns>Whether <see cref="End"/> now waits for the display.</returns>
    public abstract bool SetVerticalSync(bool on);

    public abstract SKCanvas Begin(SKSizeI size);

    public abstract void End();

    /// <inheritdoc cref="IWindow.Snapshot"/>
    public virtual SKImage? Snapshot() => null;

    public abstract void Dispose();
}
