using System.Reflection;
using System.Text.Json.Serialization;
using Brindlefog.Guilds;

namespace Brindlefog.Tests;

public class JsonNameTests
{
    const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>A property without a key is neither saved nor loaded, and nothing reports that.</summary>
    [Fact]
    public void Every_stored_property_of_a_serialized_class_has_a_JSON_name()
    {
        var forgotten =
            from assembly in new[] { typeof(SaveData).Assembly, typeof(JsonSerializer).Assembly, typeof(GuildProgressionConfig).Assembly }
            from record in assembly.GetTypes()
            let kept = record.GetProperties(Declared).Where(property => property.CanWrite && record.GetField($"<{property.Name}>k__BackingField", Declared) is not null).ToList()
            where record.GetMembers(Declared).Any(HasKey)
            from property in kept
            where !HasKey(property) && !property.IsDefined(typeof(JsonIgnoreAttribute))
            select $"{record}.{property.Name}";
        Assert.Empty(forgotten);
    }

    static bool HasKey(MemberInfo member) => member.IsDefined(typeof(JsonPropertyNameAttribute));
}
