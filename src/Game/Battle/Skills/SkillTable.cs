using System.Collections;

namespace Brindlefog;

/// <summary>Creates skills by their kind. Each row is a function, followed by all kinds that it creates.</summary>
sealed class SkillTable : IEnumerable
{
    readonly Dictionary<ActionType, Func<SkillSlot, ActionBehaviour>> factories = [];

    public Func<SkillSlot, ActionBehaviour> this[ActionType type] => factories.TryGetValue(type, out var factory)
        ? factory
        : throw new ArgumentOutOfRangeException(nameof(type), type, "Skills of this kind can't be used in a fight");

    public void Add(Func<SkillSlot, ActionBehaviour> factory, params ReadOnlySpan<ActionType> types)
    {
        foreach (var type in types)
            factories.Add(type, factory);
    }

    public bool Contains(ActionType type) => factories.ContainsKey(type);

    IEnumerator IEnumerable.GetEnumerator() => factories.GetEnumerator();
}
