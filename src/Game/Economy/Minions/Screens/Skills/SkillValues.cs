namespace Brindlefog;

/// <summary>
/// The values of a skill beside each other. They become a little smaller to stay on one line, and go on below where that isn't
/// enough. Many of them in a narrow place stand behind their names.
/// </summary>
public sealed class SkillValues : Layout
{
    const float SmallestLine = .75f, Wrapped = .85f, Narrow = 360;

    readonly ListView<DetailStatRowView, DetailStatRowView.VM> list = new(() => new());
    readonly WrappingRow values;

    /// <param name="justify">Where they lie in the width.</param>
    public SkillValues(Alignment justify)
    {
        Children = [values = new WrappingRow(24) { LineGap = 0, Justify = justify, Pivot = new(0, 1), Children = [list] }];
    }

    public void Setup(IReadOnlyList<DetailStatRowView.VM> rows) => list.Setup(rows);

    protected override void OnUpdate()
    {
        var isInLine = Size.X < Narrow && list.Count > 2;
        foreach (var row in list.Entries)
            row.IsInLine = isInLine;
    }

    protected override Vector2 MeasureChildren(float width) => values.Measure(width / ScaleIn(width)) * ScaleIn(width);

    protected override void Arrange(Vector2 room)
    {
        var scale = ScaleIn(room.X);
        values.Scale = new(scale);
        Put(values, 0, 0, new(room.X / scale, values.Measure(room.X / scale).Y));
    }

    float ScaleIn(float width)
    {
        var fitting = MathF.Min(1, width / values.Measure().X);
        return fitting is >= SmallestLine or float.NaN ? fitting : MathF.Min(Wrapped, width / values.Measure(1).X);
    }
}
