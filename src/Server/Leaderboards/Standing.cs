namespace Brindlefog.Server;

/// <summary>A player's rank on a leaderboard. <paramref name="Index"/> counts from 0.</summary>
sealed record Standing(string LeaderboardName, int League, double Score, int Index);
