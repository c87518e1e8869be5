namespace Brindlefog;

/// <summary>Plays the scenes of a film on a cardboard stage, with a curtain between them.</summary>
public sealed class FilmStage : Node
{
    /// <summary>Seconds in which the curtain closes or opens.</summary>
    const double CurtainDuration = .14;

    /// <summary>The curtain is drawn open, and stretched by this factor to close.</summary>
    const float ClosedCurtainScale = 4.2f;

    static readonly Vector2 size = new(1620, 980);

    readonly Node scene = new() { PinnedTo = Anchors.Fill };
    readonly Image left = CreatePart("curtain_left"), right = CreatePart("curtain_right");
    readonly Image valance = CreatePart("valance"), footlights = CreatePart("footlights");
    readonly Node caption = new() { PinnedTo = Anchors.Fill };
    FilmSceneConfig? currentScene;

    public FilmStage()
    {
        PinnedTo = Anchors.Center;
        Size = size;
        // Covers the whole screen of the television in FilmUI, which is slightly higher.
        Scale = new(1.013f);
        // Each half of the curtain is stretched from its outer edge.
        left.Pivot = new(0, 1);
        right.Pivot = new(1, 1);
        right.Position += new Vector2(right.Picture!.Size.X, 0);
        Children = [scene, left, right, caption, valance, footlights];
    }

    /// <summary>Hides the captions, which couldn't be read on a small screen.</summary>
    public bool HidesCaptions { init => caption.Active = !value; }

    public void Play(FilmSceneConfig next)
    {
        if (currentScene == next)
            return;
        var isFirst = currentScene is null;
        currentScene = next;
        if (isFirst || !IsActiveInTree)
        {
            CreateScene(next);
            return;
        }
        left.ScaleTo(new Vector2(ClosedCurtainScale, 1), CurtainDuration);
        right.ScaleTo(new Vector2(ClosedCurtainScale, 1), CurtainDuration).Then(() =>
        {
            CreateScene(next);
            left.ScaleTo(1, CurtainDuration);
            right.ScaleTo(1, CurtainDuration);
        });
    }

    static Image CreatePart(string name)
    {
        var picture = Pictures.Get("shop/film-stage#" + name);
        return new Image(picture).At(picture.Bounds.Left, picture.Bounds.Top);
    }

    void CreateScene(FilmSceneConfig next)
    {
        var hasRays = next.Background == "rays";
        foreach (var part in (Node[])[left, right, valance, footlights])
            part.Active = !hasRays;
        scene.Children =
        [
            new Image("shop/film-" + (hasRays ? "rays" : "set-" + next.Background)).At(0, 0),
            hasRays ? new LightRays { Tint = Palette.Text, PinnedTo = Anchors.Center } : CreatePart("boards"),
            .. next.Cast.Select(actor => new FilmActor(actor, next.Seconds)),
        ];
        caption.Children = [new FilmCaption(next, hasRays)];
    }
}
