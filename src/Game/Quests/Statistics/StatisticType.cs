namespace Brindlefog;

/// <summary>
/// Everything that is counted. The configuration and other players' games use these names, so even misspelt ones have to stay.
/// </summary>
public enum StatisticType
{
    CollectGold = 0,
    CollectSoul = 1,
    CollectAvatarShard = 2,
    CollectArtefact = 3,
    UpgradeMinion = 4,
    UpgradeDungeon = 5,
    UpgradeArtefact = 6,
    WonMainRaidBattle = 7,
    WonEventRaidBattle = 8,
    WonPVPBattle = 9,
    SpinWheel = 10,
    EvolvedMinion = 11,

    /// <summary>Souls from the altar.</summary>
    CollectResetSoul = 12,
    SpendGold = 13,
    CollectGoldInGoldmine = 14,
    CollectDiamondsInDiamondmine = 15,
    CollectSoulsInSoulmine = 16,
    CollectPortalsInPortalmine = 17,
    CollectArtefactsInArtefactmine = 18,
    UsePortal = 19,
    CompleteTavernMission = 20,
    CompletePVPBattle = 21,
    CompleteMainRaidBattle = 22,
    CompleteEventRaidBattle = 23,

    /// <summary>Minions whose first shard the player gets, and copies of minions that are split.</summary>
    CollectNewAvatar = 24,
    ReachedNewMaxMainRaidLevel = 25,
    KiledMinion = 26,

    /// <summary>New entries in the archive, which has one for each step of evolution.</summary>
    CollectMinions = 27,
    CollectCollections = 28,
    CausedCriticalDamage = 29,
    CausedDamage = 30,
    Evaded = 31,

    /// <summary>Demons in the player's own squad, counted in each fight. The next four count the other factions.</summary>
    BattleWithDemons = 32,
    BattleWithGreenskins = 33,
    BattleWithElementals = 34,
    BattleWithUndead = 35,
    BattleWithBeasts = 36,
    CollectGreenskinShard = 37,
    CollectBeastShard = 38,
    CollectDemonShard = 39,
    CollectUndeadShard = 40,
    CollectElementalShard = 41,
    CollectTrapsInTrapmine = 42,
    UseTrap = 43,
}
