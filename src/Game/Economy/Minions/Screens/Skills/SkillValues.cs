namespace Brindlefog;

/// <summary>The values of a skill beside each other, on several lines where they must. Many of them in a narrow place stand behind their names.</summary>
public sealed class SkillValues : WrappingRow
{
    const float Narrow = 360;

    readonly ListView<DetailStatRowView, DetailStatRowView.VM> list = new(() => new());

    /// <param name="justify">Where they lie in the width.</param>
    public SkillValues(Alignment justify) : base(18) => (LineGap, Justify, Children) = (0, justify, [list]);

    public void Setup(IReadOnlyList<DetailStatRowView.VM> rows) => list.Setup(rows);

    protected override void OnUpdate()
    {
        base.OnUpdate();
        var isInLine = Size.X < Narrow && list.Count > 2;
        foreach (var row in list.Entries)
            row.IsInLine = isInLine;
    }
}
