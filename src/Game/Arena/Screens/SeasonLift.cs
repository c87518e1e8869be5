namespace Brindlefog;

/// <summary>
/// A lift that rides from one league to another. It is dark during the ride; on arrival the lamp lights up and shows the
/// passenger.
/// </summary>
sealed class SeasonLift : Node
{
    const double Ride = 1.2;
    const float Floor = 612, DialRadius = 88;

    /// <summary>Degrees between two numbers on the dial.</summary>
    const float Step = 38.5f;

    static readonly Vector2 axle = new(220, 182);
    static readonly SKColor dark = new(0xff4a3560);

    readonly Image league = new() { Size = new(210), Fit = PictureFit.Within, Pivot = new(.5f, 0) };
    readonly Node cabin, passenger = new() { PinnedTo = Anchors.Fill }, furniture = new() { PinnedTo = Anchors.Fill }, front = new() { PinnedTo = Anchors.Fill };
    readonly Image[] room;
    readonly Cutout hand = new("arena/lift-hand") { LayoutScale = .72f };
    readonly DynamicFont[] numbers;

    public SeasonLift()
    {
        Size = new(440, 700);
        room = [Part("cabin"), Part("lamp")];
        numbers = [.. Enumerable.Range(0, Arena.HighestLeague + 1).Select(floor =>
        {
            var (sin, cos) = MathF.SinCos(AngleOf(floor) * MathF.PI / 180);
            return new DynamicFont(FontStyle.Value) { FontSize = 34, HasOutline = false, Pivot = new(.5f), Text = $"{Arena.GetLeagueDisplayNumber(floor)}" }
                .At(axle.X - DialRadius * sin, axle.Y - DialRadius * cos);
        })];
        Children =
        [
            Part("ropes"),
            cabin = new Node { PinnedTo = Anchors.Fill, Children = [.. room, furniture, passenger, front, Part("gates")] },
            Part("frame"),
            Part("dial"),
            .. numbers,
            hand.At(axle.X, axle.Y),
            league.At(220, 14),
        ];
    }

    public void Go(int from, int to, IAvatar? minion)
    {
        league.Picture = LeagueDisplaySettings.Get(to).Icon;
        foreach (var (floor, number) in numbers.Index())
            number.Color = Palette.Ink;
        foreach (var part in room)
            part.Tint = dark;
        Empty(furniture, passenger, front);
        hand.Rotation = AngleOf(from);
        new Sequence(this)
            .Append(hand.RotateTo(AngleOf(to), Ride, from == to ? Ease.OutElastic : Ease.OutBack))
            .Call(() => Arrive(from, to, minion))
            .Start();
        cabin.PunchRotation(.8f, Ride, vibrato: 14);
    }

    static float AngleOf(int league) => Step * (2 - league);

    static Image Part(string name)
    {
        var picture = Pictures.Get("arena/lift#" + name);
        return new Image(picture) { IgnoresPointer = true }.At(picture.Bounds.Left, picture.Bounds.Top + 40);
    }

    static void Empty(params ReadOnlySpan<Node> parts)
    {
        foreach (var part in parts)
            part.DestroyChildren();
    }

    void Arrive(int from, int to, IAvatar? minion)
    {
        numbers[to].Color = new(0xffe6443f);
        foreach (var part in room)
            part.Tint = SKColors.White;
        var look = minion is null ? Figures.Find("Moanfred", 0) : Figures.Find(minion.Name, minion.EvolutionLevel);
        var rider = new FigureNode(look) { Size = new(300, 230), Pivot = new(.5f, 0) }.At(220, Floor);
        rider.Add(new SpringIn());
        passenger.Add(rider);
        if (to > from)
        {
            furniture.Add(new Image("arena/lift-up").At(60, 214));
            Again(rider, "cast");
        }
        else if (to == from)
        {
            furniture.Add(new Image("arena/lift-stay").At(60, 372));
            front.Add(new Image("arena/lift-tea").At(292, 512));
        }
        else
        {
            furniture.Add([new Image("shell/suitcase") { LayoutScale = .7f }.At(62, 520), new Image("arena/lift-down").At(58, 462)]);
            front.Add(new Image("arena/lift-duck").At(276, 560));
            Again(rider, "hit");
        }
    }

    /// <summary>Repeats the animation with pauses for as long as the figure exists.</summary>
    static void Again(FigureNode rider, string animation)
    {
        rider.Figure.Play(animation);
        rider.Figure.Completed += done =>
        {
            if (done == animation && rider.Exists())
                rider.After(1.6, () => rider.Figure.Play(animation));
        };
    }
}
