/*
 * Searches the assemblies by reflection for stored properties that lack a JSON name.
 */
using System.Reflection;
using System.Text.Json.Serialization;
using Brindlefog.Guilds;

namespace Brindlefog.Tests;

public class JsonNameTests
{
    const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>A property without a name is neither saved nor loaded, and nothing reports that.</summary>
    [Fact]
    public void Every_stored_property_of_a_serialized_class_has_a_JSON_name()
    {
        // One named member marks a type as serialized. The backing field exists only for
        // auto-properties, so computed ones are skipped, as are those without a setter.
        // DeclaredOnly leaves inherited properties to the check of their own class.
        var unnamed =
            from assembly in new[] { typeof(SaveData).Assembly, typeof(JsonSerializer).Assembly, typeof(GuildProgressionConfig).Assembly }
            from record in assembly.GetTypes()
            where record.GetMembers(Declared).Any(HasJsonName)
            from property in record.GetProperties(Declared)
            where property.CanWrite && record.GetField($"<{property.Name}>k__BackingField", Declared) is not null
            where !HasJsonName(property) && !property.IsDefined(typeof(JsonIgnoreAttribute))
            select $"{record}.{property.Name}";
        // The list holds type and property names, so a failure shows what to annotate.
        Assert.Empty(unnamed);
    }

    static bool HasJsonName(MemberInfo member) => member.IsDefined(typeof(JsonPropertyNameAttribute));
}
