namespace Brindlefog;

/// <summary>
/// The traps that the player can place before a fight. Placed ones stay in the stock until the fight starts, so that none are
/// lost if the player leaves or closes the game.
/// </summary>
public sealed class TrapShelf(Battleground ground, ITraps traps, int currentRaidLevel) : ViewModel
{
    readonly List<ITrap> placed = [];

    public TrapsData AllTraps => traps.Data;

    /// <summary>In the order in which they were placed.</summary>
    public IReadOnlyList<ITrap> Placed => placed;

    /// <summary>The number of this kind that can still be placed.</summary>
    public int GetAmount(int id)
    {
        var remaining = AllTraps.GetAmountOfTrapType(id);
        foreach (var trap in placed)
            if (trap.ID == id)
                remaining--;
        return remaining;
    }

    /// <summary>Creates a trap to show information about its kind, without placing it. Null if there is no such kind.</summary>
    public Trap? CreateTrap(int id) =>
        traps.Config.Traps.FirstOrDefault(trap => trap.Id == id) is { } config ? new Trap(ground, config, currentRaidLevel) : null;

    /// <summary>Places a trap. Returns null if none of this kind is left.</summary>
    public Trap? Place(int id, int placement)
    {
        if (GetAmount(id) < 1 || CreateTrap(id) is not { } trap)
            return null;
        placed.Add(trap);
        Move(trap, placement);
        return trap;
    }

    public void Move(ITrap trap, int placement)
    {
        trap.Place(placement);
        trap.MoveTo(Battleground.GetTrapPosition(placement));
        onPropertyChanged(nameof(Placed));
    }

    public void TakeBack(ITrap trap)
    {
        if (placed.Remove(trap))
            onPropertyChanged(nameof(Placed));
    }

    /// <summary>Called when the fight starts. Moves the placed traps from the stock into the fight.</summary>
    public void Use(Battle battle)
    {
        battle.UpdateTraps([.. placed]);
        foreach (var trap in placed)
            AllTraps.RemoveAmountOfTrapType(trap.ID, 1);
        placed.Clear();
        onPropertyChanged(nameof(Placed));
    }
}
