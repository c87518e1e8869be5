/*
 * Checks the still picture of the world that GrabMap shows behind a view, by the color in the
 * middle of the stage. Map fills itself with one color that depends on its camera position, so the
 * color tells when the picture was taken.
 */
namespace Brindlefog.Tests;

public sealed class GrabMapTests : IDisposable
{
    readonly TestStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void All_screens_share_the_latest_darkened_snapshot_of_the_world_as_background()
    {
        var map = new Map();
        var home = stage.Show(new Node { PinnedTo = Anchors.Fill, Children = [map] });
        var (shop, guild) = (stage.Show(new Screen()), stage.Show(new Screen()));
        // With the map hidden, the color can't come from the map itself.
        home.Active = false;
        shop.Show();
        // Red 255 darkened to 40 percent is 102.
        Assert.Equal(new SKColor(102, 0, 0), stage.ColorAt(new(960, 540)));

        // The map has moved, so both show the new picture.
        map.CameraPosition = new(10, 0);
        guild.Show();
        Assert.Equal(new SKColor(0, 0, 102), stage.ColorAt(new(960, 540)));
        guild.Hide();
        // The shop was opened while the map was red. It shows blue now because it shares the newer
        // picture.
        Assert.Equal(new SKColor(0, 0, 102), stage.ColorAt(new(960, 540)));
    }

    sealed class Screen : View
    {
        public Screen()
        {
            this.Fill();
            Add(new GrabMap());
        }
    }

    /// <summary>Red land around the middle, blue sea to the right.</summary>
    sealed class Map : WorldView
    {
        public Map() => VisibleSize = new(16, 9);

        protected override void OnDraw(DrawContext context) => context.Canvas.Clear(CameraPosition == Vector2.Zero ? SKColors.Red : SKColors.Blue);
    }
}
