namespace Brindlefog;

/// <summary>Where a fight takes place: its borders, the dice that everybody on it throws, and the one way out for sounds.</summary>
public sealed class Battleground(RandomGenerator chance, Action<string>? playSound = null)
{
    /// <summary>How many places a side has for its units before the fight.</summary>
    public const int PositionSlotCount = 22;

    /// <summary>Traps can lie on the places of both sides, and on some between them.</summary>
    public const int TrapPlaceCount = 2 * PositionSlotCount + 6;

    public const float Right = 8;

    public const float Top = 3.2f;

    /// <summary>Units stand a little behind the plane in which projectiles fly. Distances are measured in space.</summary>
    public const float UnitDepth = -0.1f;

    const float FirstColumn = 2.3f;

    public const float ColumnSpacing = 1.5f;

    public const float RowSpacing = 1.05f;

    static readonly Vector3[] places = [.. Enumerable.Range(0, PositionSlotCount).Select(Place)];

    public RandomGenerator Chance => chance;

    public void Play(string? sound)
    {
        if (sound is not null)
            playSound?.Invoke(sound);
    }

    public static Vector3 Inside(Vector3 position) =>
        new(Math.Clamp(position.X, -Right, Right), Math.Clamp(position.Y, -Top, Top), UnitDepth);

    /// <summary>
    /// Where a unit stands before the fight: the player's units on the left, the others mirrored on the right. Columns of six and
    /// five take turns, place 0 stands in front at the top.
    /// </summary>
    public static Vector3 PlaceOf(int placement, bool isPlayer)
    {
        var place = places[Math.Clamp(placement, 0, PositionSlotCount - 1)];
        return isPlayer ? place with { X = -place.X } : place;
    }

    /// <summary>First the places among the player's units, then those among the enemies, then the ones in the middle.</summary>
    public static Vector3 PlaceOfTrap(int placement)
    {
        var between = placement - 2 * PositionSlotCount;
        return between < 0
            ? PlaceOf(placement % PositionSlotCount, isPlayer: placement < PositionSlotCount)
            : new(between % 2 == 0 ? -.75f : .75f, 2.35f - between / 2 * .9f, UnitDepth);
    }

    /// <summary>Puts everybody of a squad on their place, face to face with the other side.</summary>
    public static void LineUp(ISquad squad, bool isPlayer)
    {
        foreach (var member in squad.Members)
        {
            member.MoveTo(PlaceOf(member.Placement, isPlayer));
            member.LookInDirection(isPlayer ? Vector2.UnitX : -Vector2.UnitX);
        }
    }

    static Vector3 Place(int index)
    {
        var (column, row) = index switch
        {
            < 6 => (0, index),
            < 11 => (1, index - 6),
            < 17 => (2, index - 11),
            _ => (3, index - 17),
        };
        var middle = column % 2 == 0 ? 2.5f : 2;
        return new(FirstColumn + column * ColumnSpacing, (middle - row) * RowSpacing, UnitDepth);
    }
}
