namespace Brindlefog.Framework;

public static class ArrayExtension
{
    public static T[] Init<T>(this T[] array, T value)
    {
        Array.Fill(array, value);
        return array;
    }

    public static T[,] Init<T>(this T[,] array, T value)
    {
        for (var row = 0; row < array.GetLength(0); row++)
            for (var column = 0; column < array.GetLength(1); column++)
                array[row, column] = value;
        return array;
    }
}
