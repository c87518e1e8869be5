using System.Text.Json;
using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The settings for the look of a fight, which designers and artists edit in content/battle.</summary>
static class FightContent
{
    static readonly JsonSerializerOptions options = new()
    {
        PropertyNameCaseInsensitive = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    public static T Read<T>(string name) =>
        System.Text.Json.JsonSerializer.Deserialize<T>(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "content", "battle", name + ".json")), options)!;
}
