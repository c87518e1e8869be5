using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Methods are translated for this machine when they are first called, some hundred of them as soon as a new screen opens.</summary>
public static class Code
{
    const BindingFlags All = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Translates a whole library ahead, without running any of it. Meant for a thread that nobody waits for.</summary>
    public static void Prepare(Assembly library, CancellationToken cancellation)
    {
        // What is generic depends on what it is used with.
        foreach (var type in library.GetTypes().Where(type => !type.ContainsGenericParameters))
        {
            if (cancellation.IsCancellationRequested)
                return;
            foreach (var method in type.GetMethods(All).Concat<MethodBase>(type.GetConstructors(All)))
                if (!method.IsAbstract && !method.ContainsGenericParameters)
                    Prepare(method);
        }
    }

    static void Prepare(MethodBase method)
    {
        try
        {
            RuntimeHelpers.PrepareMethod(method.MethodHandle);
        }
        catch (Exception exception) when (exception is PlatformNotSupportedException or DllNotFoundException or EntryPointNotFoundException)
        {
            // It belongs to another system and is never called on this one.
        }
    }
}
