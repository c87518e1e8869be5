namespace Brindlefog.Server;

/// <summary>A player's place on a board. <paramref name="Index"/> counts from 0.</summary>
sealed record Standing(string Board, int League, double Score, int Index);
