namespace Brindlefog;

/// <summary>The two players of an arena fight.</summary>
public sealed record PlayerBattleProfiles(PublicProfileData PlayerProfile, PublicProfileData EnemyProfile);
