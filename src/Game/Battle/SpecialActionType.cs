namespace Brindlefog;

/// <summary>Which place among the skills of its owner a skill fills. A summoned minion takes its level from it.</summary>
public enum SpecialActionType
{
    DefaultSpecial = 0,
    Evolution1Special = 1,
    Evolution2Special = 2,
    TrapAction = 3,
    BossAction = 4,
}
