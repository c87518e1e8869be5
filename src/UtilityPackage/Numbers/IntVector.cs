/*
 * Two integers compared by value; changing one also changes the hash code.
 */
namespace Brindlefog.Utilities;

public sealed record IntVector(int X, int Y)
{
    public int X { get; set; } = X;

    public int Y { get; set; } = Y;
}
