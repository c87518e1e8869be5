namespace Brindlefog.Utilities;

/// <summary>
/// Calls something later, or repeatedly, while a node is active. A routine is started with <see cref="Node.Start"/>; an instruction is
/// anything to wait for: <c>host.CallAfterInstruction(active => loop.Delay(2, active), Explode)</c>.
/// </summary>
public static class DelayedCallExtensions
{
    public delegate Task Instruction(CancellationToken cancellation);

    public static Func<CancellationToken, Task> CallAfterNFramesRoutine(Action action, int frames = 1) => async active =>
    {
        for (var i = 0; i < frames; i++)
            await MainLoop.Current.NextFrame(active);
        action();
    };

    public static Func<CancellationToken, Task> CallAfterNFramesRoutine<T>(Action<T> action, T argument, int frames = 1) =>
        CallAfterNFramesRoutine(() => action(argument), frames);

    /// <summary>Arguments that don't match the delegate only fail when it is called.</summary>
    public static Func<CancellationToken, Task> CallAfterNFramesRoutine(Delegate action, int frames, params object?[] arguments) =>
        CallAfterNFramesRoutine(() => action.DynamicInvoke(arguments), frames);

    /// <inheritdoc cref="CallAfterNFramesRoutine(Delegate, int, object[])"/>
    public static Func<CancellationToken, Task> CallAfterInstructionRoutine(Instruction instruction, Delegate action, params object?[] arguments) => async active =>
    {
        await instruction(active);
        action.DynamicInvoke(arguments);
    };

    /// <param name="mustStop">Checked before each call.</param>
    public static Func<CancellationToken, Task> CallUntilRoutine(
        Instruction instruction, Func<bool> mustStop, Action action, bool callImmediately) => async active =>
    {
        if (!callImmediately)
            await instruction(active);
        while (!mustStop())
        {
            action();
            await instruction(active);
        }
    };

    extension(Node host)
    {
        public void CallAfterOneFrame(Action action) => host.Run(CallAfterNFramesRoutine(action));

        public void CallAfterOneFrame<T>(Action<T> action, T argument) => host.Run(CallAfterNFramesRoutine(action, argument));

        public void CallAfterOneFrame(Delegate action, params object?[] arguments) => host.Run(CallAfterNFramesRoutine(action, 1, arguments));

        public void CallAfterNFrames(Action action, int frames) => host.Run(CallAfterNFramesRoutine(action, frames));

        public void CallAfterNFrames<T>(Action<T> action, T argument, int frames) => host.Run(CallAfterNFramesRoutine(action, argument, frames));

        public void CallAfterNFrames(int frames, Delegate action, params object?[] arguments) => host.Run(CallAfterNFramesRoutine(action, frames, arguments));

        /// <param name="arguments">Leave them out. An action takes none, so the call would fail.</param>
        public void CallAfterInstruction(Instruction instruction, Action action, params object?[] arguments) =>
            host.Run(CallAfterInstructionRoutine(instruction, action, arguments));

        public void CallUntil(Func<bool> mustStop, Instruction instruction, Action action, bool callImmediately = false) =>
            host.Run(CallUntilRoutine(instruction, mustStop, action, callImmediately));

        /// <param name="seconds">Of game time.</param>
        public void CallUntil(Func<bool> mustStop, float seconds, Action action, bool callImmediately = false) =>
            host.CallUntil(mustStop, active => MainLoop.Current.Delay(seconds, active), action, callImmediately);

        public void CallRepeatedly(Instruction instruction, Action action, bool callImmediately = false) =>
            host.CallUntil(() => false, instruction, action, callImmediately);

        /// <param name="seconds">Of game time.</param>
        public void CallRepeatedly(float seconds, Action action, bool callImmediately = false) =>
            host.CallUntil(() => false, seconds, action, callImmediately);

        public void CallRepeatedlyRealtime(float seconds, Action action, bool callImmediately = false)
        {
            if (!host.IsActiveInTree)
                return;
            if (callImmediately)
                action();
            host.Every(seconds, action);
        }

        /// <summary>Does nothing if the node is inactive, so that the action isn't called immediately either.</summary>
        void Run(Func<CancellationToken, Task> routine)
        {
            if (host.IsActiveInTree)
                host.Start(routine);
        }
    }
}
