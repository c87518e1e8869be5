namespace Brindlefog;

/// <summary>The area of a fight, with the random numbers and the sound output that all participants share.</summary>
public sealed class Battleground(RandomGenerator random, Action<string>? playSound = null)
{
    /// <summary>The number of places for units on each side.</summary>
    public const int PositionSlotCount = 22;

    /// <summary>The places of both sides, and six more between them.</summary>
    public const int TrapPlaceCount = 2 * PositionSlotCount + 6;

    /// <summary>The right edge, in world units. The middle of the field is at 0.</summary>
    public const float Right = 8;

    public const float Top = 3.2f;

    /// <summary>The Z position of all units, slightly behind the plane of the projectiles. Distances are measured in 3D.</summary>
    public const float UnitDepth = -0.1f;

    const float FirstColumnX = 2.3f;

    public const float ColumnSpacing = 1.5f;

    public const float RowSpacing = 1.05f;

    static readonly Vector3[] unitPositions = [.. Enumerable.Range(0, PositionSlotCount).Select(CalculatePosition)];

    public RandomGenerator Random => random;

    public void PlaySound(string? sound)
    {
        if (sound is not null)
            playSound?.Invoke(sound);
    }

    public static Vector3 Clamp(Vector3 position) =>
        new(Math.Clamp(position.X, -Right, Right), Math.Clamp(position.Y, -Top, Top), UnitDepth);

    /// <summary>
    /// The starting position of a unit: the player's units on the left, the enemies mirrored on the right. The columns have six
    /// and five places in turn. Place 0 is at the top of the front column.
    /// </summary>
    public static Vector3 GetUnitPosition(int placement, bool isPlayer)
    {
        var position = unitPositions[Math.Clamp(placement, 0, PositionSlotCount - 1)];
        return isPlayer ? position with { X = -position.X } : position;
    }

    /// <summary>First the places of the player's units, then those of the enemies, then the ones in the middle.</summary>
    public static Vector3 GetTrapPosition(int placement)
    {
        if (placement < 2 * PositionSlotCount)
            return GetUnitPosition(placement % PositionSlotCount, isPlayer: placement < PositionSlotCount);
        var (row, column) = Math.DivRem(placement - 2 * PositionSlotCount, 2);
        return new(column == 0 ? -.75f : .75f, 2.35f - row * .9f, UnitDepth);
    }

    /// <summary>Moves all members to their starting positions, facing the other side.</summary>
    public static void LineUp(ISquad squad, bool isPlayer)
    {
        foreach (var member in squad.Members)
        {
            member.MoveTo(GetUnitPosition(member.Placement, isPlayer));
            member.LookInDirection(isPlayer ? Vector2.UnitX : -Vector2.UnitX);
        }
    }

    static Vector3 CalculatePosition(int index)
    {
        var (column, row) = index switch
        {
            < 6 => (0, index),
            < 11 => (1, index - 6),
            < 17 => (2, index - 11),
            _ => (3, index - 17),
        };
        var middleRow = column % 2 == 0 ? 2.5f : 2;
        return new(FirstColumnX + column * ColumnSpacing, (middleRow - row) * RowSpacing, UnitDepth);
    }
}
