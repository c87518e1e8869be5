namespace Brindlefog;

/// <summary>The rooms of the guild's house, from the roof down.</summary>
public enum GuildRoom
{
    Overview,
    Chat,
    Quest,
    Donations,
    Boss,
}
