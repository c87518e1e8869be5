namespace Engine;

/// <summary>A figure as defined in the file of its faction. An evolution step holds only what differs from the figure.</summary>
/// <param name="Build">The name of its skeleton.</param>
/// <param name="Rest">The <see cref="RestPose"/> of each slot that differs from the skeleton: x, y and rotation.</param>
/// <param name="Parts">The part in each slot that differs from the skeleton. Null removes the default part.</param>
/// <param name="Plays">Replaces animations of the skeleton by others, such as a blow by a bite.</param>
sealed record FigureData(
    string Build, Dictionary<string, float[]>? Rest = null, Dictionary<string, string?>? Parts = null,
    Dictionary<string, string?>? Plays = null, FigureData.StepData?[]? Steps = null)
{
    public const int StepCount = 3;

    public StepData GetStep(int step) => Steps?.ElementAtOrDefault(step) ?? new StepData();

    public sealed record StepData(
        float Scale = 1, Dictionary<string, float[]>? Rest = null, Dictionary<string, string?>? Parts = null,
        Dictionary<string, string?>? Plays = null);
}
