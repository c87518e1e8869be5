/*
 * Shows a quest task as a pinned note with name, description, progress and reward. The constructor
 * builds the controls, and Setup fills them and switches between the open and the claimed look.
 * The last claim state is kept between calls of Setup, so that the note can react at the moment
 * when the reward is claimed.
 */
namespace Brindlefog;

/// <summary>A task, drawn as a note. It gets a check mark once the reward is collected.</summary>
public sealed partial class GuildQuestTaskUI : View<GuildQuestTaskUI.VM>
{
    /// <summary>Degrees.</summary>
    const float MaxTilt = 1.2f;

    static readonly EdgeInsets slices = new(40);
    static readonly string[] pins = ["pin", "pin_blue"];

    readonly Avatars avatars;
    readonly Image paper = new() { Slices = slices };
    readonly Image pin = new() { PinnedTo = Anchors.Top, Pivot = new(.5f), Position = new(0, 2) };
    readonly DynamicFont taskName = new(FontStyle.Value)
    {
        FontSize = 38, Color = Palette.Ink, Shrinks = true, Size = new(384, 52), Horizontal = HorizontalAlignment.Center,
    };
    readonly DynamicFont description = new(FontStyle.Description)
    {
        FontSize = 29, Color = Palette.PanelBottom, Shrinks = true, Wrap = true, Size = new(376, 80),
        Horizontal = HorizontalAlignment.Center, Vertical = VerticalAlignment.Top,
    };
    readonly ProgressBar progress = new() { Size = new(372, 56), TextSize = 32 };
    readonly RewardDisplay reward = new() { IsInLine = true };
    readonly TextButton claim;
    readonly Row rewardRow;
    readonly Icon check = new("check", 150) { PinnedTo = Anchors.Bottom, Position = new(0, 34) };
    /// <summary>
    /// Null until the first Setup, so that a note which is already claimed when it first appears
    /// isn't animated.
    /// </summary>
    bool? wasClaimed;

    public GuildQuestTaskUI(Avatars avatars)
    {
        this.avatars = avatars;
        Size = new(440, 352);
        paper.Fill();
        Children =
        [
            paper,
            new Column(8)
            {
                Padding = new(20, 26, 20, 12),
                Justify = Alignment.Start,
                Children =
                [
                    taskName,
                    description,
                    progress,
                    (rewardRow = new Row(14)
                    {
                        Height = 98,
                        Children = [reward, (claim = new TextButton(ButtonColor.Gold, LC.POPUP_BUTTON_TAKE, () => ViewModel.ClaimReward()) { Size = new(212, 98) })],
                    }),
                ],
            },
            pin,
            check,
        ];
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        // The tilt repeats every three siblings (-1.2, 0, 1.2) and the pin every two, so
        // neighbours differ and the pattern repeats after six. Index 4 gives no tilt and the first
        // pin.
        var index = SiblingIndex;
        (Rotation, pin.Picture) = (MaxTilt * (index % 3 - 1), Pictures.Get("guild/" + pins[index % 2]));
        paper.Picture = Pictures.Get(viewModel.WasClaimed ? "guild/note_done" : "guild/note");
        (taskName.Text, description.Text) = (viewModel.Name, viewModel.Description);
        (progress.Fraction, progress.Text) = (viewModel.Progress, viewModel.ScoreText);
        // Hiding the row also hides the claim button in it, so a claimed note keeps only its texts
        // and the check mark.
        progress.Active = rewardRow.Active = !viewModel.WasClaimed;
        reward.Setup(viewModel.RewardConfig, avatars, viewModel.GuildQuestRewardModifier);
        // While the task is unfinished, the reward is shown without the button.
        claim.Active = viewModel.IsClaimable;
        check.Active = viewModel.WasClaimed;
        // Only a change from unclaimed to claimed on a visible note is animated, not each refresh.
        if (viewModel.WasClaimed && wasClaimed == false && IsActiveInTree)
            this.PunchRotation(4, .7, 5);
        // Has to stay after the comparison above, which needs the previous state.
        wasClaimed = viewModel.WasClaimed;
    }
}
