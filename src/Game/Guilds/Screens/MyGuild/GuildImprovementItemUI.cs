/*
 * Shows one improvement and offers the action that fits the guild's balance. While diamonds are
 * missing it is a donation; once the cost is covered, admins get the purchase button and other
 * members a note to ask an admin. The view model works out these cases, and Setup copies its
 * values into the controls, so it has to run again after a change. Setup also blocks clicks
 * briefly when the offer changes, and OnDraw takes its colour from the same view model.
 */
namespace Brindlefog;

/// <summary>An improvement. The area behind its icon is green if the guild can pay for it.</summary>
public sealed partial class GuildImprovementItemUI : View<GuildImprovementItemUI.VM>
{
    /// <summary>
    /// Seconds for which a new offer ignores clicks. It may appear just before a click, or between the halves of a slow double click.
    /// </summary>
    const double ReactionTime = .8;

    static readonly SKColor payableColor = new(0xff3f7d3a);

    readonly DynamicFont title = new(FontStyle.Value) { FontSize = 38, Shrinks = true, Horizontal = HorizontalAlignment.Left };
    readonly DynamicFont level = new(FontStyle.Value) { FontSize = 32, Color = Palette.Gold };
    readonly DynamicFont description = new(FontStyle.DescriptionLight) { FontSize = 26, Wrap = true };
    readonly DynamicFont effect = new(FontStyle.Value) { FontSize = 29, Color = Palette.Success, Shrinks = true, Horizontal = HorizontalAlignment.Left };
    readonly DynamicFont enoughNote = new(FontStyle.Description) { FontSize = 27, Color = Palette.Success, Horizontal = HorizontalAlignment.Center };
    readonly ProgressBar fill = new() { Size = new(270, 50), TextSize = 30 };
    readonly DynamicFont missingNote = new(FontStyle.DescriptionLight, LC.GUILD_IMPROVEMENTS_MISSING_DONATIONS) { FontSize = 27, Wrap = false };
    readonly DynamicFont askAdminNote = new(FontStyle.DescriptionLight, LC.GUILD_IMPROVEMENTS_BUYABLE_MEMBER2)
    {
        FontSize = 29, Width = 284, Horizontal = HorizontalAlignment.Center,
    };
    /// <summary>
    /// Their handlers look up ViewModel at the moment of the click, so they act on the latest one
    /// without being attached again. Setup shows at most one of the two.
    /// </summary>
    readonly TextButton donate, buy;
    readonly Icon icon = new("", 108) { PinnedTo = Anchors.Left, Position = new(20, 0) };

    public GuildImprovementItemUI()
    {
        Height = 152;
        Children =
        [
            icon,
            new Row(24)
            {
                Padding = new(180, 6, 26, 6),
                Children =
                [
                    new Column(-2)
                    {
                        Grow = 1,
                        Align = Alignment.Start,
                        Children = [new Row(18) { Justify = Alignment.Start, Children = [title, level] }, description, effect],
                    },
                    new Column(4) { Width = 274, Children = [enoughNote, fill] },
                    new Column(-2)
                    {
                        Width = 284,
                        Children =
                        [
                            missingNote,
                            (donate = new TextButton(ButtonColor.Green, clicked: () => ViewModel.DonateMissingAmount())
                            {
                                Icon = "diamond", Size = new(284, 92), HasPriceBeside = true, PriceSize = 42,
                            }),
                            (buy = new TextButton(ButtonColor.Gold, clicked: () => ViewModel.Purchase())
                            {
                                Icon = "diamond", Size = new(284, 112), TextSize = 46, IsPurchase = true, Sound = ButtonSFX.SoundType.Purchase,
                            }),
                            askAdminNote,
                        ],
                    },
                ],
            },
        ];
    }

    public override void Setup(VM viewModel)
    {
        // Compared before base.Setup binds the new view model. With a cost of 500 and a balance of
        // 300 the offer is 200; a donation of 200 changes it to 500 for the level itself, and a
        // second click meant for the donation must not buy that. The first binding has no previous
        // offer and causes no pause.
        if (BoundTo is VM previous && previous.Offer != viewModel.Offer)
        {
            IgnoresPointer = true;
            this.After(ReactionTime, () => IgnoresPointer = false);
        }
        base.Setup(viewModel);
        // The amounts arrive already limited: a balance of 700 for a cost of 500 fills the bar to
        // exactly 1, with 500 on both sides of its text.
        icon.IconName = viewModel.Icon;
        (title.Text, level.Text, description.Text, effect.Text) =
            (viewModel.TitleLabelText, viewModel.TitleValueText, viewModel.DescriptionText, viewModel.EffectDescriptionText);
        (fill.Fraction, fill.Text) = (viewModel.FillValue, viewModel.FillText);
        (donate.Price, buy.Text) = (viewModel.MissingAmountText, viewModel.CostText);
        // True if, say, 200 are missing and the player owns 150. With exactly 200 it is false.
        donate.IsTooExpensive = viewModel.IsTooExpensive;
        missingNote.Active = donate.Active = viewModel.IsNotFilledVisible;
        buy.Active = viewModel.IsFilledAdminVisible;
        askAdminNote.Active = viewModel.IsFilledMemberVisible;
        enoughNote.Active = !viewModel.IsNotFilledVisible;
        // Admins and members read different notes. While diamonds are missing the member's text is
        // set too, but the note is inactive.
        enoughNote.SetLocalizationKey(viewModel.IsFilledAdminVisible ? LC.GUILD_IMPROVEMENTS_BUYABLE_ADMIN : LC.GUILD_IMPROVEMENTS_BUYABLE_MEMBER);
        // The green area is painted in OnDraw and isn't a control that could be updated here.
        Invalidate();
    }

    protected override void OnDraw(DrawContext context)
    {
        const float IconAreaRight = 150;
        var canvas = context.Canvas;
        canvas.DrawOutlinedBox(3, 3, Size.X - 6, Size.Y - 6, Metrics.ButtonRadius, Palette.Ground);
        canvas.Save();
        // Only the corners on the left are round.
        canvas.ClipRect(new SKRect(6, 6, IconAreaRight, Size.Y - 6));
        // The box is 300 wide and ends at 306, while the clip ends at 150. Its right corners are
        // cut off, which leaves a straight edge for the dividing line at 153.
        canvas.DrawBox(6, 6, 2 * IconAreaRight, Size.Y - 12, 17, ViewModel.IsNotFilledVisible ? Palette.PanelEdge : payableColor);
        canvas.Restore();
        canvas.DrawLine(IconAreaRight + 3, 6, IconAreaRight + 3, Size.Y - 6, Paints.Stroke(Palette.Ink, Metrics.OutlineWidth));
    }
}
