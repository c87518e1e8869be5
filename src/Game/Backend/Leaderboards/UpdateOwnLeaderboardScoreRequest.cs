using System.Text.Json.Serialization;

namespace Brindlefog.Backend.Leaderboards;

sealed record UpdateOwnLeaderboardScoreRequest([property: JsonPropertyName("score")] float Score);
