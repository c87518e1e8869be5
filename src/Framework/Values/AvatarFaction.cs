/*
 * Combinable factions of minions, one bit each; All must cover every bit.
 */
namespace Brindlefog.Framework;

[Flags]
public enum AvatarFaction
{
    None = 0,
    Greenskins = 1,
    Demons = 2,
    Beasts = 4,
    Elementals = 8,
    Undead = 16,
    All = 31,
}
