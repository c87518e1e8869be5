namespace Brindlefog.Framework;

/// <summary>The foggy night behind every screen that has no background of its own.</summary>
public class NightSky : FullWindowNode
{
    public const string Drawing = "kit/night";

    public NightSky()
    {
        BlocksPointer = true;
        Add(new Image(Drawing) { Fit = PictureFit.Cover, PinnedTo = Anchors.Fill });
    }
}
