namespace Brindlefog;

/// <summary>Which of its owner's skills a skill is. Summoned minions get their level from it.</summary>
public enum SpecialActionType
{
    DefaultSpecial = 0,
    Evolution1Special = 1,
    Evolution2Special = 2,
    TrapAction = 3,
    BossAction = 4,
}
