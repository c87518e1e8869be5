namespace Engine;

/// <summary>How a layout aligns its children. Start is left or top.</summary>
public enum Alignment
{
    /// <summary>Centred. Layouts, lists and fields fill the width of a column or the height of a row instead.</summary>
    Auto,

    Start,
    Center,
    End,

    /// <summary>Stretched, or centred if a size was set. When all children are aligned together, the gaps between them grow instead.</summary>
    Stretch,
}
