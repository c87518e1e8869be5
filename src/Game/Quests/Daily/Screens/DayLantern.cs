/*
 * Shows one day's reward in one of several looks, chosen by Show from the reward state and from
 * whether the day is today. Show also compares the new state with the previous one, and calls
 * LightUp when a reward has just been taken. The nested Marks draws the row of dots that stands in
 * for the collect button while today's quests are unfinished.
 */
namespace Brindlefog;

/// <summary>One of the days in a row. The lantern is lit when the day's reward was taken. Positioned by its hook.</summary>
sealed class DayLantern : Node
{
    const float DefaultScale = .84f, TodayScale = 1.02f;

    readonly Image lantern = new() { PinnedTo = Anchors.Center, Pivot = new(.5f, 1), Position = new(0, 30), IgnoresPointer = true };
    readonly Icon check = new("check", 92) { Tint = Palette.Success, Position = new(0, -142) };
    readonly TextButton collect;
    readonly RewardDisplay prize = new() { AmountAt = Anchors.Bottom, Size = new(76), PinnedTo = Anchors.Center };
    readonly Marks marks = new();
    /// <summary>
    /// Null until the first Show, so a reward that was already taken by then lights up without an
    /// animation.
    /// </summary>
    DailyQuestRewardState? state;

    /// <param name="taken">Called when the player takes the reward.</param>
    public DayLantern(Action taken)
    {
        // With no size, all children are placed relative to a single point, the hook, and it stays
        // in place when LayoutScale changes.
        Size = Vector2.Zero;
        Children =
        [
            lantern,
            prize,
            check,
            marks,
            (collect = new TextButton(ButtonColor.Gold, LC.DAILYQUEST_BUTTON_COLLECT, taken)
            {
                PinnedTo = Anchors.Center, Position = new(0, -228), Size = new(218, 88), TextSize = 40,
            }),
        ];
    }

    /// <param name="takenCount">How many of today's rewards were taken.</param>
    public void Show(DailyQuestRewardParameters day, int takenCount, Avatars avatars)
    {
        LayoutScale = day.IsToday ? TodayScale : DefaultScale;
        // The order matters: the reward state goes before IsToday, so today's lantern is
        // "day-ready" once its reward is available.
        lantern.Picture = Pictures.Get(day switch
        {
            { RewardState: DailyQuestRewardState.Taken } => "quests/day-lit",
            { RewardState: DailyQuestRewardState.Available } => "quests/day-ready",
            { IsToday: true } => "quests/day-today",
            _ => "quests/day-dark",
        });
        check.Active = day.RewardState == DailyQuestRewardState.Taken;
        prize.Active = !check.Active;
        prize.Setup(day.RewardData, avatars);
        // Moves up by 20 to make room for the collect button.
        prize.Position = new(0, day.RewardState == DailyQuestRewardState.Available ? -110 : -130);
        collect.Active = day.RewardState == DailyQuestRewardState.Available;
        // Never together with collect, which needs the state Available and takes up the same
        // place.
        marks.Active = day is { IsToday: true, RewardState: DailyQuestRewardState.NotAvailable };
        marks.LitCount = takenCount;
        // Must run before the new state is stored below, or the change from Available to Taken
        // would go unseen.
        if (day.RewardState == DailyQuestRewardState.Taken && state == DailyQuestRewardState.Available)
            LightUp();
        state = day.RewardState;
    }

    void LightUp()
    {
        lantern.Alpha = .6f;
        lantern.FadeTo(1, .5);
        this.PunchRotation(4, 1, 4);
        Add(new ParticleNode("reward") { Position = new(0, -142) });
    }

    /// <summary>One mark for each quest, lit when its reward was taken.</summary>
    sealed class Marks : Node
    {
        const float Spacing = 24, Radius = 7.5f;

        public Marks() => (Size, Position, IgnoresPointer) = (Vector2.Zero, new(0, -219), true);

        public int LitCount
        {
            get;
            set
            {
                field = value;
                Invalidate();
            }
        }

        protected override void OnDraw(DrawContext context)
        {
            for (var i = 0; i < DailyQuests.QuestsPerDay; i++)
            {
                // Centres the row on x = 0. With six quests, x runs from 24 * (0 - 2.5) = -60 to
                // 60. The division by 2f keeps the half step for even counts.
                var x = Spacing * (i - (DailyQuests.QuestsPerDay - 1) / 2f);
                context.Canvas.DrawCircle(x, 0, Radius + 2.5f, Paints.Fill(Palette.Ink.MultiplyAlpha(context.Alpha)));
                // Covers all but a rim of 2.5 of the dark disc. Marks light up from the left by
                // count, so they don't tell which quest was taken.
                context.Canvas.DrawCircle(x, 0, Radius, Paints.Fill((i < LitCount ? Palette.Success : Palette.PanelEdge).MultiplyAlpha(context.Alpha)));
            }
        }
    }
}
