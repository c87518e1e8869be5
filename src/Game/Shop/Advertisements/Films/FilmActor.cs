namespace Brindlefog;

/// <summary>A minion or an object in a scene.</summary>
sealed class FilmActor : Node
{
    const double Fall = .35;

    /// <summary>Size of the dark edge around a hole, relative to the hole.</summary>
    const float HoleRim = 1.05f;

    readonly FilmActorConfig part;
    readonly double seconds;

    /// <summary>Reaches from the feet to the head, so that it tumbles around its middle.</summary>
    readonly Node body;

    /// <param name="seconds">Length of the scene.</param>
    public FilmActor(FilmActorConfig part, double seconds)
    {
        (this.part, this.seconds) = (part, seconds);
        Size = Vector2.Zero;
        this.At(part.X, part.Y);
        Rotation = part.Turn;
        Add(body = new Node { PinnedTo = Anchors.Center, Size = new(0, part.Height), Position = new(0, part.Height / 2) });
        body.Add(part switch
        {
            { Hole: { } seen } => [Hole(Palette.Ink, HoleRim), Hole(SKColor.Parse(seen), 1)],
            { Minion: not null } => [Minion()],
            _ => [new Image(part.Thing!) { Height = part.Height, PinnedTo = Anchors.Bottom, Pivot = new(.5f, .04f), Scale = new(part.IsMirrored ? -1 : 1, 1) }],
        });
    }

    protected override void OnActivated()
    {
        if (part.Falls > 0)
        {
            Position += new Vector2(0, 1100);
            this.MoveTo(new(part.X, -part.Y), Fall, Ease.OutBounce).After(part.Falls);
        }
        else if (part.ToX is not null || part.ToY is not null)
            this.MoveTo(new(part.ToX ?? part.X, -(part.ToY ?? part.Y)), seconds, Ease.Linear);
        if (part.ToTurn is { } turn)
            Tween.To(() => body.Rotation, value => body.Rotation = value, turn - part.Turn, seconds, Ease.Linear, body);
    }

    FigureNode Hole(SKColor color, float size)
    {
        var hole = Minion();
        hole.Scale *= size;
        hole.Position = new(0, part.Height * (1 - size) / 2);
        (hole.Figure.FillColor, hole.Figure.FillAmount) = (color, 1);
        hole.Figure.Pose(part.Act);
        return hole;
    }

    FigureNode Minion()
    {
        var look = Figures.Find(part.Minion!, part.Step);
        var scale = part.Height / -look.Bounds.Top;
        var figure = new FigureNode(look) { Size = Vector2.Zero, PinnedTo = Anchors.Bottom, Scale = new(scale * part.Width, scale) };
        figure.Figure.Mirrored = part.IsMirrored;
        figure.Figure.Play(part.Act, loops: true);
        // It would tumble through the air as well.
        if (part.ToTurn is not null)
            figure.Figure.SetPart("shadow", null);
        return figure;
    }
}
