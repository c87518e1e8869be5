namespace Brindlefog;

/// <summary>The side on which a skill looks for its targets.</summary>
public enum ActionTarget
{
    Enemy = 0,
    Own = 1,
}
