namespace Brindlefog;

/// <summary>A step of the start-up.</summary>
/// <param name="Title">Localization key for the loading screen. Null to keep showing the previous step.</param>
/// <param name="Error">The result if the step throws.</param>
/// <param name="Run">Returns <see cref="InitResult.Success"/>, or the reason why the start-up ends here.</param>
sealed record StartupTask(string? Title, InitResult Error, Func<Task<InitResult>> Run);
