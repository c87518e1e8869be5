namespace Brindlefog.Guilds;

/// <summary>What a guild shows of itself.</summary>
public interface IPublicGuildData
{
    bool CanBeChangedTo(IPublicGuildData? newValues);

    bool CanBeChangedForFreeTo(IPublicGuildData? newValues);
}
