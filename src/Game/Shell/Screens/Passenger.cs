namespace Brindlefog;

/// <summary>A minion in the bathtub. It jumps when it is clicked.</summary>
sealed class Passenger : Node
{
    /// <summary>The cheer itself, and idling twice.</summary>
    const int AnimationsPerCheer = 3;

    readonly FigureNode figure;
    readonly Vector2 seat;
    Sequence? jump;
    int completedAnimations;

    /// <param name="seat">Position of its feet, right and down from the tub's upper left corner.</param>
    /// <param name="height">From its feet to the top of its hat.</param>
    public Passenger(string name, Vector2 seat, float height)
    {
        this.seat = new(seat.X, -seat.Y);
        Name = name;
        Look = Figures.Find(name);
        PinnedTo = Anchors.TopLeft;
        Pivot = new(.5f, 0);
        Position = this.seat;
        Size = new(height * .6f, height);
        FigureScale = height / -Look.Bounds.Top;
        Add(figure = new FigureNode(Look) { PinnedTo = Anchors.Bottom, Size = Vector2.Zero, Scale = new(FigureScale) });
        Pointer.Down = _ => Jump();
    }

    public FigureLook Look { get; }

    /// <summary>Its scale, compared with the original drawing.</summary>
    public float FigureScale { get; }

    /// <summary>Whether it cheers regularly, even without a click. Its hands are empty then.</summary>
    public bool CheersByItself
    {
        get;
        init
        {
            field = value;
            if (!value)
                return;
            figure.Figure.SetPart("weapon", null);
            figure.Figure.SetPart("extra", null);
            figure.Figure.Completed += _ =>
            {
                if (++completedAnimations % AnimationsPerCheer == 0)
                    Cheer();
            };
        }
    }

    protected override void OnActivated()
    {
        if (CheersByItself)
            Cheer();
        else
            figure.Figure.Play("idle");
    }

    void Cheer()
    {
        figure.Figure.Play("cheer");
        figure.Figure.Queue("idle");
    }

    void Jump()
    {
        if (jump is { IsRunning: true })
            return;
        Cheer();
        jump = new Sequence(this)
            .Append(this.ScaleTo(new Vector2(1.08f, .9f), .08))
            .Append(this.MoveYTo(seat.Y + 44, .16, Ease.OutQuad)).Join(this.ScaleTo(new Vector2(.96f, 1.05f), .1))
            .Append(this.MoveYTo(seat.Y, .14, Ease.InQuad)).Join(this.ScaleTo(1, .14))
            .Append(this.ScaleTo(new Vector2(1.05f, .94f), .05))
            .Append(this.ScaleTo(1, .1));
        jump.Start();
    }
}
