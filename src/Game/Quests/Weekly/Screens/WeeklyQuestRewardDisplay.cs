namespace Brindlefog;

/// <summary>A prize on a cushion, and the progress that it requires. Its position is the cushion's on the step.</summary>
sealed class WeeklyQuestRewardDisplay : Node
{
    /// <summary>Height of a prize that lies on its cushion.</summary>
    public const float RestingHeight = 86;

    readonly RewardDisplay prize = new()
    {
        AmountAt = Anchors.BottomRight, PinnedTo = Anchors.Center, Size = new(76), LayoutScale = 1.35f, Position = new(0, RestingHeight),
    };
    readonly Image light = new("raids/light") { PinnedTo = Anchors.Center, Size = new(300), IgnoresPointer = true };
    readonly Icon check = new("check", 84) { Tint = Palette.Success, Position = new(0, 64) };
    readonly DynamicFont target = new(FontStyle.Title3) { FontSize = 40, Color = Palette.Text };

    public WeeklyQuestRewardDisplay()
    {
        Size = Vector2.Zero;
        IgnoresPointer = true;
        Children = [new Image("weekly/cushion") { Size = new(146, 55), Position = new(0, 28) }, light, prize, check, target];
    }

    /// <summary>Height of the prize's centre above the step.</summary>
    public float PrizeHeight { set => prize.Position = light.Position = new(0, value); }

    /// <summary>Centres the number on the front of the step. The cushion is right of the middle.</summary>
    public void Fit(float stepWidth) => target.Position = new(-.19f * stepWidth, -76);

    public void Show(WeeklyQuestRewardData reward, Avatars avatars)
    {
        var isTaken = reward.State == WeeklyQuestRewardState.Taken;
        if (isTaken && !check.Active && IsActiveInTree)
            check.PunchScale(.5f, .3);
        (check.Active, prize.Active, light.Active) = (isTaken, !isTaken, reward.State == WeeklyQuestRewardState.Available);
        prize.Setup(reward.RewardData, avatars);
        target.Text = Stringonicer.MakeFancyNumberString(reward.Target);
        target.Alpha = reward.State == WeeklyQuestRewardState.Locked ? 1 : .6f;
    }
}
