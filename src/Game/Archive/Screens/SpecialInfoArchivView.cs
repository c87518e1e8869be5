/*
 * Holds a column for the skill and one for the lock, and Show activates exactly one of them. The
 * lock's text is set once from the evolution number, while name, description and values are
 * refilled for each skill. OnDraw frames the lock and follows the same Active flag.
 */
namespace Brindlefog;

/// <summary>A skill that an evolution offers, or a lock if the minion hasn't reached this evolution.</summary>
sealed class SpecialInfoArchivView : Stack
{
    static readonly SKColor line = new(0xffb08a62);

    readonly Column selectedStateView;
    readonly Column lockedStateView;
    readonly DynamicFont selectedName;
    readonly DynamicFont selectedDescription;
    readonly ListView<PageRow, ISkillStatDescription> values = new(() => new(textSize: 29));

    /// <param name="evolution">The evolution that offers the skill, from 1.</param>
    public SpecialInfoArchivView(int evolution)
    {
        // Two of these views share a row in SpecialsPage; equal growth lets them divide its width.
        Grow = 1;
        var unlock = new DynamicFont(FontStyle.DescriptionDarkBlue)
        {
            FontSize = 29, Color = PageRow.Ink, Horizontal = HorizontalAlignment.Center, MaxSize = new(240, 200),
        };
        unlock.SetLocalizationKey(LC.AVATARS_SPECIALS_UNLOCK, evolution);
        Children =
        [
            (selectedStateView = new Column(-5)
            {
                Align = Alignment.Stretch,
                Justify = Alignment.Start,
                Children =
                [
                    (selectedName = new DynamicFont(FontStyle.DescriptionDarkBlue)
                    {
                        FontSize = 34, Height = 48, Shrinks = true, Horizontal = HorizontalAlignment.Left, Vertical = VerticalAlignment.Middle,
                    }),
                    (selectedDescription = new DynamicFont(FontStyle.DescriptionLight) { FontSize = 29, Color = PageRow.Ink }),
                    new Column(-2) { Padding = new(0, 12, 0, 0), Children = [values] },
                ],
            }),
            (lockedStateView = new Column(10) { Height = 238, Padding = new(0, 12, 0, 0), Justify = Alignment.Center, Children = [new Icon("lock", 96), unlock] }),
        ];
        Justify = Alignment.Start;
    }

    public void Show(SkillDescription? skill)
    {
        (selectedStateView.Active, lockedStateView.Active) = (skill is not null, skill is null);
        // The hidden column keeps the previous skill's texts, which are overwritten before it is
        // shown again.
        if (skill is null)
            return;
        selectedName.SetLocalizationKey(skill.Name);
        selectedDescription.SetLocalizationKey(skill.Description);
        values.Setup(skill.SkillStatDescriptions);
    }

    protected override void OnDraw(DrawContext context)
    {
        // The stroke is 4 wide, so the frame covers 12 to 238 vertically. That matches the lock
        // column's height of 238 and has to change with it.
        if (lockedStateView.Active)
            context.Canvas.DrawRoundRect(2, 14, Size.X - 4, 222, 24, 24, Paints.Stroke(line.MultiplyAlpha(context.Alpha), 4));
    }
}
