namespace Brindlefog;

/// <summary>A minion or a thing that has a part in a scene.</summary>
sealed class FilmActor : Node
{
    const double Fall = .35;

    readonly FilmActorConfig part;
    readonly double seconds;

    /// <param name="part">What it has to do.</param>
    /// <param name="seconds">How long the scene is.</param>
    public FilmActor(FilmActorConfig part, double seconds)
    {
        (this.part, this.seconds) = (part, seconds);
        Size = Vector2.Zero;
        this.At(part.X, part.Y);
        Rotation = part.Turn;
        Add(part.Minion is { } minion ? Minion(minion) : new Image(part.Thing!) { Height = part.Height, PinnedTo = Anchors.Center, Pivot = new(.5f, .04f), Scale = new(part.IsMirrored ? -1 : 1, 1) });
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
            this.TurnTo(turn, seconds);
    }

    FigureNode Minion(string name)
    {
        var look = Figures.Find(name, part.Step);
        var figure = new FigureNode(look) { Size = Vector2.Zero, PinnedTo = Anchors.Center, Scale = new(part.Height / -look.Bounds.Top) };
        figure.Figure.Mirrored = part.IsMirrored;
        figure.Figure.Play(part.Act, loops: true);
        return figure;
    }
}
