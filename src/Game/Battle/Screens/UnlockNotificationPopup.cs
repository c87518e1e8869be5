/*
 * Shows an unlocked picture on a small stage whose curtains open in front of it. The constructor
 * builds the fixed layout once, and Setup then fills in the text and picture of a view model and
 * derives the popup's height from the text. OnActivated plays the entrance: the popup grows, the
 * curtains part, and the house node springs up behind them. The button calls ShowMe on the view
 * model, which notifies its subscribers before it runs the action it was given.
 */
namespace Brindlefog;

/// <summary>A notice next to the result of a fight: what it unlocked, with a button that opens it.</summary>
public sealed class UnlockNotificationPopup : View<UnlockNotificationPopup.VM>
{
    const float IconHeight = 240, MaxHouseHeight = 320;

    /// <summary>
    /// Applies while the description is at most 700 - 610 = 90 high; a longer text makes the popup
    /// grow.
    /// </summary>
    const float MinHeight = 700;

    /// <summary>Height of everything except the description.</summary>
    const float FixedHeight = 610;

    /// <summary>
    /// A point without size, halfway across the 500 wide stage, on which the picture stands and
    /// from which it grows.
    /// </summary>
    readonly Node houseGround = new Node { Size = Vector2.Zero }.At(250, 326);
    /// <summary>
    /// Carries the entrance animation, so that it doesn't overwrite the scale that Setup gives to
    /// the picture inside.
    /// </summary>
    readonly Node house = new() { Size = Vector2.Zero, PinnedTo = Anchors.Center };
    readonly Curtains curtains = new Curtains().At(0, 0);
    readonly DynamicFont description = new(FontStyle.Description) { Width = 520, Horizontal = HorizontalAlignment.Center };

    public UnlockNotificationPopup()
    {
        houseGround.Add(house);
        Children =
        [
            new Panel
            {
                PinnedTo = Anchors.Fill,
                Padding = new(40, 76, 40, 30),
                Children =
                [
                    new Column(16)
                    {
                        Justify = Alignment.Start,
                        Children =
                        [
                            description,
                            new Node
                            {
                                Size = new(500, 380),
                                Children = [new Image("raids/result-opening").At(0, 0), houseGround, curtains, new Image("raids/result-opening-front").At(0, 0)],
                            },
                            new TextButton(ButtonColor.Green, LC.RAID_REWARDS_NOTIFICATION_GOTO, () => ViewModel.ShowMe()) { MinSize = new(320, 92) },
                        ],
                    },
                ],
            },
            new Ribbon(LC.RAID_REWARDS_NOTIFICATION_TITLE, 44) { PinnedTo = Anchors.Top, Position = new(0, 40), MinSize = new(440, 0), Tail = 40 },
        ];
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        description.Text = Localizer.L(viewModel.Description);
        // The text must be set before it is measured. A description 150 high gives 610 + 150 =
        // 760. The width of 600 less the panel's padding of 40 on each side leaves the 520 of the
        // description.
        Size = new(600, MathF.Max(MinHeight, FixedHeight + description.Measure().Y));
        var picture = new Cutout(viewModel.Picture) { PinnedTo = Anchors.Center };
        // The drawing of a house extends upwards from the ground at Y = 0; an icon begins at Y = 0 and has no ground.
        var houseHeight = -picture.Picture!.Bounds.Top;
        // A house 400 high is scaled to 320 / 400 = .8, while one of 200 keeps its size, because
        // the factor is capped at 1. A picture that doesn't extend above Y = 0 gets the fixed icon
        // height instead.
        if (houseHeight > 0)
            // The curtains must cover the whole house.
            picture.Scale = new(Math.Min(1, MaxHouseHeight / houseHeight));
        else
            (picture.Pivot, picture.Height) = (new(.5f, .04f), IconHeight);
        // Replaces the children instead of adding one, so a repeated Setup leaves no earlier
        // picture behind.
        house.Children = [picture];
    }

    protected override void OnActivated()
    {
        Scale = new(.6f);
        this.ScaleTo(1, .3, Ease.OutBack).InRealTime();
        curtains.Open();
        // Hides the house at once; otherwise it would stand there at full size during the delay of
        // .7. It starts to grow while the curtains are still moving, from .3 to 1.
        house.Scale = Vector2.Zero;
        house.ScaleTo(.95f, .4, Ease.OutBack).After(.7).InRealTime();
    }

    /// <summary>Two curtains. <see cref="Open"/> shows them closed and then opens them.</summary>
    sealed class Curtains : Node
    {
        static readonly SKColor clothColor = new(0xffd8433f), foldColor = new(0xffa32a33);

        float closedFraction;

        public Curtains() => Size = new(500, 380);

        public void Open()
        {
            // Set before the tween, whose delay would otherwise show the curtains as the last run
            // left them.
            closedFraction = 1;
            Tween.To(() => closedFraction, value =>
            {
                closedFraction = value;
                Invalidate();
            }, 0, .7, Ease.InOutQuad, this).After(.3).InRealTime();
        }

        protected override void OnDraw(DrawContext context)
        {
            const float closedWidth = 244;
            if (closedFraction <= 0)
                return;
            var width = closedWidth * closedFraction;
            DrawCurtain(context.Canvas, 6, width);
            // The outer edges stay fixed while the inner ones move. Closed, the curtains span 6 to
            // 250 and 250 to 494, and so meet in the middle; at half they span 6 to 128 and 372 to
            // 494.
            DrawCurtain(context.Canvas, 494 - width, width);

            static void DrawCurtain(SKCanvas canvas, float x, float width)
            {
                canvas.DrawRect(x, 20, width, 340, Paints.Fill(clothColor));
                // Four folds at fifths of the current width, so they move together and get thinner
                // as the curtain is gathered.
                for (var i = 1; i < 5; i++)
                    canvas.DrawRect(x + width * i / 5, 20, width / 24, 340, Paints.Fill(foldColor));
            }
        }
    }

    /// <param name="picture">The name of a picture that shows what was unlocked.</param>
    /// <param name="description">A localization key.</param>
    /// <param name="showMe">Opens the unlocked feature.</param>
    public sealed class VM(string picture, string description, Action showMe) : ViewModel
    {
        /// <summary>Raised before the feature opens.</summary>
        public event Action? OnPreShowMeAction;

        public string Picture => picture;

        public string Description => description;

        public void ShowMe()
        {
            OnPreShowMeAction?.Invoke();
            showMe();
        }
    }
}
