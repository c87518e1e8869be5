/*
 * Merges pairs into a dictionary, where the last of several pairs with the same key wins, and runs
 * an action on its values.
 */
namespace Brindlefog.Utilities;

public static class DictionaryExtensions
{
    /// <summary>Replaces the values of keys that exist already.</summary>
    public static IDictionary<K, V> AddRange<K, V>(this IDictionary<K, V> dictionary, IEnumerable<KeyValuePair<K, V>> pairs)
    {
        foreach (var (key, value) in pairs)
            dictionary[key] = value;
        return dictionary;
    }

    public static void ForEachValue<K, V>(this IReadOnlyDictionary<K, V> dictionary, Action<V> action)
    {
        // An action that adds a key makes a Dictionary throw here.
        foreach (var value in dictionary.Values)
            action(value);
    }
}
