/*
 * Searches the compiled methods of the game and its framework for lambdas passed to Observe, and
 * fails if one reads a property that can change without raising PropertyChanged. For each lambda
 * it collects the getters called on its parameter. A getter is a violation if its result depends
 * on a property that raises the event, no related type raises the event under its own name, and no
 * companion is read by the same lambda. All of this rests on the operands that ILReader finds in
 * method bodies. The results are kept in static caches, as the same types and methods are reached
 * many times.
 */
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Brindlefog.Tests;

/// <summary>
/// A computed property doesn't raise <c>PropertyChanged</c> unless its class does that explicitly. Otherwise an observer shows the first
/// value forever.
/// </summary>
public sealed class ObservedPropertiesTests
{
    /// <summary>
    /// DeclaredOnly leaves out inherited members, so base types have to be visited separately, as
    /// GetImplementations does.
    /// </summary>
    const BindingFlags All = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Properties that change only together with another one. They need no event of their own if the same lambda also reads the other one.
    /// </summary>
    static readonly Dictionary<string, string> companions = new()
    {
        ["Artefact.MaxUpgradeLevelReached"] = nameof(Artefact.Level),
        ["IAvatar.ShardRequirement"] = nameof(IAvatar.Shards),
        ["RaidVM.SquadIndex"] = nameof(RaidVM.Squad),
        ["ReplicatorUI+VM.MissingSlots"] = nameof(ReplicatorUI.VM.SlotVMs),
        ["Settings.NormalizedSfxVolume"] = nameof(Settings.SfxVolume),
        ["SettingsUI+VM.CanChooseResolution"] = nameof(SettingsUI.VM.SelectedResolutionIndex),
    };

    static readonly Assembly[] assemblies = [typeof(Game).Assembly, typeof(Model).Assembly];
    /// <summary>
    /// Must stay above derivedTypes, since static fields are initialized in the order of the text.
    /// </summary>
    static readonly Type[] types = [.. assemblies.SelectMany(assembly => assembly.GetTypes())];
    /// <summary>
    /// Maps each base type or interface to the types below it. A type is also listed under itself,
    /// because GetBaseTypes starts with the type it is given. Generic types appear as their
    /// definitions.
    /// </summary>
    static readonly ILookup<Type, Type> derivedTypes = types
        .SelectMany(type => GetBaseTypes(type).Select(baseType => (BaseType: baseType, Type: type)))
        .ToLookup(pair => pair.BaseType, pair => pair.Type);
    /// <summary>
    /// Filled by GetRaisedNames, one set for each type.
    /// </summary>
    static readonly Dictionary<Type, HashSet<string>> raisedNames = [];
    /// <summary>
    /// Filled by DependsOnChangingProperty, which also needs it to end recursion.
    /// </summary>
    static readonly Dictionary<MethodBase, bool> changingMethods = [];

    [Fact]
    public void Every_observed_property_raises_PropertyChanged()
    {
        var observers = (from type in types
                         from method in type.GetMethods(All).Cast<MethodBase>().Concat(type.GetConstructors(All))
                         from lambda in GetObserveLambdas(method)
                         select (Method: method, Properties: GetReadProperties(lambda).Distinct().ToList())).ToList();
        // If the search found no lambdas at all, there would be no violations either and the test
        // would pass without checking anything.
        Assert.NotEmpty(observers);

        // The name of a getter without its first four characters, "get_", is the name of the
        // property. Without a companion the lookup gives null, which equals no name, so the
        // violation remains.
        var violations = from observer in observers
                         from getter in observer.Properties
                         where DependsOnChangingProperty(getter, 0) && !RaisesPropertyChanged(getter)
                         let companion = companions.GetValueOrDefault(FormatName(getter))
                         where !observer.Properties.Exists(other => other.Name[4..] == companion)
                         select $"{FormatName(getter)} in {FormatName(observer.Method)}";
        Assert.True(!violations.Any(), $"Observed, but doesn't raise PropertyChanged: {string.Join("; ", violations)}");
    }

    static string FormatName(MethodBase method) => $"{method.DeclaringType!.FullName!.Replace("Brindlefog.", "")}.{method.Name.Replace("get_", "")}";

    /// <summary>The lambdas that a method passes to <c>Observe</c>.</summary>
    static IEnumerable<MethodBase> GetObserveLambdas(MethodBase method)
    {
        MethodBase? lambda = null;
        // The operands come in the order of the instructions, and a lambda is loaded before the
        // call that receives it. So the latest lambda seen is the one passed to Observe.
        foreach (var called in ILReader.ReadOperands(method).OfType<MethodBase>())
        {
            // C# turns a lambda into a method with ">b__" in its name.
            if (called.Name.Contains(">b__", StringComparison.Ordinal))
                lambda = called;
            else if (called.Name is "Observe" or "observe" && lambda is not null && TakesSourceText(called))
                yield return lambda;
        }
    }

    /// <summary>Other overloads name the properties explicitly.</summary>
    static bool TakesSourceText(MethodBase method) => method.GetParameters()[^1].IsDefined(typeof(CallerArgumentExpressionAttribute));

    /// <summary>The properties that a lambda reads from its parameter.</summary>
    static IEnumerable<MethodBase> GetReadProperties(MethodBase lambda) => ILReader.ReadOperands(lambda).OfType<MethodBase>().Where(called =>
        called.Name.StartsWith("get_", StringComparison.Ordinal) && called.DeclaringType!.IsAssignableFrom(lambda.GetParameters()[^1].ParameterType));

    /// <summary>
    /// It is enough if one of the related types raises the event under this name.
    /// </summary>
    static bool RaisesPropertyChanged(MethodBase getter) => GetImplementations(getter).Any(type => GetRaisedNames(type).Contains(getter.Name[4..]));

    static IEnumerable<Type> GetImplementations(MethodBase method)
    {
        // A getter may be declared in an interface or base class while the event is raised in a
        // derived class, or in another base class of that one. So the search covers the declaring
        // type, everything derived from it, and all base types of those.
        var type = method.DeclaringType!;
        type = type.IsGenericType ? type.GetGenericTypeDefinition() : type;
        return derivedTypes[type].Append(type).SelectMany(GetBaseTypes);
    }

    static IEnumerable<Type> GetBaseTypes(Type type)
    {
        // Reduces View<Panel.VM> to View<>, for example, so that all constructed forms of a
        // generic type share one key. The walk stops before object, which would relate every class
        // to every other.
        for (var current = type; current is not null && current != typeof(object); current = current.BaseType)
            yield return current.IsGenericType ? current.GetGenericTypeDefinition() : current;
        foreach (var baseInterface in type.GetInterfaces())
            yield return baseInterface.IsGenericType ? baseInterface.GetGenericTypeDefinition() : baseInterface;
    }

    /// <summary>
    /// The property names with which a type raises <c>PropertyChanged</c>: each is the string literal before a call. Lambdas are methods of
    /// nested types.
    /// </summary>
    static HashSet<string> GetRaisedNames(Type type)
    {
        if (raisedNames.TryGetValue(type, out var names))
            return names;
        names = raisedNames[type] = [];
        // Types whose names start with "<" are those that C# creates for lambdas and the like.
        // Their calls belong to the type around them.
        foreach (var declaringType in type.GetNestedTypes(All).Where(nested => nested.Name.StartsWith('<')).Append(type))
        {
            foreach (var method in declaringType.GetMethods(All).Cast<MethodBase>().Concat(declaringType.GetConstructors(All)))
            {
                string? literal = null;
                foreach (var operand in ILReader.ReadOperands(method))
                {
                    // The latest literal is kept until another one follows. In a setter such as
                    // Purse.Gold the name reaches setProperty as a literal argument, so "Gold" is
                    // the latest one when the call is found.
                    literal = operand as string ?? literal;
                    if (literal is not null && operand is MethodBase { Name: "setProperty" or "onPropertyChanged" })
                        names.Add(literal);
                }
            }
        }
        return names;
    }

    /// <summary>Whether the result of a method depends on a property that raises <c>PropertyChanged</c>.</summary>
    static bool DependsOnChangingProperty(MethodBase method, int depth)
    {
        // Ends the search at calls that leave the two assemblies, at Localizer, and more than six
        // calls below the getter.
        if (depth > 6 || !assemblies.Contains(method.Module.Assembly) || method.DeclaringType == typeof(Localizer))
            return false;
        if (changingMethods.TryGetValue(method, out var known))
            return known;
        // A provisional answer for methods that call themselves, directly or through others: the
        // inner visit finds false here and returns instead of recursing. The line below replaces
        // it with the result.
        changingMethods[method] = false;
        return changingMethods[method] = GetBodies(method).SelectMany(ILReader.ReadOperands).OfType<MethodBase>()
            .Any(called => IsChangingProperty(called) || DependsOnChangingProperty(called, depth + 1));

        // Only getters count. Calls of other methods are followed by the recursion instead.
        static bool IsChangingProperty(MethodBase called) =>
            called.Name.StartsWith("get_", StringComparison.Ordinal) && assemblies.Contains(called.Module.Assembly) && RaisesPropertyChanged(called);
    }

    /// <summary>
    /// An abstract or interface method has no body to read, so the methods of the same name in the
    /// types below its declaring type stand for it. For any other method its own body is enough.
    /// </summary>
    static IEnumerable<MethodBase> GetBodies(MethodBase method) => method.IsAbstract
        ? derivedTypes[method.DeclaringType!].SelectMany(type => type.GetMethods(All)).Where(other => !other.IsAbstract && other.Name == method.Name)
        : [method];
}
