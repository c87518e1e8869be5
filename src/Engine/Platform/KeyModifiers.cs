namespace Engine;

[Flags]
public enum KeyModifiers
{
    None = 0,
    Shift = 1,
    Control = 2,
    Alt = 4,

    /// <summary>The Windows or Command key.</summary>
    System = 8,

    /// <summary>Set together with the modifier for shortcuts such as copy and paste: Command on a Mac, otherwise Control.</summary>
    Shortcut = 16,
}
