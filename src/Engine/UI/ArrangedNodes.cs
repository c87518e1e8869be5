/*
 * Each foreach, and each read of Count, walks the children anew and skips those that don't
 * participate in the layout, so store Count if it is needed repeatedly.
 */
namespace Engine;

/// <summary>Enumerates the children that a layout arranges, without allocating a list.</summary>
public readonly struct ArrangedNodes(Node parent)
{
    public int Count
    {
        get
        {
            var count = 0;
            foreach (var _ in this)
                count++;
            return count;
        }
    }

    public Enumerator GetEnumerator() => new(parent.Children);

    public struct Enumerator(IReadOnlyList<Node> nodes)
    {
        /// <summary>
        /// Starts before the first child; Current is valid only after MoveNext has returned true.
        /// </summary>
        int index = -1;

        public readonly Node Current => nodes[index];

        public bool MoveNext()
        {
            while (++index < nodes.Count)
                if (nodes[index].ParticipatesInLayout)
                    return true;
            return false;
        }
    }
}
