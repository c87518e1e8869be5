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

    /// <summary>The key that makes shortcuts (copy, paste) on this desktop is held: Command on a Mac, else Control.</summary>
    Shortcut = 16,
}
