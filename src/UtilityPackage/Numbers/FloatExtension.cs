namespace Brindlefog.Utilities;

public static class FloatExtension
{
    /// <summary>Rounds to the nearest whole number, and from there up to the next multiple of the step.</summary>
    public static int RoundToNextNumberStep(this float value, int numberStep)
    {
        var whole = (int)Math.Round((double)value);
        var rest = whole % numberStep;
        return rest > 0 ? whole + numberStep - rest : whole - rest;
    }
}
