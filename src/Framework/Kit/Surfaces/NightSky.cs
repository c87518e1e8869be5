namespace Brindlefog.Framework;

/// <summary>The night fog behind every screen that has no place of its own.</summary>
public class NightSky : WholeWindow
{
    public NightSky()
    {
        BlocksPointer = true;
        Add(new Image("kit/night") { Fit = PictureFit.Cover, PinnedTo = Anchors.Fill });
    }
}
