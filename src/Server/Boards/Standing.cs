namespace Brindlefog.Server;

/// <summary>Where a player stands on a board.</summary>
sealed record Standing(string Board, int League, double Score, int Index);
