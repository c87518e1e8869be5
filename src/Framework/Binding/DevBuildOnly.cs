namespace Brindlefog.Framework;

/// <summary>Marks what only developers need. In the game that players get, the node in which it stands goes at once.</summary>
public sealed class DevBuildOnly : Behaviour
{
    /// <summary>Stands above everything that belongs to one game.</summary>
    public interface IBuild
    {
        bool IsForDevelopers { get; }
    }

    protected override void OnCreated()
    {
        if (FindAbove<IBuild>() is not { IsForDevelopers: true })
            Target.Destroy();
    }
}
