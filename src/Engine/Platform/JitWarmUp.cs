using System.Collections;
using System.Reflection;
using System.Reflection.Emit;
using System.Reflection.PortableExecutable;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Compiles methods ahead of their first call, because opening a screen would otherwise JIT hundreds of them at once.</summary>
public static class JitWarmUp
{
    const BindingFlags All = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Limits generic code that calls itself with ever new types.</summary>
    const int Deepest = 16;

    /// <summary>The first byte of all two-byte opcodes.</summary>
    const int LongCode = 0xfe;

    static readonly Dictionary<int, OperandType> operands =
        typeof(OpCodes).GetFields().Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value & 0xffff, code => code.OperandType);

    /// <summary>
    /// Compiles a whole assembly without running any of it, unless the build has done that. Takes long, so call it in the background.
    /// </summary>
    public static void Prepare(Assembly library, CancellationToken cancellation)
    {
        if (IsPrecompiled(library))
            return;
        var done = new HashSet<MethodBase>();
        foreach (var type in library.GetTypes().Where(type => !type.ContainsGenericParameters))
        {
            if (cancellation.IsCancellationRequested)
                return;
            Prepare(MethodsOf(type), done);
            // Generic code can only be compiled for actual type arguments, which are found where it is used.
            for (var model = type.BaseType; model is { IsGenericType: true }; model = model.BaseType)
                Prepare(MethodsOf(model), done);
        }
    }

    /// <summary>An assembly without a file is part of the single program that players get, which the build has compiled.</summary>
    internal static bool IsPrecompiled(Assembly library)
    {
        if (library.Location is not { Length: > 0 } path)
            return true;
        using var file = new PEReader(File.OpenRead(path));
        return file.PEHeaders.CorHeader is { ManagedNativeHeaderDirectory.Size: > 0 };
    }

    static IEnumerable<MethodBase> MethodsOf(Type type) => type.GetMethods(All).Concat<MethodBase>(type.GetConstructors(All));

    static void Prepare(IEnumerable<MethodBase> methods, HashSet<MethodBase> done, int depth = 0)
    {
        foreach (var method in methods)
            if (!method.IsAbstract && !method.ContainsGenericParameters && depth < Deepest && done.Add(method))
                Prepare(method, done, depth);
    }

    static void Prepare(MethodBase method, HashSet<MethodBase> done, int depth)
    {
        try
        {
            // PrepareMethod skips a method that implements an interface, unless its address was requested before.
            if (method.IsVirtual)
                method.MethodHandle.GetFunctionPointer();
            RuntimeHelpers.PrepareMethod(method.MethodHandle, [.. ArgumentsOf(method).Select(type => type.TypeHandle)]);
        }
        catch (Exception exception) when (exception is PlatformNotSupportedException or DllNotFoundException or EntryPointNotFoundException)
        {
            // It belongs to another platform and is never called on this one.
            return;
        }
        foreach (var called in CalledBy(method).Where(IsMadeForUse))
        {
            Prepare([called], done, depth + 1);
            if (called.IsConstructor)
                Prepare(MethodsOf(called.DeclaringType!).Where(own => IsOfSystem(own) ? own.Name is nameof(IEnumerator.MoveNext) or nameof(Enumerable.ToArray) : own.IsVirtual), done, depth + 1);
        }
    }

    static Type[] ArgumentsOf(MethodBase method) =>
        [.. method.DeclaringType?.GetGenericArguments() ?? [], .. method.IsGenericMethod ? method.GetGenericArguments() : []];

    /// <summary>
    /// Whether the JIT still has to compile it. The framework's generic methods are precompiled for references and primitives.
    /// </summary>
    static bool IsMadeForUse(MethodBase method) =>
        ArgumentsOf(method) is { Length: > 0 } arguments && (!IsOfSystem(method) || arguments.Any(type => type is { IsValueType: true, IsPrimitive: false }));

    static bool IsOfSystem(MethodBase method) => method.Module.Assembly.GetName().Name!.StartsWith("System", StringComparison.Ordinal);

    static List<MethodBase> CalledBy(MethodBase method)
    {
        var found = new List<MethodBase>();
        if (method.GetMethodBody()?.GetILAsByteArray() is not { } body)
            return found;
        var ofType = method.DeclaringType?.GetGenericArguments();
        var ofMethod = method.IsGenericMethod ? method.GetGenericArguments() : null;
        for (var at = 0; at < body.Length;)
        {
            var code = (int)body[at++];
            var operand = operands[code == LongCode ? code << 8 | body[at++] : code];
            if (operand == OperandType.InlineMethod && method.Module.ResolveMethod(BitConverter.ToInt32(body, at), ofType, ofMethod) is { } called)
                found.Add(called);
            at += operand switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(body, at),
                _ => 4,
            };
        }
        return found;
    }
}
