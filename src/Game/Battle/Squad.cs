/*
 * Holds one side's units and keeps its health totals current for observers. Each joining member is
 * subscribed to, so a change of its health runs the same recalculation as joining does. Members
 * can join during a fight, and the squad owns them: disposing it disposes them too.
 */
namespace Brindlefog;

public sealed class Squad : Model, ISquad
{
    readonly List<ISquadMember> members = [];

    /// <param name="isBossSquad">The first member is a guild boss, and only the boss's health counts.</param>
    public Squad(IEnumerable<ISquadMember> members, bool isBossSquad = false)
    {
        // Must be set before the loop, because adding a member already reads it through Boss.
        IsBossSquad = isBossSquad;
        foreach (var member in members)
            Add(member);
    }

    public Squad(bool isBossSquad = false) : this([], isBossSquad) { }

    /// <summary>The squad of units that aren't in a fight.</summary>
    public static ISquad None { get; } = new Squad();

    public IReadOnlyList<ISquadMember> Members => members;

    public bool IsBossSquad { get; }

    public IBoss? Boss => IsBossSquad && members is [IBoss boss, ..] ? boss : null;

    public int Size => members.Count;

    public bool IsEmpty => members.Count == 0;

    /// <summary>
    /// True for an empty squad. In a boss squad the other members must be dead too.
    /// </summary>
    public bool IsDead
    {
        get
        {
            foreach (var member in members)
                if (!member.IsDead)
                    return false;
            return true;
        }
    }

    public float SquadHealth { get; private set => setProperty(ref field, value); }

    public float MaxSquadHealth { get; private set => setProperty(ref field, value); }

    public float NormalizedSquadHealth { get; private set => setProperty(ref field, value); }

    /// <summary>
    /// A duplicate isn't subscribed or counted again, but the change is still announced.
    /// </summary>
    public void Add(ISquadMember member)
    {
        if (!members.Contains(member))
        {
            members.Add(member);
            member.HealthChanged += UpdateHealth;
            MaxSquadHealth += member.MaxHealth;
        }
        UpdateHealth();
        onPropertyChanged("Add", member);
    }

    public bool Contains(ISquadMember member) => members.Contains(member);

    /// <summary>
    /// Counts members that have all bits of the given faction.
    /// </summary>
    public int GetFactionSize(AvatarFaction faction) =>
        members.Count(member => member is IBattleAvatar avatar && (avatar.Faction & faction) == faction);

    public void Resurrect()
    {
        foreach (var member in members)
            member.Resurrect();
    }

    protected override void onDispose()
    {
        foreach (var member in members)
        {
            // Unsubscribing first keeps disposal from recalculating the health.
            member.HealthChanged -= UpdateHealth;
            member.Dispose();
        }
    }

    void UpdateHealth()
    {
        if (Boss is { } boss)
        {
            SquadHealth = boss.Health;
            NormalizedSquadHealth = boss.NormalizedHealth;
            return;
        }
        float health = 0, fractions = 0;
        foreach (var member in members)
        {
            health += member.Health;
            fractions += member.NormalizedHealth;
        }
        SquadHealth = MathF.Floor(health);
        // The average of the fractions, not total by maximum: members at 0.5 and 1 give 0.75. It
        // only runs once a member has joined, so this never divides by zero.
        NormalizedSquadHealth = fractions / members.Count;
    }
}
