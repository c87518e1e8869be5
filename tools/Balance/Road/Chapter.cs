namespace Brindlefog.Balance;

/// <summary>
/// Ten fights that belong together. The tenth is against the one behind it all, a step further evolved than the rest.
/// </summary>
/// <param name="Story">What is going on, for whoever reads the configuration.</param>
/// <param name="Fights">
/// The enemies of each fight. Names behind a semicolon are a crowd: they come in turn until the squad is as large as the stage
/// wants it.
/// </param>
sealed record Chapter(Backgrounds Background, string Story, params string[] Fights)
{
    /// <summary>Where the last five fights are, if not there.</summary>
    public Backgrounds? Detour { get; init; }
}
