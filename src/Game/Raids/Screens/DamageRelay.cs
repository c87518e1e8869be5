/*
 * Listens to all fighters of both squads for the length of a fight and turns their hits into the
 * events of Raids, until Dispose ends the subscriptions.
 */
namespace Brindlefog;

/// <summary>Tells the raids how the player's squad does in a fight, for everybody who counts such things.</summary>
sealed class DamageRelay : IDisposable
{
    readonly Raids raids;
    /// <summary>
    /// A copy, so that Dispose unsubscribes from exactly the fighters that the constructor
    /// subscribed to.
    /// </summary>
    readonly ISquadMember[] fighters;

    public DamageRelay(Raids raids, ISquad ownSquad, ISquad enemySquad)
    {
        this.raids = raids;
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
                raids.PlayerEvaded();
            return;
        }
        // A critical hit of 50 raises both events with 50, so listeners mustn't add them up.
        if (damage.WasCrit)
            raids.PlayerCriticalCausedDamage(damage.Amount);
        raids.PlayerCausedDamage(damage.Amount);
    }
}
