using System.Collections;

namespace Brindlefog;

/// <summary>Many who go the same way without anybody leading them.</summary>
public sealed class Swarm : ViewModel, IEnumerable<ISwarmObject>
{
    readonly List<ISwarmObject> swarmObjects = [];

    public void Add(ISwarmObject member) => swarmObjects.Add(member);

    public void Remove(ISwarmObject member) => swarmObjects.Remove(member);

    /// <summary>Each time in another order: nobody is always the first to look.</summary>
    public void Update(float deltaTime)
    {
        foreach (var member in swarmObjects.ShuffledGlobal())
            member.Update(this, deltaTime);
    }

    public IEnumerator<ISwarmObject> GetEnumerator() => swarmObjects.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
