using System.Collections;
using System.Reflection;
using System.Reflection.Emit;
using System.Reflection.PortableExecutable;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Compiles methods ahead of their first call, because opening a screen would otherwise JIT hundreds of them at once.</summary>
public static class JitWarmUp
{
    const BindingFlags DeclaredMethods =
        BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Limits generic code that calls itself with ever new types.</summary>
    const int MaxDepth = 16;

    /// <summary>The first byte of all two-byte opcodes.</summary>
    const int TwoBytePrefix = 0xfe;

    static readonly Dictionary<int, OperandType> operandTypes =
        typeof(OpCodes).GetFields().Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value & 0xffff, code => code.OperandType);

    /// <summary>
    /// Compiles a whole assembly without running any of it, unless the build has done that. Takes long, so call it in the background.
    /// </summary>
    public static void Prepare(Assembly library, CancellationToken cancellation)
    {
        if (IsPrecompiled(library))
            return;
        var prepared = new HashSet<MethodBase>();
        foreach (var type in library.GetTypes().Where(type => !type.ContainsGenericParameters))
        {
            if (cancellation.IsCancellationRequested)
                return;
            Prepare(GetMethods(type), prepared);
            // Generic code can only be compiled for actual type arguments, which are found where it is used.
            for (var baseType = type.BaseType; baseType is { IsGenericType: true }; baseType = baseType.BaseType)
                Prepare(GetMethods(baseType), prepared);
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

    static IEnumerable<MethodBase> GetMethods(Type type) => type.GetMethods(DeclaredMethods).Concat<MethodBase>(type.GetConstructors(DeclaredMethods));

    static void Prepare(IEnumerable<MethodBase> methods, HashSet<MethodBase> prepared, int depth = 0)
    {
        foreach (var method in methods)
        {
            if (!method.IsAbstract && !method.ContainsGenericParameters && depth < MaxDepth && prepared.Add(method))
                Prepare(method, prepared, depth);
        }
    }

    static void Prepare(MethodBase method, HashSet<MethodBase> prepared, int depth)
    {
        try
        {
            // PrepareMethod skips a method that implements an interface, unless its address was requested before.
            if (method.IsVirtual)
                method.MethodHandle.GetFunctionPointer();
            RuntimeHelpers.PrepareMethod(method.MethodHandle, [.. GetTypeArguments(method).Select(type => type.TypeHandle)]);
        }
        catch (Exception exception) when (exception is PlatformNotSupportedException or DllNotFoundException or EntryPointNotFoundException)
        {
            // It belongs to another platform and is never called on this one.
            return;
        }
        foreach (var called in FindCalledMethods(method).Where(NeedsCompilation))
        {
            Prepare([called], prepared, depth + 1);
            // Calls through a base type or an interface don't refer to the overriding method, so it is compiled with the constructor.
            if (called.IsConstructor)
                Prepare(GetMethods(called.DeclaringType!).Where(IsCalledIndirectly), prepared, depth + 1);
        }
    }

    /// <summary>Whether it may be called through a base type or an interface. Of .NET's own methods only those that enumerate collections count.</summary>
    static bool IsCalledIndirectly(MethodBase method) => IsDotNetMethod(method)
        ? method.Name is nameof(IEnumerator.MoveNext) or nameof(Enumerable.ToArray)
        : method.IsVirtual;

    static Type[] GetTypeArguments(MethodBase method) =>
        [.. method.DeclaringType?.GetGenericArguments() ?? [], .. method.IsGenericMethod ? method.GetGenericArguments() : []];

    /// <summary>
    /// Whether the JIT still has to compile it. The generic methods of .NET itself are precompiled for references and primitives.
    /// </summary>
    static bool NeedsCompilation(MethodBase method) =>
        GetTypeArguments(method) is { Length: > 0 } arguments
        && (!IsDotNetMethod(method) || arguments.Any(type => type is { IsValueType: true, IsPrimitive: false }));

    static bool IsDotNetMethod(MethodBase method) => method.Module.Assembly.GetName().Name!.StartsWith("System", StringComparison.Ordinal);

    static List<MethodBase> FindCalledMethods(MethodBase method)
    {
        var calledMethods = new List<MethodBase>();
        if (method.GetMethodBody()?.GetILAsByteArray() is not { } body)
            return calledMethods;
        var typeArguments = method.DeclaringType?.GetGenericArguments();
        var methodArguments = method.IsGenericMethod ? method.GetGenericArguments() : null;
        for (var position = 0; position < body.Length;)
        {
            var code = (int)body[position++];
            var operand = operandTypes[code == TwoBytePrefix ? code << 8 | body[position++] : code];
            if (operand == OperandType.InlineMethod
                && method.Module.ResolveMethod(BitConverter.ToInt32(body, position), typeArguments, methodArguments) is { } called)
                calledMethods.Add(called);
            position += operand switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(body, position),
                _ => 4,
            };
        }
        return calledMethods;
    }
}
