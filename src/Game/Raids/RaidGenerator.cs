/*
 * Pairs a raid's configuration with a progress record, either a fresh one at stage 0 or a saved
 * one, and treats a raid whose id differs from the main raid's as an event raid.
 */
namespace Brindlefog;

/// <summary>Creates raids from their configuration and the saved progress.</summary>
public sealed class RaidGenerator(RaidsConfig config, SquadGenerator squadGenerator)
{
    public static RaidData GenerateNewRaidData(RaidConfig raidConfig, int seed) => new(raidConfig.Id, seed, stage: 0, maxStage: 0);

    public Raid Generate(RaidConfig raidConfig, int seed) => Generate(raidConfig, GenerateNewRaidData(raidConfig, seed));

    public Raid Generate(RaidConfig raidConfig, RaidData data) =>
        new(config.GeneralConfig, raidConfig, data, squadGenerator, isEventRaid: raidConfig.Id != config.MainRaid.Id);
}
