namespace Engine;

public enum PictureFit
{
    /// <summary>As large as fits into the node. Keeps the aspect ratio.</summary>
    Within,

    /// <summary>Covers the whole node. Keeps the aspect ratio and cuts off the rest.</summary>
    Cover,

    /// <summary>Covers exactly the node, whatever the aspect ratio.</summary>
    Stretch,
}
