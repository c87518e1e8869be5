namespace Brindlefog;

/// <summary>Forwards the damage events of a fight to an <see cref="IDamageObserver"/>.</summary>
sealed class DamageRelay : IDisposable
{
    readonly IDamageObserver witness;
    readonly ISquadMember[] fighters;

    public DamageRelay(IDamageObserver witness, ISquad ownSquad, ISquad enemySquad)
    {
        this.witness = witness;
        fighters = [.. ownSquad.Members, .. enemySquad.Members];
        foreach (var fighter in fighters)
            fighter.DamageTaken += Hear;
    }

    public void Dispose()
    {
        foreach (var fighter in fighters)
            fighter.DamageTaken -= Hear;
    }

    void Hear(ISquadMember hit, DamageTakenNotification damage)
    {
        if (hit.IsPlayer)
        {
            if (damage.Evaded)
                witness.PlayerEvaded();
            return;
        }
        if (damage.WasCrit)
            witness.PlayerCriticalCausedDamage(damage.Amount);
        witness.PlayerCausedDamage(damage.Amount);
    }
}
