namespace Brindlefog;

/// <summary>
/// Shows the values of a skill side by side, each below its name. If more than two don't fit on one line, each moves beside its name,
/// except for those that are too wide. In a narrow space they then shrink until the widest one fits.
/// </summary>
public sealed class SkillValues : Layout
{
    const float Narrow = 360;

    readonly ListView<DetailStatRowView, DetailStatRowView.VM> list = new(() => new());
    readonly WrappingRow values;
    float fittedWidth;

    public SkillValues(Alignment justify)
    {
        Children = [values = new WrappingRow(18) { LineGap = 0, Justify = justify, Pivot = new(0, 1), Children = [list] }];
    }

    public void Setup(IReadOnlyList<DetailStatRowView.VM> rows)
    {
        list.Setup(rows);
        fittedWidth = 0;
    }

    protected override void OnUpdate()
    {
        if (fittedWidth == Size.X)
            return;
        fittedWidth = Size.X;
        SetInLine(false);
        var fitsOnOneLine = values.Measure(Size.X).Y <= values.Measure().Y;
        if (list.Count <= 2 || fitsOnOneLine)
            return;
        SetInLine(true);
        // In a wider space, several lines at full size are better than small text.
        if (Size.X >= Narrow && GetScale(Size.X) < 1)
            SetInLine(false);
        foreach (var row in list.Entries)
            row.IsInLine &= row.Measure().X <= Size.X;
    }

    void SetInLine(bool isInLine)
    {
        foreach (var row in list.Entries)
            row.IsInLine = isInLine;
    }

    protected override Vector2 MeasureChildren(float width) => values.Measure(width / GetScale(width)) * GetScale(width);

    protected override void Arrange(Vector2 space)
    {
        var scale = GetScale(space.X);
        values.Scale = new(scale);
        Put(values, 0, 0, new(space.X / scale, values.Measure(space.X / scale).Y));
    }

    // At a width of 1 every value is on its own line, so the widest one is measured.
    float GetScale(float width) => values.Measure(1).X is > 0 and var widest ? MathF.Min(1, width / widest) : 1;
}
