namespace Brindlefog;

/// <summary>One step on the way to a running game.</summary>
/// <param name="Title">The key of what the loading screen says; without one it goes on showing the step before.</param>
/// <param name="Error">What it comes to when it breaks.</param>
/// <param name="Run">Answers <see cref="InitResult.Success"/>, or why the start-up ends here.</param>
sealed record StartupTask(string? Title, InitResult Error, Func<Task<InitResult>> Run);
