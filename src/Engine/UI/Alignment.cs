namespace Engine;

/// <summary>How a layout aligns its children. Start is left or top.</summary>
public enum Alignment
{
    /// <summary>Centred. Across a row or column, layouts, lists and fields are stretched instead.</summary>
    Auto,

    Start,
    Center,
    End,

    /// <summary>Stretched, or centred if a size was set. Along a row or column, the gaps grow instead.</summary>
    Stretch,
}
