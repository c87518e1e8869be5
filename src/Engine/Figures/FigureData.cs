namespace Engine;

/// <summary>
/// A figure as it stands in the file of its faction. The steps say only what differs; null takes a part off.
/// <paramref name="Plays"/> names the animations that this figure plays in place of others, such as a bite for a blow.
/// </summary>
sealed record FigureData(
    string Build, Dictionary<string, float[]>? Rest = null, Dictionary<string, string?>? Parts = null,
    Dictionary<string, string>? Plays = null, FigureData.StepData[]? Steps = null)
{
    public const int StepCount = 3;

    public StepData StepOrPlain(int step) => Steps is not null && step >= 0 && step < Steps.Length ? Steps[step] : new StepData();

    public sealed record StepData(
        float Scale = 1, Dictionary<string, float[]>? Rest = null, Dictionary<string, string?>? Parts = null,
        Dictionary<string, string>? Plays = null);
}
