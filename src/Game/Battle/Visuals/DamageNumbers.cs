namespace Brindlefog;

/// <summary>
/// Damage and healing, as numbers at the units' feet. The larger the share of the health, the larger the number. The camera's
/// zoom doesn't change their size.
/// </summary>
sealed class DamageNumbers : Node
{
    const float LetterSize = 48, EdgeWidth = LetterSize / 4.5f, Smallest = .74f, Largest = 1.4f, CriticalSize = 1.2f, MissSize = .66f;

    /// <summary>Increases the numbers of a boss, because a single attack takes only a small share of its health.</summary>
    const float BossShare = 4;

    /// <summary>The height of the numbers on a boss, relative to its size.</summary>
    const float BossChest = .16f;

    const float Rises = 24, RowHeight = 44;

    static readonly QuickText inked = Text(new(0xFF1D1430)), bloody = Text(new(0xFF7A1430));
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
            var length = Write(number, letters);
            var (place, share) = (PlaceOf(number), number.SinceAdded / DamageAggregator.Lifetime);
            var isOwn = ((MonoAvatar)number.Unit).Source.IsPlayer;
            canvas.Save();
            canvas.Translate(place.X, -place.Y);
            canvas.Scale(SizeOf(number) * Pop(number.SinceAdded));
            (isOwn && number is { Kind: DamageAggregator.Kind.Hurt, IsCritical: false } ? bloody : inked).Paint(
                canvas, letters[..length], default, ColorOf(number, isOwn),
                number.IsLeaving ? 1 - number.FadingTime / DamageAggregator.FadeOutTime : 1 - share * share * share * share * share);
            canvas.Restore();
        }
    }

    static float SizeOf(in DamageAggregator.Number number) =>
        number.Kind == DamageAggregator.Kind.Missed ? MissSize : float.Lerp(Smallest, Largest, MathF.Sqrt(number.Share)) * (number.IsCritical ? CriticalSize : 1);

    /// <summary>Critical hits are gold, because red is the colour of the enemies.</summary>
    static SKColor ColorOf(in DamageAggregator.Number number, bool isOwn) => number.Kind switch
    {
        DamageAggregator.Kind.Missed => missed,
        DamageAggregator.Kind.Healed => healed,
        _ => number.IsCritical ? critical : isOwn ? ownHurt : hurt,
    };

    /// <summary>
    /// First too large, then slightly too small, then normal. Changes in steps, so that each size of the letters is only rendered
    /// once.
    /// </summary>
    static float Pop(float age) =>
        age > .4f ? 1 : MathF.Round(16 * (1 + .5f * MathF.Sin(age / .4f * MathF.PI * 1.5f) * MathF.Exp(-age * 6))) / 16;

    static QuickText Text(SKColor edge) => QuickText.Get(new()
    {
        Size = LetterSize,
        Weight = 800,
        Material = new(edge, EdgeWidth),
        Horizontal = HorizontalAlignment.Center,
        Vertical = VerticalAlignment.Middle,
    });

    int Write(in DamageAggregator.Number number, Span<char> letters)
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
        var isBoss = unit.Footprint is not null;
        var share = amount / unit.Source.MaxHealth * (isBoss ? BossShare : 1);
        ref var number = ref damage.Add(unit, kind, amount, share, unit.Source.IsPlayer, isCritical);
        if (number.Age > 0)
            return;
        number.Place = unit.Position + new Vector2(0, isBoss ? unit.Top * BossChest / WorldCanvas.UnitsPerWorldUnit : 0);
        number.Row = FreeRow(number);
    }

    /// <summary>Places the number below the existing ones, because there are faces above.</summary>
    int FreeRow(in DamageAggregator.Number wanted)
    {
        var row = 0;
        var place = PlaceOf(wanted) + new Vector2(0, wanted.Row * RowHeight);
        while (IsTaken(place - new Vector2(0, row * RowHeight), wanted))
            row++;
        return row;
    }

    bool IsTaken(Vector2 place, in DamageAggregator.Number wanted)
    {
        foreach (ref readonly var other in damage.Numbers)
        {
            if (!other.IsShown || other.Unit == wanted.Unit && other.Kind == wanted.Kind)
                continue;
            var way = PlaceOf(other) - place;
            var room = (RoomOf(other) + RoomOf(wanted)) / 2;
            if (MathF.Abs(way.X) < room.X && MathF.Abs(way.Y) < room.Y)
                return true;
        }
        return false;
    }

    /// <summary>Its size on the screen.</summary>
    Vector2 RoomOf(in DamageAggregator.Number number)
    {
        Span<char> letters = stackalloc char[24];
        return new Vector2(inked.Measure(letters[..Write(number, letters)]) + EdgeWidth, LetterSize * .8f) * SizeOf(number);
    }

    /// <summary>In canvas units from the middle of the field. The number stays inside the window.</summary>
    Vector2 PlaceOf(in DamageAggregator.Number number)
    {
        var left = 1 - Math.Min(1, number.Age / DamageAggregator.Lifetime);
        var place = number.Place * World.Zoom + new Vector2(0, Rises * (1 - left * left) - number.Row * RowHeight);
        var (middle, half) = (World.CameraPosition.X * World.Zoom, (World.Size.X - RoomOf(number).X) / 2);
        return place with { X = Math.Clamp(place.X, middle - half, middle + half) };
    }
}
