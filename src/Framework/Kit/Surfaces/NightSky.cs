namespace Brindlefog.Framework;

/// <summary>The night fog behind every screen that has no place of its own.</summary>
public class NightSky : WholeWindow
{
    public const string Drawing = "kit/night";

    public NightSky()
    {
        BlocksPointer = true;
        Add(new Image(Drawing) { Fit = PictureFit.Cover, PinnedTo = Anchors.Fill });
    }
}
