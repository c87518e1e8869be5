/*
 * Stacks the minion's general values, a line, and its special skill with name, description and
 * values. The constructor creates the lists and texts once, and Show refills them for each minion.
 * Both lists make their rows with PageRow and differ only in text size.
 */
namespace Brindlefog;

/// <summary>The page with a minion's values and its special skill.</summary>
sealed class StatsPage : Column
{
    /// <summary>For names of skills, and for titles on paper.</summary>
    public static readonly SKColor Plum = new(0xff5a2f8a);

    readonly ListView<PageRow, ISkillStatDescription> defaultStats = new(() => new(textSize: 38));
    readonly ListView<PageRow, ISkillStatDescription> specialStats = new(() => new(textSize: 35));
    readonly DynamicFont specialName;
    readonly DynamicFont specialDescription;

    public StatsPage() : base(14)
    {
        (Align, Justify) = (Alignment.Stretch, Alignment.Start);
        Children =
        [
            new Column(12) { Children = [defaultStats] },
            new Rule(),
            new Row(14)
            {
                Justify = Alignment.Start,
                Children = [new Icon("special", 76), (specialName = new DynamicFont(FontStyle.DescriptionDarkBlue) { FontSize = 46, Color = Plum, Shrinks = true })],
            },
            (specialDescription = new DynamicFont(FontStyle.DescriptionLight) { FontSize = 32, Color = PageRow.Ink }),
            new Column(8) { Children = [specialStats] },
        ];
    }

    /// <summary>
    /// Unlike the skills in SpecialsPage, the special skill must not be null; there is no locked
    /// state here.
    /// </summary>
    public void Show(IReadOnlyList<ISkillStatDescription> stats, SkillDescription special)
    {
        defaultStats.Setup(stats);
        specialName.SetLocalizationKey(special.Name);
        specialDescription.SetLocalizationKey(special.Description);
        specialStats.Setup(special.SkillStatDescriptions);
    }

    /// <summary>A horizontal line.</summary>
    public sealed class Rule : Node
    {
        /// <summary>
        /// Also used by SpecialsPage between its sections. The height leaves room around the line.
        /// </summary>
        public Rule() => Height = 8;

        protected override bool StretchesByDefault => true;

        /// <summary>
        /// The line is 4 thick around y 4, so it covers 2 to 6 of the height of 8.
        /// </summary>
        protected override void OnDraw(DrawContext context) =>
            context.Canvas.DrawLine(2, 4, Size.X - 2, 4, Paints.Stroke(new SKColor(0xffb08a62).MultiplyAlpha(context.Alpha), 4));
    }
}
