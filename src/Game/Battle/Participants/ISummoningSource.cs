namespace Brindlefog;

/// <summary>A participant that can summon minions. They benefit from the summoner's artefacts.</summary>
public interface ISummoningSource : IArtefactSource
{
    /// <summary>The number of living summoned minions.</summary>
    int Summons { get; }

    void Summon(int shardId, int evolutionLevel, Func<IBattleAvatar, int> levelFnc, Vector3 summonPosition);
}
