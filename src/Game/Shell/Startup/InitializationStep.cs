namespace Brindlefog;

/// <summary>What the loading screen shows of the running step.</summary>
/// <param name="ProgressValue">How much is done, from 0 to 1.</param>
/// <param name="ProgressTitle">The key of its text.</param>
public sealed record InitializationStep(float ProgressValue, string ProgressTitle)
{
    public static InitializationStep At(int step, int count, string title) => new((float)step / count, title);

    public string ProgressValueText => Stringonicer.MakePercentString(MathF.Floor(ProgressValue * 100));
}
