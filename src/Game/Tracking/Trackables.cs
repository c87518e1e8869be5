/*
 * Milestones that need no data are told apart by their type alone. Tracking creates one when it
 * sees the progress, and Tracker looks up its Event among the configured tokens before anything is
 * sent. The class name is therefore the lookup key: after renaming a class without the matching
 * key in the settings, its milestone is silently dropped.
 */
namespace Brindlefog;

/// <summary>Milestones without any data. Each is named after its class.</summary>
public abstract class Trackable : ITrackable
{
    /// <summary>
    /// Takes the runtime type, so a SpinTrackable yields "SpinTrackable" although the property is
    /// declared here.
    /// </summary>
    public string Event => GetType().Name;
}

public sealed class ArenaLeagueFourAchieved : Trackable;

public sealed class ArenaLeagueThreeAchieved : Trackable;

public sealed class ArenaLeagueTwoAchieved : Trackable;

public sealed class ArenaLeagueOneAchieved : Trackable;

public sealed class LevelFiftyAchievedTrackable : Trackable;

public sealed class LevelOneHundredAndFiftyAchievedTrackable : Trackable;

public sealed class LevelTwoHundredAndFiftyAchievedTrackable : Trackable;

/// <summary>Misspelled, like its name in the settings.</summary>
public sealed class ResetRaidBelowLevelTwentyFife : Trackable;

/// <summary>
/// Stands for stages 25 to 99 only, because Tracking picks the first bound above the stage: 24
/// gives the class before, 100 the next one.
/// </summary>
public sealed class ResetRaidBelowLevelOneHundred : Trackable;

public sealed class ResetRaidBelowLevelTwoHundred : Trackable;

public sealed class ResetRaidBelowLevelThreeHundred : Trackable;

public sealed class GoldMineAchievedTrackable : Trackable;

public sealed class DiamondMineAchievedTrackable : Trackable;

public sealed class SoulMineAchievedTrackable : Trackable;

public sealed class PortalMineAchievedTrackable : Trackable;

public sealed class ArtefactMineAchievedTrackable : Trackable;

public sealed class TrapMineAchievedTrackable : Trackable;

public sealed class TavernFourHoursMissionTrackable : Trackable;

public sealed class TavernEightHoursMissionTrackable : Trackable;

public sealed class TavernTwelveHoursMissionTrackable : Trackable;

public sealed class SpinTrackable : Trackable;

public sealed class TutorialDoneTrackable : Trackable;

public sealed class JoinedGuild : Trackable;

public sealed class GuildMissionParticipated : Trackable;

public sealed class DonatedToGuild : Trackable;

public sealed class UsedGuildChat : Trackable;

public sealed class BossDone : Trackable;
