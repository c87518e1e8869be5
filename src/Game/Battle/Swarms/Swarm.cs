using System.Collections;

namespace Brindlefog;

/// <summary>A group that moves together without a leader.</summary>
public sealed class Swarm : ViewModel, IEnumerable<ISwarmObject>
{
    readonly List<ISwarmObject> swarmObjects = [];

    public void Add(ISwarmObject member) => swarmObjects.Add(member);

    public void Remove(ISwarmObject member) => swarmObjects.Remove(member);

    /// <summary>Updates in random order, so that no member is always first.</summary>
    public void Update(float deltaTime)
    {
        foreach (var member in swarmObjects.ShuffledGlobal())
            member.Update(this, deltaTime);
    }

    public IEnumerator<ISwarmObject> GetEnumerator() => swarmObjects.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
