namespace Brindlefog.Framework;

/// <summary>Fills arrays with one value. Where every slot gets its own, it is <see cref="ArrayExtensions.InitializeValue{T}(T[], Func{T})"/>.</summary>
public static class ArrayExtension
{
    public static T[] Init<T>(this T[] array, T value) => array.InitializeValue(() => value);

    public static T[,] Init<T>(this T[,] array, T value) => array.InitializeValue(() => value);
}
