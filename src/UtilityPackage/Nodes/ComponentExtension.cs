using System.Reflection;

namespace Brindlefog.Utilities;

public static class ComponentExtension
{
    const BindingFlags Declared = BindingFlags.Public | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;

    /// <summary>Lets another node behave in the same way, with the same settings: the public fields and properties.</summary>
    public static T CopyComponent<T>(this T original, Node destination) where T : Behaviour
    {
        var type = original.GetType();
        var copy = (T)Activator.CreateInstance(type)!;
        foreach (var field in GetAllFields(type))
            if (field is { IsStatic: false, IsInitOnly: false })
                field.SetValue(copy, field.GetValue(original));
        // What every node has, such as its place in the tree, is its own.
        for (var level = type; level != typeof(Behaviour); level = level.BaseType!)
            foreach (var property in level.GetProperties(Declared))
                if (property is { CanRead: true, SetMethod: { IsPublic: true, IsStatic: false } } && property.GetIndexParameters().Length == 0)
                    property.SetValue(copy, property.GetValue(original));
        destination.Add(copy);
        return copy;
    }

    /// <summary>The public fields of a type, then those of its bases.</summary>
    public static IEnumerable<FieldInfo> GetAllFields(this Type? type) =>
        type is null ? [] : type.GetFields(Declared).Concat(type.BaseType.GetAllFields());
}
