namespace Brindlefog;

/// <summary>
/// Positions of the steps and the stage, from the upper left corner of a screen with this width. A narrow screen has shorter steps.
/// </summary>
readonly record struct StairsLayout(float Width)
{
    /// <summary>Measures of the drawing.</summary>
    const float DrawnLeft = 70, DrawnStepWidth = 255, Rise = 80, LowestTread = 862, Ground = 1036;

    /// <summary>The distance between the front of a step and the carpet that hangs down there.</summary>
    const float CarpetGap = 18;

    /// <summary>From 0 for a width of 1920 or more to 1 for 1440 or less.</summary>
    float Narrowness => Math.Clamp((1920 - Width) / 480, 0, 1);

    public float Left => MathF.Max(0, (Width - 1920) / 2) + DrawnLeft - 10 * Narrowness;

    public float StepWidth => DrawnStepWidth - 85 * Narrowness;

    public float StageLeft => EdgeOf(WeeklyQuests.Steps - 1);

    /// <summary>Width of the stage relative to the drawing.</summary>
    public float StageScale => 1 - .16f * Narrowness;

    public float StageMiddle => StageLeft + 385 * StageScale;

    /// <summary>How much shorter a step is than in the drawing.</summary>
    public float StepReduction => DrawnStepWidth - StepWidth;

    /// <summary>How far to the right a step is from its position in the drawing. The stage counts as the fifth.</summary>
    public float ShiftOf(int step) => EdgeOf(step) - (DrawnLeft + DrawnStepWidth * step);

    /// <summary>The X position of the step's left edge.</summary>
    public float EdgeOf(int step) => Left + StepWidth * step;

    /// <summary>The Y position of the step's upper side.</summary>
    public static float TreadOf(int step) => LowestTread - Rise * step;

    /// <summary>The corners of the carpet, up to the minion on the stage.</summary>
    public Vector2[] GetCarpetPath()
    {
        var corners = new List<Vector2> { new(Left - CarpetGap, Ground) };
        for (var step = 0; step < WeeklyQuests.Steps; step++)
        {
            var tread = TreadOf(step) - 10;
            corners.Add(new(EdgeOf(step) - CarpetGap, tread));
            corners.Add(new(step < WeeklyQuests.Steps - 1 ? EdgeOf(step + 1) - CarpetGap : StageMiddle - 100, tread));
        }
        return [.. corners];
    }
}
