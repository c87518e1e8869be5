namespace Brindlefog;

/// <summary>The origin of a skill. It determines the level of the minions that the skill summons.</summary>
public enum SpecialActionType
{
    /// <summary>Also used for the normal attack, which doesn't summon anything.</summary>
    DefaultSpecial = 0,

    Evolution1Special = 1,
    Evolution2Special = 2,
    TrapAction = 3,
    BossAction = 4,
}
