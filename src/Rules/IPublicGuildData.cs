/*
 * Lets guild data judge which replacements are allowed and which are free.
 */
namespace Brindlefog.Guilds;

public interface IPublicGuildData
{
    bool CanBeChangedTo(IPublicGuildData? newValues);

    bool CanBeChangedForFreeTo(IPublicGuildData? newValues);
}
