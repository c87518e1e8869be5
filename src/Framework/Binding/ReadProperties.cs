using System.Collections.Concurrent;
using System.Text.RegularExpressions;

namespace Brindlefog.Framework;

/// <summary>
/// Which properties of its argument a lambda reads, found in its own text: so each is written once, and one that doesn't exist
/// doesn't compile.
/// </summary>
static partial class ReadProperties
{
    static readonly ConcurrentDictionary<(Type, string), string[]> known = new();

    /// <param name="type">What the lambda is given.</param>
    /// <param name="lambda">As it is written.</param>
    public static string[] Of(Type type, string lambda) => known.GetOrAdd((type, lambda), static key => Find(key.Item1, key.Item2));

    static string[] Find(Type type, string lambda)
    {
        var argument = Argument().Match(lambda).Groups[1].Value;
        var properties = type.GetInterfaces().Append(type).SelectMany(part => part.GetProperties()).Select(property => property.Name).ToHashSet();
        var read = Regex.Matches(lambda, $@"(?<![\w.]){argument}!?\??\.(\w+)").Select(match => match.Groups[1].Value).Where(properties.Contains).Distinct().ToArray();
        return argument.Length > 0 && read.Length > 0 ? read
            : throw new ArgumentException($"\"{lambda}\" reads no property of {type.Name}, so it would never hear of a change.");
    }

    [GeneratedRegex(@"^\s*(?:static\s+)?\(?\s*(\w+)\s*\)?\s*=>")]
    private static partial Regex Argument();
}
