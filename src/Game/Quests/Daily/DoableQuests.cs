namespace Brindlefog;

/// <summary>Knows what the player can do today, so that no quest sends him to a locked door.</summary>
public sealed class DoableQuests(Raids raids, Currencies wallet, Dungeon dungeon, Avatars avatars)
{
    public bool Has(DailyQuestConfig quest) => quest.TargetStatistic switch
    {
        StatisticType.UsePortal => raids.MainRaid.CanPortal && wallet.Portals >= quest.Goal,
        StatisticType.UpgradeDungeon => dungeon.Buildings.Any(room => room.IsUnlocked),
        StatisticType.BattleWithGreenskins => HasFighter(AvatarFaction.Greenskins),
        StatisticType.BattleWithBeasts => HasFighter(AvatarFaction.Beasts),
        StatisticType.BattleWithDemons => HasFighter(AvatarFaction.Demons),
        StatisticType.BattleWithElementals => HasFighter(AvatarFaction.Elementals),
        StatisticType.BattleWithUndead => HasFighter(AvatarFaction.Undead),
        _ => true,
    };

    bool HasFighter(AvatarFaction faction) => avatars.AllAvatars.Any(minion => minion.IsRecruitable && minion.Faction == faction);
}
