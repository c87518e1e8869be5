using System.Collections;

namespace Brindlefog;

/// <summary>
/// Keeps the targets with the lowest ranks, up to its capacity, in ascending order. Equal ranks keep the order in which they were
/// offered. Reused for each search, to avoid allocations.
/// </summary>
sealed class TargetList(int capacity) : IReadOnlyList<IBattleTarget>
{
    const int MaxInitialLength = 4;

    IBattleTarget[] targets = new IBattleTarget[Math.Clamp(capacity, 0, MaxInitialLength)];
    float[] ranks = new float[Math.Clamp(capacity, 0, MaxInitialLength)];

    public int Count { get; private set; }

    public IBattleTarget this[int index] => targets[index];

    public void Clear() => Count = 0;

    public void Offer(IBattleTarget target, float rank)
    {
        var index = Count;
        while (index > 0 && ranks[index - 1] > rank)
            index--;
        if (index >= capacity)
            return;
        if (Count == targets.Length && Count < capacity)
            Grow();
        if (Count < capacity)
            Count++;
        for (var i = Count - 1; i > index; i--)
            (targets[i], ranks[i]) = (targets[i - 1], ranks[i - 1]);
        (targets[index], ranks[index]) = (target, rank);
    }

    public IEnumerator<IBattleTarget> GetEnumerator()
    {
        for (var i = 0; i < Count; i++)
            yield return targets[i];
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    void Grow()
    {
        Array.Resize(ref targets, Count * 2);
        Array.Resize(ref ranks, Count * 2);
    }
}
