/*
 * Finds the value that a JSON error complains about and takes it out of the tree.
 * JsonSerializer.Salvage reads again after each removal, so a result of true must mean that the
 * tree has shrunk, or its loop wouldn't end.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Brindlefog.Framework;

/// <summary>The path of a value as a <c>JsonException</c> gives it: "$.avatars[3].level", or "$['a name with. signs']".</summary>
static partial class JsonPath
{
    /// <returns>False if there is nothing at the path.</returns>
    public static bool Remove(JsonNode root, string? path)
    {
        var steps = Step().Matches(path ?? "");
        // A null path or the bare root "$" has no steps, and the root can't be removed from
        // itself.
        if (steps.Count == 0)
            return false;
        // Walks to the container of the last step: for "$.avatars[3].level" that is the object
        // avatars[3].
        var parent = steps.SkipLast(1).Aggregate((JsonNode?)root, (node, step) => node switch
        {
            JsonArray list when GetIndex(step) is var index && index < list.Count => list[index],
            JsonObject members => members[GetName(step)],
            _ => null,
        });
        switch (parent)
        {
            case JsonArray list when GetIndex(steps[^1]) is var index && index < list.Count:
                list.RemoveAt(index);
                return true;
            case JsonObject members:
                return members.Remove(GetName(steps[^1]));
            default:
                return false;
        }
    }

    /// <summary>
    /// A step without a usable index gives int.MaxValue, which fails the check against the list's
    /// count.
    /// </summary>
    static int GetIndex(Match step) =>
        int.TryParse(step.Groups["index"].Value, NumberStyles.None, CultureInfo.InvariantCulture, out var index) ? index : int.MaxValue;

    static string GetName(Match step) => step.Groups["name"].Value;

    [GeneratedRegex(@"\.(?<name>[^.\[]+)|\['(?<name>.*?)'\]|\[(?<index>\d+)\]")]
    private static partial Regex Step();
}
