namespace Brindlefog.Framework;

/// <summary>Destroys its parent unless this is a developer build.</summary>
public sealed class DevBuildOnly : Behaviour
{
    /// <summary>Tells what kind of build this is. A node above all screens implements it.</summary>
    public interface IBuildInfo
    {
        bool IsForDevelopers { get; }
    }

    protected override void OnCreated()
    {
        if (FindAncestor<IBuildInfo>() is not { IsForDevelopers: true })
            Target.Destroy();
    }
}
