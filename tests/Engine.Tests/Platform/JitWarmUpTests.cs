/*
 * Checks that JitWarmUp.Prepare compiles plain, interface and generic methods without running
 * them. The test prepares this assembly, then calls methods for the first time and compares the
 * JIT's method count before and after.
 */
using System.Runtime;
using System.Runtime.CompilerServices;

namespace Engine.Tests;

public sealed class JitWarmUpTests
{
    static bool hasRun;

    static class Initialized
    {
        public static readonly bool Value = hasRun = true;

        [MethodImpl(MethodImplOptions.NoInlining)]
        public static bool GetValue() => Value;
    }

    interface IWorker
    {
        int Work();
    }

    sealed class Worker : IWorker
    {
        public int Work() => 1;
    }

    class Crew<T>(params T[] members)
    {
        public int Count => members.Length;
    }

    /// <summary>
    /// Crew over a value tuple cannot share code with other type arguments, so this instantiation
    /// has to be prepared by itself. The two defaults give a Count of 2.
    /// </summary>
    sealed class Pair() : Crew<(Vector2, byte)>(default, default);

    [Fact]
    public void Prepared_methods_are_compiled_but_not_run()
    {
        IWorker worker = new Worker();
        JitWarmUp.Prepare(typeof(JitWarmUpTests).Assembly, CancellationToken.None);
        Assert.False(hasRun);
        Assert.Equal((true, false), (JitWarmUp.IsPrecompiled(typeof(Enumerable).Assembly), JitWarmUp.IsPrecompiled(typeof(JitWarmUpTests).Assembly)));

        // Counts only this thread, so methods compiled on other threads meanwhile do not disturb
        // the comparison.
        var compiled = JitInfo.GetCompiledMethodCount(currentThread: true);
        NeverCalledBefore();
        var sum = worker.Work() + new Pair().Count + Sum([(Vector2.One, 2f), (Vector2.One, 3f)]);
        Assert.Equal(compiled, JitInfo.GetCompiledMethodCount(currentThread: true));
        // Work gives 1, Count gives 2, and Sum gives 2, the X of (1, 1) * 2.
        Assert.Equal(5, sum);
        Assert.True(Initialized.GetValue());
    }

    /// <summary>Calls generic methods that nothing else uses with these type arguments.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static int Sum((Vector2, float)[] sizes) => (int)sizes.Select(size => size.Item1 * size.Item2).ToArray()[0].X;

    [MethodImpl(MethodImplOptions.NoInlining)]
    static void NeverCalledBefore()
    {
    }
}
