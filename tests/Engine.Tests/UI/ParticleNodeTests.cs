/*
 * Plays a particle effect on a test stage and checks by pixel colours and node state how it ends.
 * The constructor writes an SVG shape and a JSON effect into a temporary folder, which the test's
 * library reads; Dispose closes the stage and deletes that folder.
 */
namespace Engine.Tests;

public sealed class ParticleNodeTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("effects").FullName;
    readonly TestStage stage = new();

    public ParticleNodeTests()
    {
        File.WriteAllText(Path.Combine(folder, "shapes.svg"),
            """<svg xmlns="http://www.w3.org/2000/svg"><defs><g id="dot"><circle r="50" fill="#ffffff"/></g></defs></svg>""");
        File.WriteAllText(Path.Combine(folder, "drop.json"),
            """[{"shapes": ["dot"], "colors": ["#ff0000"], "burst": 1, "duration": 0, "life": 0.5, "size": 60, "fade": [[0, 1]]}]""");
    }

    public void Dispose()
    {
        stage.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_finished_effect_removes_itself_unless_it_is_reusable()
    {
        var library = new ParticleLibrary(folder) { WaitsForPictures = true };
        var once = stage.Show(new ParticleNode("drop", library) { Position = new(300, 200) });
        var kept = stage.Show(new ParticleNode("drop", library) { IsReusable = true, Size = new(200, 200) });
        Assert.Equal(SKColors.Red, stage.ColorAt(new(960 + 300, 540 + 200)));
        // The wait outlasts the particle's life of .5 seconds.
        stage.Wait(.6);
        Assert.False(once.Exists());
        Assert.True(kept.Exists() && !kept.IsPlaying);

        // A life of 2 replaces the .5 of the effect file, so the dot survives the wait. It starts
        // 100 above the centre and rises 100 a second, which makes 200 after one second.
        kept.Emit(new Vector2(0, 100), new Vector2(0, 100), life: 2);
        stage.Wait(1);
        Assert.Equal(SKColors.Red, stage.ColorAt(new(960, 540 + 200)));
    }
}
