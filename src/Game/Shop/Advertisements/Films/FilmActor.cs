namespace Brindlefog;

/// <summary>A minion or an object in a scene.</summary>
sealed class FilmActor : Node
{
    const double FallDuration = .35;

    /// <summary>The dark shape behind a hole is larger by this factor, so that it shows as an edge.</summary>
    const float HoleRim = 1.05f;

    readonly FilmActorConfig config;
    readonly double sceneDuration;

    /// <summary>Reaches from the feet to the head, so that it tumbles around its middle.</summary>
    readonly Node body;

    /// <param name="sceneDuration">Seconds.</param>
    public FilmActor(FilmActorConfig config, double sceneDuration)
    {
        (this.config, this.sceneDuration) = (config, sceneDuration);
        Size = Vector2.Zero;
        this.At(config.X, config.Y);
        Rotation = config.Rotation;
        Add(body = new Node { PinnedTo = Anchors.Center, Size = new(0, config.Height), Position = new(0, config.Height / 2) });
        body.Add(config switch
        {
            { Hole: { } color } => [CreateHole(Palette.Ink, HoleRim), CreateHole(SKColor.Parse(color), 1)],
            { Minion: not null } => [CreateMinion()],
            _ =>
            [
                // The ground is slightly above the lower edge of the pictures.
                new Image(config.Picture!)
                {
                    Height = config.Height, PinnedTo = Anchors.Bottom, Pivot = new(.5f, .04f), Scale = new(config.IsMirrored ? -1 : 1, 1),
                },
            ],
        });
    }

    protected override void OnActivated()
    {
        if (config.FallDelay > 0)
        {
            // Waits above the stage.
            Position += new Vector2(0, 1100);
            this.MoveTo(new(config.X, -config.Y), FallDuration, Ease.OutBounce).After(config.FallDelay);
        }
        else if (config.ToX is not null || config.ToY is not null)
            this.MoveTo(new(config.ToX ?? config.X, -(config.ToY ?? config.Y)), sceneDuration, Ease.Linear);
        if (config.ToRotation is { } turn)
            Tween.To(() => body.Rotation, value => body.Rotation = value, turn - config.Rotation, sceneDuration, Ease.Linear, body);
    }

    FigureNode CreateHole(SKColor color, float size)
    {
        var hole = CreateMinion();
        hole.Scale *= size;
        hole.Position = new(0, config.Height * (1 - size) / 2);
        (hole.Figure.FillColor, hole.Figure.FillAmount) = (color, 1);
        hole.Figure.Pose(config.Animation);
        return hole;
    }

    FigureNode CreateMinion()
    {
        var look = Figures.Find(config.Minion!, config.Step);
        var scale = config.Height / -look.Bounds.Top;
        var figure = new FigureNode(look) { Size = Vector2.Zero, PinnedTo = Anchors.Bottom, Scale = new(scale * config.Width, scale) };
        figure.Figure.Mirrored = config.IsMirrored;
        figure.Figure.Play(config.Animation, loops: true);
        // Otherwise the shadow would tumble through the air as well.
        if (config.ToRotation is not null)
            figure.Figure.SetPart("shadow", null);
        return figure;
    }
}
