namespace Brindlefog;

/// <summary>
/// The traps that the player can lay before a fight. Laid ones still belong to the stock: they are used up when the fight begins,
/// so that nobody loses any by closing the screen, or the game.
/// </summary>
public sealed class TrapShelf(Battleground ground, ITraps traps, int currentRaidLevel) : ViewModel
{
    readonly List<ITrap> placed = [];

    public TrapsData AllTraps => traps.Data;

    /// <summary>In the order in which they were laid.</summary>
    public IReadOnlyList<ITrap> Placed => placed;

    /// <summary>How many of a kind are left to lay.</summary>
    public int GetAmount(int id)
    {
        var left = AllTraps.GetAmountOfTrapType(id);
        foreach (var trap in placed)
            if (trap.ID == id)
                left--;
        return left;
    }

    /// <summary>One that isn't laid, to read about its kind. Nothing, if there is no such kind.</summary>
    public Trap? Look(int id) =>
        traps.Config.Traps.FirstOrDefault(trap => trap.Id == id) is { } config ? new Trap(ground, config, currentRaidLevel) : null;

    /// <summary>Lays a trap on one of the places. Nothing, if none of the kind is left.</summary>
    public Trap? Place(int id, int placement)
    {
        if (GetAmount(id) < 1 || Look(id) is not { } trap)
            return null;
        placed.Add(trap);
        Move(trap, placement);
        return trap;
    }

    public void Move(ITrap trap, int placement)
    {
        trap.Place(placement);
        trap.MoveTo(Battleground.PlaceOfTrap(placement));
        onPropertyChanged(nameof(Placed));
    }

    public void TakeBack(ITrap trap)
    {
        if (placed.Remove(trap))
            onPropertyChanged(nameof(Placed));
    }

    /// <summary>The fight begins: the laid traps leave the stock and go into it.</summary>
    public void Use(Battle battle)
    {
        battle.UpdateTraps([.. placed]);
        foreach (var trap in placed)
            AllTraps.RemoveAmountOfTrapType(trap.ID, 1);
        placed.Clear();
        onPropertyChanged(nameof(Placed));
    }
}
