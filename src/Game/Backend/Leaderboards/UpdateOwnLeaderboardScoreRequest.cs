/*
 * Carries the new total score in the body of both the challenge and the ranked updates.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

sealed record UpdateOwnLeaderboardScoreRequest([property: JsonPropertyName("score")] float Score);
