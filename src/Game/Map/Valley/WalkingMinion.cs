namespace Brindlefog;

/// <summary>One of the player's minions, walking along the upper road with pauses. It hops when it is clicked.</summary>
sealed class WalkingMinion : Node
{
    const float FigureScale = .27f;
    const float Speed = 62;

    /// <summary>Half the width of the road, and the X range in which the minions walk.</summary>
    const float RoadHalfWidth = 15, MinX = 60, MaxX = 3340;

    const float BridgeX = 1848, BridgeHalfWidth = 74, BridgeHeight = 16;

    /// <summary>The horizontal distance between two entries of <see cref="roadY"/>.</summary>
    const float Step = 20;

    /// <summary>Y positions of the middle of the road, from the upper edge of the valley.</summary>
    static readonly float[] roadY = SampleRoad(
        "M-60,676 C120,690 280,640 440,622 C560,608 640,604 740,606 C900,610 1040,634 1190,630 C1320,626 1440,646 1560,642"
        + " C1680,638 1720,608 1820,606 C1920,604 1980,600 2060,604 C2200,612 2280,644 2400,642 C2540,640 2620,606 2755,606"
        + " C2900,606 2980,642 3100,640 C3240,636 3360,612 3480,610");

    static readonly string[] emotes = ["cheer", "jump", "spin", "throw"];

    readonly FigureNode body;
    readonly RandomGenerator random;
    readonly float laneOffset;
    float currentX, targetX, restTime;

    /// <param name="startX">From the left edge of the valley.</param>
    public WalkingMinion(FigureLook look, float startX, RandomGenerator random)
    {
        this.random = random;
        (currentX, targetX) = (startX, startX);
        laneOffset = random.Range(-RoadHalfWidth, RoadHalfWidth);
        restTime = random.Range(.5f, 4);
        // Sharp enough for windows up to 1,620 pixels high.
        look.Prepare(FigureScale * 1.5f).Forget();
        Size = new(70, 96);
        Pivot = new(.5f, 0);
        Children = [body = new FigureNode(look) { PinnedTo = Anchors.Bottom, Size = Vector2.Zero, Scale = new(FigureScale) }];
        Pointer.Cursor = PointerCursor.Hand;
        Pointer.Click = _ => Hop();
        Place();
    }

    public FigureLook Look => body.Figure.Look;

    /// <summary>In front of a door the click goes to the house.</summary>
    public override bool Contains(Vector2 canvasPoint) => base.Contains(canvasPoint) && !FindAncestor<Valley>()!.HasDoorAt(canvasPoint);

    protected override void OnActivated() => body.Figure.Play(restTime > 0 ? "idle" : "walk");

    protected override void OnUpdate()
    {
        var seconds = Stage!.Loop.DeltaTime;
        if (restTime > 0)
        {
            restTime -= seconds;
            if (restTime <= 0)
                StartWalking();
            return;
        }
        var distance = targetX - currentX;
        currentX += Math.Clamp(distance, -Speed * seconds, Speed * seconds);
        if (currentX == targetX)
        {
            restTime = random.Range(2f, 7);
            PlayArrival();
        }
        Place();
    }

    /// <summary>On arrival, one minion in three plays a random emote.</summary>
    void PlayArrival()
    {
        if (random.Range(0, 3) == 0 && body.Figure.Play(emotes[random.Range(0, emotes.Length)], loops: false))
            body.Figure.Queue("idle");
        else
            body.Figure.Play("idle");
    }

    void StartWalking()
    {
        targetX = Math.Clamp(currentX + random.Range(180f, 700) * (random.Range(0, 2) == 0 ? 1 : -1), MinX, MaxX);
        body.Figure.Mirrored = targetX < currentX;
        body.Figure.Play("walk");
    }

    void Place() => Position = new(currentX, Valley.TotalHeight - GetRoadY(currentX) - laneOffset);

    void Hop()
    {
        ButtonSFX.Play(ButtonSFX.SoundType.Ok);
        new Sequence(body)
            .Append(body.ScaleTo(new Vector2(FigureScale * 1.12f, FigureScale * .86f), .06))
            .Append(body.MoveYTo(46, .17, Ease.OutQuad)).Join(body.ScaleTo(new Vector2(FigureScale * .94f, FigureScale * 1.08f), .1))
            .Append(body.MoveYTo(0, .15, Ease.InQuad)).Join(body.ScaleTo(FigureScale, .15))
            .Start();
    }

    static float GetRoadY(float x)
    {
        var step = Math.Clamp(x / Step, 0, roadY.Length - 2);
        var index = (int)step;
        var y = roadY[index] + (roadY[index + 1] - roadY[index]) * (step - index);
        // The bridge is arched.
        var distanceFromTop = Math.Clamp((x - BridgeX) / BridgeHalfWidth, -1, 1);
        return y - BridgeHeight * (1 - distanceFromTop * distanceFromTop);
    }

    static float[] SampleRoad(string pathData)
    {
        using var path = SKPath.ParseSvgPathData(pathData);
        using var measure = new SKPathMeasure(path);
        var samples = new float[(int)(Valley.TotalWidth / Step) + 2];
        for (var distance = 0f; distance < measure.Length; distance += 2)
        {
            var point = measure.GetPosition(distance);
            if (point.X >= 0 && (int)(point.X / Step) is var index && index < samples.Length)
                samples[index] = point.Y;
        }
        return samples;
    }
}
