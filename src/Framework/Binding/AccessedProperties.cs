using System.Collections.Concurrent;
using System.Text.RegularExpressions;

namespace Brindlefog.Framework;

/// <summary>
/// Finds the properties that a lambda reads from its parameter by parsing the lambda's source text, so that they needn't be listed. It
/// doesn't see what a called method reads: pass that method the values, or name the properties.
/// </summary>
static partial class AccessedProperties
{
    static readonly ConcurrentDictionary<(Type, string), string[]> cache = new();

    /// <param name="type">The type of the lambda's parameter.</param>
    /// <param name="lambda">Its source text.</param>
    public static string[] Of(Type type, string lambda) => cache.GetOrAdd((type, lambda), static key => Find(key.Item1, key.Item2));

    static string[] Find(Type type, string lambda)
    {
        var parameter = LambdaParameter().Match(lambda).Groups[1].Value;
        var properties = type.GetInterfaces().Append(type).SelectMany(baseType => baseType.GetProperties()).Select(property => property.Name).ToHashSet();
        var accessed = Regex.Matches(lambda, $@"(?<![\w.]){parameter}!?\??\.(\w+)")
            .Select(match => match.Groups[1].Value)
            .Where(properties.Contains)
            .Distinct()
            .ToArray();
        return parameter.Length > 0 && accessed.Length > 0 ? accessed
            : throw new ArgumentException($"\"{lambda}\" reads no property of {type.Name}, so it would never be notified of a change.");
    }

    [GeneratedRegex(@"^\s*(?:static\s+)?\(?\s*(\w+)\s*\)?\s*=>")]
    private static partial Regex LambdaParameter();
}
