namespace Brindlefog;

/// <summary>The health of a whole squad. A recent loss stays visible for a moment, and the number follows gradually.</summary>
sealed class SquadHealthBar : Node
{
    /// <summary>How fast the bar and the recent loss approach their values: the fraction of the distance per second.</summary>
    const float BarSpeed = 14, LossSpeed = 3.5f;

    const float Inset = 9;

    /// <summary>Marks the number as health, because it could be mistaken for the squad's strength.</summary>
    const float HeartSize = 50;

    static readonly SKColor lost = new(0xfffff3c4);

    /// <summary>The number changes in almost every frame of a fight, so it needs a fast renderer.</summary>
    static readonly QuickText digits = QuickText.Get(FontSelector.GetStyleSetting(FontStyle.Button) with { Size = 38 });

    static readonly Picture heart = Pictures.Get("icons/health");

    readonly ISquad squad;
    readonly bool isPlayer;
    readonly float middle;
    float shown, behind, count;

    /// <param name="isPlayer">The player's bar empties to the left, the enemy's to the right.</param>
    /// <param name="owner">The name of the squad's player; null if it isn't shown.</param>
    public SquadHealthBar(ISquad squad, bool isPlayer, string? owner = null)
    {
        (this.squad, this.isPlayer) = (squad, isPlayer);
        (shown, count) = (squad.NormalizedSquadHealth, squad.SquadHealth);
        behind = shown;
        if (owner is null)
            return;
        // Leaves room for the back button, which covers the end of the player's bar.
        var (side, margin) = isPlayer ? (1, 98) : (-1, 30);
        Add(new DynamicFont(FontStyle.Button)
        {
            Text = owner, Markup = false, Shrinks = true, FontSize = 34, Horizontal = isPlayer ? HorizontalAlignment.Left : HorizontalAlignment.Right,
            // Ends at the number and the heart on its left, even in a narrow window.
            PinnedTo = isPlayer ? Anchors.Of(0, .5f, .5f, .5f) : Anchors.Of(.5f, .5f, 1, .5f), Pivot = new(isPlayer ? 0 : 1, .5f),
            Position = new(side * margin, 1), SizeDelta = new((isPlayer ? 6 : 65) - margin, 50),
        });
        middle = side * 130;
    }

    protected override void OnUpdate()
    {
        var (health, share) = (squad.SquadHealth, squad.NormalizedSquadHealth);
        if (shown == share && behind == share && count == health)
            return;
        var seconds = Stage!.Loop.DeltaTime;
        shown = Closer(shown, share, BarSpeed * seconds, .001f);
        behind = MathF.Max(shown, Closer(behind, share, LossSpeed * seconds, .001f));
        count = Closer(count, health, BarSpeed * seconds, .5f);
        Invalidate();
    }

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        canvas.DrawOutlinedBox(3, 3, Size.X - 6, Size.Y - 6, (Size.Y - 6) / 2, Palette.Night);
        canvas.Save();
        if (!isPlayer)
            canvas.Scale(-1, 1, Size.X / 2, 0);
        if (behind > shown)
            Fill(canvas, behind, lost, lost);
        var color = isPlayer ? ButtonColor.Green : ButtonColor.Red;
        if (shown > 0)
            Fill(canvas, shown, color.Top, color.Bottom, color.Light);
        canvas.Restore();
        if (count < .5f)
            return;
        Span<char> letters = stackalloc char[24];
        var number = letters[..Stringonicer.WritePreciseNumber(MathF.Round(count), letters)];
        heart.Paint(canvas, SKRect.Create(middle + (Size.X - digits.Measure(number)) / 2 - HeartSize - 6, (Size.Y - HeartSize) / 2, HeartSize, HeartSize));
        digits.Paint(canvas, number, SKRect.Create(middle, -1, Size.X, Size.Y));
    }

    static float Closer(float value, float goal, float part, float near)
    {
        value += (goal - value) * MathF.Min(1, part);
        return MathF.Abs(goal - value) < near ? goal : value;
    }

    void Fill(SKCanvas canvas, float share, SKColor top, SKColor bottom, SKColor? light = null)
    {
        var height = Size.Y - 2 * Inset;
        var length = MathF.Max(height, (Size.X - 2 * Inset) * share);
        canvas.DrawGradientBox(Inset, Inset, length, height, height / 2, top, bottom);
        if (light is { } shine && length > 45)
            canvas.DrawBox(Inset + 14, Inset + 5, length - 28, 8, 4, shine.MultiplyAlpha(.6f));
    }
}
