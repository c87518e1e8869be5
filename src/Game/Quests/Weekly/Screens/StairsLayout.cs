namespace Brindlefog;

/// <summary>
/// Positions of the steps and the stage, from the upper left corner of a screen with this width. A narrow one has shorter steps.
/// </summary>
readonly record struct StairsLayout(float Width)
{
    /// <summary>Measures of the drawing.</summary>
    const float DrawnLeft = 70, DrawnStep = 255, Rise = 80, LowestTread = 862, GapToStep = 18;

    /// <summary>From 0 for a wide screen to 1 for a narrow one.</summary>
    float Narrowness => Math.Clamp((1920 - Width) / 480, 0, 1);

    public float Left => MathF.Max(0, (Width - 1920) / 2) + DrawnLeft - 10 * Narrowness;

    public float Step => DrawnStep - 85 * Narrowness;

    public float StageLeft => Left + 4 * Step;

    /// <summary>Width of the stage relative to the drawing.</summary>
    public float StageScale => 1 - .16f * Narrowness;

    public float StageMiddle => StageLeft + 385 * StageScale;

    /// <summary>How much shorter a step is than in the drawing.</summary>
    public float StepReduction => DrawnStep - Step;

    /// <summary>How far to the right a step is from its position in the drawing. The stage counts as the fifth.</summary>
    public float ShiftOf(int step) => Left + Step * step - DrawnLeft - DrawnStep * step;

    public float EdgeOf(int step) => Left + Step * step;

    public static float TreadOf(int step) => LowestTread - Rise * step;

    /// <summary>The corners of the carpet, up to the minion on the stage.</summary>
    public Vector2[] GetCarpetPath()
    {
        var corners = new List<Vector2> { new(Left - GapToStep, 1036) };
        for (var step = 0; step < WeeklyQuests.Steps; step++)
        {
            var tread = TreadOf(step) - 10;
            corners.Add(new(EdgeOf(step) - GapToStep, tread));
            corners.Add(new(step < WeeklyQuests.Steps - 1 ? EdgeOf(step + 1) - GapToStep : StageMiddle - 100, tread));
        }
        return [.. corners];
    }
}
