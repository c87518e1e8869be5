namespace Brindlefog;

/// <summary>Who fights whom in the arena.</summary>
public sealed record PlayerBattleProfiles(PublicProfileData PlayerProfile, PublicProfileData EnemyProfile);
