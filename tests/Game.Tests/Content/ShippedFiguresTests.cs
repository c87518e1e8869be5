namespace Brindlefog.Tests;

public class ShippedFiguresTests
{
    static readonly string Content = Path.Combine(AppContext.BaseDirectory, "content");

    [Fact]
    public void Every_minion_can_be_drawn_in_all_three_steps() => Assert.Empty(ComplaintsAbout(() =>
    {
        var library = new FigureLibrary(Path.Combine(Content, "figures"));
        var looks = library.Factions.Values.SelectMany(minions => minions).SelectMany(_ => Enumerable.Range(0, 3), library.Find).ToArray();
        Assert.NotEmpty(looks);
        foreach (var part in looks.SelectMany(look => look.Build.Slots.Select(look.PartIn)).OfType<string>().Distinct())
            library.Parts.Get(part);
    }));

    [Fact]
    public void Every_minion_of_the_game_is_found_by_its_name() => Assert.Empty(ComplaintsAbout(() =>
    {
        var minions = ShippedConfiguration.Whole.Avatars.Avatars;
        Assert.Equal(minions.Count, minions.Select(minion => Figures.Find(minion.Name, minion.EvolutionLevel)).Distinct().Count());
    }));

    [Fact]
    public void Every_effect_can_be_played() => Assert.Empty(ComplaintsAbout(() =>
    {
        var library = new ParticleLibrary(Path.Combine(Content, "particles")) { WaitsForPictures = true };
        using var surface = SKSurface.Create(new SKImageInfo(10, 10));
        Assert.NotEmpty(library.Names);
        foreach (var effect in library.Names.Select(name => library.Create(name)))
        {
            effect.Play();
            effect.Update(.3f);
            effect.Draw(surface.Canvas);
            effect.Stop();
            effect.Update(10);
            Assert.False(effect.IsAlive, effect.Name);
        }
    }));

    static List<string> ComplaintsAbout(Action work)
    {
        using var log = new LogRecord();
        work();
        return
        [
            .. log.Lines.Select(line => line.Text).Where(text =>
                text.StartsWith("Figures:", StringComparison.Ordinal) || text.StartsWith("Particles:", StringComparison.Ordinal)),
        ];
    }
}
