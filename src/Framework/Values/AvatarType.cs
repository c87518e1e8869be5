/*
 * Combinable fighting types of minions, one bit each; All covers every bit.
 */
namespace Brindlefog.Framework;

[Flags]
public enum AvatarType
{
    None = 0,
    Melee = 1,
    Ranged = 2,
    Tank = 4,
    All = 7,
}
