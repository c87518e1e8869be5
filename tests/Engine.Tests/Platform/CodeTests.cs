/*
 * Checks that Code.Prepare compiles this assembly's methods without running them. The static
 * initialiser of Waiting would set hasRun, and the JIT's method count for this thread shows
 * whether the first call of a method still had to compile it.
 */
using System.Runtime;
using System.Runtime.CompilerServices;

namespace Engine.Tests;

public sealed class CodeTests
{
    static bool hasRun;

    static class Waiting
    {
        public static readonly bool IsAwake = hasRun = true;

        [MethodImpl(MethodImplOptions.NoInlining)]
        public static bool Wake() => IsAwake;
    }

    [Fact]
    public void What_was_prepared_has_not_run_and_needs_no_translation_when_it_does()
    {
        Code.Prepare(typeof(CodeTests).Assembly, CancellationToken.None);
        Assert.False(hasRun);

        var translated = JitInfo.GetCompiledMethodCount(currentThread: true);
        NeverCalledBefore();
        Assert.Equal(translated, JitInfo.GetCompiledMethodCount(currentThread: true));
        // Reading IsAwake runs the initialiser at last, which proves that hasRun would have shown
        // an earlier run.
        Assert.True(Waiting.Wake());
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    static void NeverCalledBefore()
    {
    }
}
