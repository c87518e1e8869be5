using Brindlefog.Economy;
using Brindlefog.Framework.Binding;

namespace Brindlefog.Battle;

/// <summary>One side of a fight. Members only join: the dead stay and count.</summary>
public sealed class Squad : Model
{
    readonly List<ISquadMember> members = [];
    float squadHealth, maxSquadHealth, normalizedSquadHealth;

    /// <param name="isBossSquad">The first member is a guild boss, and the squad's health is the boss's alone.</param>
    public Squad(IEnumerable<ISquadMember> members, bool isBossSquad = false)
    {
        IsBossSquad = isBossSquad;
        foreach (var member in members)
            Add(member);
    }

    public Squad(bool isBossSquad = false) : this([], isBossSquad) { }

    /// <summary>The squad of who isn't in a fight.</summary>
    public static Squad None { get; } = new();

    /// <summary>In the order in which they joined.</summary>
    public IReadOnlyList<ISquadMember> Members => members;

    public bool IsBossSquad { get; }

    public IBoss? Boss => IsBossSquad && members is [IBoss boss, ..] ? boss : null;

    public int Size => members.Count;

    public bool IsEmpty => members.Count == 0;

    /// <summary>Nobody left. True for an empty squad.</summary>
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

    public float SquadHealth
    {
        get => squadHealth;
        private set => setProperty(ref squadHealth, value, nameof(SquadHealth));
    }

    public float MaxSquadHealth
    {
        get => maxSquadHealth;
        private set => setProperty(ref maxSquadHealth, value, nameof(MaxSquadHealth));
    }

    /// <summary>The mean of the members' shares, so that everybody weighs the same on the health bar.</summary>
    public float NormalizedSquadHealth
    {
        get => normalizedSquadHealth;
        private set => setProperty(ref normalizedSquadHealth, value, nameof(NormalizedSquadHealth));
    }

    /// <summary>Tells "Add" with the member, also when it belonged to the squad before.</summary>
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

    /// <summary>How many minions belong to all the factions asked for. A boss belongs to none.</summary>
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
            member.HealthChanged -= UpdateHealth;
    }

    void UpdateHealth()
    {
        if (Boss is { } boss)
        {
            SquadHealth = boss.Health;
            NormalizedSquadHealth = boss.NormalizedHealth;
            return;
        }
        float health = 0, share = 0;
        foreach (var member in members)
        {
            health += member.Health;
            share += member.NormalizedHealth;
        }
        SquadHealth = MathF.Floor(health);
        NormalizedSquadHealth = share / members.Count;
    }
}
