namespace Brindlefog.Framework;

/// <summary>Marks what only developers need. In the game that players get, the node in which it stands goes at once.</summary>
public sealed class DevBuildOnly : Behaviour
{
    protected override void OnCreated() => Target.Destroy();
}
