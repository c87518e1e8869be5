namespace Brindlefog;

/// <summary>From top to bottom. The values are used as indices.</summary>
public enum GuildRoom
{
    Overview,
    Chat,
    Quest,
    Donations,
    Boss,
}
