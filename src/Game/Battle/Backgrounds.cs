namespace Brindlefog;

/// <summary>The scenery of a fight. It also determines the music.</summary>
public enum Backgrounds
{
    LAVA = 0,
    FOREST = 1,
    CAVE = 2,
    GLACIER = 3,
    SWAMP = 4,
    COLOSSEUM = 5,
    DESERT = 6,
    CASTLE = 7,
}
