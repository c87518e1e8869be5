namespace Brindlefog;

/// <summary>What the players on some ranks win.</summary>
public sealed class RankedEventRewardDisplay : View<RankedEventRewardDisplay.VM>
{
    const float RewardScale = .6f;

    readonly DynamicFont ranks;
    readonly Row rewards;

    public RankedEventRewardDisplay() => Children =
    [
        new Plate
        {
            Children =
            [
                new Row
                {
                    Width = 980,
                    Padding = new(24, 0),
                    Children =
                    [
                        (ranks = new DynamicFont(FontStyle.Title1)),
                        new Node { Grow = 1 },
                        (rewards = new Row(8)),
                    ],
                },
            ],
        },
    ];

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        ranks.SetLocalizedText(viewModel.RankString);
        rewards.DestroyChildren();
        foreach (var reward in viewModel.RewardConfig.SplitIntoSingularConfigs())
        {
            var display = new RewardDisplay { PinnedTo = Anchors.Center, Scale = new(RewardScale) };
            display.Setup(reward, viewModel.Avatars);
            rewards.Add(new Node { Size = new(140, 184), Children = [display] });
        }
    }

    public sealed class VM(int startRank, int endRank, RewardConfig rewardConfig, Avatars avatars) : ViewModel
    {
        public RewardConfig RewardConfig => rewardConfig;

        public Avatars Avatars => avatars;

        /// <summary>An end below 0 leaves them open.</summary>
        public string RankString { get; } =
            startRank == endRank ? $"{startRank}" : endRank < 0 ? $"> {startRank}" : $"{startRank} - {endRank}";
    }
}
