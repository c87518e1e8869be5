/*
 * Draws one quest as paper with texts, a prize and a pin, and hangs the note from that pin by
 * using it as the pivot. The constructor puts the progress bar, the collect button and the done
 * text in the same corner, and Show activates the one that fits the reward state. Show also
 * remembers the state, so that AnimateTaken only plays when an available reward becomes taken.
 */
namespace Brindlefog;

/// <summary>A quest, drawn as a note on the board.</summary>
sealed class QuestNote : Node
{
    /// <summary>Relative to the font size.</summary>
    const float LineHeight = 1.35f;

    static readonly SKColor textColor = new(0xff4b3a78), paleColor = new(0xff5b4489), doneColor = new(0xff3c7a22);

    readonly Image paper = new() { IgnoresPointer = true };
    readonly DynamicFont name, description, doneText;
    readonly ProgressBar progress;
    readonly TextButton collect;
    readonly RewardDisplay prize = new() { AmountAt = Anchors.BottomRight, Size = new(76) };
    /// <summary>
    /// Null before the first Show, so quests that are already done appear without the animation.
    /// </summary>
    DailyQuestRewardState? state;

    /// <param name="pin">Name of the object that pins it up.</param>
    /// <param name="pinAt">Position of the pin, from the upper left corner.</param>
    /// <param name="taken">Called when the player takes the reward.</param>
    public QuestNote(string pin, Vector2 pinAt, Action taken)
    {
        Size = new(420, 280);
        // Pivots are fractions with y measured from the bottom, hence the flip. A pin at (213, -4)
        // gives about (.507, 1.014); a value above 1 lies above the upper edge.
        Pivot = new(pinAt.X / Size.X, 1 - pinAt.Y / Size.Y);
        Children =
        [
            paper.At(0, 0),
            (name = CreateText(34, 340).At(28, 34)),
            (description = CreateText(27, 364, lines: 2, FontStyle.Description).At(28, 82)),
            (progress = new ProgressBar { Size = new(238, 56), TextSize = 28 }.At(24, 186)),
            (doneText = CreateText(36, 240, key: LC.DAILYQUEST_DONE).At(26, 198)),
            (collect = new TextButton(ButtonColor.Gold, LC.DAILYQUEST_BUTTON_COLLECT, taken) { Size = new(236, 96) }.At(24, 166)),
            prize.At(288, 168),
            new Image("quests/pin-" + pin) { Size = new(68, 80), IgnoresPointer = true }.At(pinAt.X - 34, pinAt.Y - 40),
        ];
        // CreateText makes all texts Palette.Ink, so this one is recoloured afterwards.
        doneText.Color = doneColor;
    }

    public void Show(DailyQuestRewardParameters quest, Avatars avatars)
    {
        var isTaken = quest.RewardState == DailyQuestRewardState.Taken;
        paper.Picture = Pictures.Get(quest.RewardState switch
        {
            DailyQuestRewardState.Taken => "quests/note-done",
            DailyQuestRewardState.Available => "quests/note-ready",
            _ => "quests/note",
        });
        (name.Text, description.Text) = (quest.Name, quest.Description);
        name.Color = isTaken ? paleColor : Palette.Ink;
        description.Color = isTaken ? paleColor : textColor;
        (doneText.Active, prize.Active) = (isTaken, !isTaken);
        collect.Active = quest.RewardState == DailyQuestRewardState.Available;
        progress.Active = quest.RewardState == DailyQuestRewardState.NotAvailable;
        // Math.Max avoids a division by zero when the goal is 0. Progress 3 of 12 gives .25.
        progress.Fraction = (float)quest.CurrentProgress / Math.Max(1, quest.CurrentGoal);
        progress.Text = $"{Stringonicer.MakePreciseNumberString(quest.CurrentProgress)} / {Stringonicer.MakePreciseNumberString(quest.CurrentGoal)}";
        prize.Setup(quest.RewardData, avatars);
        // Compares with the state of the previous Show, so it has to come before the assignment
        // below.
        if (isTaken && state == DailyQuestRewardState.Available)
            AnimateTaken();
        state = quest.RewardState;
    }

    /// <summary>Swings around the pin.</summary>
    public void Flutter()
    {
        // Opening the screen and taking a reward both end up here; a swing isn't started on top of
        // a running animation.
        if (!this.IsAnimating())
            this.PunchRotation(3, .7, 5);
    }

    /// <summary>
    /// The height follows from the number of lines: two lines of size 27 need 2 * 27 * 1.35 = 72.9.
    /// Only texts with several lines wrap; longer ones shrink to fit the box.
    /// </summary>
    static DynamicFont CreateText(float size, float width, int lines = 1, FontStyle style = FontStyle.Title3, string key = "") => new(style, key)
    {
        FontSize = size, Color = Palette.Ink, HasOutline = false,
        Horizontal = HorizontalAlignment.Left, Vertical = lines > 1 ? VerticalAlignment.Top : VerticalAlignment.Middle,
        Shrinks = true, Wrap = lines > 1, Size = new(width, lines * size * LineHeight),
    };

    void AnimateTaken()
    {
        Flutter();
        // Jumps to the larger size and then shrinks back to 1. Only the paper is scaled, so texts
        // and pin keep their size.
        paper.Scale = new(1.12f);
        paper.ScaleTo(1, .2, Ease.InQuad);
    }
}
