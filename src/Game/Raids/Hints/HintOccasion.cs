namespace Brindlefog;

/// <summary>When a hint is of use. The configuration knows them by their numbers.</summary>
public enum HintOccasion
{
    Always = 0,

    /// <summary>Somebody sits at home while the squad has room.</summary>
    FreePlace = 1,

    /// <summary>There is money for somebody's upgrade.</summary>
    Upgrade = 2,

    /// <summary>There are artefacts that nobody wears.</summary>
    SpareArtefact = 3,

    /// <summary>The chamber that makes traps is open.</summary>
    TrapChamber = 4,

    /// <summary>The player has been further than now, and has a portal.</summary>
    Portal = 5,

    /// <summary>The player has come as far as to the great reset.</summary>
    OldHand = 6,
}

static class HintOccasions
{
    public static bool IsNow(this HintOccasion occasion, Features game) => occasion switch
    {
        HintOccasion.FreePlace => game.Avatars.HasRaidReserves,
        HintOccasion.Upgrade => game.Avatars.RaidAvatars.Any(minion => minion.CanUpgrade(game.Currencies)),
        HintOccasion.SpareArtefact => game.Artefacts.ArtefactCount > 0,
        HintOccasion.TrapChamber => game.Dungeon.Buildings.Any(room => room is { Makes: Building.Yield.Trap, IsUnlocked: true }),
        HintOccasion.Portal => game.Raids.MainRaid.CanPortal && game.Currencies.Portals > 0,
        HintOccasion.OldHand => game.MapUnlocks.IsResetUnlocked,
        _ => true,
    };
}
