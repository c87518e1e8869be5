/*
 * Serializes one float as a JSON object with the single key "score".
 */
using System.Text.Json.Serialization;

namespace Brindlefog.Backend.Leaderboards;

sealed record ScoreToSet([property: JsonPropertyName("score")] float Score);
