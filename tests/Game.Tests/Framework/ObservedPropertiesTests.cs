using System.Reflection;

namespace Brindlefog.Tests;

/// <summary>
/// A computed property doesn't raise <c>PropertyChanged</c> unless its class does that explicitly. Otherwise an observer shows the first
/// value forever.
/// </summary>
public sealed class ObservedPropertiesTests
{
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

    static readonly Assembly[] ours = [typeof(Game).Assembly, typeof(Model).Assembly];
    static readonly Type[] types = [.. ours.SelectMany(assembly => assembly.GetTypes())];
    static readonly ILookup<Type, Type> families = types.SelectMany(type => Family(type).Select(member => (member, type))).ToLookup(pair => pair.member, pair => pair.type);
    static readonly Dictionary<Type, HashSet<string>> told = [];
    static readonly Dictionary<MethodBase, bool> changing = [];

    [Fact]
    public void Every_observed_property_raises_PropertyChanged()
    {
        var silent = from type in types
                     from method in type.GetMethods(All).Cast<MethodBase>().Concat(type.GetConstructors(All))
                     from lambda in Following(method)
                     let followed = Getters(lambda).Distinct().ToList()
                     from getter in followed
                     where Changes(getter, 0) && !IsTold(getter)
                     let companion = companions.GetValueOrDefault(Name(getter))
                     where !followed.Exists(other => other.Name[4..] == companion)
                     select $"{Name(getter)} in {Name(method)}";

        Assert.True(!silent.Any(), $"No PropertyChanged for {string.Join("; ", silent)}");
    }

    static string Name(MethodBase method) => $"{method.DeclaringType!.FullName!.Replace("Brindlefog.", "")}.{method.Name.Replace("get_", "")}";

    /// <summary>The lambdas that a method passes to <c>Observe</c>.</summary>
    static IEnumerable<MethodBase> Following(MethodBase method)
    {
        MethodBase? lambda = null;
        foreach (var called in ILReader.Names(method).OfType<MethodBase>())
        {
            if (called.Name.Contains(">b__", StringComparison.Ordinal))
                lambda = called;
            else if (called.Name is "Observe" or "observe" && called.GetParameters() is [.., { Name: "read" }] && lambda is not null)
                yield return lambda;
        }
    }

    /// <summary>The properties that a lambda reads from its argument.</summary>
    static IEnumerable<MethodBase> Getters(MethodBase lambda) => ILReader.Names(lambda).OfType<MethodBase>().Where(called =>
        called.Name.StartsWith("get_", StringComparison.Ordinal) && called.DeclaringType!.IsAssignableFrom(lambda.GetParameters()[^1].ParameterType));

    static bool IsTold(MethodBase getter) => Implementations(getter).Any(type => Told(type).Contains(getter.Name[4..]));

    static IEnumerable<Type> Implementations(MethodBase method)
    {
        var type = method.DeclaringType!;
        type = type.IsGenericType ? type.GetGenericTypeDefinition() : type;
        return families[type].Append(type).SelectMany(Family);
    }

    static IEnumerable<Type> Family(Type type)
    {
        for (var at = type; at is not null && at != typeof(object); at = at.BaseType)
            yield return at.IsGenericType ? at.GetGenericTypeDefinition() : at;
        foreach (var part in type.GetInterfaces())
            yield return part.IsGenericType ? part.GetGenericTypeDefinition() : part;
    }

    static HashSet<string> Told(Type type)
    {
        if (told.TryGetValue(type, out var names))
            return names;
        names = told[type] = [];
        foreach (var part in type.GetNestedTypes(All).Where(part => part.Name.StartsWith('<')).Append(type))
        {
            foreach (var method in part.GetMethods(All).Cast<MethodBase>().Concat(part.GetConstructors(All)))
            {
                string? last = null;
                foreach (var name in ILReader.Names(method))
                {
                    last = name as string ?? last;
                    if (last is not null && name is MethodBase { Name: "setProperty" or "onPropertyChanged" })
                        names.Add(last);
                }
            }
        }
        return names;
    }

    /// <summary>Whether the result of a method depends on a property that raises <c>PropertyChanged</c>.</summary>
    static bool Changes(MethodBase method, int depth)
    {
        if (depth > 6 || !ours.Contains(method.Module.Assembly) || method.DeclaringType == typeof(Localizer))
            return false;
        if (changing.TryGetValue(method, out var known))
            return known;
        changing[method] = false;
        return changing[method] = Bodies(method).SelectMany(ILReader.Names).OfType<MethodBase>().Any(called =>
            called.Name.StartsWith("get_", StringComparison.Ordinal) && ours.Contains(called.Module.Assembly) && IsTold(called) || Changes(called, depth + 1));
    }

    static IEnumerable<MethodBase> Bodies(MethodBase method) => method.IsAbstract
        ? families[method.DeclaringType!].SelectMany(type => type.GetMethods(All)).Where(other => !other.IsAbstract && other.Name == method.Name)
        : [method];
}
