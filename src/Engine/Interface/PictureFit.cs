namespace Engine;

/// <summary>How a picture fills its node.</summary>
public enum PictureFit
{
    /// <summary>As large as fits in, in the middle, undistorted.</summary>
    Within,

    /// <summary>Undistorted over the whole node; what is too much is cut off.</summary>
    Cover,

    /// <summary>Exactly as large as the node.</summary>
    Stretch,
}
