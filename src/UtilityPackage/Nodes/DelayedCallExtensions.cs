namespace Brindlefog.Utilities;

/// <summary>
/// Calls something later, or repeatedly, while a node is active. A routine is started with <see cref="Node.Start"/>; an instruction is
/// anything to wait for: <c>host.CallAfterInstruction(active => loop.Delay(2, active), Explode)</c>.
/// </summary>
public static class DelayedCallExtensions
{
    public delegate Task Instruction(CancellationToken cancellation);

    public static Func<CancellationToken, Task> CallAfterNFramesRoutine(Action action, int n = 1) => async active =>
    {
        for (var i = 0; i < n; i++)
            await MainLoop.Current.NextFrame(active);
        action();
    };

    public static Func<CancellationToken, Task> CallAfterNFramesRoutine<T>(Action<T> action, T param, int n = 1) =>
        CallAfterNFramesRoutine(() => action(param), n);

    /// <summary>Arguments that don't match the delegate only fail when it is called.</summary>
    public static Func<CancellationToken, Task> CallAfterNFramesRoutine(Delegate del, int n, params object?[] @params) =>
        CallAfterNFramesRoutine(() => del.DynamicInvoke(@params), n);

    /// <inheritdoc cref="CallAfterNFramesRoutine(Delegate, int, object[])"/>
    public static Func<CancellationToken, Task> CallAfterInstructionRoutine(Instruction instruction, Delegate del, params object?[] @params) => async active =>
    {
        await instruction(active);
        del.DynamicInvoke(@params);
    };

    /// <summary>Checks before each call whether to stop.</summary>
    public static Func<CancellationToken, Task> CallUntilRoutine(Instruction instruction, Func<bool> eval, Action action, bool callImmediately) => async active =>
    {
        if (!callImmediately)
            await instruction(active);
        while (!eval())
        {
            action();
            await instruction(active);
        }
    };

    extension(Node host)
    {
        public void CallAfterOneFrame(Action action) => host.Run(CallAfterNFramesRoutine(action));

        public void CallAfterOneFrame<T>(Action<T> action, T param) => host.Run(CallAfterNFramesRoutine(action, param));

        public void CallAfterOneFrame(Delegate del, params object?[] @params) => host.Run(CallAfterNFramesRoutine(del, 1, @params));

        public void CallAfterNFrames(Action action, int n) => host.Run(CallAfterNFramesRoutine(action, n));

        public void CallAfterNFrames<T>(Action<T> action, T param, int n) => host.Run(CallAfterNFramesRoutine(action, param, n));

        public void CallAfterNFrames(int n, Delegate del, params object?[] @params) => host.Run(CallAfterNFramesRoutine(del, n, @params));

        public void CallAfterInstruction(Instruction instruction, Action action, params object?[] @params) =>
            host.Run(CallAfterInstructionRoutine(instruction, action, @params));

        public void CallUntil(Func<bool> eval, Instruction instruction, Action action, bool callImmediately = false) =>
            host.Run(CallUntilRoutine(instruction, eval, action, callImmediately));

        /// <summary>Seconds of game time.</summary>
        public void CallUntil(Func<bool> eval, float seconds, Action action, bool callImmediately = false) =>
            host.CallUntil(eval, active => MainLoop.Current.Delay(seconds, active), action, callImmediately);

        public void CallRepeatedly(Instruction instruction, Action action, bool callImmediately = false) =>
            host.CallUntil(() => false, instruction, action, callImmediately);

        /// <summary>Seconds of game time.</summary>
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
