/*
 * Runs the game's own figure, minion and particle content through the drawing code and checks that
 * it loads, differs and behaves. Three of the tests wrap their work in LogLinesOf and expect an
 * empty result, so a problem that the libraries only log, without throwing, still fails the test.
 * The outline test instead draws minions twice onto an off-screen surface and compares the alpha
 * values pixel by pixel.
 */
namespace Brindlefog.Tests;

public class ShippedFiguresTests
{
    static readonly string Content = Path.Combine(AppContext.BaseDirectory, "content");

    [Fact]
    public void The_figures_of_all_minions_load_without_errors_for_all_three_evolution_steps() => Assert.Empty(LogLinesOf(() =>
    {
        var library = new FigureLibrary(Path.Combine(Content, "figures"));
        // Pairs each minion with the evolution steps 0, 1 and 2.
        var looks = library.Factions.Values.SelectMany(minions => minions).SelectMany(_ => Enumerable.Range(0, 3), library.Find).ToArray();
        Assert.NotEmpty(looks);
        // PartIn can yield null for a slot, and OfType drops those. Distinct requests a part
        // shared by several looks just once.
        foreach (var part in looks.SelectMany(look => look.Skeleton.Slots.Select(look.PartIn)).OfType<string>().Distinct())
            library.Parts.Get(part);
    }));

    [Fact]
    public void Every_minion_in_the_configuration_has_its_own_figure() => Assert.Empty(LogLinesOf(() =>
    {
        var minions = ShippedConfiguration.Shared.Avatars.Avatars;
        // Two minions that resolve to the same figure collapse in Distinct and make the second
        // count smaller.
        Assert.Equal(minions.Count, minions.Select(minion => Figures.Find(minion.Name, minion.EvolutionLevel)).Distinct().Count());
    }));

    /// <summary>Fully evolved minions may glow or carry a ring. The colour of the outline must fill neither.</summary>
    [Fact]
    public void The_outline_of_a_minion_stays_close_to_its_body()
    {
        const int size = 400;
        const int maxDistance = 6;
        const byte solidAlpha = 230;
        var library = new FigureLibrary(Path.Combine(Content, "figures")) { WaitsForPictures = true };
        var minions = library.Factions.Where(faction => faction.Key != "bosses").SelectMany(faction => faction.Value).ToArray();
        Assert.NotEmpty(minions);
        Assert.Empty(minions.AsParallel().Where(minion => !HasCloseOutline(new Figure(library.Find(minion, 2)))));

        static bool HasCloseOutline(Figure figure)
        {
            var plain = Draw(figure);
            figure.OutlineColor = SKColors.Lime;
            var outlined = Draw(figure);
            // A pixel belongs to the outline if it is fully opaque with the outline and was below
            // the solid limit without it. The colour plays no part, as Draw returns only alpha.
            var outline = Enumerable.Range(0, plain.Length).Where(i => outlined[i] == byte.MaxValue && plain[i] < solidAlpha).ToArray();
            // The minimum of 300 pixels keeps a figure without any outline from passing, because
            // All is true for an empty array.
            return outline.Length > 300 && outline.All(i => IsNearSolid(plain, i % size, i / size));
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
            // The end of the range is exclusive, hence the + 1. For x = 2 the columns are 0 to 8,
            // for x = 399 they are 393 to 399.
            var (left, right) = (Math.Max(0, x - maxDistance), Math.Min(size, x + maxDistance + 1));
            for (var row = Math.Max(0, y - maxDistance); row < Math.Min(size, y + maxDistance + 1); row++)
            {
                if (alpha.AsSpan(row * size + left, right - left).ContainsAnyInRange(solidAlpha, byte.MaxValue))
                    return true;
            }
            return false;
        }
    }

    [Fact]
    public void Every_particle_effect_can_be_played_and_ends_after_it_was_stopped() => Assert.Empty(LogLinesOf(() =>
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
            // A long step after Stop gives particles that are still in flight the time to die.
            effect.Update(10);
            Assert.False(effect.IsAlive, effect.Name);
        }
    }));

    /// <summary>What figures and particles log during the action.</summary>
    static List<string> LogLinesOf(Action work)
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
