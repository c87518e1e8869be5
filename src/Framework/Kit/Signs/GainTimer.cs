namespace Brindlefog.Framework;

/// <summary>Says how long it takes until there is something for free: a portal, a spin.</summary>
public sealed class GainTimer() : Chip("clock")
{
    public void SetText(string text) => Text = text;
}
