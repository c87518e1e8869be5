/*
 * Runs actions over the elements of an array, or fills its slots in place, from the lowest index
 * up. The InitializeDefault overloads pass a constructor call to the InitializeValue overload of
 * the same rank. The arrays aren't resized, so an empty one comes back untouched.
 */
namespace Brindlefog.Utilities;

/// <summary>All methods return the array, so that calls can be chained.</summary>
public static class ArrayExtensions
{
    public static T[] ForEach<T>(this T[] array, Action<T> action)
    {
        foreach (var element in array)
            action(element);
        return array;
    }

    public static T[] ForEach<T>(this T[] array, Action<T, int> action)
    {
        for (var i = 0; i < array.Length; i++)
            action(array[i], i);
        return array;
    }

    /// <summary>Fills each slot with a new object.</summary>
    public static T[] InitializeDefault<T>(this T[] array) where T : new() => array.InitializeValue(() => new());

    /// <inheritdoc cref="InitializeDefault{T}(T[])"/>
    public static T[,] InitializeDefault<T>(this T[,] array) where T : new() => array.InitializeValue(() => new());

    /// <summary>
    /// Calls createElement once per slot. A delegate that hands out one shared object therefore
    /// puts that same object in all slots.
    /// </summary>
    public static T[] InitializeValue<T>(this T[] array, Func<T> createElement)
    {
        for (var i = 0; i < array.Length; i++)
            array[i] = createElement();
        return array;
    }

    /// <summary>Row by row.</summary>
    public static T[,] InitializeValue<T>(this T[,] array, Func<T> createElement)
    {
        for (var row = 0; row < array.GetLength(0); row++)
            for (var column = 0; column < array.GetLength(1); column++)
                array[row, column] = createElement();
        return array;
    }
}
