namespace Brindlefog.Utilities;

/// <summary>Fades from one colour to another.</summary>
public sealed class MaterialPulsing : MaterialAnimator
{
    /// <summary>The colour that changes: <see cref="Surface.Tint"/> or <see cref="Surface.Glow"/>.</summary>
    public string Value { get; init; } = nameof(Surface.Tint);

    public SKColor StartValue { get; init; }

    public SKColor EndValue { get; init; }

    protected override void Show(float factor)
    {
        var color = StartValue.Lerp(EndValue, factor);
        if (Value == nameof(Surface.Glow))
            Surface.Glow = color;
        else
            Surface.Tint = color;
    }
}
