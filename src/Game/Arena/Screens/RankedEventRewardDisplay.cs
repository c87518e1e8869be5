/*
 * Shows one row of a prize list: at the left the ranks, as a medal or as text, and at the right
 * one display for each single reward. Setup fills the row from the VM, which turns the first and
 * last rank into either a single rank or a text.
 */
namespace Brindlefog;

/// <summary>The prize for a range of ranks.</summary>
public sealed class RankedEventRewardDisplay : View<RankedEventRewardDisplay.VM>
{
    const float RewardWidth = 216;

    readonly DynamicFont ranks;
    readonly Image medal;
    readonly Row rewards;

    public RankedEventRewardDisplay() => Children =
    [
        new Plate(padding: 0)
        {
            Children =
            [
                new Row
                {
                    Height = 124,
                    Justify = Alignment.Start,
                    Padding = new(36, 0),
                    Children =
                    [
                        new Stack
                        {
                            // Medal and text share this place, and Setup activates just one of
                            // them. The fixed width lets the rewards begin at the same x in each
                            // row.
                            Width = 300,
                            Align = Alignment.Start,
                            Justify = Alignment.Center,
                            Children = [(ranks = new DynamicFont(FontStyle.Title1)), (medal = new Image { Size = new(100) })],
                        },
                        (rewards = new Row()),
                    ],
                },
            ],
        },
    ];

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        ranks.SetLocalizedText(viewModel.RankString);
        // SingleRank is null for a range, and Find also returns null beyond rank 3. In both cases
        // the text appears instead of the medal.
        medal.Picture = Medals.Find(viewModel.SingleRank);
        medal.Active = medal.Picture is not null;
        ranks.Active = !medal.Active;
        // Setup adds new displays each time, so those of the previous view model have to go first.
        rewards.DestroyChildren();
        foreach (var reward in viewModel.RewardConfig.SplitIntoSingularConfigs())
        {
            var display = new RewardDisplay { IsInLine = true, Width = RewardWidth, Align = Alignment.Start };
            display.Setup(reward, viewModel.Avatars);
            rewards.Add(display);
        }
    }

    /// <summary>
    /// Ranks 5 to 5 give "5", 4 to 10 give "4 - 10", and 11 to -1 give "&gt; 11".
    /// </summary>
    public sealed class VM(int startRank, int endRank, RewardConfig rewardConfig, Avatars avatars) : ViewModel
    {
        public RewardConfig RewardConfig => rewardConfig;

        public Avatars Avatars => avatars;

        /// <summary>Null if the prize is for several ranks.</summary>
        public int? SingleRank => startRank == endRank ? startRank : null;

        /// <summary>A negative end means all further ranks: "> 11" includes rank 11.</summary>
        public string RankString { get; } =
            startRank == endRank ? $"{startRank}" : endRank < 0 ? $"> {startRank}" : $"{startRank} - {endRank}";
    }
}
