namespace Brindlefog.Framework;

/// <summary>
/// Fills arrays with one value. To give each slot its own, use <see cref="ArrayExtensions.InitializeValue{T}(T[], Func{T})"/>.
/// </summary>
public static class ArrayExtension
{
    public static T[] Init<T>(this T[] array, T value) => array.InitializeValue(() => value);

    public static T[,] Init<T>(this T[,] array, T value) => array.InitializeValue(() => value);
}
