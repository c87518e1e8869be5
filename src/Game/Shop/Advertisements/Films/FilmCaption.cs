/*
 * Lays out a scene's text once, from its config, and on activation drops it into that place from
 * above with a slight wobble.
 */
namespace Brindlefog;

/// <summary>The text of a scene: on a banner over the stage, or in large letters in front of the light rays.</summary>
sealed class FilmCaption : Column
{
    public FilmCaption(FilmSceneConfig scene, bool hasRays) : base(hasRays ? 0 : 6)
    {
        PinnedTo = Anchors.Top;
        Pivot = new(.5f, 1);
        Position = new(0, hasRays ? -60 : -70);
        // Only the width is capped; the height stays open for the text and the optional second
        // line.
        MaxSize = new(1120, float.PositiveInfinity);
        Add(hasRays
            ? new DynamicFont(FontStyle.Title1, scene.Text) { FontSize = 84, Color = Palette.Text, Shrinks = true }
            : new NineSlicePanel("shop/film-banner", new(90, 0), new(80, 44, 80, 26))
            {
                Children = [new DynamicFont(FontStyle.DescriptionDarkBlue, scene.Text) { FontSize = 56, Shrinks = true }],
            });
        if (scene.More is { } more)
            Add(new DynamicFont(FontStyle.Title3, more) { FontSize = 44, Color = Palette.Text, Shrinks = true });
    }

    protected override void OnActivated()
    {
        // Must be read before the shift below, because the drop ends at the offset set in the
        // constructor.
        var target = Position;
        Position += new Vector2(0, 260);
        this.MoveTo(target, .3, Ease.OutBack);
        this.PunchRotation(1.5f, 1.2, 4);
    }
}
