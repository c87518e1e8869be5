namespace Brindlefog.Balance;

/// <summary>Ten fights that belong together. The leader in the tenth is one evolution step ahead of the others.</summary>
/// <param name="Story">What happens, for readers of the configuration.</param>
/// <param name="Fights">The enemies of each fight. Names after a semicolon are a crowd, which repeats until the squad has the size for its
/// stage.</param>
sealed record Chapter(Backgrounds Background, string Story, params string[] Fights)
{
    /// <summary>Background of the last five fights, if it is another one.</summary>
    public Backgrounds? SecondBackground { get; init; }
}
