/*
 * Fills a scrolling grid with one plate for each name in the shared particle library, sorted by
 * name. Each plate holds a reusable effect that starts by itself at the plate's first update and
 * again at every click.
 */
namespace Gallery;

/// <summary>Every particle effect. A click on one plays it again.</summary>
sealed class Sparks() : Entry("Elements")
{
    /// <summary>
    /// Earlier than the usual second, to catch short effects while their particles are still
    /// visible.
    /// </summary>
    public override double ScreenshotDelay => .35;

    public override Node Create()
    {
        // Takes over the setting of the figure library, before any effect is created, so that both
        // treat pictures that are still loading alike.
        ParticleLibrary.Shared.WaitsForPictures = Figures.Library.WaitsForPictures;
        var grid = new Grid(0, 24) { Justify = Alignment.Center };
        foreach (var name in ParticleLibrary.Shared.Names.Order(StringComparer.Ordinal))
            grid.Add(new Exhibit(name));
        var list = new ScrollArea { Content = grid };
        list.Add(new ScrollBars());
        list.Fill(40, 20, 40, 20);
        return new Node { PinnedTo = Anchors.Fill, Children = [new NightSky(), list] };
    }

    sealed class Exhibit : Plate
    {
        readonly ParticleNode effect;

        public Exhibit(string name)
        {
            Size = new(340, 300);
            Children =
            [
                new Label(name, new() { Size = 28, Color = Palette.SecondaryText }) { PinnedTo = Anchors.Bottom, Position = new(0, 16) },
                (effect = new ParticleNode(name) { IsReusable = true, PinnedTo = Anchors.Center }),
            ];
            Pointer.Click = _ => effect.Play();
        }

        /// <summary>
        /// Starting here and not in the constructor ties the start to the first frame of the plate,
        /// not to the moment when the grid is built.
        /// </summary>
        protected override void OnFirstUpdate() => effect.Play();
    }
}
