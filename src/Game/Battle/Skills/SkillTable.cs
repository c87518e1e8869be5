using System.Collections;

namespace Brindlefog;

/// <summary>Creates skills by their kind. Each row is a function, followed by all kinds that it creates.</summary>
sealed class SkillTable : IEnumerable
{
    readonly Dictionary<ActionType, Func<SkillSlot, ActionBehaviour>> makers = [];

    public Func<SkillSlot, ActionBehaviour> this[ActionType type] => makers.TryGetValue(type, out var maker)
        ? maker
        : throw new ArgumentOutOfRangeException(nameof(type), type, "There is no such skill");

    public void Add(Func<SkillSlot, ActionBehaviour> maker, params ReadOnlySpan<ActionType> types)
    {
        foreach (var type in types)
            makers.Add(type, maker);
    }

    public bool Contains(ActionType type) => makers.ContainsKey(type);

    IEnumerator IEnumerable.GetEnumerator() => makers.GetEnumerator();
}
