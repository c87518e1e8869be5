namespace Engine;

/// <summary>
/// A figure as defined in the file of its faction. An evolution step holds only what differs from the figure. A null part removes the
/// default one. <paramref name="Plays"/> replaces animations of the skeleton by others, such as a blow by a bite.
/// </summary>
sealed record FigureData(
    string Build, Dictionary<string, float[]>? Rest = null, Dictionary<string, string?>? Parts = null,
    Dictionary<string, string>? Plays = null, FigureData.StepData[]? Steps = null)
{
    public const int StepCount = 3;

    public StepData GetStep(int step) => Steps is not null && step >= 0 && step < Steps.Length ? Steps[step] : new StepData();

    public sealed record StepData(
        float Scale = 1, Dictionary<string, float[]>? Rest = null, Dictionary<string, string?>? Parts = null,
        Dictionary<string, string>? Plays = null);
}
