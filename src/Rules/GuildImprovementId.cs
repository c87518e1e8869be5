using System.Globalization;
using System.Text.Json.Serialization;

namespace Brindlefog.Guilds;

/// <summary>One level of an improvement. Requests name it by its feature id, such as "ImprovementMemberCount_2".</summary>
public sealed class GuildImprovementId(string value, int level)
{
    const char Separator = '_';

    [JsonPropertyName("value")] public string Value { get; } = value;

    [JsonPropertyName("level")] public int Level { get; } = level;

    /// <returns>Level -1 if the last part isn't a number.</returns>
    public static GuildImprovementId FromFeatureId(string featureId)
    {
        var end = featureId.LastIndexOf(Separator);
        if (end < 0)
            throw new ArgumentException("FeatureId was not in the form {ImprovementId}_{Level}", nameof(featureId));
        var isNumber = int.TryParse(featureId.AsSpan(end + 1), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var level);
        return new GuildImprovementId(featureId[..end], isNumber ? level : -1);
    }

    public string ToFeatureId() => string.Create(CultureInfo.InvariantCulture, $"{Value}{Separator}{Level}");

    public bool Equal(GuildImprovementId? other) => other is not null && Value == other.Value && Level == other.Level;
}
