namespace Brindlefog;

/// <summary>Knows what the player can do today, so that no quest sends him to a locked door.</summary>
public sealed class DoableQuests(Raids raids, Currencies wallet, Dungeon dungeon, Avatars avatars)
{
    /// <summary>From this stage of the main road on, a new one can take a day.</summary>
    const int SteepFrom = 150;

    /// <summary>Rooms are let grow for what so many wins pay. Nobody saves for days to do a quest.</summary>
    const int WinsForGrowth = 4;

    public bool Has(DailyQuestConfig quest) => quest.TargetStatistic switch
    {
        StatisticType.WonMainRaidBattle => Road.MaxStageIndex < SteepFrom || Road.MaxStageIndex - Road.DataStageIndex >= quest.Goal,
        StatisticType.UsePortal => Road.CanPortal && wallet.Portals >= quest.Goal,
        StatisticType.UpgradeDungeon => dungeon.Buildings.Any(room => room.IsUnlocked && CanGrow(room)),
        StatisticType.CollectDiamondsInDiamondmine => Makes(Building.Yield.Diamond, quest.Goal),
        StatisticType.CollectPortalsInPortalmine => Makes(Building.Yield.Portal, quest.Goal),
        StatisticType.CollectArtefactsInArtefactmine => Makes(Building.Yield.Artefact, quest.Goal),
        StatisticType.CollectTrapsInTrapmine => Makes(Building.Yield.Trap, quest.Goal),
        StatisticType.BattleWithGreenskins => HasFighter(AvatarFaction.Greenskins),
        StatisticType.BattleWithBeasts => HasFighter(AvatarFaction.Beasts),
        StatisticType.BattleWithDemons => HasFighter(AvatarFaction.Demons),
        StatisticType.BattleWithElementals => HasFighter(AvatarFaction.Elementals),
        StatisticType.BattleWithUndead => HasFighter(AvatarFaction.Undead),
        _ => true,
    };

    Raid Road => raids.MainRaid;

    bool CanGrow(Building room) =>
        (!room.MaxProductionLevelReached && IsWithinReach(room.ProductionUpgradeCosts)) || (!room.MaxStorageLevelReached && IsWithinReach(room.StorageUpgradeCosts));

    bool IsWithinReach(CurrencyData price) =>
        price.Gold > 0 && price.Gold <= WinsForGrowth * Road.Stages[Math.Max(0, Road.MaxStageIndex - 1)].CurrencyReward.Gold;

    /// <summary>Whether that much lies in a room, or comes in a day.</summary>
    bool Makes(Building.Yield what, int amount) => dungeon.Buildings.Any(room =>
        room.Makes == what && room.IsUnlocked && Math.Max(room.Amount, room.ProductionAmount * DailyQuests.DAY_DURATION / room.ProductionCooldown) >= amount);

    bool HasFighter(AvatarFaction faction) => avatars.AllAvatars.Any(minion => minion.IsRecruitable && minion.Faction == faction);
}
