/*
 * Combines an improvement with one of its zero-based levels, so that texts, price and effect can
 * be read from one object.
 */
namespace Brindlefog.Guilds;

/// <summary>A level of an improvement that a guild can buy.</summary>
public sealed class GuildImprovementLevel(GuildProgressionConfig.GuildImprovementConfig improvement, int level)
{
    public GuildImprovementId ID { get; } = new(improvement.ID, level);

    public string Title => improvement.Title;

    public string Description => improvement.Description;

    public string BuyDescription => improvement.BuyDescription;

    public int ValidTimeInSeconds => improvement.ValidTimeInSeconds;

    /// <summary>
    /// Throws if the level isn't in the list; ConvertToImprovementLevel checks the range
    /// beforehand.
    /// </summary>
    public int Cost { get; } = improvement.Levels[level].Cost;

    public float EffectValue { get; } = improvement.Levels[level].EffectValue;

    public string FeatureID => ID.ToFeatureId();
}
