using System.Reflection;

namespace Brindlefog.Utilities;

public static class ComponentExtension
{
    const BindingFlags Declared = BindingFlags.Public | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;

    /// <summary>Adds a copy of a behaviour to another node, with the values of all public fields and properties.</summary>
    public static T CopyComponent<T>(this T original, Node destination) where T : Behaviour
    {
        var type = original.GetType();
        var copy = (T)Activator.CreateInstance(type)!;
        foreach (var field in GetAllFields(type))
            if (field is { IsStatic: false, IsInitOnly: false })
                field.SetValue(copy, field.GetValue(original));
        // Without the properties of Node, such as its position in the tree.
        for (var declaringType = type; declaringType != typeof(Behaviour); declaringType = declaringType.BaseType!)
            foreach (var property in declaringType.GetProperties(Declared))
                if (property is { CanRead: true, SetMethod: { IsPublic: true, IsStatic: false } } && property.GetIndexParameters().Length == 0)
                    property.SetValue(copy, property.GetValue(original));
        destination.Add(copy);
        return copy;
    }

    /// <summary>The public fields of a type, then those of its base types.</summary>
    public static IEnumerable<FieldInfo> GetAllFields(this Type? type) =>
        type is null ? [] : type.GetFields(Declared).Concat(type.BaseType.GetAllFields());
}
