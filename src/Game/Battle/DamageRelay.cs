namespace Brindlefog;

/// <summary>
/// Forwards the damage events of a fight to an <see cref="IDamageObserver"/>. Hits on units that are summoned during the fight don't count.
/// </summary>
sealed class DamageRelay : IDisposable
{
    readonly IDamageObserver observer;
    readonly ISquadMember[] fighters;

    public DamageRelay(IDamageObserver observer, ISquad ownSquad, ISquad enemySquad)
    {
        this.observer = observer;
        fighters = [.. ownSquad.Members, .. enemySquad.Members];
        foreach (var fighter in fighters)
            fighter.DamageTaken += Relay;
    }

    public void Dispose()
    {
        foreach (var fighter in fighters)
            fighter.DamageTaken -= Relay;
    }

    void Relay(ISquadMember target, DamageTakenNotification damage)
    {
        if (target.IsPlayer)
        {
            if (damage.Evaded)
                observer.PlayerEvaded();
            return;
        }
        if (damage.WasCrit)
            observer.PlayerCriticalCausedDamage(damage.Amount);
        observer.PlayerCausedDamage(damage.Amount);
    }
}
