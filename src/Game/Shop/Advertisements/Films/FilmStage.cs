namespace Brindlefog;

/// <summary>Plays the scenes of a film on a cardboard stage, with a curtain between them.</summary>
public sealed class FilmStage : Node
{
    const double Curtain = .14;

    static readonly Vector2 size = new(1620, 980);

    readonly Node scene = new() { PinnedTo = Anchors.Fill };
    readonly Image left = Part("curtain_left"), right = Part("curtain_right");
    readonly Image valance = Part("valance"), footlights = Part("footlights");
    readonly Node caption = new() { PinnedTo = Anchors.Fill };
    FilmSceneConfig? played;

    public FilmStage()
    {
        PinnedTo = Anchors.Center;
        Size = size;
        Scale = new(1.013f);
        left.Pivot = new(0, 1);
        right.Pivot = new(1, 1);
        right.Position += new Vector2(right.Picture!.Size.X, 0);
        Children = [scene, left, right, caption, valance, footlights];
    }

    /// <summary>Hides the captions, which couldn't be read on a small screen.</summary>
    public bool HidesCaptions { init => caption.Active = !value; }

    public void Play(FilmSceneConfig next)
    {
        if (played == next)
            return;
        var isFirst = played is null;
        played = next;
        this.StopAnimations();
        if (isFirst || !IsActiveInTree)
        {
            Build(next);
            return;
        }
        left.ScaleTo(new Vector2(4.2f, 1), Curtain);
        right.ScaleTo(new Vector2(4.2f, 1), Curtain).Then(() =>
        {
            Build(next);
            left.ScaleTo(1, Curtain);
            right.ScaleTo(1, Curtain);
        });
    }

    static Image Part(string name)
    {
        var picture = Pictures.Get("shop/film-stage#" + name);
        return new Image(picture).At(picture.Bounds.Left, picture.Bounds.Top);
    }

    void Build(FilmSceneConfig next)
    {
        var isPraise = next.Set == "rays";
        foreach (var part in (Node[])[left, right, valance, footlights])
            part.Active = !isPraise;
        scene.Children =
        [
            new Image("shop/film-" + (isPraise ? "rays" : "set-" + next.Set)).At(0, 0),
            isPraise ? new LightRays { Tint = Palette.Text, PinnedTo = Anchors.Center } : Part("boards"),
            .. next.Cast.Select(actor => new FilmActor(actor, next.Seconds)),
        ];
        caption.Children = [new FilmCaption(next, isPraise)];
    }
}
