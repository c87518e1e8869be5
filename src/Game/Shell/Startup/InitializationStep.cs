namespace Brindlefog;

/// <summary>The progress of the start-up, for the loading screen.</summary>
/// <param name="ProgressValue">From 0 to 1.</param>
/// <param name="ProgressTitle">Localization key.</param>
public sealed record InitializationStep(float ProgressValue, string ProgressTitle)
{
    public static InitializationStep At(int step, int count, string title) => new((float)step / count, title);

    public string ProgressValueText => Stringonicer.MakePercentString(MathF.Floor(ProgressValue * 100));
}
