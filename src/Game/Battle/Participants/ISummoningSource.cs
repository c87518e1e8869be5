namespace Brindlefog;

/// <summary>A participant that can summon minions. They benefit from the summoner's artefacts.</summary>
public interface ISummoningSource : IArtefactSource
{
    /// <summary>The number of living summoned minions.</summary>
    int Summons { get; }

    /// <param name="levelFnc">Returns the upgrade level of the new minion for its summoner.</param>
    void Summon(int shardId, int evolutionLevel, Func<IBattleAvatar, int> levelFnc, Vector3 summonPosition);
}
