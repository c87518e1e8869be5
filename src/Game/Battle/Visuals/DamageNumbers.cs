namespace Brindlefog;

/// <summary>
/// Damage and healing, as numbers at the units' feet. The larger the fraction of the health, the larger the number. The camera's
/// zoom doesn't change their size.
/// </summary>
sealed class DamageNumbers : Node
{
    const float FontSize = 48, EdgeWidth = FontSize / 4.5f, MinScale = .74f, MaxScale = 1.4f, CriticalScale = 1.2f, MissScale = .66f;

    /// <summary>Enlarges the numbers on a boss and shows smaller amounts, because a single attack takes only a small fraction of its health.</summary>
    const float BossFactor = 4;

    /// <summary>The height of the numbers on a boss, relative to its size.</summary>
    const float BossHeight = .16f;

    const float RiseHeight = 24, RowHeight = 44;

    static readonly QuickText normalText = CreateText(new(0xFF1D1430)), ownDamageText = CreateText(new(0xFF7A1430));
    static readonly SKColor hurt = SKColors.White, ownHurt = new(0xFFFFD3D8), critical = new(0xFFFFD23D), healed = new(0xFF9BEA5C), missed = new(0xFFB9B4C8);

    readonly DamageAggregator damage = new();
    readonly string missWord = Localizer.L(LC.BATTLE_MISS);

    public DamageNumbers() => ZIndex = 3;

    BattleWorld World => (BattleWorld)Parent!;

    public void ShowDamage(MonoAvatar unit, float amount, bool isCritical) => Show(unit, DamageAggregator.Kind.Hurt, amount, isCritical);

    public void ShowHealing(MonoAvatar unit, float amount) => Show(unit, DamageAggregator.Kind.Healed, amount);

    public void ShowMiss(MonoAvatar unit) => Show(unit, DamageAggregator.Kind.Missed);

    public void Clear() => damage.Clear();

    protected override void OnUpdate() => damage.Update(Stage!.Loop.DeltaTime);

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        canvas.Scale(1 / World.Zoom);
        Span<char> letters = stackalloc char[24];
        foreach (ref readonly var number in damage.Numbers)
        {
            if (!number.IsShown)
                continue;
            var length = Format(number, letters);
            var position = GetPosition(number);
            var isOwn = ((MonoAvatar)number.Unit).Source.IsPlayer;
            var text = isOwn && number is { Kind: DamageAggregator.Kind.Hurt, IsCritical: false } ? ownDamageText : normalText;
            var alpha = number.IsFadingOut
                ? 1 - number.FadingTime / DamageAggregator.FadeOutTime
                : 1 - MathF.Pow(number.SinceLastChange / DamageAggregator.Lifetime, 5);
            canvas.Save();
            canvas.Translate(position.X, -position.Y);
            canvas.Scale(GetScale(number) * GetPopScale(number.SinceLastChange));
            text.Paint(canvas, letters[..length], default, GetColor(number, isOwn), alpha);
            canvas.Restore();
        }
    }

    static float GetScale(in DamageAggregator.Number number) =>
        number.Kind == DamageAggregator.Kind.Missed
            ? MissScale
            : float.Lerp(MinScale, MaxScale, MathF.Sqrt(number.HealthFraction)) * (number.IsCritical ? CriticalScale : 1);

    /// <summary>Critical hits are gold, because red is the colour of the enemies.</summary>
    static SKColor GetColor(in DamageAggregator.Number number, bool isOwn) => number.Kind switch
    {
        DamageAggregator.Kind.Missed => missed,
        DamageAggregator.Kind.Healed => healed,
        _ => number.IsCritical ? critical : isOwn ? ownHurt : hurt,
    };

    /// <summary>
    /// First too large, then slightly too small, then normal. Changes in steps, so that each size of the letters is only rendered
    /// once.
    /// </summary>
    static float GetPopScale(float sinceLastChange) => sinceLastChange > .4f
        ? 1
        : MathF.Round(16 * (1 + .5f * MathF.Sin(sinceLastChange / .4f * MathF.PI * 1.5f) * MathF.Exp(-sinceLastChange * 6))) / 16;

    static QuickText CreateText(SKColor edge) => QuickText.Get(new()
    {
        Size = FontSize,
        Weight = 800,
        Outline = new(edge, EdgeWidth),
        Horizontal = HorizontalAlignment.Center,
        Vertical = VerticalAlignment.Middle,
    });

    int Format(in DamageAggregator.Number number, Span<char> letters)
    {
        if (number.Kind == DamageAggregator.Kind.Missed)
        {
            missWord.CopyTo(letters);
            return missWord.Length;
        }
        letters[0] = number.Kind == DamageAggregator.Kind.Healed ? '+' : '-';
        return 1 + Stringonicer.WritePreciseNumber((long)number.Amount, letters[1..]);
    }

    void Show(MonoAvatar unit, DamageAggregator.Kind kind, float amount = 0, bool isCritical = false)
    {
        var fraction = amount / unit.Source.MaxHealth * (unit.IsBoss ? BossFactor : 1);
        ref var number = ref damage.Add(unit, kind, amount, fraction, unit.Source.IsPlayer, isCritical);
        // An existing number keeps its place.
        if (number.Age > 0)
            return;
        number.Position = unit.Position + new Vector2(0, unit.IsBoss ? unit.Top * BossHeight / WorldCanvas.UnitsPerWorldUnit : 0);
        // Below the existing numbers, because there are faces above.
        number.Row = 0;
        while (IsCoveringOther(number))
            number.Row++;
    }

    bool IsCoveringOther(in DamageAggregator.Number added)
    {
        var position = GetPosition(added);
        foreach (ref readonly var other in damage.Numbers)
        {
            // Neither itself nor the number that it replaces.
            if (!other.IsShown || other.Unit == added.Unit && other.Kind == added.Kind)
                continue;
            var offset = GetPosition(other) - position;
            var minDistance = (GetSize(other) + GetSize(added)) / 2;
            if (MathF.Abs(offset.X) < minDistance.X && MathF.Abs(offset.Y) < minDistance.Y)
                return true;
        }
        return false;
    }

    /// <summary>Its size on the screen.</summary>
    Vector2 GetSize(in DamageAggregator.Number number)
    {
        Span<char> letters = stackalloc char[24];
        return new Vector2(normalText.Measure(letters[..Format(number, letters)]) + EdgeWidth, FontSize * .8f) * GetScale(number);
    }

    /// <summary>In canvas units from the middle of the field. The number stays inside the window.</summary>
    Vector2 GetPosition(in DamageAggregator.Number number)
    {
        var remaining = 1 - Math.Min(1, number.Age / DamageAggregator.Lifetime);
        var position = number.Position * World.Zoom + new Vector2(0, RiseHeight * (1 - remaining * remaining) - number.Row * RowHeight);
        var (middle, halfWidth) = (World.CameraPosition.X * World.Zoom, (World.Size.X - GetSize(number).X) / 2);
        return position with { X = Math.Clamp(position.X, middle - halfWidth, middle + halfWidth) };
    }
}
