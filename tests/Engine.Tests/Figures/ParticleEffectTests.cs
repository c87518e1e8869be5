/*
 * Tests particle effects that are described by JSON files, from creation to the death of the last
 * particle. The constructor fills a temporary folder with one white dot and three effects; xUnit
 * runs it for every test case, and Dispose deletes the folder. Open reads that folder with a new
 * library, Play also starts an effect, and Step moves it on in hundredths of a second. The
 * expected numbers follow from the rates, delays and lifetimes in those files.
 */
namespace Engine.Tests;

public sealed class ParticleEffectTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("particles").FullName;

    public ParticleEffectTests()
    {
        Write("shapes.svg", """<svg xmlns="http://www.w3.org/2000/svg"><defs><g id="dot"><circle r="50" fill="#ffffff"/></g></defs></svg>""");
        // The first kind lives from 0 to 0.5 seconds, the second from 0.4 to 0.6. Checks at 0.3,
        // 0.55 and 0.75 seconds thus find 3, 2 and no particles.
        Write("puff.json", """[{"shapes": ["dot"], "burst": 3, "duration": 0, "life": 0.5}, {"shapes": ["dot"], "delay": 0.4, "burst": 2, "life": 0.2, "duration": 0}]""");
        Write("smoke.json", """[{"shapes": ["dot"], "rate": 20, "loop": true, "life": 0.5, "speed": [10, 20]}]""");
        Write("drop.json", """[{"shapes": ["dot"], "colors": ["#ff0000"], "gravity": [0, 10], "fade": [[0, 1]]}]""");
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void An_effect_is_over_after_its_last_particle()
    {
        var effect = Play("puff");
        Step(effect, .3f);
        Assert.Equal(3, effect.Count);
        Step(effect, .25f);
        Assert.Equal(2, effect.Count); // the first kind is gone, the delayed one has come
        Step(effect, .2f);
        Assert.False(effect.IsAlive);
        Assert.False(effect.Update(.1f));
    }

    [Fact]
    public void A_looping_effect_runs_until_stopped_and_then_ends_with_its_last_particle()
    {
        var smoke = Play("smoke");
        Step(smoke, 3);
        // 20 particles per second that live for half a second make about 10 at a time.
        Assert.InRange(smoke.Count, 9, 11);
        smoke.Stop();
        Step(smoke, .2f);
        // Nothing new appears after the stop, and 0.2 seconds take away about 20 * 0.2 = 4 of the
        // 10.
        Assert.InRange(smoke.Count, 4, 8);
        Step(smoke, .5f);
        Assert.False(smoke.IsAlive);
    }

    [Fact]
    public void Emit_creates_a_particle_with_the_given_position_velocity_and_lifetime()
    {
        var effect = Open().Create("drop");
        // The effect isn't played, so this is its one particle. After one second it is at X = 20 +
        // 30 = 50 and, through gravity, at Y = 20 + 10 / 2 = 25. The lifetime of 1.05 keeps it
        // visible for that check and ends it during the next update.
        effect.Emit(new Vector2(20, 20), new Vector2(30, 0), life: 1.05f);
        for (var i = 0; i < 100; i++)
            effect.Update(.01f);
        Assert.Equal(SKColors.Red, ColorAt(effect, 50, 25));
        Assert.Equal(0, ColorAt(effect, 20, 20).Alpha);
        effect.Update(.1f);
        Assert.False(effect.IsAlive);
    }

    [Theory]
    [InlineData("[{")]
    [InlineData("[null]")]
    [InlineData("""[{"burst": 1}]""")]
    [InlineData("""[{"shapes": ["dot"], "fade": [null]}]""")]
    [InlineData("""[{"shapes": ["dot"], "colors": ["reddish"]}]""")]
    [InlineData("""[{"shapes": ["dot"], "life": [1, 2, 3]}]""")]
    [InlineData("""[{"shapes": ["nothing"], "burst": 1, "size": 60}]""")]
    public void A_broken_effect_is_logged_once_and_still_visible(string text)
    {
        Write("broken.json", text);
        using var log = new LogRecorder();
        var effect = Open().Create("broken");
        effect.Position = new Vector2(50, 50);
        effect.Play();
        effect.Update(.01f);
        Assert.NotEqual(0, ColorAt(effect, 50, 50).Alpha);
        // A file that can't be used is reported by its name, a missing shape by its own. Both
        // count together, so one fault must not cause both messages.
        Assert.Single(log.Lines, line => line.Text.Contains("broken.json") || line.Text.Contains("'nothing'"));
    }

    [Fact]
    public void Updating_and_drawing_an_effect_allocates_nothing()
    {
        var smoke = Play("smoke");
        using var surface = SKSurface.Create(new SKImageInfo(100, 100))!;
        var canvas = surface.Canvas;
        Assert.Equal(0, Allocations.Measure(() =>
        {
            // In 1.6 seconds particles are born and die many times, so this is measured along with
            // the drawing.
            for (var i = 0; i < 100; i++)
            {
                smoke.Update(.016f);
                smoke.Draw(canvas);
            }
        }));
    }

    /// <summary>
    /// Tests draw soon after creating an effect, so the library is set to wait for its pictures.
    /// Files written after this call may come too late for it.
    /// </summary>
    ParticleLibrary Open() => new(folder) { WaitsForPictures = true };

    void Write(string file, string text) => File.WriteAllText(Path.Combine(folder, file), text);

    ParticleEffect Play(string name)
    {
        var effect = Open().Create(name);
        effect.Play();
        return effect;
    }

    static void Step(ParticleEffect effect, float seconds)
    {
        for (var remaining = seconds; remaining > .0001f; remaining -= .01f)
            effect.Update(.01f);
    }

    /// <summary>
    /// The canvas isn't moved here, so positions of particles and pixels are the same.
    /// </summary>
    static SKColor ColorAt(ParticleEffect effect, int x, int y)
    {
        using var surface = SKSurface.Create(new SKImageInfo(100, 100))!;
        effect.Draw(surface.Canvas);
        using var pixels = surface.PeekPixels();
        return pixels.GetPixelColor(x, y);
    }
}
