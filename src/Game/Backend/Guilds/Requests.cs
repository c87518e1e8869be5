/*
 * Defines small request bodies for guild actions, each with fixed JSON names. The attributes need
 * the "property:" target, because on a positional record they would otherwise apply to the
 * constructor parameter, not the property.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

sealed record GuildProfileRequest(
    [property: JsonPropertyName("name")] string Name, [property: JsonPropertyName("profileData")] PublicGuildData ProfileData);

sealed record AddDonationRequest([property: JsonPropertyName("amount")] int Amount);

sealed record BuyFeatureRequest([property: JsonPropertyName("featureId")] string FeatureId);

sealed record WonBossFightRequest([property: JsonPropertyName("wonFights")] int WonFights, [property: JsonPropertyName("fightNr")] int FightNr);

sealed record IncrementQuestContributionRequest([property: JsonPropertyName("taskId")] int TaskId, [property: JsonPropertyName("score")] int Score);
