/*
 * Lays out the popup for a reset: the evolution currencies on top, the stunned minion beside a
 * list of returned stones, and the button below. The constructor builds everything that stays the
 * same and leaves the row of stones empty. Setup passes the child view models on, fills that row
 * and puts the minion on the stage, so the view can be set up again for another minion.
 */
namespace Brindlefog;

/// <summary>Makes a minion forget the skills of its evolutions for a price, and gives the evolution stones back.</summary>
public sealed partial class SpecialResetPopupView : Popup<SpecialResetPopupView.VM>
{
    readonly EvolutionCurrenciesView evolutionCurrenciesView = new();
    /// <summary>
    /// Wider than the window it is shown through: 298 of the 610 are clipped, while the height of
    /// 292 fits exactly. The plate around that window leaves a rim of 9 on each side.
    /// </summary>
    readonly SkillPreview preview = new() { Size = new(610, 292) };
    readonly Row returned;
    readonly UpgradeButton resetButton = new(ButtonColor.Gold) { ButtonSize = new(470, 116), PriceIcon = "forget" };

    public SpecialResetPopupView() : base(LC.AVATARS_SPECIALS_RESET_TITLE)
    {
        Content = new Column(30)
        {
            Children =
            [
                new Row { Justify = Alignment.Center, Children = [evolutionCurrenciesView] },
                new Row(40)
                {
                    Children =
                    [
                        // Only the middle of the stage is visible.
                        new Plate(10) { Size = new(330, 310), Children = [new Node { Size = new(312, 292), ClipsChildren = true, Children = [preview] }] },
                        new Column(14)
                        {
                            Width = 460,
                            Align = Alignment.Start,
                            Children =
                            [
                                new DynamicFont(FontStyle.Value, LC.AVATARS_SPECIALS_RESET_DESCRIPTION)
                                {
                                    FontSize = 38, Wrap = true, Horizontal = HorizontalAlignment.Left,
                                },
                                new DynamicFont(FontStyle.DescriptionLight, LC.AVATARS_SPECIALS_RESET_YOU_GET),
                                (returned = new Row(16) { Justify = Alignment.Start }),
                            ],
                        },
                    ],
                },
                resetButton,
            ],
        };
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        evolutionCurrenciesView.Setup(viewModel.EvolutionCurrenciesModel);
        resetButton.Setup(viewModel.ResetButtonViewModel);
        // Replaces the plates instead of adding to them, so none are left from an earlier Setup.
        // If no stones are returned, the row is empty.
        returned.Children = [.. viewModel.Returned.Select(entry => CreatePlate(entry.Stone, entry.Amount))];
        // The stage is reused too, so the earlier minion has to go before the new one is added.
        preview.Clear();
        preview.AddActor(Figures.Find(viewModel.Minion, viewModel.EvolutionLevel));
        // Repeats the stunned animation every 5 seconds.
        preview.AnimationLoop = ("stunned", Interval: 5);
    }

    static Plate CreatePlate(Currency stone, long amount) => new()
    {
        Children =
        [
            new Row(14)
            {
                Padding = new(10, 0, 16, 0),
                Children = [new Icon(stone, 64), new DynamicFont(FontStyle.Value) { Text = Stringonicer.MakeFancyNumberString(amount) }],
            },
        ],
    };
}
