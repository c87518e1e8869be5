/*
 * Shows the guild's diamonds as a pot and lets the player choose and donate an amount. The step
 * buttons and the donate button only call the view model, which limits the amount and reports back
 * through the observed properties. A change of the collected amount updates the number and the
 * pot's picture, and a rise also plays the Splash animation if the view is visible.
 */
namespace Brindlefog;

/// <summary>The cellar: a pot with the guild's diamonds, a panel to donate, and a button that opens the improvements.</summary>
public sealed partial class MyGuildDonationsUI : View<MyGuildDonationsUI.VM>
{
    const float PanelWidth = 588;

    /// <summary>
    /// SmallStep also determines the width of a step button, see CreateStepButton.
    /// </summary>
    const int SmallStep = 10, LargeStep = 100;

    /// <summary>
    /// Shared by the pot node, its picture and the scale computed in Arrange, which must agree.
    /// </summary>
    static readonly Vector2 potSize = new(860, 702);

    readonly Node pot;
    readonly Image filling = new() { Size = potSize };
    readonly CountingNumber collectedAmountText = new(FontStyle.Title1) { FontSize = 66, Color = Palette.Text, HasOutline = false };
    readonly DynamicFont spendAmountText = new(FontStyle.Value) { FontSize = 58 };
    readonly Column panel;
    readonly TextButton donate;
    readonly Image upgradeArrow = new("icons/up") { Size = new(96), Tint = Palette.Success, PinnedTo = Anchors.TopRight, Pivot = new(.5f), Position = new(-20, -6) };
    /// <summary>
    /// The amount shown last, or null before the first one. Comparing with null yields false, so
    /// opening the screen doesn't cause a splash.
    /// </summary>
    int? shownAmount;

    public MyGuildDonationsUI()
    {
        this.Fill();
        var improvements = new TextButton(ButtonColor.Blue, LC.GUILD_IMPROVEMENTS_TITLE, () => ViewModel.OpenImprovementScreen())
        {
            Icon = "biggerdoor", Height = 122, TextSize = 46,
        };
        improvements.Add(upgradeArrow);
        Children =
        [
            (pot = new Node
            {
                Size = potSize,
                Pivot = new(0, 0),
                Children =
                [
                    filling.At(0, 0),
                    new FigureNode(Figures.Find("Gerkin", 0)) { Size = new(150, 150) }.At(-22, 536),
                    new AmountPlate
                    {
                        Size = new(416, 128),
                        Children = [new Row(18) { PinnedTo = Anchors.Center, Children = [new Icon(Currency.Diamond, 76), collectedAmountText] }],
                    }.At(222, 362),
                ],
            }),
            (panel = new Column(24)
            {
                Align = Alignment.Stretch,
                Justify = Alignment.Start,
                Children =
                [
                    new NineSlicePanel("guild/board", new(70), new(48, 50, 48, 46))
                    {
                        Children =
                        [
                            new Column(22)
                            {
                                Children =
                                [
                                    new DynamicFont(FontStyle.Description, LC.GUILD_DONATIONS_DESCRIPTION) { Horizontal = HorizontalAlignment.Center },
                                    new Row(12)
                                    {
                                        Children =
                                        [
                                            CreateStepButton(-SmallStep),
                                            new Plate
                                            {
                                                Height = 110,
                                                Grow = 1,
                                                Children = [new Row(14) { Children = [spendAmountText, new Icon(Currency.Diamond, 64)] }],
                                            },
                                            CreateStepButton(SmallStep),
                                        ],
                                    },
                                    new Row(18) { Children = [CreateStepButton(-LargeStep), CreateStepButton(LargeStep)] },
                                    (donate = new TextButton(ButtonColor.Gold, LC.GUILD_DONATIONS_BUTTON_DONATE, () => ViewModel.ConfirmSpending())
                                    {
                                        Size = new(400, 118), TextSize = 52, IsPurchase = true,
                                    }),
                                ],
                            },
                        ],
                    },
                    improvements,
                    new DynamicFont(FontStyle.DescriptionLight, LC.GUILD_IMPROVEMENTS_DESCRIPTION) { Horizontal = HorizontalAlignment.Center },
                ],
            }),
        ];
        Observe(vm => ShowAmount(vm.CollectedAmount));
        // Depends on both values, because the picture changes with the amount as well as with the
        // ability to pay for an improvement.
        Observe(vm => ShowFilling(vm.CollectedAmount, vm.IsUpgradeArrowVisible));
        Observe(vm => spendAmountText.Text = vm.SpendAmountText);
        Observe(vm => donate.IsEnabled = vm.CanConfirm);
        Observe(vm => ShowPrice(vm.IsTooExpensive));
    }

    protected override void Arrange(Vector2 space)
    {
        // Shrinks the pot to the width left beside the panel, never enlarging it. A window of 1300
        // gives (1300 − 588 − 20) / 860, about .8; from 1468 on the scale is 1.
        var scale = MathF.Min(1, (space.X - PanelWidth - 20) / potSize.X);
        pot.LayoutScale = scale;
        // The pot's pivot is its lower left corner, so this offset of 340 + 702 = 1042 places the
        // bottom edge. The pot therefore stays on the floor when it is scaled down.
        pot.At(0, 340 + potSize.Y);
        panel.Size = new(PanelWidth, space.Y - 160);
        panel.At(space.X - PanelWidth, 160);
        base.Arrange(space);
    }

    /// <summary>
    /// Moves the arrow up and down between −14 and 2 with a period of 1.2. The remainder is taken
    /// before the cast to float, so the movement stays smooth when Time grows large.
    /// </summary>
    protected override void OnUpdate() =>
        upgradeArrow.Position = new(-20, -6 + 8 * MathF.Sin((float)(Stage!.Loop.Time % 1.2 / 1.2) * MathF.Tau));

    /// <summary>
    /// The sign of the amount selects colour and label: 10 becomes a green "+10", −10 a grey "−10".
    /// No limits are checked here; the view model clamps, so −100 from an amount of 50 ends at 0.
    /// </summary>
    TextButton CreateStepButton(int amount) => new(amount > 0 ? ButtonColor.Green : ButtonColor.Grey, clicked: () => ViewModel.ChangeSpendAmount(amount))
    {
        Text = amount > 0 ? $"+{amount}" : $"−{-amount}", Size = new(Math.Abs(amount) == SmallStep ? 98 : 136, 92), TextSize = 34,
    };

    /// <summary>
    /// Marks the price without disabling the button. IsEnabled follows CanConfirm, which doesn't
    /// consider the player's balance, so the button can still be pressed to reach the shop.
    /// </summary>
    void ShowPrice(bool isTooExpensive)
    {
        spendAmountText.Color = isTooExpensive ? Palette.Warning : null;
        donate.IsTooExpensive = isTooExpensive;
    }

    void ShowFilling(int amount, bool isEnough)
    {
        // Being able to pay for an improvement takes precedence over the amount. Otherwise 0 shows
        // the empty pot and anything above it the low one.
        filling.Picture = Pictures.Get(isEnough ? "guild/pot" : amount == 0 ? "guild/pot_empty" : "guild/pot_low");
        upgradeArrow.Active = isEnough;
    }

    void ShowAmount(int amount)
    {
        collectedAmountText.Number = amount;
        // Only a rise counts as a donation: 500 to 600 splashes, while 600 to 100 after a purchase
        // doesn't.
        if (amount > shownAmount && IsActiveInTree)
            Splash();
        // Stored even without a splash, so a rise that happened while the view was hidden isn't
        // replayed later.
        shownAmount = amount;
    }

    /// <summary>Diamonds jump into the pot, which wobbles.</summary>
    void Splash()
    {
        for (var i = 0; i < 6; i++)
        {
            // The six diamonds stand side by side at 250 to 600 and start above the pot. They are
            // transparent until their turn, as each waits .08 longer than the one before.
            var diamond = new Icon(Currency.Diamond, 84) { PinnedTo = Anchors.BottomLeft, Pivot = new(.5f), Position = new(250 + 70 * i, 980), Alpha = 0 };
            // Inserted ahead of the filling, so the pot's picture is drawn over the diamonds and
            // they seem to fall inside.
            pot.Insert(0, diamond);
            // Each diamond destroys itself after its fall; otherwise every donation would leave
            // six more nodes in the pot.
            new Sequence(diamond).Wait(.08 * i).Call(() => diamond.Alpha = 1).Append(diamond.MoveYTo(500, .4, Ease.InQuad)).Then(diamond.Destroy).Start();
        }
        // The wait of .4 equals the fall of the first diamond, so the pot wobbles when that one
        // lands. It ends at scale 1, independent of the LayoutScale that Arrange sets.
        new Sequence(pot).Wait(.4).Append(pot.ScaleTo(new Vector2(1.03f, .96f), .1)).Append(pot.ScaleTo(1, .35, Ease.OutBack)).Start();
    }

    /// <summary>The plate on the pot.</summary>
    sealed class AmountPlate : Node
    {
        protected override void OnDraw(DrawContext context)
        {
            // The outline is inset by 3 and the filled box by 10, which leaves a gap between the
            // gold line and the plate.
            context.Canvas.DrawOutlinedBox(3, 3, Size.X - 6, Size.Y - 6, 20, Palette.Gold);
            context.Canvas.DrawBox(10, 10, Size.X - 20, Size.Y - 20, 14, Palette.Ground);
        }
    }
}
