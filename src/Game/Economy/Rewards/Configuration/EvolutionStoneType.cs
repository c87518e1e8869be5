/*
 * Each colour has its own bit, so All is 1 + 2 + 4.
 */
namespace Brindlefog;

[Flags]
public enum EvolutionStoneType
{
    None = 0,
    Red = 1,
    Blue = 2,
    Yellow = 4,
    All = 7,
}
