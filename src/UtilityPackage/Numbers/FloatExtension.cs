namespace Brindlefog.Utilities;

public static class FloatExtension
{
    /// <summary>Rounds to the nearest whole number, and from there up to the next multiple of the step.</summary>
    public static int RoundToNextNumberStep(this float value, int numberStep)
    {
        var rounded = (int)Math.Round((double)value);
        var remainder = rounded % numberStep;
        return remainder > 0 ? rounded + numberStep - remainder : rounded - remainder;
    }
}
