/*
 * Draws one achievement chain as a card and passes clicks on to its view model. The constructor
 * lays out the nodes once and binds them with Observe; ShowChain, ShowState and ShowPass turn the
 * model's values into stars, medal, visibility and colours. Progress bar and claim button overlap,
 * as do rewards and checkmark, and ShowState lets at most one of each pair be active. The
 * remembered id and step let ShowChain tell a step that was just won from a card that got another
 * chain.
 */
namespace Brindlefog;

/// <summary>The card of a chain: its medal, the task and the reward.</summary>
public sealed partial class AchievementUI : View<AchievementUI.VM>
{
    public static readonly Vector2 DefaultSize = new(592, 262);

    /// <summary>
    /// Indexed by step, and used as the end of the rim's picture name in Medal. The number of stars
    /// follows from its length.
    /// </summary>
    static readonly string[] metals = ["bronze", "silver", "gold"];

    /// <summary>
    /// 14 taller than DefaultSize, so the board reaches below the area that the card takes up in
    /// the list.
    /// </summary>
    readonly Image board = new() { Size = new(592, 276), IgnoresPointer = true };
    readonly Medal medal = new();
    // No shrinking, so that all cards have the same text sizes.
    readonly DynamicFont title, description;
    readonly StarUI[] stars = [.. metals.Select(_ => new StarUI(missingColor: Palette.PanelEdge))];
    readonly ProgressBar progress = new() { Size = new(236, 52), TextSize = 28 };
    readonly TextButton claim;
    readonly AchievementRewardUI rewards = new();
    readonly Icon completeCheckmark = new("check", 84);
    readonly HangingPass fullElementButton;
    /// <summary>
    /// Null until the first ShowChain. A comparison with null is false, so the first display
    /// doesn't turn the medal.
    /// </summary>
    int? shownStep;
    string shownId = "";

    public AchievementUI()
    {
        Size = DefaultSize;
        fullElementButton = new() { Clicked = () => ViewModel.TryClaim() };
        Children =
        [
            board.At(0, 0),
            fullElementButton.At(0, 0),
            medal.At(98, -16),
            .. stars.Select((star, i) => star.At(21 + 47 * i, 188)),
            (title = new DynamicFont(FontStyle.Value) { FontSize = 30, Horizontal = HorizontalAlignment.Left, Vertical = VerticalAlignment.Middle }).At(190, 16),
            (description = new DynamicFont(FontStyle.DescriptionLight)
            {
                FontSize = Metrics.MinTextSize, Color = Palette.SecondaryText, Horizontal = HorizontalAlignment.Left, Vertical = VerticalAlignment.Top,
            }).At(190, 52),
            progress.At(188, 176),
            (claim = new TextButton(ButtonColor.Gold, LC.ACHIEVEMENT_BUTTON_COLLECT, () => ViewModel.TryClaim())
            {
                Size = new(222, 80), TextSize = 38,
            }).At(188, 160),
            rewards.At(424, 144),
            completeCheckmark.At(478, 156),
        ];
        Observe(vm => ShowChain(vm.Id, vm.Step, vm.IsFinished));
        Observe(vm => description.SetLocalizationKey(vm.Description, vm.Required));
        Observe(vm => rewards.Show(vm.Rewards));
        Observe(vm => (progress.Fraction, progress.Text) = (vm.Progress, vm.ProgressText));
        Observe(vm => ShowState(vm.IsComplete, vm.IsFinished));
        Observe(vm => ShowPass(vm.PassType, vm.NeededPassType));
    }

    static string PictureOf(PassType pass) => $"achievements/pass-{Icon.NameOf(pass)}";

    void ShowChain(string id, int step, bool isFinished)
    {
        title.SetLocalizationKey(ViewModel.Title);
        for (var i = 0; i < stars.Length; i++)
            stars[i].ToggleStar(i < step || isFinished);
        // True when the same chain moves on while the card is in the active tree, such as from
        // step 0 to 1, which turns bronze into silver. It has to be calculated before the next
        // line overwrites the remembered values.
        var isNext = IsActiveInTree && shownId == id && shownStep < step;
        (shownId, shownStep) = (id, step);
        // Cuts off 12 characters without checking them, so a shorter id throws. The clamp keeps
        // gold for a step of 3, which is past the last metal.
        medal.Show(id["achievement_".Length..], metals[Math.Clamp(step, 0, metals.Length - 1)], isNext);
    }

    void ShowState(bool isComplete, bool isFinished)
    {
        (progress.Active, claim.Active) = (!isComplete, isComplete && !isFinished);
        // Reads the checkmark's state before it is set below, so it bounces only when the chain
        // becomes finished, not on a repeated call.
        if (isFinished && !completeCheckmark.Active && IsActiveInTree)
            completeCheckmark.PunchScale(.5f, .4);
        (rewards.Active, completeCheckmark.Active) = (!isFinished, isFinished);
    }

    void ShowPass(PassType pass, PassType needed)
    {
        board.Picture = Pictures.Get(pass == PassType.NONE ? "achievements/plaque" : $"achievements/plaque-{Icon.NameOf(pass)}");
        fullElementButton.Show(needed);
        // Without the pass, the button only explains where to get it.
        claim.Color = needed == PassType.NONE ? ButtonColor.Gold : ButtonColor.Blue;
        // Makes room for the hanging pass, which begins at x = 500. The texts begin at 190, so
        // they end at 502 with a width of 312, but at 566 with 376.
        title.Size = new(needed == PassType.NONE ? 376 : 312, 40);
        description.Size = new(needed == PassType.NONE ? 376 : 312, 108);
    }

    /// <summary>The pass that is missing. It covers the whole card, so that a click anywhere explains it.</summary>
    sealed class HangingPass : Button
    {
        readonly Image pass = new Image { Size = new(82, 104), IgnoresPointer = true }.At(500, -34);

        public HangingPass()
        {
            Size = DefaultSize;
            Children = [pass];
        }

        public void Show(PassType needed)
        {
            // The picture is only looked up for a needed pass. Otherwise the previous one stays on
            // the inactive button.
            Active = needed != PassType.NONE;
            if (Active)
                pass.Picture = Pictures.Get(PictureOf(needed));
        }

        /// <summary>
        /// Scales the small picture alone, although the button is as large as the card.
        /// </summary>
        protected override void OnStateChanged() => this.ScaleOnHover(pass, 1.15f);

        protected override void OnClick()
        {
            ButtonSFX.Play(ButtonSFX.SoundType.Open);
            base.OnClick();
        }
    }
}
