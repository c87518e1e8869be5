/*
 * Builds the contract by which System.Text.Json reads and writes the types of the game.
 * GetTypeInfo replaces the default properties with one for each keyed member, found by
 * GetKeyedMembers and accessed through reflection. When an object is read, the factory first runs
 * a constructor with default arguments, then the setters overwrite what the JSON contains, so
 * whatever is missing or null keeps its constructed value. Unknown members live outside the
 * object, in a static table that all instances of the resolver share.
 */
using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Brindlefog.Framework;

/// <summary>
/// Limits the JSON of a type to the members with a key, those of its base types first, in the order of their declaration. Unknown members
/// are kept with the object and written again, because a newer version of the game or of the server may need them.
/// </summary>
sealed class KeyedMembersResolver : DefaultJsonTypeInfoResolver
{
    /// <summary>
    /// DeclaredOnly matters because GetKeyedMembers visits each base type itself; otherwise
    /// inherited members would be listed twice.
    /// </summary>
    const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Keyed by reference, without keeping the object alive. A copy of an object, such as one made
    /// with MemberwiseClone, is another key and starts without the unknown members.
    /// </summary>
    static readonly ConditionalWeakTable<object, Dictionary<string, JsonElement>> unknownMembers = [];

    public override JsonTypeInfo GetTypeInfo(Type type, JsonSerializerOptions options)
    {
        var info = base.GetTypeInfo(type, options);
        // Collections, simple values and system types keep their default contract; they have no
        // keyed members to look for.
        if (info.Kind != JsonTypeInfoKind.Object || type.Namespace?.StartsWith("System", StringComparison.Ordinal) == true)
            return info;

        info.Properties.Clear();
        foreach (var member in GetKeyedMembers(type))
            info.Properties.Add(CreateProperty(info, member));
        // An abstract type can't be created, and a struct is boxed anew, so its box would be no
        // lasting key for the table of unknown members.
        if (!type.IsAbstract && !type.IsValueType)
        {
            info.CreateObject = CreateFactory(type);
            info.Properties.Add(CreateUnknownMembersProperty(info));
        }
        return info;
    }

    static IEnumerable<MemberInfo> GetKeyedMembers(Type type)
    {
        // Recursion is needed for private members, which reflection on a derived type doesn't
        // return.
        var bases = type.BaseType is { } parent && parent != typeof(object) ? GetKeyedMembers(parent) : [];
        // The attribute is required of fields and properties alike. Tokens of fields are lower
        // than those of properties, so within one type the keyed fields come first.
        var own = type.GetMembers(Declared)
            .Where(member => member is FieldInfo or PropertyInfo && member.IsDefined(typeof(JsonPropertyNameAttribute)))
            .OrderBy(member => member.MetadataToken);
        return bases.Concat(own);
    }

    static JsonPropertyInfo CreateProperty(JsonTypeInfo info, MemberInfo member)
    {
        var key = member.GetCustomAttribute<JsonPropertyNameAttribute>()!.Name;
        var (type, get, set) = GetAccessors(member);
        var converter = member.GetCustomAttribute<JsonConverterAttribute>();

        // Read it as a nullable value, so that a null in the JSON can be skipped.
        var isPlainValue = type.IsValueType && Nullable.GetUnderlyingType(type) is null && converter is null;
        // An int is read as int?, for example: a null then arrives in the setter and is ignored,
        // where a plain int would throw a JsonException. A member with its own converter keeps its
        // type, because the converter is made for that.
        var property = info.CreateJsonPropertyInfo(isPlainValue ? typeof(Nullable<>).MakeGenericType(type) : type, key);
        property.Get = get;
        property.Set = (instance, value) =>
        {
            if (value is not null)
                set(instance, RemoveNulls(value));
        };
        if (converter?.ConverterType is { } converterType)
            property.CustomConverter = (JsonConverter)Activator.CreateInstance(converterType)!;
        return property;
    }

    static JsonPropertyInfo CreateUnknownMembersProperty(JsonTypeInfo info)
    {
        var property = info.CreateJsonPropertyInfo(typeof(Dictionary<string, JsonElement>), "");
        property.IsExtensionData = true;
        // Null while nothing unknown was read, so nothing extra is written.
        property.Get = instance => unknownMembers.TryGetValue(instance, out var members) ? members : null;
        property.Set = (instance, members) => unknownMembers.AddOrUpdate(instance, (Dictionary<string, JsonElement>)members!);
        return property;
    }

    /// <summary>
    /// Removes nulls from a list, because no code expects them there, and the records of other players may contain anything.
    /// </summary>
    static object RemoveNulls(object value)
    {
        // Arrays have a fixed size and keep their nulls. So does a List<int?>, because its element
        // is a value type.
        if (value is IList { IsFixedSize: false } list && value.GetType().GetGenericArguments() is [{ IsValueType: false }])
        {
            // Backwards, so that a removal only shifts elements that were already checked.
            for (var index = list.Count - 1; index >= 0; index--)
            {
                if (list[index] is null)
                    list.RemoveAt(index);
            }
        }
        return value;
    }

    /// <summary>
    /// A property with any setter, even a private or init one, is set through it. For a get-only
    /// auto-property the hidden field behind it is written instead; a computed property has none,
    /// so a key on it throws as soon as the contract is built.
    /// </summary>
    static (Type Type, Func<object, object?> Get, Action<object, object?> Set) GetAccessors(MemberInfo member)
    {
        if (member is FieldInfo field)
            return (field.FieldType, field.GetValue, field.SetValue);

        var property = (PropertyInfo)member;
        if (property.SetMethod is not null)
            return (property.PropertyType, property.GetValue, property.SetValue);

        var backingField = property.DeclaringType!.GetField($"<{property.Name}>k__BackingField", Declared)
            ?? throw new InvalidOperationException($"{property.DeclaringType}.{property.Name} has a JSON key but can't be set.");
        return (property.PropertyType, property.GetValue, backingField.SetValue);
    }

    static Func<object> CreateFactory(Type type)
    {
        // Records also have a constructor that copies another instance.
        var constructors = type.GetConstructors(Declared)
            .Where(constructor => constructor.GetParameters() is not [var parameter] || parameter.ParameterType != type)
            .OrderBy(constructor => constructor.GetParameters().Length)
            .ToList();
        if (constructors.Count == 0)
            throw new InvalidOperationException($"{type} has no constructor with which it could be created from JSON.");

        // Without a parameterless constructor, the shortest one runs with its defaults. The JSON then sets the members.
        var shortest = constructors[0];
        var parameters = shortest.GetParameters();
        // The arguments are made anew for each object, so that no two objects share a list. For
        // CurrencyCostConfig they are Gold (0) and 0. The body of the constructor runs with them
        // too and must cope with such values.
        return () => shortest.Invoke([.. parameters.Select(GetDefaultArgument)]);
    }

    static object? GetDefaultArgument(ParameterInfo parameter)
    {
        var type = parameter.ParameterType;
        // A default of null falls through to the cases below, so an optional string that defaults
        // to null gets "" here.
        if (parameter.HasDefaultValue && parameter.DefaultValue is { } value)
            return type.IsEnum ? Enum.ToObject(type, value) : value;
        if (type.IsValueType)
            return Activator.CreateInstance(type);
        if (type == typeof(string))
            return "";
        if (type.IsArray)
            return Array.CreateInstance(type.GetElementType()!, 0);
        if (type.IsGenericType && type.IsAssignableTo(typeof(IEnumerable)))
        {
            if (!type.IsAbstract)
                return Activator.CreateInstance(type);
            // An IReadOnlyList<int> gets an empty List<int>. A dictionary interface can't hold a
            // list and ends up as null.
            var list = typeof(List<>).MakeGenericType(type.GetGenericArguments()[0]);
            if (type.IsAssignableFrom(list))
                return Activator.CreateInstance(list);
        }
        return null;
    }
}
