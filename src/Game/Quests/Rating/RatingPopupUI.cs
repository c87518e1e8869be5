/*
 * Lets the player choose one to five stars and then rate or refuse for good. A click on a star
 * goes to ViewModel.Rate, and the changed GivenRating comes back through Observe to Show, which
 * updates the stars and the rate button. The StarButtons therefore never change their own state on
 * a click.
 */
namespace Brindlefog;

/// <summary>Five stars with a minion below each.</summary>
public sealed partial class RatingPopupUI : Popup<RatingPopupUI.VM>
{
    static readonly string[] minions = ["Nibknuckle", "Filchfur", "Toastfang", "Chipfrost", "Clatterby"];

    readonly StarButton[] stars;
    readonly TextButton rateButton;

    public RatingPopupUI() : base(LC.RATING_HEADER)
    {
        // Stars count from 1, so the button at index 0 gives one star. The number of minions sets
        // the number of stars.
        stars = [.. minions.Select((minion, i) => new StarButton(minion, () => ViewModel.Rate(i + 1)))];
        Content = new Column(Metrics.Gap)
        {
            Padding = new(24, 10, 24, 0),
            Children =
            [
                new DynamicFont(FontStyle.Description, LC.RATING_DESCRIPTION)
                {
                    Horizontal = HorizontalAlignment.Center, MaxSize = new(760, float.PositiveInfinity),
                },
                new Row(10) { Children = stars },
                new Row(Metrics.Gap)
                {
                    Children =
                    [
                        new TextButton(ButtonColor.Red, LC.RATING_BUTTON_NEVER, () => ViewModel.RateNever())
                        {
                            MinSize = new(280, 92), Sound = ButtonSFX.SoundType.Cancel,
                        },
                        (rateButton = new TextButton(ButtonColor.Green, LC.RATING_BUTTON_RATE, () => ViewModel.ConfirmRate()) { MinSize = new(280, 92) }),
                    ],
                },
            ],
        };
        Observe(vm => Show(vm.GivenRating));
    }

    /// <summary>
    /// Fills the stars from the left: 3 turns on indexes 0 to 2 and turns off the rest. With 0 the
    /// player can't confirm.
    /// </summary>
    void Show(int given)
    {
        rateButton.IsEnabled = given > 0;
        for (var i = 0; i < stars.Length; i++)
            stars[i].IsGiven = i < given;
    }

    /// <summary>A star, and a minion that cheers when it is given.</summary>
    sealed class StarButton : Button
    {
        readonly StarUI star = new(116, missingColor: Palette.PanelEdge) { Size = new(116), PinnedTo = Anchors.Top };
        readonly FigureNode minion;

        public StarButton(string name, Action clicked)
        {
            Clicked = clicked;
            Size = new(140, 268);
            Children = [minion = new FigureNode(Figures.Find(name)) { Size = new(136, 140), PinnedTo = Anchors.Bottom, IgnoresPointer = true }, star];
        }

        public bool IsGiven
        {
            get;
            set
            {
                star.ToggleStar(value);
                minion.Figure.Play(value ? "cheer" : "idle", loops: true);
                // Here field still holds the old value, so only newly given stars jump: going from
                // 2 to 4 moves the third and the fourth. Nothing jumps while the popup isn't
                // visible in the tree.
                if (value && !field && IsActiveInTree)
                    star.PunchScale(.3f, .35);
                field = value;
            }
        }

        protected override void OnStateChanged() => this.ScaleOnHover(star, 1.1f);

        protected override void OnClick()
        {
            ButtonSFX.Play(ButtonSFX.SoundType.Ok);
            base.OnClick();
        }
    }
}
