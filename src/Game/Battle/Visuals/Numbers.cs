/*
 * Keeps the numbers in a ring of 96 slots. The Show methods fill the slot at next, which replaces
 * the oldest number once the ring is full. OnUpdate ages the slots, and OnDraw derives movement,
 * size and opacity from Age, so nothing is removed, only skipped after Life seconds. Places are
 * stored in world units and multiplied by the zoom when drawn, because OnDraw first undoes the
 * zoom of the canvas.
 */
namespace Brindlefog;

/// <summary>The numbers that pop out of whoever is hit or healed. They keep their size where the battlefield shrinks.</summary>
sealed class Numbers : Node
{
    const float Life = 1;
    const int Most = 96;

    static readonly QuickText ownHurt = Text(34), enemyHurt = Text(42), critical = Text(62), miss = Text(32);
    static readonly SKColor critColor = new(0xFFFF5A52), healColor = new(0xFF9BEA5C), missColor = new(0xFFB9B4C8);

    readonly Number[] numbers = new Number[Most];
    readonly string missWord = Localizer.L(LC.BATTLE_MISS);
    int next;

    public Numbers() => Order = 3;

    BattleWorld World => (BattleWorld)Parent!;

    public void ShowDamage(MonoAvatar unit, float amount, bool isCritical) =>
        Show(unit, '-', amount, isCritical ? critical : unit.Source.IsPlayer ? ownHurt : enemyHurt, isCritical ? critColor : SKColors.White);

    /// <summary>
    /// The sizes are the reverse of those for damage: 42 on a player's unit, 34 on others.
    /// </summary>
    public void ShowHealing(MonoAvatar unit, float amount) => Show(unit, '+', amount, unit.Source.IsPlayer ? enemyHurt : ownHurt, healColor);

    public void ShowMiss(MonoAvatar unit) => Show(unit, 'M', 0, miss, missColor);

    protected override void OnUpdate()
    {
        var seconds = Stage!.Loop.DeltaTime;
        foreach (ref var number in numbers.AsSpan())
            number.Age += seconds;
    }

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        canvas.Scale(1 / World.Zoom);
        Span<char> letters = stackalloc char[24];
        // The oldest first: what just happened lies on top.
        for (var i = 0; i < Most; i++)
        {
            // The slot at next is the one to be overwritten next: with next = 5 the order is 5 to
            // 95, then 0 to 4.
            ref readonly var number = ref numbers[(next + i) % Most];
            if (number.Text is null || number.Age >= Life)
                continue;
            var length = Write(number, letters);
            var share = number.Age / Life;
            var left = 1 - share;
            canvas.Save();
            // It moves aside within the first third of its life and rises ever more slowly: 66 of
            // 88 units at half of it.
            canvas.Translate(number.Place.X * World.Zoom + number.Aside * MathF.Min(1, share * 3), -number.Place.Y * World.Zoom - number.Height - 88 * (1 - left * left));
            // It pops: too large at first, then a little too small, then right.
            canvas.Scale(number.Age < .4f ? 1 + .75f * MathF.Sin(number.Age / .4f * MathF.PI * 1.5f) * MathF.Exp(-number.Age * 5) : 1);
            // The fifth power keeps it nearly opaque for long: .97 at half its life, .41 at nine
            // tenths.
            number.Text.Paint(canvas, letters[..length], default, number.Color, 1 - share * share * share * share * share);
            canvas.Restore();
        }
    }

    /// <summary>
    /// Returns how many letters are filled. The word for a miss must fit into the span, otherwise
    /// CopyTo throws.
    /// </summary>
    int Write(in Number number, Span<char> letters)
    {
        if (number.Sign == 'M')
        {
            missWord.CopyTo(letters);
            return missWord.Length;
        }
        letters[0] = number.Sign;
        return 1 + Stringonicer.WriteClose(number.Amount, letters[1..]);
    }

    static QuickText Text(float size) => QuickText.Get(new()
    {
        Size = size,
        Weight = 800,
        Material = new(new SKColor(0xFF1D1430), size / 4.5f),
        Horizontal = HorizontalAlignment.Center,
        Vertical = VerticalAlignment.Middle,
    });

    void Show(MonoAvatar unit, char sign, float amount, QuickText text, SKColor color)
    {
        // Several on one unit fan out, so that each can be read; beside the edge of the window only inwards.
        var order = unit.CountNumber(Stage!.Loop.Time);
        var isAtEdge = MathF.Abs(unit.Position.X) > MonoAvatar.Edge - .5f;
        // At the right edge the side is -1, to the left. Elsewhere the sides alternate, and Aside
        // below is 46, -46, 70, -70, 94, -94 for the orders 0 to 5, then starts again. At the edge
        // the order isn't halved, so that three in a row still get three distances.
        var side = isAtEdge ? -MathF.Sign(unit.Position.X) : order % 2 == 0 ? 1 : -1;
        numbers[next] = new()
        {
            Text = text,
            Sign = sign,
            Amount = (long)amount,
            Color = color,
            Place = unit.Position,
            Height = unit.Top * (.72f - (unit.Bulk is null ? 0 : order % 5 * .1f)) * World.Zoom / WorldArt.Unit,
            Aside = side * (46 + 24 * ((isAtEdge ? order : order / 2) % 3)) * (unit.Bulk is null ? 1 : 2),
        };
        next = (next + 1) % Most;
    }

    struct Number
    {
        public QuickText? Text;
        public char Sign;
        public long Amount;
        public SKColor Color;
        public Vector2 Place;
        public float Height, Aside, Age;
    }
}
