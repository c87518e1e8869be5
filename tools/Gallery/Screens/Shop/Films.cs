/*
 * Shows the shipped films, either as a sheet with a thumbnail of each scene or as the first film
 * in its player screen. The sheet computes one thumbnail width for all scenes, and CreateThumbnail
 * scales a stage to it.
 */
namespace Gallery;

/// <summary>Every scene of every film.</summary>
sealed class Films() : Entry("Screens")
{
    public override Node Create()
    {
        var films = ShippedConfiguration.Shared.Films.Films;
        // Half the number of films, rounded up, shares a height of 1060. Sixteen films give 1060 /
        // 8 = 132 and a width of about 213, while ten would give 342 and are capped at 230.
        var width = MathF.Min(230, 1060 / ((films.Count + 1) / 2) / .62f);
        var rows = films.Select(film => new Row(4) { Children = [.. film.Scenes.Select(scene => CreateThumbnail(scene, width))] });
        return new Sheet { Children = [new Grid(2, 8) { PinnedTo = Anchors.Center, Children = [.. rows] }] };
    }

    static Node CreateThumbnail(FilmSceneConfig scene, float width)
    {
        var stage = new FilmStage { Scale = new(width / 1620) };
        stage.Play(scene);
        return new Node { Size = new(width, width * .605f), Children = [stage] };
    }
}

/// <summary>A film, as players see it.</summary>
sealed class Film() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        return shell.Show(shell.Home(), new FilmUI.VM(ShippedConfiguration.Shared.Films.Films[0], shell.Views, _ => { }));
    }
}
