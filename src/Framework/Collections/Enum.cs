namespace Brindlefog.Framework;

public static class Enum<T> where T : struct, Enum
{
    /// <summary>Every declared value, in the order of the numbers.</summary>
    public static IReadOnlyList<T> Values { get; } = [.. Enum.GetValues<T>().Order()];
}
