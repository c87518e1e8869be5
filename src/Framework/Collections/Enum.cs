namespace Brindlefog.Framework;

public static class Enum<T> where T : struct, Enum
{
    /// <summary>All declared values in ascending order.</summary>
    public static IReadOnlyList<T> Values { get; } = [.. Enum.GetValues<T>().Order()];
}
