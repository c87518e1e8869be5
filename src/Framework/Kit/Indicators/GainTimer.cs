namespace Brindlefog.Framework;

/// <summary>Shows the time until the next free portal.</summary>
public sealed class GainTimer() : Chip("clock")
{
    public void SetText(string text) => Text = text;
}
