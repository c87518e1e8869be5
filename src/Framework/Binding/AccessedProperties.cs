using System.Collections.Concurrent;
using System.Text.RegularExpressions;

namespace Brindlefog.Framework;

/// <summary>
/// Finds the properties that a lambda reads from its argument by parsing the lambda's source text, so that nobody has to list them. It
/// doesn't see what a called method reads: pass that method the values, or name the properties.
/// </summary>
static partial class AccessedProperties
{
    static readonly ConcurrentDictionary<(Type, string), string[]> known = new();

    /// <param name="type">The type of the lambda's argument.</param>
    /// <param name="lambda">Its source text.</param>
    public static string[] Of(Type type, string lambda) => known.GetOrAdd((type, lambda), static key => Find(key.Item1, key.Item2));

    static string[] Find(Type type, string lambda)
    {
        var argument = Argument().Match(lambda).Groups[1].Value;
        var properties = type.GetInterfaces().Append(type).SelectMany(part => part.GetProperties()).Select(property => property.Name).ToHashSet();
        var read = Regex.Matches(lambda, $@"(?<![\w.]){argument}!?\??\.(\w+)").Select(match => match.Groups[1].Value).Where(properties.Contains).Distinct().ToArray();
        return argument.Length > 0 && read.Length > 0 ? read
            : throw new ArgumentException($"\"{lambda}\" reads no property of {type.Name}, so it would never be notified of a change.");
    }

    [GeneratedRegex(@"^\s*(?:static\s+)?\(?\s*(\w+)\s*\)?\s*=>")]
    private static partial Regex Argument();
}
