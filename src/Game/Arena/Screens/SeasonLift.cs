/*
 * Plays the ride of a minion between two leagues. Go resets the scene to an empty, dark cabin and
 * turns the hand on the dial; when the hand has arrived, the sequence calls Arrive, which lights
 * the cabin and adds the passenger with props for a rise, a stay or a descent. What Arrive adds
 * stays until the next Go destroys it.
 */
namespace Brindlefog;

/// <summary>
/// A lift that rides from one league to another. It is dark during the ride; on arrival the lamp lights up and shows the
/// passenger.
/// </summary>
sealed class SeasonLift : Node
{
    const double RideTime = 1.2;
    const float FloorY = 612, DialRadius = 88;

    /// <summary>Degrees between two numbers on the dial.</summary>
    const float DegreesPerLeague = 38.5f;

    static readonly Vector2 dialCenter = new(220, 182);
    static readonly SKColor unlit = new(0xff4a3560);

    readonly Image leagueSign = new() { Size = new(210), Fit = PictureFit.Within, Pivot = new(.5f, 0) };
    /// <summary>
    /// Three layers in the cabin, from back to front: furniture, passenger, front. They are empty
    /// until Arrive fills them.
    /// </summary>
    readonly Node cabin, passenger = new() { PinnedTo = Anchors.Fill }, furniture = new() { PinnedTo = Anchors.Fill }, front = new() { PinnedTo = Anchors.Fill };
    /// <summary>
    /// The parts that go dark during the ride. Ropes, frame, dial and gates keep their colours.
    /// </summary>
    readonly Image[] cabinParts;
    readonly Cutout hand = new("arena/lift-hand") { LayoutScale = .72f };
    readonly DynamicFont[] numbers;

    public SeasonLift()
    {
        Size = new(440, 700);
        cabinParts = [CreatePart("cabin"), CreatePart("lamp")];
        numbers = [.. Enumerable.Range(0, Arena.HighestLeague + 1).Select(league =>
        {
            // The angle counts from the top of the dial, and a positive one lies to the left. With
            // a highest league of 4, league 0 has 77 degrees and lands near (134, 162), and league
            // 4 mirrors it at the right.
            var (sin, cos) = MathF.SinCos(GetAngle(league) * MathF.PI / 180);
            return new DynamicFont(FontStyle.Value)
            {
                FontSize = 34, HasOutline = false, Pivot = new(.5f), Text = $"{Arena.GetLeagueDisplayNumber(league)}",
            }.At(dialCenter.X - DialRadius * sin, dialCenter.Y - DialRadius * cos);
        })];
        Children =
        [
            CreatePart("ropes"),
            cabin = new Node { PinnedTo = Anchors.Fill, Children = [.. cabinParts, furniture, passenger, front, CreatePart("gates")] },
            CreatePart("frame"),
            CreatePart("dial"),
            .. numbers,
            hand.At(dialCenter.X, dialCenter.Y),
            leagueSign.At(220, 14),
        ];
    }

    /// <param name="minion">Null for the lift attendant.</param>
    public void Go(int from, int to, IAvatar? minion)
    {
        // The sign shows the destination from the start of the ride, not just on arrival.
        leagueSign.Picture = LeagueDisplaySettings.Get(to).Icon;
        foreach (var number in numbers)
            number.Color = Palette.Ink;
        foreach (var part in cabinParts)
            part.Tint = unlit;
        DestroyContent(furniture, passenger, front);
        hand.Rotation = GetAngle(from);
        new Sequence(this)
            .Append(hand.RotateTo(GetAngle(to), RideTime, from == to ? Ease.OutElastic : Ease.OutBack))
            .Call(() => Arrive(from, to, minion))
            .Start();
        // Runs beside the sequence and for the same time, so the cabin shakes as long as the hand
        // turns.
        cabin.PunchRotation(.8f, RideTime, vibrato: 14);
    }

    /// <summary>In degrees. The number of the middle league is at the top of the dial.</summary>
    static float GetAngle(int league) => DegreesPerLeague * (Arena.HighestLeague / 2 - league);

    /// <summary>
    /// The position comes from the bounds of each picture, which makes the separately drawn parts
    /// fit together.
    /// </summary>
    static Image CreatePart(string name)
    {
        var picture = Pictures.Get("arena/lift#" + name);
        // The drawing begins 40 above its origin.
        return new Image(picture) { IgnoresPointer = true }.At(picture.Bounds.Left, picture.Bounds.Top + 40);
    }

    static void DestroyContent(params ReadOnlySpan<Node> parts)
    {
        foreach (var part in parts)
            part.DestroyChildren();
    }

    void Arrive(int from, int to, IAvatar? minion)
    {
        // Go has set all numbers back to ink, so only the destination stands out. Unlike the icon,
        // the index isn't clamped: it must be from 0 to the highest league.
        numbers[to].Color = new(0xffe6443f);
        foreach (var part in cabinParts)
            part.Tint = SKColors.White;
        var look = minion is null ? Figures.Find("Moanfred", 0) : Figures.Find(minion.Name, minion.EvolutionLevel);
        var rider = new FigureNode(look) { Size = new(300, 230), Pivot = new(.5f, 0) }.At(220, FloorY);
        rider.Add(new SpringIn());
        passenger.Add(rider);
        if (to > from)
        {
            furniture.Add(new Image("arena/lift-up").At(60, 214));
            Repeat(rider, "cast");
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
            Repeat(rider, "hit");
        }
    }

    /// <summary>Repeats the animation with pauses for as long as the figure exists.</summary>
    static void Repeat(FigureNode rider, string animation)
    {
        rider.Figure.Play(animation);
        rider.Figure.Completed += completed =>
        {
            // Other animations of the figure must not start the loop again. The rider may also be
            // gone, since the next ride destroys it.
            if (completed == animation && rider.Exists())
                rider.After(1.6, () => rider.Figure.Play(animation));
        };
    }
}
