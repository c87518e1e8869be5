namespace Brindlefog;

/// <summary>The health of a whole squad. A recent loss stays visible for a moment, and the number follows gradually.</summary>
sealed class SquadHealthBar : Node
{
    /// <summary>How fast the bar and the recent loss approach their values: the fraction of the distance per second.</summary>
    const float BarSpeed = 14, LossSpeed = 3.5f;

    const float Inset = 9;

    /// <summary>Marks the number as health, because it could be mistaken for the squad's strength.</summary>
    const float HeartSize = 50;

    static readonly SKColor lossColor = new(0xfffff3c4);

    /// <summary>The number changes in almost every frame of a fight, so it needs a fast renderer.</summary>
    static readonly QuickText numberText = QuickText.Get(FontSelector.GetStyleSetting(FontStyle.Button) with { Size = 38 });

    static readonly Picture heartPicture = Pictures.Get("icons/health");

    readonly ISquad squad;
    readonly bool isPlayer;

    /// <summary>How far the number is moved from the middle of the bar, to leave space for the owner's name.</summary>
    readonly float numberOffset;

    float barFraction, lossFraction, shownHealth;

    /// <param name="isPlayer">The player's bar empties to the left, the enemy's to the right.</param>
    /// <param name="owner">The name of the squad's player; null if it isn't shown.</param>
    public SquadHealthBar(ISquad squad, bool isPlayer, string? owner = null)
    {
        (this.squad, this.isPlayer) = (squad, isPlayer);
        (barFraction, shownHealth) = (squad.NormalizedSquadHealth, squad.SquadHealth);
        lossFraction = barFraction;
        if (owner is null)
            return;
        // Leaves space for the back button, which covers the end of the player's bar.
        var (side, margin) = isPlayer ? (1, 98) : (-1, 30);
        Add(new DynamicFont(FontStyle.Button)
        {
            Text = owner, Markup = false, Shrinks = true, FontSize = 34, Horizontal = isPlayer ? HorizontalAlignment.Left : HorizontalAlignment.Right,
            // Ends at the number and the heart on its left, even in a narrow window.
            PinnedTo = isPlayer ? Anchors.Of(0, .5f, .5f, .5f) : Anchors.Of(.5f, .5f, 1, .5f), Pivot = new(isPlayer ? 0 : 1, .5f),
            Position = new(side * margin, 1), SizeDelta = new((isPlayer ? 6 : 65) - margin, 50),
        });
        numberOffset = side * 130;
    }

    protected override void OnUpdate()
    {
        var (health, fraction) = (squad.SquadHealth, squad.NormalizedSquadHealth);
        if (barFraction == fraction && lossFraction == fraction && shownHealth == health)
            return;
        var seconds = Stage!.Loop.DeltaTime;
        barFraction = Approach(barFraction, fraction, BarSpeed * seconds, .001f);
        lossFraction = MathF.Max(barFraction, Approach(lossFraction, fraction, LossSpeed * seconds, .001f));
        shownHealth = Approach(shownHealth, health, BarSpeed * seconds, .5f);
        Invalidate();
    }

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        canvas.DrawOutlinedBox(3, 3, Size.X - 6, Size.Y - 6, (Size.Y - 6) / 2, Palette.Night);
        canvas.Save();
        if (!isPlayer)
            canvas.Scale(-1, 1, Size.X / 2, 0);
        if (lossFraction > barFraction)
            Fill(canvas, lossFraction, lossColor, lossColor);
        var color = isPlayer ? ButtonColor.Green : ButtonColor.Red;
        if (barFraction > 0)
            Fill(canvas, barFraction, color.Top, color.Bottom, color.Light);
        canvas.Restore();
        if (shownHealth < .5f)
            return;
        Span<char> letters = stackalloc char[24];
        var number = letters[..Stringonicer.WritePreciseNumber(MathF.Round(shownHealth), letters)];
        var heartX = numberOffset + (Size.X - numberText.Measure(number)) / 2 - HeartSize - 6;
        heartPicture.Paint(canvas, SKRect.Create(heartX, (Size.Y - HeartSize) / 2, HeartSize, HeartSize));
        numberText.Paint(canvas, number, SKRect.Create(numberOffset, -1, Size.X, Size.Y));
    }

    static float Approach(float value, float target, float fraction, float tolerance)
    {
        value += (target - value) * MathF.Min(1, fraction);
        return MathF.Abs(target - value) < tolerance ? target : value;
    }

    void Fill(SKCanvas canvas, float fraction, SKColor top, SKColor bottom, SKColor? light = null)
    {
        var height = Size.Y - 2 * Inset;
        var length = MathF.Max(height, (Size.X - 2 * Inset) * fraction);
        canvas.DrawGradientBox(Inset, Inset, length, height, height / 2, top, bottom);
        if (light is { } lightColor && length > 45)
            canvas.DrawBox(Inset + 14, Inset + 5, length - 28, 8, 4, lightColor.MultiplyAlpha(.6f));
    }
}
