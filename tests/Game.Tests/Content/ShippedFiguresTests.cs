namespace Brindlefog.Tests;

public class ShippedFiguresTests
{
    static readonly string Content = Path.Combine(AppContext.BaseDirectory, "content");

    [Fact]
    public void The_figures_of_all_minions_load_without_errors_for_all_three_evolution_steps() => Assert.Empty(ComplaintsAbout(() =>
    {
        var library = new FigureLibrary(Path.Combine(Content, "figures"));
        var looks = library.Factions.Values.SelectMany(minions => minions).SelectMany(_ => Enumerable.Range(0, 3), library.Find).ToArray();
        Assert.NotEmpty(looks);
        foreach (var part in looks.SelectMany(look => look.Skeleton.Slots.Select(look.PartIn)).OfType<string>().Distinct())
            library.Parts.Get(part);
    }));

    [Fact]
    public void Every_minion_in_the_configuration_has_its_own_figure() => Assert.Empty(ComplaintsAbout(() =>
    {
        var minions = ShippedConfiguration.Shared.Avatars.Avatars;
        Assert.Equal(minions.Count, minions.Select(minion => Figures.Find(minion.Name, minion.EvolutionLevel)).Distinct().Count());
    }));

    /// <summary>Fully evolved minions may glow or carry a ring. The colour of the outline must fill neither.</summary>
    [Fact]
    public void The_outline_of_a_minion_stays_close_to_its_body()
    {
        const int size = 400;
        const int farthest = 6;
        const byte solid = 230;
        var library = new FigureLibrary(Path.Combine(Content, "figures")) { WaitsForPictures = true };
        var minions = library.Factions.Where(faction => faction.Key != "bosses").SelectMany(faction => faction.Value).ToArray();
        Assert.NotEmpty(minions);
        Assert.Empty(minions.AsParallel().Where(minion => !HasLine(new Figure(library.Find(minion, 2)))));

        static bool HasLine(Figure figure)
        {
            var plain = Draw(figure);
            figure.OutlineColor = SKColors.Lime;
            var outlined = Draw(figure);
            var line = Enumerable.Range(0, plain.Length).Where(i => outlined[i] == byte.MaxValue && plain[i] < solid).ToArray();
            return line.Length > 300 && line.All(i => IsNearSolid(plain, i % size, i / size));
        }

        static byte[] Draw(Figure figure)
        {
            using var surface = SKSurface.Create(new SKImageInfo(size, size));
            surface.Canvas.Translate(size / 2, size * .85f);
            surface.Canvas.Scale(.5f);
            figure.Draw(surface.Canvas);
            using var pixels = surface.PeekPixels();
            return Array.ConvertAll(pixels.GetPixelSpan<SKColor>().ToArray(), color => color.Alpha);
        }

        static bool IsNearSolid(byte[] alpha, int x, int y)
        {
            var (left, right) = (Math.Max(0, x - farthest), Math.Min(size, x + farthest + 1));
            for (var row = Math.Max(0, y - farthest); row < Math.Min(size, y + farthest + 1); row++)
            {
                if (alpha.AsSpan(row * size + left, right - left).ContainsAnyInRange(solid, byte.MaxValue))
                    return true;
            }
            return false;
        }
    }

    [Fact]
    public void Every_particle_effect_can_be_played_and_ends_after_it_was_stopped() => Assert.Empty(ComplaintsAbout(() =>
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
        using var log = new LogRecorder();
        work();
        return
        [
            .. log.Lines.Select(line => line.Text).Where(text =>
                text.StartsWith("Figures:", StringComparison.Ordinal) || text.StartsWith("Particles:", StringComparison.Ordinal)),
        ];
    }
}
